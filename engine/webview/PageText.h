// Extracts the text of a web page, without tags, scripts and styles.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine
{
// A heading, or text between two headings.
struct PageBlock
{
    std::string text;
    bool isHeading = false;

    bool operator==(const PageBlock&) const = default;
};

// Accepts any bytes. Each block is short enough for a label, and the number of headings is limited.
std::vector<PageBlock> PageText(std::string_view html);
}    // namespace engine

// What a web page says, without its tags, scripts and styles.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine
{
// A heading, or the lines between two of them.
struct PageBlock
{
    std::string text;
    bool isHeading = false;

    bool operator==(const PageBlock&) const = default;
};

// Of any bytes at all. Each block is short enough for a label, and there are some hundreds at most.
std::vector<PageBlock> PageText(std::string_view html);
}    // namespace engine

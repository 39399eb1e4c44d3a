// The one place that knows where tables and texts come from. For the main thread only.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace game::TableTexts
{
// By its path ("CSV/c_GlobalText"), and a table of the pool by its bare name ("cs_Skill"). None,
// with a line in the log, if there is no such text.
std::optional<std::string> Load(const std::string& path);
std::optional<std::string> LoadTable(const std::string& name);

// Only what comes with the program, never what was downloaded; none, silently.
std::optional<std::string> FindBuiltIn(const std::string& path);

struct NamedText
{
    std::string name;    // without its folder
    std::string text;
};

// All texts of a package, in its order.
std::vector<NamedText> LoadAll(const std::string& package);
}    // namespace game::TableTexts

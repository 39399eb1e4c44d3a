// Loads tables and other texts from the game's content. Main thread only.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace game::TableTexts
{
// Load a text by its path ("CSV/c_GlobalText"), or a game table by its name ("cs_Skill"). Log and
// return null if there is no such text.
std::optional<std::string> Load(const std::string& path);
std::optional<std::string> LoadTable(const std::string& name);

// Searches only the game's own content folder, not downloads. Returns null without logging if there
// is no such text.
std::optional<std::string> FindBuiltInText(const std::string& path);

struct NamedText
{
    std::string name;    // without its folder
    std::string text;
};

// All texts in the folder of a package, in alphabetical order.
std::vector<NamedText> LoadAll(const std::string& package);
}    // namespace game::TableTexts

// Translates names and descriptions from tables, which are in English. Texts without a translation,
// such as those of a server's new items, stay in English.
#pragma once

#include <string>

namespace game
{
class UILocalizedLabel;

std::string TableText(const std::string& english);
// Shows the translation in the label, and updates it when the language changes.
void ShowTableText(UILocalizedLabel& label, const std::string& english);
}    // namespace game

// Translates names and descriptions from tables, which are in English. Those without a translation,
// such as a server's new goods, are shown as they are.
#pragma once

#include <string>

namespace game
{
class UILocalizedLabel;

std::string TableText(const std::string& english);
void ShowTableText(UILocalizedLabel& label, const std::string& english);    // follows the language
}    // namespace game

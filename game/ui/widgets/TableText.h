// Names and descriptions that stand in a table, where they are English. What the game's texts don't
// translate, such as a server's new goods, is shown as it is.
#pragma once

#include <string>

namespace game
{
class UILocalizedLabel;

std::string TableText(const std::string& english);
void ShowTableText(UILocalizedLabel& label, const std::string& english);    // follows the language
}    // namespace game

// Tidies texts that come from outside, and looks into them.
#pragma once

#include <string>
#include <string_view>

namespace game
{
std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view with);

// Without a byte-order mark in front, and without white space at both ends.
std::string GetStringNoBOM(std::string_view text);

// Objects that stand in a list as quoted texts become objects again.
std::string NomalizeJsonString(std::string_view json);

// Whether there is at least one anywhere. Only those of ASCII count.
bool IsEnglishLetter(std::string_view text);
bool IsNumberLetter(std::string_view text);
bool IsEnglishOrNumberLetter(std::string_view text);
}    // namespace game

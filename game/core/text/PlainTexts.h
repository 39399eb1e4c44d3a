// Cleans up and checks strings from external sources.
#pragma once

#include <string>
#include <string_view>

namespace game
{
std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view with);

// Strips a leading byte-order mark and surrounding white space.
std::string GetStringNoBOM(std::string_view text);

// Restores objects that are stored as quoted strings in a JSON array.
std::string NomalizeJsonString(std::string_view json);

// A single matching ASCII character is enough for each of these to return true.
bool IsEnglishLetter(std::string_view text);
bool IsNumberLetter(std::string_view text);
bool IsEnglishOrNumberLetter(std::string_view text);
}    // namespace game

// Reads one member of a JSON object into a variable, and logs the value. Nothing is converted: if
// the member is missing or of another type, the function returns false and the variable stays
// unchanged.
#pragma once

#include "engine/reflect/Json.h"

namespace game
{
bool ParseDict(const engine::Json& dictionary, std::string_view key, bool& flag);
bool ParseDict(const engine::Json& dictionary, std::string_view key, int64_t& number);

// A JSON null empties the string or list.
bool ParseDict(const engine::Json& dictionary, std::string_view key, std::string& text);
bool ParseDict(const engine::Json& dictionary, std::string_view key,
               std::vector<engine::Json>& list);
}    // namespace game

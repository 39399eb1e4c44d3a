// Reads one member of a JSON object into a variable, and says so in the log. The type is checked,
// nothing is converted: for a member that is absent or of another type the answer is false, and the
// variable keeps its value.
#pragma once

#include "engine/reflect/Json.h"

namespace game
{
bool ParseDict(const engine::Json& dictionary, std::string_view key, bool& flag);
bool ParseDict(const engine::Json& dictionary, std::string_view key, int64_t& number);

// A null empties these.
bool ParseDict(const engine::Json& dictionary, std::string_view key, std::string& text);
bool ParseDict(const engine::Json& dictionary, std::string_view key,
               std::vector<engine::Json>& list);
}    // namespace game

// Sets fields from files written by hand, where a value of the wrong type is an error and not a 0.
// Both functions then return false, and leave the message to the caller.
#pragma once

#include "engine/reflect/ClassInfo.h"

namespace game
{
bool SetField(const engine::Field& field, void* record, const engine::Json& value);

// Strings need no quotes; all other types are written as in JSON.
bool SetFieldFromText(const engine::Field& field, void* record, std::string_view text);
}    // namespace game

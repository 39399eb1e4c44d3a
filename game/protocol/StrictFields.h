// Sets fields to values written by hand, in files or on the command line. If a value has the wrong
// type, the functions return false, and the caller reports the error.
#pragma once

#include "engine/reflect/ClassInfo.h"

namespace game
{
bool SetField(const engine::Field& field, void* record, const engine::Json& value);

// Strings are written without quotes, all other types as in JSON.
bool SetFieldFromText(const engine::Field& field, void* record, std::string_view text);
}    // namespace game

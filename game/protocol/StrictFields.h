// For files that people write by hand: a value of a wrong kind is a mistake, not a 0. Both leave it
// to the caller to say so, and answer false.
#pragma once

#include "engine/reflect/ClassInfo.h"

namespace game
{
bool SetField(const engine::Field& field, void* record, const engine::Json& value);

// A text needs no quotes; all else is written as in JSON.
bool SetFieldFromText(const engine::Field& field, void* record, std::string_view text);
}    // namespace game

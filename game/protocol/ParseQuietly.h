#pragma once

#include "engine/reflect/Json.h"

namespace game
{
// Absent for a text that is no JSON. Json::Parse would quote from it in the log, and what peers
// send may hold a secret.
engine::Json ParseQuietly(std::string_view text);
}    // namespace game

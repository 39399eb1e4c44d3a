#pragma once

#include "engine/reflect/Json.h"

namespace game
{
// Returns an absent value for invalid JSON. Unlike Json::Parse, never quotes the text in the log,
// since what peers send may contain secrets.
engine::Json ParseQuietly(std::string_view text);
}    // namespace game

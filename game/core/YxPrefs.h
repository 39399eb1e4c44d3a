// The player's preferences, with whole numbers of 64 bits, which are kept as texts.
#pragma once

#include "engine/storage/StoredValues.h"

namespace game
{
class YxPrefs : public engine::Preferences
{
public:
    // A text that is no such number is deleted, with a line in the log.
    static int64_t GetInt64(const std::string& key, int64_t otherwise = 0);
    static void SetInt64(const std::string& key, int64_t value);
};
}    // namespace game

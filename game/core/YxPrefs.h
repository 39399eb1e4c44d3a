// The player's preferences: numbers and strings by key. Changes are written at the end of the
// frame, or by Save. Values of another type count as missing; unreadable ones are logged, deleted,
// and replaced by the default.
#pragma once

#include "engine/storage/StoredValues.h"

#include <optional>
#include <string_view>

namespace game
{
class YxPrefs : private engine::Preferences
{
public:
    using Preferences::DeleteAll;
    using Preferences::GetFloat;
    using Preferences::GetInt;
    using Preferences::SetFloat;
    using Preferences::SetInt;

    static std::string GetString(const std::string& key, std::string defaultValue = {});
    static void SetString(const std::string& key, std::string value);

    // Stored as text.
    static int64_t GetInt64(const std::string& key, int64_t defaultValue = 0);
    static uint64_t GetUInt64(const std::string& key, uint64_t defaultValue = 0);
    static void SetInt64(const std::string& key, int64_t value);
    static void SetUInt64(const std::string& key, uint64_t value);

    // Stored encrypted. Setting an empty string does nothing: the earlier value is kept.
    static std::string GetACEString(const std::string& key);
    static void SetACEString(const std::string& key, std::string_view value);

    static bool HasKey(const std::string& key) { return Has(key); }
    static void DeleteKey(const std::string& key) { Delete(key); }
    // Deletes the record of which user the value belongs to, but not the value. Nothing writes such
    // records.
    static void DeleteUserUIDWithKey(const std::string& key) { Delete(key + "_USER_UID"); }

    static bool Save() { return Flush(); }    // false if the file can't be written

    // Scrambles a string, which only hides it from a casual look, and appends a checksum. Both
    // functions return null for an empty passphrase. SimpleDecryptString logs and returns null if
    // the string was modified.
    static std::optional<std::string> SimpleEncryptString(std::string_view message,
                                                          std::string_view passphrase);
    static std::optional<std::string> SimpleDecryptString(std::string_view scrambled,
                                                          std::string_view passphrase);
};
}    // namespace game

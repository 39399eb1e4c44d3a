// The player's preferences: numbers and texts under keys. What is set is written at the end of the
// frame, or by Save. A value of another type counts as absent; one that can't be read is deleted,
// with a line in the log, and gives the default.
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

    static std::string GetString(const std::string& key, std::string otherwise = {});
    static void SetString(const std::string& key, std::string value);

    // Kept as texts.
    static int64_t GetInt64(const std::string& key, int64_t otherwise = 0);
    static uint64_t GetUInt64(const std::string& key, uint64_t otherwise = 0);
    static void SetInt64(const std::string& key, int64_t value);
    static void SetUInt64(const std::string& key, uint64_t value);

    // Kept enciphered. An empty text isn't stored: the earlier one stays.
    static std::string GetACEString(const std::string& key);
    static void SetACEString(const std::string& key, std::string_view value);

    static bool HasKey(const std::string& key) { return Has(key); }
    static void DeleteKey(const std::string& key) { Delete(key); }
    // Deletes the note of whose the key's value is; the value stays.
    static void DeleteUserUIDWithKey(const std::string& key) { Delete(key + "_USER_UID"); }

    static bool Save() { return Flush(); }    // false if the file can't be written

    // Hides a text from a glance, no more; the last character is a checksum. None for an empty
    // passphrase and, with a line in the log, for a text that was changed.
    static std::optional<std::string> SimpleEncryptString(std::string_view message,
                                                          std::string_view passphrase);
    static std::optional<std::string> SimpleDecryptString(std::string_view scrambled,
                                                          std::string_view passphrase);
};
}    // namespace game

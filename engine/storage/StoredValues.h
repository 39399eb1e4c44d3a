// Single values that outlast the program, under text keys in named files. What is set is written at
// the end of the frame, all of a file at once; a crash leaves the old file or the new one. A
// damaged file is kept aside, and one that can't be read stays as it is; the game goes on with
// defaults.
#pragma once

#include <chrono>
#include <concepts>
#include <cstdint>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

namespace engine
{
// A member of the enumeration with this name.
struct StoredEnum
{
    std::string type;
    int32_t value = 0;

    bool operator==(const StoredEnum&) const = default;
};
using StoredValue = std::variant<bool, int32_t, float, std::string, StoredEnum>;

class StoredValues
{
public:
    // A file of the player's own folder. Valid until it is closed or forgotten.
    static StoredValues& Open(const std::string& fileName);

    const StoredValue* Find(const std::string& key) const;    // none if there is none
    void Set(const std::string& key, StoredValue value);
    void Delete(const std::string& key);
    void DeleteAll();
    std::vector<std::string> Keys() const;

    // False if the file can't be written: the changes wait for the next try. The log is told once
    // of a folder.
    bool Flush();
    static void FlushAll();
    // For every frame: costs nothing when nothing has changed, and little where nothing can be
    // written, which is tried again after some seconds.
    static void FlushDue();
    static void CloseAll();    // the next Open reads the files anew

    // For who handles a file, or a folder of them, as a whole. Before it is read, the disk must
    // have all changes; after it was replaced or deleted, what is held of it is void.
    static bool FlushAt(const std::string& name);
    static void ForgetAt(const std::string& name);

private:
    using Clock = std::chrono::steady_clock;

    explicit StoredValues(std::filesystem::path file);

    std::filesystem::path m_File;
    std::map<std::string, StoredValue> m_Values;
    bool m_IsReadable = true;
    bool m_HasChanged = false;
    Clock::time_point m_NextTry;    // of FlushDue
};

// The player's preferences. A value of another type counts as absent.
class Preferences
{
public:
    static int32_t GetInt(const std::string& key, int32_t otherwise = 0);
    static float GetFloat(const std::string& key, float otherwise = 0);
    static std::string GetText(const std::string& key, std::string otherwise = {});
    static void SetInt(const std::string& key, int32_t value);
    static void SetFloat(const std::string& key, float value);
    static void SetText(const std::string& key, std::string value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();
    static bool Flush();
};

// Named files of flags, int32, float, texts and enumerations, which keep their types.
class SaveStore
{
public:
    static constexpr const char* StandardFile = "SaveFile.sav";

    template <class T>
    static void Save(const std::string& key, const T& value,
                     const std::string& fileName = StandardFile)
    {
        StoredValues::Open(fileName).Set(key, ToStored(value));
    }

    // None if there is no such file or key, and also, with a line in the log, if another type is
    // stored; that value stays.
    template <class T>
    static std::optional<T> Find(const std::string& key, const std::string& fileName = StandardFile)
    {
        const StoredValue* const stored = StoredValues::Open(fileName).Find(key);
        if (!stored)
            return std::nullopt;
        if constexpr (std::is_enum_v<T>)
        {
            const StoredEnum* const found = std::get_if<StoredEnum>(stored);
            if (found && found->type == ToStored(T()).type)
                return static_cast<T>(found->value);
        }
        else if (const T* const found = std::get_if<T>(stored))
            return *found;
        TellOtherType(key, fileName);
        return std::nullopt;
    }

    template <class T>
    static T Load(const std::string& key, const T& otherwise,
                  const std::string& fileName = StandardFile)
    {
        return Find<T>(key, fileName).value_or(otherwise);
    }

    static bool Has(const std::string& key, const std::string& fileName = StandardFile);
    static void Delete(const std::string& key, const std::string& fileName = StandardFile);

private:
    template <class T> static auto ToStored(const T& value)
    {
        if constexpr (std::is_enum_v<T>)
            return StoredEnum{NamesOfEnum(value).Type(), static_cast<int32_t>(value)};
        else if constexpr (std::is_convertible_v<T, std::string>)
            return std::string(value);
        else
        {
            static_assert(std::is_same_v<T, bool> || std::is_same_v<T, int32_t> ||
                          std::is_same_v<T, float>);
            return value;
        }
    }
    static void TellOtherType(const std::string& key, const std::string& fileName);
};
}    // namespace engine

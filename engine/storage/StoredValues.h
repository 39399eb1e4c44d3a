// Single values that outlive the program, stored by key in named files. Changes are written at the
// end of the frame, a whole file at a time. After a crash, each file has either its old or its new
// content. A damaged file is renamed, an unreadable one is left alone, and the game continues with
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
    // Opens a file in PersistentFolder(). The reference is valid until CloseAll or ForgetPath.
    static StoredValues& Open(const std::string& fileName);

    const StoredValue* Find(const std::string& key) const;    // null if missing
    void Set(const std::string& key, StoredValue value);
    void Delete(const std::string& key);
    void DeleteAll();
    std::vector<std::string> Keys() const;

    // Writes the changes now. If that fails, the changes are kept for the next try, and this
    // returns false. Failures are logged once per folder.
    bool Flush();
    static void FlushAll();
    // Writes changed files, and retries failed ones after some seconds. Cheap enough for every
    // frame.
    static void FlushDueFiles();
    static void CloseAll();    // the next Open reads the file again

    // For code that handles a file or a folder as a whole: call FlushPath before you read it, and
    // ForgetPath after you have replaced or deleted it.
    static bool FlushPath(const std::string& name);
    static void ForgetPath(const std::string& name);

private:
    using Clock = std::chrono::steady_clock;

    explicit StoredValues(std::filesystem::path file);

    std::filesystem::path m_File;
    std::map<std::string, StoredValue> m_Values;
    bool m_IsReadable = true;
    bool m_HasChanged = false;
    Clock::time_point m_NextTryTime;    // when FlushDueFiles retries a failed write
};

// The player's preferences. If a value is missing or has another type, the getters return the
// default.
class Preferences
{
public:
    static int32_t GetInt(const std::string& key, int32_t defaultValue = 0);
    static float GetFloat(const std::string& key, float defaultValue = 0);
    static std::string GetText(const std::string& key, std::string defaultValue = {});
    static void SetInt(const std::string& key, int32_t value);
    static void SetFloat(const std::string& key, float value);
    static void SetText(const std::string& key, std::string value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();
    static bool Flush();
};

// Named files of bool, int32, float, string and enum values, which keep their types.
class SaveStore
{
public:
    static constexpr const char* DefaultFile = "SaveFile.sav";

    template <class T>
    static void Save(const std::string& key, const T& value,
                     const std::string& fileName = DefaultFile)
    {
        StoredValues::Open(fileName).Set(key, ToStored(value));
    }

    // Null if the file or key is missing. If the stored value has another type, it is kept, and
    // this logs an error and returns null.
    template <class T>
    static std::optional<T> Find(const std::string& key, const std::string& fileName = DefaultFile)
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
        LogWrongType(key, fileName);
        return std::nullopt;
    }

    template <class T>
    static T Load(const std::string& key, const T& defaultValue,
                  const std::string& fileName = DefaultFile)
    {
        return Find<T>(key, fileName).value_or(defaultValue);
    }

    static bool Has(const std::string& key, const std::string& fileName = DefaultFile);
    static void Delete(const std::string& key, const std::string& fileName = DefaultFile);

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
    static void LogWrongType(const std::string& key, const std::string& fileName);
};
}    // namespace engine

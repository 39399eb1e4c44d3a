// The texts that players read, by key and in their language.
//
//     label = YxLocalization::Get().GetFormattedText("FText_Seconds", 12);
//
// The tables "CSV/c_StaticText_Strings" and "CSV/c_GlobalText" have a column for each language.
// Keys are found in any case; "\n" in a text is a line break.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Format.h"
#include "engine/reflect/Enum.h"

#include <string>
#include <string_view>
#include <unordered_map>

namespace game
{
enum class YxLocale : int32_t
{
    Unknown = -1,
    CN,
    KR,
    EN,
    MAX
};
DESCRIBE_ENUM(YxLocale, Unknown, CN, KR, EN, MAX)

class YxLocalization
{
public:
    // Begins in Chinese with the texts of the title; the application manager sets the language.
    static YxLocalization& Get();

    // Loads all other texts, once.
    void Initialize() { LoadText("CSV/c_GlobalText"); }

    // None if there is no such text, which differs from an empty one. Valid until the language
    // changes.
    const std::string* GetText(std::string_view key) const;

    // The text with values for {0}, {1} ...; empty if there is none.
    template <class... Values>
    std::string GetFormattedText(std::string_view key, const Values&... values) const
    {
        const std::string* const text = GetText(key);
        return text ? engine::Format(*text, values...) : std::string();
    }

    YxLocale Locale() const { return m_Locale; }
    void SetLocale(YxLocale locale);

    // Called after a change of the language: fonts are loaded, labels read their texts anew.
    engine::CallbackList<> OnLanguageChange;

private:
    explicit YxLocalization(YxLocale locale);
    void LoadText(const std::string& path);

    // Keys of any case are one key.
    struct AnyCaseHash
    {
        using is_transparent = void;
        size_t operator()(std::string_view key) const;
    };
    struct AnyCaseEqual
    {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };

    YxLocale m_Locale;
    std::unordered_map<std::string, std::string, AnyCaseHash, AnyCaseEqual> m_Text;
    std::vector<std::string> m_LoadedTables;
};
}    // namespace game

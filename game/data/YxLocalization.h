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

// As systems and web pages name languages, such as "ko".
YxLocale LocaleOfLanguage(std::string_view language);    // Unknown if there are no texts in it
std::string LanguageOfLocale(YxLocale locale);           // empty for Unknown and MAX

class YxLocalization
{
public:
    // The language that the service begins in: start-up names it before the first Get.
    static inline YxLocale StartLocale = YxLocale::CN;
    static YxLocalization& Get();

    explicit YxLocalization(YxLocale locale);    // with the texts of the title

    // Loads all other texts, once.
    void Initialize() { LoadGlobalText(); }

    // Adds the texts of a table, unless that is done; they replace those with the same key.
    void LoadText(const std::string& path);
    void LoadStaticText() { LoadText("CSV/c_StaticText_Strings"); }
    void LoadGlobalText() { LoadText("CSV/c_GlobalText"); }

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
    static bool IsLocaleSupported(YxLocale locale);
    void SetLocale(YxLocale locale);    // loads both tables anew, and notes the player's choice

    // Called after a change of the language: fonts are loaded, labels read their texts anew.
    engine::CallbackList<> OnLanguageChange;

private:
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

// The texts shown to the player, by key, in the player's language.
//
//     label = YxLocalization::Get().GetFormattedText("FText_Seconds", 12);
//
// The tables "CSV/c_StaticText_Strings" and "CSV/c_GlobalText" have a column for each language.
// Keys are case-insensitive; "\n" in a text is a line break.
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

// Language codes as used by operating systems and web pages, such as "ko".
YxLocale LocaleOfLanguage(std::string_view language);    // Unknown if it isn't supported
std::string LanguageOfLocale(YxLocale locale);           // empty for Unknown and MAX

class YxLocalization
{
public:
    // The initial language. Set at startup, before the first Get.
    static inline YxLocale StartLocale = YxLocale::CN;
    static YxLocalization& Get();

    explicit YxLocalization(YxLocale locale);    // loads the texts of the title screen

    void Initialize() { LoadGlobalText(); }

    // Loads a table's texts, unless already loaded. They replace existing texts with the same key.
    void LoadText(const std::string& path);
    void LoadStaticText() { LoadText("CSV/c_StaticText_Strings"); }
    void LoadGlobalText() { LoadText("CSV/c_GlobalText"); }

    // Null if there is no such text. Valid until the texts are reloaded.
    const std::string* GetText(std::string_view key) const;

    // The text with the values in place of {0}, {1} ...; empty if there is no such text.
    template <class... Values>
    std::string GetFormattedText(std::string_view key, const Values&... values) const
    {
        const std::string* const text = GetText(key);
        return text ? engine::Format(*text, values...) : std::string();
    }

    YxLocale Locale() const { return m_Locale; }
    static bool IsLocaleSupported(YxLocale locale);
    void SetLocale(YxLocale locale);    // reloads both tables, and saves the player's choice

    // Called after the language has changed, to load fonts and update labels.
    engine::CallbackList<> OnLanguageChange;

private:
    struct CaseInsensitiveHash
    {
        using is_transparent = void;
        size_t operator()(std::string_view key) const;
    };
    struct CaseInsensitiveEqual
    {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };

    YxLocale m_Locale;
    std::unordered_map<std::string, std::string, CaseInsensitiveHash, CaseInsensitiveEqual> m_Text;
    std::vector<std::string> m_LoadedTables;
};
}    // namespace game

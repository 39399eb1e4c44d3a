/*
 * Keeps the texts of one language in a map and finds them by key, ignoring the case of ASCII
 * letters. LoadText picks the column of the current locale from a table and remembers the table's
 * path, so that it is read once. SetLocale empties both the map and the path list, loads the
 * tables again and then notifies the listeners.
 */
#include "game/data/YxLocalization.h"

#include "engine/base/Text.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/YxLog.h"
#include "game/core/text/PlainTexts.h"
#include "game/data/reading/HbCSVParser.h"
#include "game/data/reading/TableTexts.h"

#include <algorithm>
#include <array>

namespace game
{
namespace
{
// Changes only A to Z, so the bytes of Korean or Chinese characters in UTF-8 stay as they are.
char ToLowerLetter(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + ('a' - 'A')) : letter;
}

// In the order of YxLocale.
constexpr std::array<std::string_view, 3> Languages{"zh", "ko", "en"};
}    // namespace

YxLocale LocaleOfLanguage(std::string_view language)
{
    const auto found = std::ranges::find(Languages, language);
    // The position in Languages is the enum value: "ko" is at index 1, which is KR.
    return found == Languages.end() ? YxLocale::Unknown : YxLocale(found - Languages.begin());
}

std::string LanguageOfLocale(YxLocale locale)
{
    // Unknown is -1 and becomes a huge size_t, so the single range check below rejects it as well
    // as MAX.
    const auto index = size_t(locale);
    return index < Languages.size() ? std::string(Languages[index]) : "";
}

size_t YxLocalization::CaseInsensitiveHash::operator()(std::string_view key) const
{
    // FNV-1a over the lowered letters. It must fold case exactly as CaseInsensitiveEqual does, or
    // equal keys would land in different buckets.
    uint64_t hash = 14695981039346656037u;
    for (const char letter : key)
        hash = (hash ^ static_cast<uint8_t>(ToLowerLetter(letter))) * 1099511628211u;
    return hash;
}

bool YxLocalization::CaseInsensitiveEqual::operator()(std::string_view a, std::string_view b) const
{
    return std::ranges::equal(a, b, {}, ToLowerLetter, ToLowerLetter);
}

YxLocalization& YxLocalization::Get()
{
    // StartLocale is read only here, on the first call; changing it later has no effect.
    static YxLocalization texts(StartLocale);
    return texts;
}

YxLocalization::YxLocalization(YxLocale locale) : m_Locale(locale)
{
    YxPrefs::DeleteKey("CurrentLanguage");    // where earlier versions stored the language
    LoadStaticText();
}

bool YxLocalization::IsLocaleSupported(YxLocale locale)
{
    return locale > YxLocale::Unknown && locale <= YxLocale::MAX;
}

void YxLocalization::SetLocale(YxLocale locale)
{
    if (locale == m_Locale || !IsLocaleSupported(locale))
        return;
    m_Locale = locale;
    YxPrefs::SetInt("CURRENT_LANGUAGE", static_cast<int32_t>(locale));
    m_Text.clear();
    // Without this, LoadText would take the tables for loaded and leave m_Text empty.
    m_LoadedTables.clear();
    LoadStaticText();
    LoadGlobalText();
    // Comes last, so that listeners already read the new texts.
    OnLanguageChange();
}

void YxLocalization::LoadText(const std::string& path)
{
    if (std::ranges::find(m_LoadedTables, path) != m_LoadedTables.end())
        return;
    const std::optional<std::string> text = TableTexts::Load(path);
    // A failed load isn't recorded in m_LoadedTables, so a later call tries again.
    if (!text)
        return;
    const HbCSVParser table(path, *text);
    if (!table.IsTable())
        return;

    // The header must contain the enumerator's name, such as "KR", not the language code "ko".
    const std::string language = engine::EnumName(m_Locale);
    size_t column = 0;
    for (int i = 1; i < table.ColumnCount(); ++i)
        if (table.Row(0)[i] == language)
            column = i;
    // Column 0 holds the keys, so 0 can stand for "not found".
    if (column == 0)
    {
        YxLog::Err("YxLocalization.LoadText: ", language, " column does not exist.");
        return;
    }
    for (int row = 1; row < table.RowCount(); ++row)
        m_Text.insert_or_assign(std::string(table.Row(row)[0]),
                                ReplaceAll(table.Row(row)[column], "\\n", "\n"));
    m_LoadedTables.push_back(path);
}

const std::string* YxLocalization::GetText(std::string_view key) const
{
    const auto found = m_Text.find(engine::Trim(key));
    return found == m_Text.end() ? nullptr : &found->second;
}
}    // namespace game

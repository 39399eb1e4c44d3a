#include "game/data/YxLocalization.h"

#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/storage/StoredValues.h"
#include "game/core/logs/YxLog.h"
#include "game/data/reading/HbCSVParser.h"

namespace game
{
namespace
{
char ToLowerLetter(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + ('a' - 'A')) : letter;
}

std::string WithLineBreaks(std::string text)
{
    for (size_t at = text.find("\\n"); at != std::string::npos; at = text.find("\\n", at + 1))
        text.replace(at, 2, "\n");
    return text;
}
}    // namespace

size_t YxLocalization::AnyCaseHash::operator()(std::string_view key) const
{
    uint64_t hash = 14695981039346656037u;
    for (const char letter : key)
        hash = (hash ^ static_cast<uint8_t>(ToLowerLetter(letter))) * 1099511628211u;
    return hash;
}

bool YxLocalization::AnyCaseEqual::operator()(std::string_view a, std::string_view b) const
{
    return std::ranges::equal(a, b, {}, ToLowerLetter, ToLowerLetter);
}

YxLocalization& YxLocalization::Get()
{
    static YxLocalization texts(YxLocale::CN);
    return texts;
}

YxLocalization::YxLocalization(YxLocale locale) : m_Locale(locale)
{
    LoadText("CSV/c_StaticText_Strings");
}

void YxLocalization::SetLocale(YxLocale locale)
{
    if (locale == m_Locale || locale == YxLocale::Unknown)
        return;
    m_Locale = locale;
    engine::Preferences::SetInt("CURRENT_LANGUAGE", static_cast<int32_t>(locale));
    m_Text.clear();
    for (const std::string& table : std::exchange(m_LoadedTables, {}))
        LoadText(table);
    OnLanguageChange();
}

void YxLocalization::LoadText(const std::string& path)
{
    if (std::ranges::find(m_LoadedTables, path) != m_LoadedTables.end())
        return;
    const auto asset = engine::Content::Load<engine::TextAsset>(path);
    if (!asset)
        return;
    const HbCSVParser table(path, asset->Text());
    if (!table.IsTable())
        return;

    const std::string language = engine::EnumName(m_Locale);
    size_t column = 0;
    for (int i = 1; i < table.ColumnCount(); ++i)
        if (table.Row(0)[i] == language)
            column = i;
    if (column == 0)
    {
        YxLog::Err("YxLocalization.LoadText: ", language, " column does not exist.");
        return;
    }
    for (int row = 1; row < table.RowCount(); ++row)
        m_Text.insert_or_assign(std::string(table.Row(row)[0]),
                                WithLineBreaks(std::string(table.Row(row)[column])));
    m_LoadedTables.push_back(path);
}

const std::string* YxLocalization::GetText(std::string_view key) const
{
    const auto found = m_Text.find(engine::Trim(key));
    return found == m_Text.end() ? nullptr : &found->second;
}
}    // namespace game

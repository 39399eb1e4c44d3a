/*
 * Looks up translations under the English text with a "Table_" prefix, and falls back to the
 * English text itself.
 */
#include "game/ui/widgets/TableText.h"

#include "game/data/YxLocalization.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
static std::string KeyOfTableText(const std::string& english)
{
    return "Table_" + english;
}

std::string TableText(const std::string& english)
{
    const std::string* const text = YxLocalization::Get().GetText(KeyOfTableText(english));
    return text ? *text : english;
}

void ShowTableText(UILocalizedLabel& label, const std::string& english)
{
    // Gives the label the key, not the translation, so that it can translate again later.
    if (const std::string key = KeyOfTableText(english); YxLocalization::Get().GetText(key))
        label.SetText(key);
    else
        label.SetUntrustedText(english);
}
}    // namespace game

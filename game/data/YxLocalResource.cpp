/*
 * Finds texts by adding a folder prefix to a name. Configurations come only from the built-in
 * texts, while tables fall back to them if TableTexts::Load finds nothing.
 */
#include "game/data/YxLocalResource.h"

#include "game/core/YxRealTime.h"
#include "game/core/logs/YxLog.h"
#include "game/data/reading/TableTexts.h"

namespace game::YxLocalResource
{
void LoadLocalConfig(const std::string& name, const TextCallback& result)
{
    if (!result)
        return;
    const std::optional<std::string> text = TableTexts::FindBuiltInText("Config/" + name);
    // Also called for a missing file, with false and an empty text, so the callback must check
    // isFound.
    result(text.has_value(), text.value_or(""), YxRealTime::NowRealTime());
    YxLog::Nor(name, text ? ".txt Load Completed" : ".txt Load Failed");
}

std::optional<std::string> LoadTableText(const std::string& name)
{
    const std::string path = "CSV/" + name;
    YxLog::Nor(path);
    if (std::optional<std::string> text = TableTexts::Load(path))
        return text;
    YxLog::Nor(name, " not found, trying the built-in tables");
    return TableTexts::FindBuiltInText(path);
}
}    // namespace game::YxLocalResource

/*
 * Reads a JSON list of task bar settings into a map from CategoryName to setting, which GetSetting
 * searches.
 */
#include "game/ui/config/TaskBarUIConfig.h"

namespace game
{
const TaskbarConfigInfo* TaskBarUIConfig::GetSetting(const std::string& name) const
{
    const auto found = m_DicTaskbarSettings.find(name);
    // The pointer refers to an entry of this config, so it is valid only as long as the config
    // exists.
    return found == m_DicTaskbarSettings.end() ? nullptr : &found->second;
}

const engine::AssetKind& TaskBarUIConfig::Kind()
{
    static const engine::AssetKind kind{"task bar settings", {".json"}, &Read};
    return kind;
}

std::shared_ptr<engine::Asset> TaskBarUIConfig::Read(const std::string& path)
{
    const auto json = engine::Json::Parse(engine::ReadContentFile(path).value_or(""), path);
    if (!json)
        return nullptr;
    const auto config = std::make_shared<TaskBarUIConfig>();
    const engine::Json entries = (*json)["m_TaskbarSettings"];
    engine::PlainReader reader(path);
    for (size_t i = 0; i < entries.Size(); ++i)
    {
        TaskbarConfigInfo setting;
        // An entry that can't be read is skipped and the others still load. Assigning lets a later
        // entry replace an earlier one of the same name.
        if (engine::FieldTraits<TaskbarConfigInfo>::Read(entries.At(i), setting, reader))
            config->m_DicTaskbarSettings[entries.At(i)["CategoryName"].Text()] = setting;
    }
    return config;
}
}    // namespace game

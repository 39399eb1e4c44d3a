// Settings of the task bar for each menu, read from a list. Unused: the task bar reads
// TaskbarConfig.
//
//     { "m_TaskbarSettings": [ { "CategoryName": "ShopMenuUI", "ShowTitle": true } ] }
#pragma once

#include "game/core/TaskbarConfig.h"

namespace game
{
class TaskBarUIConfig : public engine::Asset
{
public:
    // The last entry with this name; null if there is none.
    const TaskbarConfigInfo* GetSetting(const std::string& name) const;

    static const engine::AssetKind& Kind();

private:
    static std::shared_ptr<engine::Asset> Read(const std::string& path);

    std::unordered_map<std::string, TaskbarConfigInfo> m_DicTaskbarSettings;
};
}    // namespace game

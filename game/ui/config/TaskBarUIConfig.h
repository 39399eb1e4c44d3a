// The settings of TaskbarConfig as a list, where each entry bears its menu's name:
//
//     { "m_TaskbarSettings": [ { "CategoryName": "ShopMenuUI", "ShowTitle": true } ] }
#pragma once

#include "game/core/TaskbarConfig.h"

namespace game
{
class TaskBarUIConfig : public engine::Asset
{
public:
    // Of two with one name the later; none if there is none.
    const TaskbarConfigInfo* GetSetting(const std::string& name) const;

    static const engine::AssetKind& Kind();

private:
    static std::shared_ptr<engine::Asset> Read(const std::string& path);

    std::unordered_map<std::string, TaskbarConfigInfo> m_DicTaskbarSettings;
};
}    // namespace game

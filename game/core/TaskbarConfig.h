// What the menus' top bar shows in each menu, by the menu's class name.
#pragma once

#include "engine/object/Configuration.h"

namespace game
{
struct TaskbarConfigInfo
{
    RECORD(TaskbarConfigInfo)

    bool CloseBeforeStart = false;    // closes the bar before showing it for this menu
    bool ShowBackButton = false;
    bool ShowProfileButton = false;
    bool ShowTitle = false;
    std::string TitleTextKey;
    bool ShowCurrency = false;
    bool ShowTrackInfo = false;
};

using TaskbarConfig = engine::Configuration<TaskbarConfigInfo>;
}    // namespace game

// What the menus' top bar shows over each menu, by the name of the menu's class.
#pragma once

#include "engine/object/Configuration.h"

namespace game
{
struct TaskbarConfigInfo
{
    RECORD(TaskbarConfigInfo)

    bool CloseBeforeStart = false;    // the bar closes first, and comes anew
    bool ShowBackButton = false;
    bool ShowProfileButton = false;
    bool ShowTitle = false;
    std::string TitleTextKey;
    bool ShowCurrency = false;
    bool ShowTrackInfo = false;
};

using TaskbarConfig = engine::Configuration<TaskbarConfigInfo>;
}    // namespace game

// What the manager knows of the screen that covers a wait. It is shown while it runs.
#pragma once

#include "game/ui/screens/BaseUI.h"

namespace game
{
class LoadingScreen : public BaseUI
{
    COMPONENT(LoadingScreen, BaseUI)

public:
    DESCRIBED_NESTED_ENUM(LoadingType, None, Scene, Bundle, Network, ProgressBar)

    virtual void ShowLoadingUI(LoadingType type) { SetEnabled(true); }
    virtual void HideLoadingUI() { SetEnabled(false); }
    virtual void UpdateLoadingProgress(float share) {}    // 0 to 1
};
}    // namespace game

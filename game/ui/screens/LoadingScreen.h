// The loading screen's interface for YxUIMgr. The screen is visible while the component is enabled.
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
    virtual void UpdateLoadingProgress(float fraction) {}    // 0 to 1
};
}    // namespace game

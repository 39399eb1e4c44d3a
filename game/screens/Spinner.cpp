/*
 * Shows and hides the network type of loading screen through YxUIMgr.
 */
#include "game/screens/Spinner.h"

#include "game/flow/YxSceneMgr.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
// Null during a scene change or without a UI manager; both callers then do nothing.
static YxUIMgr* ScreensWithSpinner()
{
    return YxSceneMgr::IsChangingScene() ? nullptr : YxUIMgr::Get();
}

void ShowSpinner()
{
    if (YxUIMgr* const screens = ScreensWithSpinner())
        screens->ShowLoadingUI(LoadingScreen::LoadingType::Network);
}

void HideSpinner()
{
    if (YxUIMgr* const screens = ScreensWithSpinner())
        screens->HideLoadingUI();
}
}    // namespace game

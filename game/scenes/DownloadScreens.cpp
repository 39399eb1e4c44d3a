/*
 * Passes the progress of downloads on to the loading UI and reports a failure in a system popup.
 * The forwarding methods look the screen up again on each call through FindLoadingUI and do
 * nothing if there is none, so no pointer to it is kept between calls.
 */
#include "game/scenes/DownloadScreens.h"

#include "game/screens/LoadingUI.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
// Null if there is no UI manager, or if its loading UI is missing or of another type.
static LoadingUI* FindLoadingUI()
{
    return YxUIMgr::Get() ? dynamic_cast<LoadingUI*>(YxUIMgr::Get()->LoadingUI()) : nullptr;
}

void DownloadScreens::ShowDownloadScreen()
{
    if (LoadingUI* const screen = FindLoadingUI())
        screen->ShowLoadingUI(LoadingScreen::LoadingType::Bundle);
}

void DownloadScreens::SetMessage(const std::string& text)
{
    if (LoadingUI* const screen = FindLoadingUI())
        screen->SetLoadingMessage(text);
}

void DownloadScreens::SetBundleDownloadingMessage(int64_t downloadedSize, int64_t totalSize,
                                                  int32_t current, int32_t totalCount)
{
    if (LoadingUI* const screen = FindLoadingUI())
        screen->SetBundleDownloadingMessage(downloadedSize, totalSize, current, totalCount);
}

void DownloadScreens::HideDownloadScreen()
{
    if (LoadingUI* const screen = FindLoadingUI())
        screen->HideLoadingUI();
}

void DownloadScreens::ShowFailureAndExit(const std::string& text)
{
    BasicPopupUI::PopupInfo info;
    info.rawMainText = text;
    // The response is ignored, because every answer to this popup ends the application.
    info.buttonResponseCallback = [](PopupUI::ButtonReponse) { YxApplicationMgr::Get()->Exit(); };
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->ShowSystemPopup<BasicPopupUI>(std::move(info));
}
}    // namespace game

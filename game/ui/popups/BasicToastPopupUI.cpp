/*
 * Shows a message and closes itself after a waiting time; with null settings no timer starts.
 */
#include "game/ui/popups/BasicToastPopupUI.h"

#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(BasicToastPopupUI, descLabel)

void BasicToastPopupUI::Initialize(const BasePopupInfo* settings)
{
    const std::optional<ToastPopupInfo> info = Read<ToastPopupInfo>(settings);
    if (!info)
        return;
    if (descLabel)
        descLabel->SetUntrustedTextOr(info->rawMainText, info->mainText);
    Run(CloseAfter(info->waitTime, info->toastPopupClosedCallback));
}

// Both parameters are copies, since the settings read in Initialize are gone when the wait ends.
engine::Routine BasicToastPopupUI::CloseAfter(float seconds, engine::Callback<> closed)
{
    co_await engine::Seconds(seconds);
    DestroyUI();
    closed();
}
}    // namespace game

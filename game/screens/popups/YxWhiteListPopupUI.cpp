/*
 * Sets up the popup in two passes: the base class gets a copy of the info without its title, and
 * the plain texts then go straight into the labels.
 */
#include "game/screens/popups/YxWhiteListPopupUI.h"

#include "engine/widget/layout/ScrollView.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(YxWhiteListPopupUI, _scrollView, _lblTime)
REQUIRED(YxWhiteListPopupUI, _scrollView, _lblTime)

void YxWhiteListPopupUI::Initialize(const BasePopupInfo* settings)
{
    const std::optional<WhiteListPopupInfo> bulletin = Read<WhiteListPopupInfo>(settings);
    if (!bulletin)
        return;
    // Copies only the PopupInfo part. The title is cleared in the copy, so `bulletin` still has it
    // for the label.
    PopupInfo buttons = *bulletin;
    buttons.titleText.clear();    // Super would look it up as a text key
    Super::Initialize(&buttons);

    titleLabel->SetUntrustedText(bulletin->titleText);
    descLabel->SetUntrustedText(bulletin->rawMainText);
    _lblTime->SetUntrustedText(bulletin->timeText);
    _scrollView->ResetPosition();
}
}    // namespace game

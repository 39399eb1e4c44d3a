/*
 * Fills the popup from the previous and the new league class. A single comparison of the two
 * decides the title, its colour and which of the objects for promotion and demotion are active.
 * The confirm button gets its action during Initialize but is hidden there, and ShowUIInternal
 * brings it back after a delay, so Initialize has to come first.
 */
#include "game/results/classes/LeaguePromotionPopupUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/Sprite.h"
#include "game/core/time/DeferUtil.h"
#include "game/results/classes/LeagueEmblem.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(LeaguePromotionPopupUI, leagueClassIcon, leagueIconEffect, confirmButton,
         leaguePromotionEffect, promotedRoot, demotedRoot, leagueChangeTitleText, leagueClassText,
         leagueChangeTitleBG, promotedColor, demotedColor, showButtonDelay)
REQUIRED(LeaguePromotionPopupUI, confirmButton, leaguePromotionEffect, promotedRoot, demotedRoot,
         leagueChangeTitleText, leagueClassText, leagueChangeTitleBG)

void LeaguePromotionPopupUI::Initialize(const BasePopupInfo* settings)
{
    // If the settings yield no PopupInfo, both classes are None, which the comparison below treats
    // as a demotion.
    const PopupInfo info = Read<PopupInfo>(settings).value_or(PopupInfo());
    const bool isPromotion = info.prevLeagueClass < info.newLeagueClass;

    // None has no name to show, so the label keeps the text that it has.
    if (info.newLeagueClass != LeagueClass::None)
        leagueClassText->SetText(LeagueNameKey(info.newLeagueClass));
    leagueChangeTitleText->SetText(isPromotion ? "FText_LeaguePromotion" : "FText_LeagueDemotion",
                                   LeagueName(info.newLeagueClass));
    leagueChangeTitleBG->SetColour(isPromotion ? promotedColor : demotedColor);
    ShowEmblem(info.newLeagueClass, leagueClassIcon.Get(), leagueIconEffect.Get());
    promotedRoot->SetActive(isPromotion);
    demotedRoot->SetActive(!isPromotion);
    leaguePromotionEffect->SetActive(isPromotion);

    // DestroyUI is the only action of the button, so confirming removes the popup.
    confirmButton->m_OnClick.Set({this, &LeaguePromotionPopupUI::DestroyUI});
    confirmButton->Object().SetActive(false);
}

void LeaguePromotionPopupUI::ShowUIInternal()
{
    Run(DeferUtil::AfterSeconds(showButtonDelay,
                                [this] { confirmButton->Object().SetActive(true); }));
}
}    // namespace game

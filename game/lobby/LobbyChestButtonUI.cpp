/*
 * Shows on a lobby button whether the player has no chest, one that is still locked by time, or
 * one that can be opened. Initialize picks a chest, stores it in m_SelectedInvenItem and calls the
 * method for its state, which sets the pictures and the label. For a waiting chest, a routine
 * updates the remaining time and switches to the ready state by itself. The choice has to be made
 * first, because the pictures and the routine read it.
 */
#include "game/lobby/LobbyChestButtonUI.h"

#include "engine/tween/Tween.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/core/text/TimeUtil.h"
#include "game/player/YxInventory.h"
#include "game/screens/ChestTextures.h"
#include "game/settings/YxServerTime.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
using namespace std::chrono_literals;

DESCRIBE(LobbyChestButtonUI, buttonIcon, chestIcon, effectLevel1, effectLevel2, buttonLabel,
         UpdateRemainingTime_cr)
REQUIRED(LobbyChestButtonUI, buttonIcon, chestIcon, effectLevel1, effectLevel2, buttonLabel)

void LobbyChestButtonUI::SetNewIcon()
{
    newIcon->SetActive(YxInventory::Get().ExistsInventoryItemWithState(eRESOURCE_INDEX::CHEST,
                                                                       YxInvenItem::State::New));
}

void LobbyChestButtonUI::Initialize()
{
    Super::Initialize();
    // Ends a countdown from an earlier call, which would go on writing to the label.
    StopAllRoutines();
    m_SelectedInvenItem = nullptr;
    const DateTime now = YxServerTime::Get().Current();
    for (const InvenItem& item : YxInventory::Get().GetInventoryItemList(eRESOURCE_INDEX::CHEST))
    {
        const auto chest = std::dynamic_pointer_cast<YxInvenChestItem>(item);
        // Keeps the chest that opens first. At 11:00, with chests for 12:00 and 10:30, the second
        // replaces the first and ends the search as ready.
        if (!m_SelectedInvenItem || chest->ChestOpenTime() < m_SelectedInvenItem->ChestOpenTime())
            m_SelectedInvenItem = chest;
        if (chest->ChestOpenTime() < now)
            return ShowReadyIcon();
    }
    if (m_SelectedInvenItem)
        ShowWaitingIcon();
    else
        ShowDefaultIcon();
}

void LobbyChestButtonUI::ShowDefaultIcon()
{
    ShowPicture(false);
    buttonLabel->SetText("Text_Chest");
}

void LobbyChestButtonUI::ShowReadyIcon()
{
    ShowPicture(true);
    buttonLabel->SetText("Text_Open");
    // The badge also marks a chest that can be opened, even if it isn't new.
    newIcon->SetActive(true);
}

void LobbyChestButtonUI::ShowWaitingIcon()
{
    ShowPicture(false);
    Start(&LobbyChestButtonUI::UpdateRemainingTime_cr);
}

void LobbyChestButtonUI::ShowPicture(bool isReady)
{
    const bool hasChest = m_SelectedInvenItem != nullptr;
    buttonIcon->Object().SetActive(!hasChest);
    chestIcon->Object().SetActive(hasChest);
    // Without a chest there is no item to take the texture from.
    if (hasChest)
        chestIcon->SetTexture(
            ClosedChestTexture(m_SelectedInvenItem->GetItemData<YxChestItemData>()));
    effectLevel1->SetActive(hasChest);
    effectLevel2->SetActive(isReady);

    for (const engine::Tween& rocking : engine::FindTweens(chestIcon->Object()))
        isReady ? rocking.Play() : rocking.Pause();
}

engine::Routine LobbyChestButtonUI::UpdateRemainingTime_cr()
{
    const YxServerTime& clock = YxServerTime::Get();
    float wait = std::chrono::duration<float>(clock.Current().time_since_epoch() % 1s).count();
    for (;; wait = 1)
    {
        const TimeSpan left = clock.GetRemainingTime(m_SelectedInvenItem->ChestOpenTime());
        // Less than a second counts as ready, so a chest that opens at this very moment doesn't
        // show a countdown.
        if (left < 1s)
            co_return ShowReadyIcon();
        buttonLabel->SetRawText(TimeUtil::GetRemaningTimeString(left));
        co_await engine::Seconds(wait);
    }
}
}    // namespace game

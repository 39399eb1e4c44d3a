/*
 * Provides the shared tick for chest slots and popups, which subscribe through the static
 * ListenToSlotUpdates. Initialize sets up both leagues' lists, whose waiting slots subscribe, and
 * then starts the routine that calls the listeners.
 */
#include "game/shop/chests/UserChestMenuUI.h"

#include "game/settings/YxServerTime.h"
#include "game/shop/chests/UserChestListUI.h"

namespace game
{
DESCRIBE(UserChestMenuUI, speedModeChestList, itemTeamModeChestList, UpdateChestSlotUI_cr)
REQUIRED(UserChestMenuUI, speedModeChestList, itemTeamModeChestList)

void UserChestMenuUI::OnCreate()
{
    Super::OnCreate();
    // Must be set before Initialize, because slots that subscribe without an instance are ignored.
    s_Instance = this;
}

void UserChestMenuUI::Initialize()
{
    Super::Initialize();
    YxInventory::Get().RemoveStateForInventoryItemList(eRESOURCE_INDEX::CHEST,
                                                       YxInvenItem::State::New);
    speedModeChestList->Initialize();
    itemTeamModeChestList->Initialize();
    // Ends the loop of an earlier call, so that only one is ticking.
    Stop(&UserChestMenuUI::UpdateChestSlotUI_cr);
    Start(&UserChestMenuUI::UpdateChestSlotUI_cr);
}

void UserChestMenuUI::PreClose()
{
    Super::PreClose();
    // Waiting slots subscribe again when the next Initialize refreshes the lists.
    OnUpdateSlotUIListeners.Clear();
}

engine::Routine UserChestMenuUI::UpdateChestSlotUI_cr()
{
    const std::chrono::duration<float> fractionOfSecond =
        YxServerTime::Get().Current().time_since_epoch() % std::chrono::seconds(1);
    for (float wait = fractionOfSecond.count();; wait = 1)
    {
        OnUpdateSlotUIListeners();
        co_await engine::Seconds(wait);
    }
}

void UserChestMenuUI::ListenToSlotUpdates(const engine::Callback<>& listener, bool follows)
{
    if (!s_Instance)
        return;
    s_Instance->OnUpdateSlotUIListeners.Remove(listener);
    if (follows)
        s_Instance->OnUpdateSlotUIListeners.Add(listener);
}
}    // namespace game

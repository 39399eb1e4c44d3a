/*
 * Fills a grid with one ChestSlotUI for each of a league's chest places and sets them all again
 * whenever a chest is removed or the garage is reloaded. The position in m_ChestSlots is also the
 * slot index in the inventory, so the order must not change. Both subscriptions last from
 * Initialize until the list closes or is destroyed.
 */
#include "game/shop/chests/UserChestListUI.h"

#include "engine/widget/layout/Grid.h"
#include "game/screens/ServerWait.h"
#include "game/shop/chests/ChestSlotUI.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(UserChestListUI, gameMode, grid, slotPrefab)
REQUIRED(UserChestListUI, grid, slotPrefab)

void UserChestListUI::Initialize()
{
    Super::Initialize();
    for (int index = 0; engine::Handle<ChestSlotUI> & slot : m_ChestSlots)
    {
        // Slots from an earlier call are kept, so initializing again only renames and refreshes
        // them.
        if (!slot)
            slot = YxUIMgr::Get()->LoadUI<ChestSlotUI>(slotPrefab, &grid->Object());
        slot->Object().SetName(engine::Format("{0}_{1}", "ChestSlot", index++));
    }
    Refresh();
    grid->LayOut();

    // Drops the subscriptions of an earlier call, or Refresh would be registered twice.
    StopListening();
    YxInventory::Get().OnRemoveChestListeners.Add({this, &UserChestListUI::Refresh});
    // Also refreshes when the garage is reloaded, because the server may have opened a chest
    // although its reply was lost.
    m_Subscriptions.Add(ServerWait::WebClient(), &Web::OnGarageReloadedListeners,
                        {this, &UserChestListUI::Refresh});
}

void UserChestListUI::Refresh()
{
    for (int index = 0; const engine::Handle<ChestSlotUI>& slot : m_ChestSlots)
        slot->SetSlotUI(gameMode, index++);
}

void UserChestListUI::StopListening()
{
    YxInventory::Get().OnRemoveChestListeners.Remove({this, &UserChestListUI::Refresh});
    m_Subscriptions.Clear();
}

void UserChestListUI::PreClose()
{
    Super::PreClose();
    StopListening();
}

void UserChestListUI::OnDestroy()
{
    StopListening();
    Super::OnDestroy();
}
}    // namespace game

/*
 * Sets a lobby button's badge: Initialize calls SetNewIcon, which each kind of button overrides,
 * and the one here looks for new chips in the inventory.
 */
#include "game/lobby/LobbyButtonUI.h"

#include "game/player/YxInventory.h"

namespace game
{
DESCRIBE(LobbyButtonUI, newIcon)
REQUIRED(LobbyButtonUI, newIcon)
DESCRIBE(LobbyMyRoomButtonUI)

void LobbyButtonUI::Initialize()
{
    Super::Initialize();
    SetNewIcon();
}

void LobbyMyRoomButtonUI::SetNewIcon()
{
    newIcon->SetActive(YxInventory::Get().ExistsInventoryItemWithState(eRESOURCE_INDEX::CHIP,
                                                                       YxInvenItem::State::New));
}
}    // namespace game

#include "game/lobby/LobbyButtonUI.h"

#include "engine/widget/control/Button.h"
#include "game/player/YxInventory.h"

namespace game
{
DESCRIBE(LobbyButtonUI, button, newIcon)
DESCRIBE(LobbyMyRoomButtonUI)

void LobbyButtonUI::Initialize()
{
    Super::Initialize();
    SetNewIcon();
}

// The menu calls this when it is created, which is before its buttons are.
void LobbyButtonUI::SetButtonEvent(engine::Callback<> onPress)
{
    if (!button)
        button = Get<engine::Button>();
    button->m_OnClick.Set(std::move(onPress));
}

void LobbyMyRoomButtonUI::SetNewIcon()
{
    newIcon->SetActive(YxInventory::Get().ExistsInventoryItemWithState(eRESOURCE_INDEX::CHIP,
                                                                       YxInvenItem::State::New));
}
}    // namespace game

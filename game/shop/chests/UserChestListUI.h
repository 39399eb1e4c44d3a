// One league's chest slots in the chest menu. They update with the inventory.
#pragma once

#include "game/player/YxInventory.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Grid;
class Template;
}    // namespace engine

namespace game
{
class ChestSlotUI;

class UserChestListUI : public BaseUI
{
    COMPONENT(UserChestListUI, BaseUI)

public:
    void Initialize() override;    // creates the slots on the first call
    void Refresh();

protected:
    void PreClose() override;
    void OnDestroy() override;

private:
    void StopListening();

    eGameMode gameMode = eGameMode::SPEED;
    engine::Handle<engine::Grid> grid;
    std::shared_ptr<engine::Template> slotPrefab;
    std::array<engine::Handle<ChestSlotUI>, YxInventory::MaxChestCount> m_ChestSlots;
    Subscriptions m_Subscriptions;
};
}    // namespace game

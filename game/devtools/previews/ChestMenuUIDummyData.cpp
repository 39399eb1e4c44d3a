/*
 * Swaps the player's chests for the samples in chestList. Initialize clears the inventory,
 * registers the made-up chest types, and then enters each sample twice: as a chest with its own
 * index, and as a slot of its game mode that refers to that index.
 */
#include "game/devtools/previews/ChestMenuUIDummyData.h"

#include "engine/math/Random.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"

namespace game
{
DESCRIBE(ChestMenuUIDummyData::ChestDummyData, GameMode, unlockTime)
DESCRIBE(ChestMenuUIDummyData, chestList)

constexpr int32_t ChestTypeCount = 10;

static std::vector<YxNetwork::S_CHEST> CreateSampleChestTypes()
{
    constexpr std::array Looks{"Wood", "Blue", "Gold", "Magic"};
    std::vector<YxNetwork::S_CHEST> kinds;
    for (int32_t index = 1; index <= ChestTypeCount; ++index)
    {
        // The remainder starts at 1, so type 1 is Blue, type 4 is Wood and type 10 is Gold.
        const std::string look = Looks[size_t(index) % Looks.size()];
        kinds.push_back({.index = index,
                         .name = look + " Chest",
                         .icon = "Icon_Chest_" + look,
                         .is_use = 1,
                         .type = 1,
                         .timer = 3600 * index,
                         .open_cost = 50 * index});
    }
    return kinds;
}

void ChestMenuUIDummyData::Initialize()
{
    YxInventory& inventory = YxInventory::Get();
    inventory.ClearInventoryBySlot(eRESOURCE_INDEX::CHEST);
    inventory.ClearChestInventory();
    YxDataManager::Get().SetChestItemData(CreateSampleChestTypes());

    int speedSlot = 0;
    int itemSlot = 0;
    int64_t index = 0;
    for (const ChestDummyData& chest : chestList)
    {
        // Checking before anything is added keeps both slot numbers below MaxChestCount.
        if (std::max(speedSlot, itemSlot) == YxInventory::MaxChestCount)
            break;
        inventory.AddChestInventoryItem(
            YxNetwork::R_CHEST{.index = ++index,
                               .cche_index = engine::Random::Shared().Range(1, ChestTypeCount),
                               .open_unlock_timer = chest.unlockTime},
            YxInvenItem::State::Default);
        // index still belongs to the chest added above. Each mode counts its slots from 0: SPEED,
        // ITEMTEAM, SPEED fill speed slot 0, item slot 0 and speed slot 1.
        if (chest.GameMode == eGameMode::SPEED)
            inventory.AddChestInventoryItem(eGameMode::SPEED, speedSlot++, index);
        else
            inventory.AddChestInventoryItem(eGameMode::ITEMTEAM, itemSlot++, index);
    }
}
}    // namespace game

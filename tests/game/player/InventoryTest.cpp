/*
 * Takes the player's items through adding, selecting, equipping, replacing and removal, and checks
 * that the inventory's lists and equipment sets still agree. An item has its own index and also a
 * kind, which refers to a row in the cache; a set names its parts by item index. Choose follows
 * the garage's path, select and then equip, while the room test calls EquipItem directly, and that
 * difference decides what a revert undoes.
 */
#include "engine/base/Log.h"
#include "tests/game/player/Garage.h"

#include <gtest/gtest.h>

using namespace game;
using namespace game::YxNetwork;

struct Inventory : testing::Test, Garage
{
    Inventory()
    {
        // Makes items 101 to 103 for set 100 and 201 to 203 for set 200. Set 100 is added first
        // and is the one in use when a test begins.
        AddCar(100, {1, 1, 1, 0});
        AddCar(200, {2, 3, 4, 0});
    }

    // Equips an item, as if the server had just confirmed the choice.
    void Choose(Slot slot, int64_t index, int64_t set)
    {
        // The selection has to come first: EquipSelectedItem is told the slot and the set but not
        // the item, which it takes from the selection.
        inventory.SelectItem(inventory.GetInventoryItem(slot, index));
        inventory.EquipSelectedItem(slot, set);
    }
};

TEST_F(Inventory, AKindIsOwnedUntilItsLastItemGoes)
{
    inventory.AddSpoilerInventoryItem(RowOf(7, &R_SPOILER::csp_index, 3), State::Default);
    // Item 7 is already there with kind 3, so this row with the same index must be ignored. If it
    // replaced the first, kind 3 would be lost as soon as item 202 goes.
    inventory.AddSpoilerInventoryItem(RowOf(7, &R_SPOILER::csp_index, 1), State::Default);
    inventory.RemoveInventoryItem(Slot::SPOILER, 202);
    EXPECT_TRUE(inventory.IsOwnedItem(Slot::SPOILER, 3));
    inventory.RemoveInventoryItem(Slot::SPOILER, 7);
    EXPECT_FALSE(inventory.IsOwnedItem(Slot::SPOILER, 3));
}

TEST_F(Inventory, ChoosingACarEquipsItsPartsAndReplacedPartsBecomeFree)
{
    EXPECT_EQ(inventory.GetEquippedVehicleParts(), (std::array{1, 1, 1, 1}));
    // Choosing a body brings its whole set into use, so the spoiler and the tyres change to kinds
    // 3 and 4 along with it.
    Choose(Slot::CAR, 201, 200);
    EXPECT_EQ(inventory.GetEquippedVehicleParts(), (std::array{2, 3, 4, 1}));

    // The new tyres are of kind 1, so the third number goes from 4 to 1, and tyres 203, which they
    // replace, become free.
    inventory.AddWheelInventoryItem(RowOf(7, &R_TIRE::cti_index, 1), State::New);
    Choose(Slot::TIRE, 7, 200);
    EXPECT_EQ(inventory.GetEquippedVehicleParts(), (std::array{2, 3, 1, 1}));
    EXPECT_EQ(inventory.GetInventoryItemListExceptEquipped(Slot::TIRE),
              InvenItems{inventory.GetInventoryItem(Slot::TIRE, 203)});

    // The rows in `sets` still name tyres 203 for set 200, so loading them again puts 203 back on
    // the car and frees item 7.
    inventory.SetEquipmentsList(sets);    // according to the server, no car has the new tyres
    EXPECT_EQ(inventory.GetInventoryItemListExceptEquipped(Slot::TIRE),
              InvenItems{inventory.GetInventoryItem(Slot::TIRE, 7)});
}

TEST_F(Inventory, AChipFitsItsSocketAndIsGoneWhenReplaced)
{
    AddChip(7, 201);
    const InvenItem better = AddChip(9, 202);
    Choose(Slot::CHIP_2, 7, 200);
    // A replaced chip is destroyed, so choosing the one already in the socket must not count as
    // replacing it.
    Choose(Slot::CHIP_2, 7, 200);
    // The array has one place per socket, with -1 for an empty one, and holds the chip's kind,
    // 201, not its item index, 7.
    EXPECT_EQ(inventory.GetEquipments(200)->GetChipEquipmentDataIndicies(),
              (std::array{-1, 201, -1, -1}));
    EXPECT_EQ(inventory.GetInventoryItemListExceptEquipped(Slot::CHIP), InvenItems{better});

    // Unlike the tyres, the old chip doesn't become free but leaves the inventory. The better one
    // shows up both under CHIP, which spans the sockets, and under its own socket.
    Choose(Slot::CHIP_2, 9, 200);
    EXPECT_EQ(inventory.GetInventoryItemList(Slot::CHIP), InvenItems{better});
    EXPECT_EQ(inventory.GetInventoryItemList(Slot::CHIP_2), InvenItems{better});
    EXPECT_TRUE(inventory.GetInventoryItemListExceptEquipped(Slot::CHIP).empty());
}

TEST_F(Inventory, RoomEquipmentIsRevertedButGarageChoicesStay)
{
    // Driver 11 is added last and so is the one in use when the backup is taken.
    AddDriverInUse(12, 2);
    AddDriverInUse(11, 1);
    const auto equipmentInUse = [this]
    {
        return std::pair(inventory.CurrentEquipmentIndex,
                         inventory.GetEquippedCharacterItem()->Index());
    };

    inventory.BackupEquipmentIndex();
    // The call passes set 100, yet set 200 comes into use, because that is the set body 201
    // belongs to.
    inventory.EquipItem(inventory.GetInventoryItem(Slot::CAR, 201), 100);
    inventory.EquipItem(inventory.GetInventoryItem(Slot::CHARACTER, 12), 100);
    EXPECT_EQ(equipmentInUse(), std::pair(200l, 12l));
    inventory.RevertEquipmentIndex();
    EXPECT_EQ(equipmentInUse(), std::pair(100l, 11l));

    Choose(Slot::CAR, 201, 200);
    Choose(Slot::CHARACTER, 12, 200);
    // No new backup was taken before these two choices, and this revert must leave them in place.
    inventory.RevertEquipmentIndex();
    EXPECT_EQ(equipmentInUse(), std::pair(200l, 12l));

    inventory.BackupEquipmentIndex();
    // The set that was backed up no longer exists after this, so the revert must not bring its
    // index back.
    inventory.ClearInventory();
    inventory.RevertEquipmentIndex();
    EXPECT_EQ(inventory.CurrentEquipmentIndex, -1);
}

TEST_F(Inventory, WhatWasSelectedIsNoLongerNew)
{
    const InvenItem first = AddChip(1, 301), second = AddChip(2, 301);
    inventory.MultiSelectItem(first);
    EXPECT_EQ(inventory.GetInventoryItemList(Slot::CHIP, State::New), InvenItems{second});
    inventory.MultiSelectItem(second);
    // Selecting a chip a second time takes it out of the selection, which leaves just the second
    // one. SelectItem below instead replaces what was selected in that socket.
    inventory.MultiSelectItem(first);
    EXPECT_EQ(inventory.GetSelectedItemList(Slot::CHIP_3), InvenItems{second});
    inventory.SelectItem(first);
    EXPECT_EQ(inventory.GetSelectedItemList(Slot::CHIP_3), InvenItems{first});
    // Unselecting by the general CHIP slot has to reach the chip's own socket, CHIP_3, too.
    inventory.UnselectItemsBySlot(Slot::CHIP);
    EXPECT_FALSE(inventory.GetSelectedItem(Slot::CHIP_3));
}

TEST_F(Inventory, ChestsAreKeptPerGameModeAndGetCheaperAsTheirTimeRunsOut)
{
    S_CHEST usual = KindInUse<S_CHEST>(1), ofCoupon = KindInUse<S_CHEST>(2);
    usual.timer = 3600;
    usual.open_cost = 30;
    ofCoupon.type = 9;
    cache.SetChestItemData({usual, ofCoupon});
    inventory.AddChestInventoryItem(RowOf(15, &R_CHEST::cche_index, 1), State::Default);
    inventory.AddChestInventoryItem(RowOf(16, &R_CHEST::cche_index, 2), State::Default);
    inventory.AddChestInventoryItem(1, "15:16");
    inventory.AddChestInventoryItem(eGameMode::SPEED, 1, 17);
    EXPECT_FALSE(inventory.GetChestInvenItem(eGameMode::ITEMTEAM, 1));

    const auto chest = inventory.GetChestInvenItem(eGameMode::SPEED, 1);
    ASSERT_TRUE(chest);
    EXPECT_TRUE(chest->CanOpen());
    // The price is the cost times the remaining part of the timer, rounded up and at most the full
    // cost. 1800 of 3600 seconds gives 15 of 30; 121 seconds gives 1.008 and so 2; 7200 seconds
    // would give 60 but stays at 30.
    for (const auto& [seconds, price] : {std::pair(7200, 30), {1800, 15}, {121, 2}, {1, 1}, {0, 0}})
        EXPECT_EQ(chest->GetChestOpenPrice(seconds), price) << seconds;

    inventory.RemoveChestInvenItem(eGameMode::SPEED, 1);
    EXPECT_EQ(inventory.GetChestInventory(eGameMode::SPEED), YxInventory::ChestShelf());
    EXPECT_TRUE(inventory.GetInventoryItemList(Slot::CHEST).empty());
}

TEST_F(Inventory, BadRowsAreLoggedAndTheRestIsKept)
{
    const engine::LogCapture log;
    // Each of these four calls adds one log line: for a chip kind the cache doesn't have, a chest
    // place of 7, the unreadable "x" and the repeated set. What follows a bad entry is still used:
    // chest 16 moves up to the first place, and set 200 is loaded.
    inventory.AddChipInventoryItem(RowOf(7, &R_CHIP::cchi_index, 999), State::Default);
    inventory.AddChestInventoryItem(eGameMode::SPEED, 7, 15);
    inventory.AddChestInventoryItem(0, "x:16");
    inventory.SetEquipmentsList({sets[0], sets[0], sets[1]});

    EXPECT_EQ(log.Lines(), 4) << log.Text();
    EXPECT_TRUE(inventory.GetInventoryItemList(Slot::CHIP).empty());
    EXPECT_EQ(inventory.GetChestInventory(eGameMode::ITEMTEAM)[0], 16);
    EXPECT_TRUE(inventory.GetEquipments(200));
}

// The two items that a car can hold: how it gets, uses and loses them.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <array>

namespace game
{
class HeldItem;
struct TagSkill;

struct ItemSlotsState
{
    float m_ItemCurrentGauge = 0;    // 1 is full
};

class ItemSlots : public VehicleTopic<ItemSlotsState>
{
    GROUP(ItemSlots)

public:
    using VehicleTopic::VehicleTopic;

    static constexpr int SlotCount = 2;

    HeldItem* GetCurrentRaceItem() const;        // the first item held, or null
    HeldItem* GetRaceItemNum(int slot) const;    // null if the slot is empty or doesn't exist
    bool CheckRaceItemNull() const;              // true if a slot is free

    // --- taking ---
    void CollisionItemBox();         // makes the car ignore item boxes for a moment
    void AddRacingItem(int code);    // puts the item into the first free slot
    // Adds the item immediately, despite the name.
    void AddRaceingItemDelayed(int code) { AddRacingItem(code); }
    void AddRaceingItemForce(int code);    // adds the item and uses it at once
    // Doesn't put the item into the slot, but shows it there in the HUD if this is the local
    // player's car. If `code` is below 1, empties the slot, whoever drives the car.
    void RacingItemForceAdd(int slot, int code);

    // --- firing ---
    void UseRaceItem(int slot);    // called when the player presses an item button
    // Called when the car becomes the target of an item. If it is an attack, a computer driver uses
    // a defensive item.
    void Notice_ItemUsing(const TagSkill& skill);
    void TestUseItem(int code);    // creates and uses an item without a slot
    void UseGuardNitro();          // may use a guard item: see m_fGuardNitroPossibility

    // Items and skills share a minimum time between presses.
    bool IsItemPressAllowed() const;
    void RecordItemPress();

    // --- losing ---
    void RacingItemClearNum(int slot);
    void RacingItemClear();
    void ClearRacingItem();    // removes both items and resets the gauge
    // Moves the first item into the second slot, replacing the one there. Unused in races.
    void RacingItemOverlapProcess();

    // Fills the gauge. The further the car is behind the leader, the faster. Unused.
    void UpdateIncreaseGaugeForItemUpgrade();

    engine::Routine CoroutineFlagItemBox();
    engine::Routine CoroutineItemClear(int slot, int code, float seconds);

    // --- for the car and its other VehicleTopics ---
    // Called when the item in the slot won't be upgraded any more. Starts the item's time limit, if
    // it has one.
    void ItemDetermined(int slot);
    // Returns whether the item was used. The first press with an aimed item only aims.
    bool UseItem(int slot, bool forced);

private:
    HeldItem* AddItem(int code);
    int RacingItemAdd(HeldItem& item);    // returns the item's slot, or -1 if none is free
    bool CanUse(const HeldItem& item) const;
    void SetSlot(int slot, HeldItem* item);
    void SetUISkill_TagSkill(int slot, const TagSkill* skill) const;
    void RacingItem_NetSend() const;

    std::array<engine::Handle<HeldItem>, SlotCount> m_ListRaceItem;
    float m_ItemMinimumExecuteTime = 0.5f;    // seconds
    float m_ItemExecutePressedTime = 0;       // race clock at the last press of an item button

    float m_ItemFullGaugeTime = 25;    // seconds until the leader's gauge is full
    float m_ItemGaugeIncreaseCoeff = 1;
    float m_ItemGaugeInc1PercentMeterForTop = 10;
    float m_ItemGaugeIncPercentForTopMax = 50;
};
}    // namespace game

// The two items that a car holds: how they come, are fired, and go.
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

    HeldItem* GetCurrentRaceItem() const;        // of the first slot that isn't empty
    HeldItem* GetRaceItemNum(int slot) const;    // none for a slot that isn't there, too
    bool CheckRaceItemNull() const;              // a slot is free

    // --- taking ---
    void CollisionItemBox();         // for a moment, further boxes give nothing
    void AddRacingItem(int code);    // into the first free slot
    void AddRaceingItemDelayed(int code) { AddRacingItem(code); }    // from a box
    void AddRaceingItemForce(int code);    // the same, and fires it at once
    // What the server says that a slot holds. It is only shown; a code below 1 empties the slot.
    void RacingItemForceAdd(int slot, int code);

    // --- firing ---
    void UseRaceItem(int slot);                      // the player's button
    void Notice_ItemUsing(const TagSkill& skill);    // a computer driver answers with a defence
    void TestUseItem(int code);                      // makes and executes one, past the slots
    void UseGuardNitro();                            // by the chance that a skill gives

    // Items and skills share one rest between presses.
    bool IsItemPressDue() const;
    void NoteItemPress();

    // --- losing ---
    void RacingItemClearNum(int slot);
    void RacingItemClear();
    void ClearRacingItem();             // and the gauge
    void RacingItemOverlapProcess();    // the first item pushes the second out

    void UpdateIncreaseGaugeForItemUpgrade();    // the further behind, the faster

    engine::Routine CoroutineFlagItemBox();
    engine::Routine CoroutineItemClear(int slot, int code, float seconds);

    // --- for the car and its other topics ---
    void ItemDetermined(int slot);    // no upgrade is coming: its time in the slot begins to run
    // Whether it was fired. The first press only takes aim with an aimed item.
    bool UseItem(int slot, bool forced);

private:
    HeldItem* Take(int code);
    int RacingItemAdd(HeldItem& item);    // its slot, or -1
    bool MayUse(const HeldItem& item) const;
    void Put(int slot, HeldItem* item);
    void SetUISkill_TagSkill(int slot, const TagSkill* skill) const;
    void RacingItem_NetSend() const;

    std::array<engine::Handle<HeldItem>, SlotCount> m_ListRaceItem;
    float m_ItemMinimumExecuteTime = 0.5f;    // seconds
    float m_ItemExecutePressedTime = 0;       // on the race clock

    float m_ItemFullGaugeTime = 25;    // seconds, for the leader
    float m_ItemGaugeIncreaseCoeff = 1;
    float m_ItemGaugeInc1PercentMeterForTop = 10;
    float m_ItemGaugeIncPercentForTopMax = 50;
};
}    // namespace game

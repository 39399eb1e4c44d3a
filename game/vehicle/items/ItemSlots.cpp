/*
 * Moves items through a car's slots. AddItem has the pool create an item and puts it into the
 * first free slot; UseItem checks it, lets it aim if necessary, empties the slot and executes it;
 * RacingItemClearNum discards it unused. Changes of a slot's content go through SetSlot, which
 * keeps the HUD in step, while RacingItem_NetSend reports the slots separately and has to be
 * called after the change. A slot's handle can become null by itself, so the slots are tested on
 * every access.
 */
#include "game/vehicle/items/ItemSlots.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/motion/Chance.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/HeldItem.h"
#include "game/vehicle/tuning/PartsFunc.h"

namespace game
{
DESCRIBE(ItemSlots, m_ItemMinimumExecuteTime, m_ItemFullGaugeTime, m_ItemGaugeIncreaseCoeff,
         m_ItemGaugeInc1PercentMeterForTop, m_ItemGaugeIncPercentForTopMax, CoroutineFlagItemBox,
         CoroutineItemClear)

namespace
{
bool IsValidSlot(int slot)
{
    return slot >= 0 && slot < ItemSlots::SlotCount;
}

// An empty slot is reported as 0. Other codes must fit into 16 bits.
int16_t CodeOf(const HeldItem* item)
{
    return item ? int16_t(item->m_TagSkill->Code) : 0;
}
}    // namespace

HeldItem* ItemSlots::GetCurrentRaceItem() const
{
    for (const engine::Handle<HeldItem>& item : m_ListRaceItem)
        if (item)
            return item.Get();
    return nullptr;
}

HeldItem* ItemSlots::GetRaceItemNum(int slot) const
{
    return IsValidSlot(slot) ? m_ListRaceItem[size_t(slot)].Get() : nullptr;
}

bool ItemSlots::CheckRaceItemNull() const
{
    return std::ranges::any_of(m_ListRaceItem, [](const auto& item) { return !item; });
}

// --- taking ---

void ItemSlots::CollisionItemBox()
{
    m_Car.Restart(&ItemSlots::CoroutineFlagItemBox);
}

engine::Routine ItemSlots::CoroutineFlagItemBox()
{
    m_Car.m_Effects.m_OnItemBox = true;
    co_await engine::Seconds(0.25f);
    m_Car.m_Effects.m_OnItemBox = false;
}

void ItemSlots::AddRacingItem(int code)
{
    // A remote car gets no item here, so nothing is used or sent for it.
    const HeldItem* const item = m_Car.IsPlayerTypeRemote() ? nullptr : AddItem(code);
    if (!item)
        return;
    // A forced use skips the minimum time between presses. UseItem reports the slots itself after
    // emptying one, so only the other branch sends here.
    if (item->m_TagSkill->IsImmediately)
        UseItem(item->m_ItemSlotNum, true);
    else
        RacingItem_NetSend();
}

// Unlike AddRacingItem, this also creates the item for a remote car, and tries to use it whatever
// IsImmediately says.
void ItemSlots::AddRaceingItemForce(int code)
{
    if (const HeldItem* item = AddItem(code))
    {
        UseItem(item->m_ItemSlotNum, true);
        RacingItem_NetSend();
    }
}

HeldItem* ItemSlots::AddItem(int code)
{
    // Since a free slot is required here, RacingItemAdd finds one below.
    if (!YxGameGlobals::m_ScriptItemPool || !CheckRaceItemNull() || m_Car.m_Progress->m_IsGoal)
        return nullptr;
    HeldItem* const item = YxGameGlobals::m_ScriptItemPool->Create(code, &m_Car);
    if (!item)
        return nullptr;
    // The pool can return an item whose base code differs from the requested one. The item then
    // remembers the requested code.
    if (item->m_BaseSkillID != code)
        item->m_BeforeSkillID = code;
    item->m_ItemSlotNum = RacingItemAdd(*item);
    return item;
}

int ItemSlots::RacingItemAdd(HeldItem& item)
{
    for (int slot = 0; slot < SlotCount; ++slot)
        if (!GetRaceItemNum(slot))
        {
            SetSlot(slot, &item);
            return slot;
        }
    return -1;
}

void ItemSlots::RacingItemForceAdd(int slot, int code)
{
    // RacingItemClearNum checks the slot itself, so only the HUD branch needs IsValidSlot.
    if (code < 1)
        RacingItemClearNum(slot);
    else if (const TagSkill* skill = YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
             skill && IsValidSlot(slot))
        SetUISkill_TagSkill(slot, skill);
}

void ItemSlots::ItemDetermined(int slot)
{
    const HeldItem* const item = GetRaceItemNum(slot);
    if (item && item->m_ItemClearTime > 0)
        m_Car.Start(&ItemSlots::CoroutineItemClear, slot, item->m_BaseSkillID,
                    item->m_ItemClearTime);
}

engine::Routine ItemSlots::CoroutineItemClear(int slot, int code, float seconds)
{
    co_await engine::Seconds(seconds);
    // By now the item may have been used and the slot filled again. Comparing the code keeps this
    // timer from removing a different item.
    if (const HeldItem* item = GetRaceItemNum(slot); item && item->m_BaseSkillID == code)
        RacingItemClearNum(slot);
}

// --- firing ---

bool ItemSlots::UseItem(int slot, bool forced)
{
    HeldItem* const item = GetRaceItemNum(slot);
    // `forced` skips only the time between presses. CanUse and aiming apply to forced uses, too.
    if (!item || (!forced && !IsItemPressAllowed()) || !CanUse(*item))
        return false;
    // The press that only aims counts as well. With an interval of 0.5 seconds, if a press at 10.0
    // starts to aim, one at 10.3 is refused and one at 10.6 can fire. Refused presses don't
    // restart the interval.
    RecordItemPress();
    if (item->m_TagSkill->Target_On && m_Car.m_Aim.GetUseCrossHairsItem() != item)
    {
        m_Car.m_Aim.SetTargetingItem(item);
        return false;
    }
    m_Car.m_Aim.TargetingItemReset();
    SetSlot(slot, nullptr);    // emptied before Execute, which may use the slots
    m_ItemCurrentGauge = 0;
    item->Execute();
    // Sent after Execute, so that the report includes whatever Execute has done to the slots.
    RacingItem_NetSend();
    return true;
}

bool ItemSlots::CanUse(const HeldItem& item) const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || !master->NeedRaceItemSystem() || !master->IsGameState(GameState::ON_GAME))
        return false;
    if (m_Car.m_Stops->m_OnStopState || m_Car.IsInRush() || m_Car.m_Effects.m_OnItemEffectSeal)
        return false;
    // Only the first effect of the skill decides whether the item counts as a speed-up.
    const TagSkill::eEffects effect = item.m_TagSkill->EffectInfos[0].EffectType;
    const bool speedsUp = effect == TagSkill::eEffects::Increase_current_speed ||
                          effect == TagSkill::eEffects::Current_driving_speed_Percent;
    // During a scripted flight, a speed-up would make the car miss its landing spot.
    return !(speedsUp && m_Car.m_Progress->m_OnJumpTarget);
}

void ItemSlots::UseRaceItem(int slot)
{
    // UseItem returns false for a press that only aims, so the sound is played when the item is
    // really fired.
    if (m_Car.IsVehicleLocal() && UseItem(slot, false))
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::ITEM_USE);
}

void ItemSlots::Notice_ItemUsing(const TagSkill& skill)
{
    if (!m_Car.IsPlayerTypeAI() || !skill.IsAttack)
        return;
    // Tries just the first defensive item. The use isn't forced, so it can be refused because of a
    // recent press; the other slot isn't tried then.
    for (int slot = 0; slot < SlotCount; ++slot)
        if (const HeldItem* item = GetRaceItemNum(slot); item && item->bDefenceItem)
        {
            UseItem(slot, false);
            return;
        }
}

void ItemSlots::TestUseItem(int code)
{
    // Goes around UseItem: neither CanUse nor the time between presses is checked, and the slots
    // and the gauge stay as they are.
    if (!YxGameGlobals::m_ScriptItemPool)
        return;
    if (HeldItem* item = YxGameGlobals::m_ScriptItemPool->Create(code, &m_Car))
        item->Execute();
}

void ItemSlots::UseGuardNitro()
{
    constexpr int GuardItemCode = 5;
    skillVariables& skills = m_Car.m_SkillVariables;
    // The chance is rounded up to a whole percentage, so 12.3 is rolled as 13. At zero or below,
    // there is no roll.
    if (skills.m_fGuardNitroPossibility <= 0 ||
        !RandomPercent(int(std::ceil(skills.m_fGuardNitroPossibility))))
        return;
    m_Car.m_Performance.AddToSkillDialogList(PARTS_FUNC::GUARD_NITRO);
    // Set only while the item is created and executed. Code that runs later, such as the rest of a
    // routine, no longer sees it.
    skills.m_bGuardNitroCondition = true;
    TestUseItem(GuardItemCode);
    skills.m_bGuardNitroCondition = false;
}

bool ItemSlots::IsItemPressAllowed() const
{
    return YxGameGlobals::GetRealTime() - m_ItemExecutePressedTime > m_ItemMinimumExecuteTime;
}

void ItemSlots::RecordItemPress()
{
    m_ItemExecutePressedTime = YxGameGlobals::GetRealTime();
}

// --- losing ---

void ItemSlots::RacingItemClearNum(int slot)
{
    // SetSlot doesn't check the index, so an invalid slot has to be turned away here.
    if (!IsValidSlot(slot))
        return;
    HeldItem* const item = GetRaceItemNum(slot);
    SetSlot(slot, nullptr);
    if (!item)
        return;
    // Aiming ends before the item is discarded, so that m_Aim doesn't keep an item that the car
    // has lost.
    if (m_Car.m_Aim.GetUseCrossHairsItem() == item)
        m_Car.m_Aim.TargetingItemReset();
    item->Discard();
}

void ItemSlots::RacingItemClear()
{
    for (int slot = 0; slot < SlotCount; ++slot)
        if (GetRaceItemNum(slot))
            RacingItemClearNum(slot);
}

void ItemSlots::ClearRacingItem()
{
    RacingItemClear();
    m_ItemCurrentGauge = 0;
    if (m_Car.IsPlayerTypeLocal())
        HbNotificationCenter::instance().PostNotification("SET_GAUGE", 0.0f);
}

void ItemSlots::RacingItemOverlapProcess()
{
    constexpr int Last = SlotCount - 1;
    if (!GetCurrentRaceItem())
        return;
    // Remembered before the slots change. If the slots hold A and B, B is discarded, A ends up in
    // slot 1, and slot 0 becomes free.
    HeldItem* const moved = GetRaceItemNum(Last - 1);
    RacingItemClearNum(Last);
    SetSlot(Last - 1, nullptr);
    SetSlot(Last, moved);
    // The item's own slot number has to follow the move, because callers pass it to UseItem.
    if (moved)
        moved->m_ItemSlotNum = Last;
    if (m_Car.IsVehicleLocal())
        m_Car.Notify(YxVehicleEvent::Type::ITEM_DETERMINED, {Last});
}

void ItemSlots::UpdateIncreaseGaugeForItemUpgrade()
{
    if (!GetCurrentRaceItem() || m_Car.m_DriftGauge->m_OnHoldGauge)
        return;
    // One percent for every m_ItemGaugeInc1PercentMeterForTop metres. With the default values, a
    // car 200 metres behind gets 20 percent, so its gauge takes 25 * 0.8 = 20 seconds to fill. The
    // limit of 50 percent means at least 12.5 seconds, and keeps the divisor below from reaching
    // zero.
    const float percent =
        engine::Clamp(m_Car.m_Progress->m_DistanceFromTop / m_ItemGaugeInc1PercentMeterForTop, 0.0f,
                      m_ItemGaugeIncPercentForTopMax);
    m_ItemCurrentGauge += m_ItemGaugeIncreaseCoeff * m_Car.m_Motion->m_UpdateDelta /
                          (m_ItemFullGaugeTime * (1 - percent / 100));
}

// --- HUD and network ---

void ItemSlots::SetSlot(int slot, HeldItem* item)
{
    // `slot` must be valid, since the array is indexed without a check. A null `item` empties the
    // slot and its HUD icon.
    m_ListRaceItem[size_t(slot)] = item;
    SetUISkill_TagSkill(slot, item ? item->m_TagSkill : nullptr);
}

void ItemSlots::SetUISkill_TagSkill(int slot, const TagSkill* skill) const
{
    if (!m_Car.IsVehicleLocal())
        return;
    YxGameGlobals::Hud().SetArrSkill(slot, skill);
    YxGameGlobals::Hud().SetItemUseIcon(m_Car.m_PlayerSlot, slot, skill);
}

void ItemSlots::RacingItem_NetSend() const
{
    // Sends the content of both slots each time, not just the change, so a later message replaces
    // an earlier one completely.
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Network().SendTCP_GetItem(m_Car.m_PlayerSlot, CodeOf(GetRaceItemNum(0)),
                                                 CodeOf(GetRaceItemNum(1)));
}
}    // namespace game

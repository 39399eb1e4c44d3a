/*
 * Carries one use of an item from its setup to its clearing. After Bind, the targets come from the
 * manager or, for a use reported by another device, from SetPacketInfo. Use then throws the item;
 * patterns report back through Activate, and the manager starts and ends the effects on the cars.
 * The end is found by counting copies of m_UseToken: pattern records and Perform routines each
 * hold one, and once the item's own copy is the only one left, it can clear itself.
 */
#include "game/items/YxItemBase.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/items/YxSkillManager.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxItemBase, m_Prefab, m_PrefabThrow, m_PrefabHit, m_PrefabStun, m_BaseMaxTarget,
         m_Priority, m_Upgraded)

// --- before the throw ---

void YxItemBase::Bind(YxSkillManager& manager, const TagSkill::EffectInfo& effect,
                      YxVehicleBase* user, bool isSkill)
{
    m_Manager = manager;
    // Only the pointer is stored, so the row must outlive the item.
    m_EffectInfo = &effect;
    m_IsSkill = isSkill;
    m_Active = true;
    SetFromVehicle(user);
}

void YxItemBase::SetFromVehicle(YxVehicleBase* car)
{
    m_FromVehicle = car;
    if (car)
        m_FromVehicleSlotNumber = car->m_PlayerSlot;
}

void YxItemBase::SetTargetVehicle(YxVehicleBase* car)
{
    m_TargetVehicle = car;
    if (car)
        m_TargetVehicleSlotNumber = car->m_PlayerSlot;
}

void YxItemBase::AddTarget(YxVehicleBase& car)
{
    m_ListMissileTarget.push_back(car);
}

const CarList& YxItemBase::SetListVehicleTarget()
{
    // Uses from the network keep the list given to SetPacketInfo.
    if (!m_IsNetReceive && m_Manager && m_FromVehicle)
        m_ListVehicleTarget = m_Manager->GetTargetList(*this, *m_FromVehicle);
    return m_ListVehicleTarget;
}

bool YxItemBase::SetPacketInfo(const Packet_SkillUse& packet, CarList targets)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    YxVehicleBase* const sender =
        master ? master->GetVehicleFromPlayerSlotID(packet.FromSlotID) : nullptr;
    // Checked before any change, so a failed call leaves the item as it was.
    if (!sender)
        return false;
    m_IsNetReceive = true;
    m_PacketSkillUse = packet;
    m_ListVehicleTarget = std::move(targets);
    SetFromVehicle(sender);
    return true;
}

const Packet_SkillUse* YxItemBase::PacketSkillUse() const
{
    return m_PacketSkillUse ? &*m_PacketSkillUse : nullptr;
}

// --- the use ---

void YxItemBase::Use()
{
    m_Active = true;
    // Reset the flag here, because a driver's skill may be reused before its previous use is over.
    m_IsNetActiveOnce = false;
    // Must come before ClearWhenDone: the throw takes the token copies that the wait counts, and
    // without them the item would look finished at once.
    Throw();
    ClearWhenDone();
}

void YxItemBase::Throw()
{
    m_IsValidInInven = false;
    ClearAll();
    YxLog::Nor("[YxItemBase] - called YxItemBase.Throw()");
}

SharedPatternInfo YxItemBase::MakePatternInfo()
{
    SharedPatternInfo info = std::make_shared<PatternInfo>();
    info->m_YxItemBase = this;
    info->m_ItemUseToken = m_UseToken;
    info->m_PacketSkillUse = m_PacketSkillUse;
    info->m_Upgraded = m_Upgraded;
    info->m_EffectInfo = m_EffectInfo;
    // Without a table row the record keeps its defaults, such as 3 seconds and a radius of 2
    // metres.
    if (m_EffectInfo)
    {
        info->m_ActiveDuration = m_EffectInfo->Effect_Time;
        info->m_ActiveRadius = m_EffectInfo->Result_Area_Range;
        info->m_Value.assign(m_EffectInfo->IValue.begin(), m_EffectInfo->IValue.end());
    }
    return info;
}

void YxItemBase::Activate(const SharedPatternInfo& info, const CarList& cars)
{
    // The exchange sets the flag and returns its old value, so if three patterns of one use
    // arrive, only the first starts the effect. The qualified call bypasses overrides of
    // Activate_Local.
    if (!std::exchange(m_IsNetActiveOnce, true))
        YxItemBase::Activate_Local(info, m_IsNetReceive ? m_ListVehicleTarget : cars);
}

void YxItemBase::Activate_Local(const SharedPatternInfo& info, const CarList& cars)
{
    // Loop over a copy, because a listener may change the list.
    for (const Handle<YxVehicleBase>& car : CarList(cars))
        Call_Activate(info, car.Get());
}

void YxItemBase::Call_Activate(const SharedPatternInfo& info, YxVehicleBase* car)
{
    if (m_Manager)
        m_Manager->SkillActivate(info, car);
}

void YxItemBase::Call_UnActivate(const SharedPatternInfo& info, YxVehicleBase* car)
{
    if (m_Manager)
        m_Manager->EndSkill(info, car);
}

// --- its end ---

void YxItemBase::Perform(Routine step)
{
    Run(Holding(m_UseToken, std::move(step)));
}

Routine YxItemBase::Holding(std::shared_ptr<const void> hold, Routine step)
{
    // `hold` is never read. It is a by-value parameter, so the routine's frame owns a token copy
    // until the step ends.
    co_await std::move(step);
}

void YxItemBase::ClearWhenDone()
{
    if (m_Active && !m_ClearRoutine.IsRunning())
        m_ClearRoutine = Run(WaitUntilDone());
}

Routine YxItemBase::WaitUntilDone()
{
    // With two pattern records alive the count is 3, so the item waits. Remaining throws keep it
    // only after the first throw, when IsUse is set.
    co_await Until([this] { return m_UseToken.use_count() == 1 && !(IsUse && HasThrowsLeft()); });
    ClearAll();
}

void YxItemBase::ClearAll()
{
    m_ClearRoutine.Stop();
    m_Active = false;
    m_Upgraded = false;
    m_IsNetReceive = false;
    m_IsNetActiveOnce = false;
    m_ListMissileTarget.clear();
    m_PacketSkillUse.reset();
    if (m_IsSkill)
        return;
    // m_Manager is emptied first, so that a repeated ClearAll can't report Dead twice.
    if (const Handle<YxSkillManager> manager = std::exchange(m_Manager, nullptr))
        manager->Dead();
    Object().Destroy();
}

Routine YxItemBase::CoroutineCheckLifeTime(float seconds)
{
    // Time is measured from this start instead of adding up steps, so delays in the 0.1 second
    // waits don't accumulate.
    const float start = YxGameGlobals::GetRealTime();
    while (YxGameGlobals::GetRealTime() - start <= seconds)
        co_await Seconds(0.1f);
    if (m_IsSkill)
        co_return;
    m_IsValidInInven = false;
    // Must run before ClearAll, which empties the m_Manager that the slots are compared with.
    for (int slot = 0; m_Manager && m_FromVehicle && slot < ItemSlots::SlotCount; ++slot)
        // Clears the slot that holds this skill item, because the skill item will be reused.
        if (m_FromVehicle->m_Slots.GetRaceItemNum(slot) == m_Manager.Get())
            m_FromVehicle->m_Slots.RacingItemClearNum(slot);
    ClearAll();
}

// --- interruptions ---

void YxItemBase::AddPattern(ItemPattern& pattern)
{
    m_ListPattern.push_back(pattern);
}

bool YxItemBase::RemovePattern(const ItemPattern& pattern)
{
    return std::erase_if(m_ListPattern, [&](const auto& each) { return each.Get() == &pattern; });
}

bool YxItemBase::InterruptItem(YxVehicleBase& target, const YxItemBase& other)
{
    // Equal priorities interrupt: an `other` with 2 stops an item with 2, but one with 1 doesn't.
    if (other.m_Priority < m_Priority)
        return false;
    Stop(target);
    return true;
}

bool YxItemBase::Stop(YxVehicleBase& car)
{
    if (m_ListPattern.empty())
        car.Notify(YxVehicleEvent::Type::ITEM_CANCEL);
    car.m_Stops.CancelStop();
    car.m_SlowDowns.CancelSlowDown();
    return false;
}

// --- shared steps ---

float YxItemBase::BaseThrowInterval()
{
    return YxGameGlobals::GetPingTime();
}

bool YxItemBase::IsSameTeam(const YxVehicleBase& one, const YxVehicleBase& other)
{
    // Without a YxGM, two cars never count as teammates.
    return YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->IsSameTeam(one, other);
}

YxVehicleBase* YxItemBase::GetEnemyFromOnRaceRank(int rank, DqTeamColor myTeam)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || master->CountVehicles() < rank)
        return nullptr;
    // Starting at rank 4, if ranks 4 and 3 belong to `myTeam`, an opponent at rank 2 is returned.
    // With NONE, the first car found matches.
    for (; rank > 0; --rank)
        if (YxVehicleBase* const car = master->GetVehicleFromOnRaceRank(rank);
            car && (myTeam == DqTeamColor::NONE || car->m_Team != myTeam))
            return car;
    return nullptr;
}

// The car measures the time, so that the effect ends even if the item no longer exists.
void YxItemBase::StartIgnoreCollision(YxVehicleBase& car, float seconds)
{
    car.m_PassThrough.StartIgnoreCollision(car, seconds);
}

void YxItemBase::StopIgnoreCollision(YxVehicleBase& car)
{
    car.m_PassThrough.StopIgnoreCollision(car);
}

Routine YxItemBase::CoroutineDelayedFailMessage()
{
    co_await Seconds(1);
    if (m_FromVehicle && m_FromVehicle->IsLocalSimulate())
        m_FromVehicle->Notify(YxVehicleEvent::Type::ITEM_ANI_RESULT_FAIL1);
}

Routine YxItemBase::CoroutineCreateItemEffect(Prefab effect)
{
    const glm::vec3 hiddenPosition(10000);
    const Handle<SceneObject> copy =
        Instantiate(effect, hiddenPosition, glm::quat(1, 0, 0, 0), &Object());
    co_await Seconds(1);
    // The copy may already be gone after the wait.
    if (copy)
        copy->Destroy();
}
}    // namespace game

/*
 * Chooses the cars that a use acts on, and runs each timed effect as a routine of its own.
 * CheckFirst must run first, because it sets the row and the flags that the other steps read.
 * SkillActivate starts a routine and records it in m_RunningEffects. The routine waits and then
 * ends itself through EndSkill, which can also be called earlier. Dead ends whatever still runs
 * and sets whether the item can be reused.
 */
#include "game/items/YxSkillManager.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/items/SkillEffects.h"
#include "game/items/Targeting.h"
#include "game/items/YxItemBase.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxSkillManager)

void YxSkillManager::CheckFirst(const TagSkill& row)
{
    const TagSkill::EffectInfo& effect = row.EffectInfos[0];
    YxLog::War("CheckFirst() : ", effect.EffectType);
    m_TagSkill = &row;
    m_BaseSkillID = row.Code;
    m_Finish = false;
    bTargetItem = row.Target_On;
    bDefenceItem = IsDefence(effect.EffectType);
    bNitro = IsSpeedUp(effect.EffectType);
    Area_Range = effect.Result_Area_Range;
}

bool YxSkillManager::CheckRemover(const YxVehicleBase& car)
{
    return car.m_Effects.m_OnItemEffectRemoverGod;
}

CarList YxSkillManager::GetTargetList(YxItemBase& item, YxVehicleBase& from) const
{
    const TagSkill::EffectInfo& effect = *item.m_EffectInfo;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Items that aim use the list collected beforehand, and the others choose by Result_Target.
    // This is a copy, so erasing the nulls below leaves the item's own list as it is.
    CarList targets = bTargetItem
                          ? item.m_ListMissileTarget
                          : ChooseTargets(effect.Result_Target, from,
                                          master ? master->GetCurrentRankList() : CarList());
    std::erase(targets, nullptr);
    YxLog::Nor("#효과 적용 대상 수 - ", targets.size());
    item.SetPacketSkillUse(DescribeUse(effect.EffectType, from, targets));
    return targets;
}

// --- effects ---

static void LogIfUnknown(TagSkill::eEffects type)
{
    using enum TagSkill::eEffects;
    if (type == Reduced_current_speed2 || type == GoldTeeth_UFOGold_Passive ||
        type == Son_FuriousSpeed_Passive || type > LubuRush)
        YxLog::Nor("#TagSkill.eEffects - 그외의 값 : ", int(type));
}

void YxSkillManager::SkillActivate(const SharedPatternInfo& info, YxVehicleBase* target)
{
    if (!target || !info || !info->m_EffectInfo || !m_TagSkill)
        return;
    const TagSkill::eEffects type = info->m_EffectInfo->EffectType;
    if (type == TagSkill::eEffects::none)
        return;
    // Routines that have ended leave their entries behind. Without this step the list would grow
    // with each effect until Dead.
    std::erase_if(m_RunningEffects,
                  [](const RunningEffect& old) { return !old.routine.IsRunning(); });
    const RoutineHandle routine = Run(SkillEffectActive(info, target));
    target->m_Patterns.AddOnlySkillCoroutine(type, routine);
    m_RunningEffects.push_back({info.get(), target, routine});
}

// Both parameters are taken by value because the routine outlives the call, and a reference to the
// caller's objects could dangle after the wait. The copy of `info` also keeps `effect` valid.
Routine YxSkillManager::SkillEffectActive(SharedPatternInfo info, Handle<YxVehicleBase> target)
{
    const TagSkill::EffectInfo& effect = *info->m_EffectInfo;
    YxLog::War("SkillEffectActive() : ", effect.EffectType);
    YxLog::Nor("#TagSkill.eEffects - 시작! - ", effect.EffectType);
    LogIfUnknown(effect.EffectType);
    // Released when this routine ends or is stopped.
    const Holds holds = StartEffect(effect, *target);
    co_await Seconds(effect.Effect_Time);
    EndSkill(info, target.Get());
}

void YxSkillManager::EndSkill(const SharedPatternInfo& info, YxVehicleBase* car)
{
    // The info pointer of an ended entry may be stale, so it is only compared here. IsRunning must
    // be true before End reads through it.
    for (const RunningEffect& running : m_RunningEffects)
        if (running.info == info.get() && running.car == car && running.routine.IsRunning())
            return End(running);
}

void YxSkillManager::End(const RunningEffect& running)
{
    const TagSkill::EffectInfo& effect = *running.info->m_EffectInfo;
    YxLog::War("EndSkill() : ", effect.EffectType);
    LogIfUnknown(effect.EffectType);
    if (running.car)
        running.car->m_Patterns.RemoveSkillCoroutine(effect.EffectType);
    // Comes last, because stopping the routine can release the info that `effect` refers to.
    running.routine.Stop();
}

// --- the end of a use ---

void YxSkillManager::Dead()
{
    // The member list is emptied before the loop, so a change to it while an effect ends cannot
    // disturb the iteration.
    for (const RunningEffect& running : std::exchange(m_RunningEffects, {}))
        if (running.routine.IsRunning())
            End(running);
    m_IsNetReceive = false;
    m_Finish = !m_IsSkill;
}
}    // namespace game

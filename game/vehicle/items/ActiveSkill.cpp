/*
 * Gives the car a skill that can be fired again after each cool-down. InitActiveSkill creates the
 * skill if the options and the race mode allow it, and until that succeeds ExecuteActiveSkill
 * returns false. The cool-down is a coroutine that holds m_IsReady at false for m_CoolTime
 * seconds, and CanFire checks this flag.
 */
#include "game/vehicle/items/ActiveSkill.h"

#include "game/context/HbIngameOptions.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/CarSkills.h"
#include "game/vehicle/items/HeldItem.h"

namespace game
{
DESCRIBE(ActiveSkill, CoroutineCheckCoolTime)

namespace
{
bool MatchesRaceMode(eGAME_MODE mode, const YxGM& race)
{
    return mode == eGAME_MODE::ALL || (mode == eGAME_MODE::SPEED && race.NeedDriftSystem()) ||
           (mode == eGAME_MODE::ITEM && race.NeedRaceItemSystem());
}

// Gives 0 without a driver or if the driver's list lacks the skill, which means no real wait
// between uses.
float CoolTimeOf(int skill, const tagCharacter* driver)
{
    if (driver)
        for (const auto& entry : driver->m_SkillInfo)
            if (entry.i_SkillID == skill)
                return float(entry.i_SkillCoolTime);
    return 0;
}
}    // namespace

void ActiveSkill::InitActiveSkill(int code)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || !m_Car.m_PartsSkill || !YxGameGlobals::m_ScriptItemPool ||
        HbIngameOptions::ValueOf(eINGAME_OPTIONS::USE_ACTIVESKILL) == 0)
        return;
    // The ID from the parts decides the mode and the cool-down, while code selects the table row
    // from which the skill is created.
    const int skill = m_Car.m_PartsSkill->GetActiveSkillID();
    const eGAME_MODE mode = m_Car.m_PartsSkill->GetActiveSkillGameMode(skill);
    const TagSkill* const row = YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
    if (!row || !MatchesRaceMode(mode, *master))
        return;
    m_scActiveSkill = YxGameGlobals::m_ScriptItemPool->CreateCharSkill(*row, &m_Car);
    if (!m_scActiveSkill)
        return;
    m_GameMode = mode;
    m_CoolTime = CoolTimeOf(skill, m_Car.m_CharacterInfo);
    ResetActiveSkill();
    // Sent last, so that whoever receives the event finds the skill, its mode and its cool-down
    // already set.
    if (m_Car.IsVehicleLocal())
        m_Car.Notify(YxVehicleEvent::Type::SET_ACTIVE_SKILL);
}

int ActiveSkill::GetItemTypeFromActiveSkillType() const
{
    return m_scActiveSkill ? m_scActiveSkill->m_BaseSkillID : 0;
}

void ActiveSkill::ResetActiveSkill()
{
    // Stopping the coroutine during its wait would leave m_IsReady at false, so the flag has to be
    // set here.
    m_Car.Stop(&ActiveSkill::CoroutineCheckCoolTime);
    m_IsReady = true;
}

bool ActiveSkill::ExecuteActiveSkill(bool isPressed, bool byPassiveSkill)
{
    HeldItem* const skill = m_scActiveSkill.Get();
    if (!skill)
        return false;
    // A call with byPassiveSkill needs no key press, ignores the cool-down and the state of the
    // race, skips aiming, and starts no cool-down.
    if (!byPassiveSkill)
    {
        if (!isPressed || !CanFire())
            return false;
        // A skill that needs a target takes two presses: the first brings up the aim and returns
        // false without any cool-down, and the second fires.
        if (skill->bTargetItem && m_Car.m_Aim.GetUseCrossHairsItem() != skill)
        {
            m_Car.m_Aim.SetTargetingItem(skill);
            return false;
        }
        m_Car.Restart(&ActiveSkill::CoroutineCheckCoolTime);
    }
    // Also ends the aiming when a passive skill fires the skill that the player was just aiming.
    if (m_Car.m_Aim.GetUseCrossHairsItem() == skill)
        m_Car.m_Aim.TargetingItemReset();
    skill->Execute();
    return true;
}

bool ActiveSkill::CanFire() const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return m_IsReady && master && master->IsGameState(GameState::ON_GAME) &&
           !m_Car.m_Stops->m_OnStopState;
}

engine::Routine ActiveSkill::CoroutineCheckCoolTime()
{
    m_IsReady = false;
    co_await engine::Seconds(m_CoolTime);
    m_IsReady = true;
}
}    // namespace game

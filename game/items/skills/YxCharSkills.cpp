/*
 * Runs the skills of one car's driver during a race. Set stores the car and the skill list;
 * SetCharSkill then looks up each code in the skill table, turns an active skill into m_RaceSkill
 * and hands passive ones to AddPassiveItem, which applies them to this car or its team. The
 * player's presses go through EVENT_USE_SKILL and a Cooldown per slot, whereas an AI driver
 * repeats through AI_SkillTimer and a flag in the skill item. EVENT_CONSUME_ITEM_APPLY gives the
 * last spurt and the lap booster, the latter only if ApplyPassive has set IsLap_Booster.
 */
#include "game/items/skills/YxCharSkills.h"

#include "engine/base/Format.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"
#include "game/core/motion/Speed.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/tables/SkillFaults.h"
#include "game/items/YxItemPool.h"
#include "game/items/skills/CharSkillRate.h"
#include "game/items/skills/SkillEvents.h"
#include "game/items/skills/YxPartsSkill.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxCharSkills, EVENT_USE_SKILL_FIRST, EVENT_USE_SKILL_SECOND, EVENT_USE_SKILL_THIRD,
         EVENT_USE_SKILL_FOURTH, EVENT_CONSUME_ITEM_APPLY, CoroutineCheckLastSpurt, AI_SkillTimer)

namespace
{
constexpr float LapBoosterTime = 5;    // seconds
const std::string FuriousSpeedEffect = "Prefab/Ingame/Effects/@Son_FuriousSpeed_CameraEffect";

// Compares the skill's code, not the effect, so two effects of one skill count as the same skill.
bool ContainsSkill(const YxCharSkills::Passives& passives, int code)
{
    return std::ranges::any_of(passives, [code](const TagSkill::EffectInfo* effect)
                               { return effect->tagSkill->Code == code; });
}

bool FitsGameMode(const TagSkill& row)
{
    // Without a game master there is no mode to compare with, so the row is accepted.
    if (row.GameMode == eGAME_MODE::ALL || !YxGameGlobals::m_ScriptGM)
        return true;
    // The table knows fewer modes than the game, so several game modes share one: an ITEM row fits
    // ITEM and ITEMTEAM but not SPEED. In modes not listed here, all rows fit.
    switch (YxGameGlobals::m_ScriptGM->GetGameMode())
    {
    case eGameMode::STANDALONE:
    case eGameMode::SPEED:
        return row.GameMode == eGAME_MODE::SPEED;
    case eGameMode::ITEM:
    case eGameMode::ITEMTEAM:
        return row.GameMode == eGAME_MODE::ITEM;
    default:
        return true;
    }
}

bool CanUseSkills()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return !YxCharSkills::ms_BanUseConsumeOnTutorial && master && master->NeedRaceItemSystem() &&
           master->IsGameState(GameState::ON_GAME);
}
}    // namespace

CharSkill CharSkill::Create(const tagCharacter& driver)
{
    // Copies the values out of the driver's data, so a later SetSkillCoolTime changes this copy
    // and not the table.
    CharSkill skills;
    for (int i = 0; i < Count; ++i)
    {
        skills.m_SkillID[i] = driver.m_SkillInfo[i].i_SkillID;
        skills.m_SkillCoolTime[i] = driver.m_SkillInfo[i].i_SkillCoolTime;
    }
    return skills;
}

// Subtracts from the stored cooldown and stops at 0: 10 seconds less 3 gives 7, and 3 less 5 gives
// 0. A cooldown that is already running keeps its end, because Begin has computed it.
void CharSkill::SetSkillCoolTime(int index, int reductionSeconds)
{
    if (index < 0 || index >= Count)
        YxLog::Err("쿨타임 index 오류 : ", index);
    else
        m_SkillCoolTime[index] = std::max(0, m_SkillCoolTime[index] - reductionSeconds);
}

bool CharSkill::IsUpgradedFromTableID(int32_t item)
{
    const HbItemDB& items = HbItemDB::Instance();
    // Contains comes first, so an item without this entry counts as not upgraded.
    return items.Contains(item, KEY_ITEMDB::i_UpgradeFlag) &&
           items.GetItemDB(item, KEY_ITEMDB::i_UpgradeFlag).Int() != 0;
}

void Cooldown::Begin(float seconds)
{
    m_Duration = seconds;
    // Stores the end time instead of counting down, so nothing has to update the cooldown each
    // frame. A second Begin replaces the first.
    m_End = World::Get().Time().RealTime() + seconds;
}

float Cooldown::Left() const
{
    // Subtracts before narrowing to float, which would be too coarse for a large clock value.
    // m_End starts at 0, so a cooldown that was never begun counts as over.
    return std::max(0.0f, float(m_End - World::Get().Time().RealTime()));
}

// --- on the grid ---

YxCharSkills* YxCharSkills::Of(const YxVehicleBase* car)
{
    return car ? dynamic_cast<YxCharSkills*>(car->m_CharSkill.Get()) : nullptr;
}

void YxCharSkills::OnCreate()
{
    // The notifications come from the local player's car, so it must exist before this component
    // is created; otherwise OnVehicleNoti is never registered.
    if (const SceneObject* const local = YxGameGlobals::GetVehicleLOCAL_OBJECT())
        YxEventManager::Init().AddListenerVehicle(*local, *this, &YxCharSkills::OnVehicleNoti);
}

void YxCharSkills::Set(YxVehicleBase& car, std::optional<CharSkill> skills)
{
    // Only stores the values; SetCharSkill puts them into effect. An empty `skills` stands for a
    // driver without skills.
    m_Vehicle = car;
    m_SkillInfo = skills;
}

// Activates the driver's skills and shows them in the HUD's slots. A passive skill is shown in the
// next free slot but doesn't occupy it, so the next skill replaces it there, and an empty entry
// hides it.
void YxCharSkills::SetCharSkill()
{
    if (!m_Vehicle || !m_SkillInfo)
        return;
    int slot = 0;
    // Example: an active skill, two passive ones and a 0. The active skill takes slot 0, the first
    // passive is shown in slot 1, the second replaces it there, and the 0 empties slot 1 again. A
    // skill for another game mode advances the slot without being shown.
    for (const int code : m_SkillInfo->m_SkillID)
    {
        const TagSkill* const row = YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
        if (!row)
        {
            // A code below 1 is an ordinary empty entry; only a positive code without a row points
            // to an error in the data.
            if (code > 0)
                WarnAboutSkill(code, "isn't in cs_Skill");
            ShowInSlot(slot, nullptr);
        }
        else if (!FitsGameMode(*row))
            ++slot;
        else if (row->Skill_Type == TagSkill::eOPERATION::PASSIVE ||
                 row->Skill_Type == TagSkill::eOPERATION::ACTING)
            AddPassiveSkill(*row, slot);
        else if (AddActiveSkill(*row, slot))
            ++slot;
    }
}

bool YxCharSkills::AddActiveSkill(const TagSkill& row, int slot)
{
    // There is just one m_RaceSkill, and ExecuteConsumeItem accepts only index 0, so an active
    // skill must land in slot 0.
    if (slot > 0)
    {
        WarnAboutSkill(row.Code, "finds no free slot");
        return false;
    }
    YxItemPool* const pool = YxItemPool::Current();
    // If there is no pool or it creates nothing, the slot is emptied and false is returned, so
    // that the next skill can still take the slot.
    m_RaceSkill = pool ? pool->CreateCharSkill(row, m_Vehicle.Get()) : nullptr;
    ShowInSlot(slot, m_RaceSkill ? &row : nullptr);
    return bool(m_RaceSkill);
}

void YxCharSkills::AddPassiveSkill(const TagSkill& row, int slot)
{
    // The row is checked before its first effect is read. A faulty row is neither shown nor
    // applied.
    if (const std::string fault = FaultOf(row); !fault.empty())
        return WarnAboutSkill(row.Code, "is invalid: " + fault);
    ShowInSlot(slot, &row);
    const TagSkill::EffectInfo& effect = row.EffectInfos[0];
    // Set here and not in ApplyPassive, so reflection stays with this car even if the skill
    // targets the team. Calling AddPassiveItem directly doesn't switch it on.
    if (effect.EffectType == TagSkill::eEffects::reflect)
    {
        m_Vehicle->m_Effects.m_OnItemEffectReflect = true;
        m_Vehicle->m_Effects.m_OnItemEffectRemeverRate = row.ExeSkill_Rate;
    }
    // A skill without an effect is shown, but HasPassive doesn't find it.
    if (effect.EffectType != TagSkill::eEffects::none)
        AddPassiveItem(effect);
}

void YxCharSkills::ShowInSlot(int slot, const TagSkill* row) const
{
    if (m_Vehicle->IsVehicleLocal() && slot < CharSkill::Count)
        YxGameGlobals::Hud().SetArrCharSkill(slot, row);
}

void YxCharSkills::WarnAboutSkill(int code, const std::string& what) const
{
    Warn(Format("cs_Character, {0}: skill {1} {2}; the driver races without it",
                m_Vehicle->m_AvatarTopID, code, what));
}

// --- passive skills ---

bool YxCharSkills::HasPassive(int code) const
{
    return ContainsSkill(m_DicPassiveChar, code);
}

void YxCharSkills::AddPassiveItem(const TagSkill::EffectInfo& effect)
{
    if (HasPassive(effect.tagSkill->Code))
        return;
    // Keeps a pointer into the skill table, so the table's rows must stay in place as long as the
    // car uses its skills.
    m_DicPassiveChar.push_back(&effect);

    using enum TagSkill::eTargeting;
    // The skill is recorded above whatever its target is, but with a target not handled here it
    // changes no car. Team skills reach only the cars that the game master lists at this moment,
    // which is why all cars must be on the grid first.
    if (effect.Result_Target == Myself)
        ApplyPassive(effect);
    // A passive skill never reaches the other team, whatever its row says.
    else if (effect.Result_Target == All_of_the_same_team || effect.Result_Target == All_opponents)
        for (const Handle<YxVehicleBase>& car : YxGameGlobals::m_ScriptGM->Vehicles())
            if (YxCharSkills* const mate = Of(car.Get()); mate && car->m_Team == m_Vehicle->m_Team)
                mate->ApplyPassive(effect);
}

// If several passive skills change the car's speed, the last one applies.
void YxCharSkills::ApplyPassive(const TagSkill::EffectInfo& effect)
{
    const TagSkill& row = *effect.tagSkill;
    // Two teammates may bring the same skill; the car takes it once, from whichever call comes
    // first.
    if (ContainsSkill(m_DicPassiveLocal, row.Code))
        return;
    m_DicPassiveLocal.push_back(&effect);
    YxVehicleBase& car = *m_Vehicle;
    EffectFlags& flags = car.m_Effects;

    // The condition and the effect type are handled independently, so one skill can act through
    // both. This branch only arms the lap booster; GiveLapBooster rolls for it later.
    if (row.ExeSkill_Condition == TagSkill::eExeSkill_Condition::Every_2_wheels)
    {
        IsLap_Booster = true;
        IsLap_Booster_Ratio = row.ExeSkill_Rate;
    }
    else if (row.ExeSkill_Condition == TagSkill::eExeSkill_Condition::Additional_maximum_speed)
    {
        // The MPS methods take m/s, so one conversion is enough here: 36 km/h in the table becomes
        // 10 m/s.
        car.m_Boosts.AddDicAccelMPS(eAddSpeedID::Base, KMHToMPS(effect.GetValue(0)));
        car.m_Boosts.AddDicMaxSpeedMPS(eAddSpeedID::Base, KMHToMPS(effect.GetValue(1)));
    }

    switch (effect.EffectType)
    {
    // These values are converted to m/s twice: here, and in AddDicAccel and AddDicMaxSpeed. The
    // values in the table allow for this.
    case TagSkill::eEffects::Increase_current_speed:
        // For example, 129.6 in the table becomes 36 here and 10 m/s in AddDicAccel.
        car.m_Boosts.AddDicAccel(eAddSpeedID::Base, KMHToMPS(effect.GetValue(0)));
        car.m_Boosts.AddDicMaxSpeed(eAddSpeedID::Base, KMHToMPS(effect.GetValue(1)));
        break;
    case TagSkill::eEffects::Pig_Shield:
        // The first shield sets the rate, and later ones leave it alone. A pass count that is
        // already above 0 is kept too.
        if (std::exchange(flags.m_OnItemEffectGuardRateONPass, true))
            break;
        flags.m_OnItemEffectGuardRatePass = effect.Effect_Rate;
        if (flags.m_OnItemEffectGuardRatePassCount == 0)
            flags.m_OnItemEffectGuardRatePassCount = int(effect.GetValue(0));
        break;
    case TagSkill::eEffects::GoldTeeth_UFOGold_Passive:
        flags.m_OnItemEffectUFOUpgrade = true;
        break;
    case TagSkill::eEffects::Son_FuriousSpeed_Passive:
        // The effect belongs to the camera, so it is added only for the car that the local player
        // drives.
        if (car.IsVehicleLocal())
            YxGameGlobals::Camera().AddFuriousSpeedEffect(FuriousSpeedEffect, effect.GetValue(0));
        break;
    default:
        break;
    }
}

// --- the skill to use ---

void YxCharSkills::EVENT_USE_SKILL(int index)
{
    YxVehicleBase* const player = YxGameGlobals::GetVehicleLOCAL();
    // All these checks come before the press is recorded, so a refused press changes nothing. The
    // stop state and the press limit are read from the local player's car.
    if (index < 0 || index >= CharSkill::Count || !m_RaceSkill || !OnSkillDuring(index) ||
        !CanUseSkills() || !player || player->m_Stops->m_OnStopState ||
        !player->m_Slots.IsItemPressAllowed())
        return;
    if (m_RaceSkill->bNitro && m_Vehicle->m_Progress->m_OnJumpTarget)
        return;

    // Recorded before the aiming step, so a press that only takes aim counts as well.
    player->m_Slots.RecordItemPress();
    // A skill with a target needs two presses: the first puts it in the crosshairs and returns
    // without starting the cooldown, the second uses it.
    if (m_RaceSkill->bTargetItem && player->m_Aim.GetUseCrossHairsItem() != m_RaceSkill.Get())
        return player->m_Aim.SetTargetingItem(m_RaceSkill.Get());

    // m_SkillInfo isn't checked here: it has to stay set for as long as m_RaceSkill exists.
    SetCharSkillDuring(index, float(m_SkillInfo->m_SkillCoolTime[index]));
    if (!ExecuteConsumeItem(index))
        return;
    // Clears the aim after use, so that the next use of a target skill begins with aiming again.
    player->m_Aim.TargetingItemReset();
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::ACTIVE_USE);
}

YxSkillItem* YxCharSkills::ExecuteConsumeItem(int index)
{
    // Checks neither the cooldown nor the state of the race; that is up to the caller.
    if (index != 0 || !m_RaceSkill)
        return nullptr;
    m_RaceSkill->Execute();
    YxLog::Nor("ExecuteConsumeItem BaseSkillID - ", m_RaceSkill->m_BaseSkillID);
    return m_RaceSkill.Get();
}

void YxCharSkills::EVENT_USE_SKILL_AI()
{
    // AI drivers don't use m_Cooldowns. The flag in the skill item says whether the skill is
    // ready, and AI_SkillTimer switches it off and on.
    if (!m_RaceSkill || !m_RaceSkill->m_CharSkillTimerToUse || !CanUseSkills())
        return;
    m_RaceSkill->Execute();
    YxLog::Nor("ExecuteConsumeItem_AI BaseSkillID - ", m_RaceSkill->m_BaseSkillID);
    Start(&YxCharSkills::AI_SkillTimer, float(m_SkillInfo->m_SkillCoolTime[0]));
}

Routine YxCharSkills::AI_SkillTimer(float seconds)
{
    m_RaceSkill->m_CharSkillTimerToUse = false;
    co_await Seconds(seconds);
    // The skill item may have gone during the wait, so the handle is checked again.
    if (m_RaceSkill)
        m_RaceSkill->m_CharSkillTimerToUse = true;
    // Using the skill starts this timer again, so with a cooldown of 8 seconds the AI uses it
    // about every 8 seconds. If skills can't be used at this moment, the chain ends, and it takes
    // another call of EVENT_USE_SKILL_AI to resume it.
    EVENT_USE_SKILL_AI();
}

void YxCharSkills::PostUIEventRaceItemExecuted(std::string_view event)
{
    if (!YxEventManager::Init().Broadcast(event))
        engine::LogError("there is no listener for the event " + std::string(event));
}

// --- bonuses ---

void YxCharSkills::EVENT_CONSUME_ITEM_APPLY(TYPE bonus)
{
    // CoroutineCheckLastSpurt also gets here when its car has gone.
    if (!m_Vehicle)
        return;
    if (bonus == TYPE::LAST_SPURT)
        GiveLastSpurt();
    else if (bonus == TYPE::LAP_BOOSTER)
        GiveLapBooster();
}

Routine YxCharSkills::CoroutineCheckLastSpurt(float metresToGoal)
{
    // Looks ten times a second and ends once the distance is below the limit: with 200, a car at
    // exactly 200 still waits. A car that is already nearer gets the bonus without waiting.
    while (m_Vehicle && m_Vehicle->m_Progress->m_DistanceToGoal >= metresToGoal)
        co_await Seconds(0.1f);
    AddToSkillDialogList(m_Vehicle.Get(), PARTS_FUNC::LASTSPURT_MASTER_PASSIVE);
    EVENT_CONSUME_ITEM_APPLY(TYPE::LAST_SPURT);
}

void YxCharSkills::GiveLastSpurt()
{
    const skillVariables& values = m_Vehicle->m_SkillVariables;
    const float bonus = values.m_fLastSpurtSpeedUpBonus;
    if (bonus > 0)
        AddToSkillDialogList(m_Vehicle.Get(), PARTS_FUNC::LASTSPURT_MASTER_SPEED);
    // The bonus raises the speed but not the acceleration: a speed of 20 and a bonus of 5 give 25.
    const Booster spurt{values.m_fLastSpurt_Speed + bonus, values.m_fLastSpurt_Accel};
    m_Vehicle->Start(&Boosts::CommandSpeedUpLastSpurt, spurt.Request(BOOST::GAUGE, 0));
    LastSpurtMessage.Send();
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::LASTSPURT_ICON);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::SYSV_INGAME_LASTSPURT);
}

// The first call in a race may give the car a boost, with the skill's probability. Later calls do
// nothing.
void YxCharSkills::GiveLapBooster()
{
    // The flag is cleared before the roll, so a failed roll uses up the chance too. With a ratio
    // of 30, rolls from 0 to 30 give the boost and rolls from 31 to 100 don't.
    if (!std::exchange(IsLap_Booster, false) || CharSkillRate::Range() > IsLap_Booster_Ratio)
        return;
    if (m_Vehicle->IsVehicleLocal())
        YxGameGlobals::Hud().SetPassiveSkill(*m_Vehicle, "Icon_ChaSkill_Moneybooster");
    AddToSkillDialogList(m_Vehicle.Get(), PARTS_FUNC::LAPBOOSTER_MASTER);
    const skillVariables& values = m_Vehicle->m_SkillVariables;
    const Booster booster{values.m_fLapBooster_Speed, values.m_fLapBooster_Accel, LapBoosterTime};
    m_Vehicle->m_Boosts.CoroutineSpeedUp(booster.Request(BOOST::GAUGE, 0));
    LapBoosterMessage.Send();
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::LASTSPURT_ICON);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::SYSV_INGAME_LAPBOOSTER, 0.5f);
}

// Receives the notifications of the local player's car, whichever car these skills belong to.
void YxCharSkills::OnVehicleNoti(const YxVehicleNotify& notification)
{
    // May be null; then only the start of the race is reported and, for a driver without skills,
    // nothing else.
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (notification.m_Type == YxVehicleEvent::Type::STATE_ACTIVATED &&
        notification.m_Event.GetIntValue(0) == int(GameState::ON_GAME))
        RaceBegunMessage.Send();
    else if (notification.m_Type == YxVehicleEvent::Type::COUNT_STARTED && master &&
             (!m_SkillInfo || master->IsGameMode(eGameMode::DAILYTRACK_ITEM)))
        SkillSlotUnused.Send();
}
}    // namespace game

/*
 * Holds the equipment skills of one car as a list with one entry per id, and answers questions
 * about them. Initialize and SetFunction fill the list and also register the car with the game
 * master. GetPartsFunctionValue reads a value for the current game mode, while Roll treats the
 * value as a chance in percent. Between OnStart and OnDestroy the component also reacts to
 * ItemReceived.
 */
#include "game/items/skills/YxPartsSkill.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/HbItemUtil.h"
#include "game/data/YxCSVDataPool.h"
#include "game/items/skills/SkillEvents.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"

#include "engine/math/Random.h"

namespace game
{
DESCRIBE(YxPartsSkill)

namespace
{
const YxCSVSkill& Skills()
{
    return YxCSVDataPool::Init().IfSkill;
}

bool IsSpeedRace()
{
    // The room decides if there is one; the game master is asked only without a room.
    if (const YxRoomData* const room = YxPlayerManager::ActiveRoom())
        return room->CurrentGameMode() == eGameMode::SPEED;
    return YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->IsSpeedMode();
}
}    // namespace

void AddToSkillDialogList(const YxVehicleBase* car, PARTS_FUNC id)
{
    if (car && car->IsVehicleLocal())
        PartsSkillMessage.Send(id);
}

void YxPartsSkill::OnStart()
{
    ItemReceived.Subscribe(*this, &YxPartsSkill::ON_EVENT_ITEM_GET_PARTS_FUNCTION);
}

void YxPartsSkill::OnDestroy()
{
    // The event must not keep a subscriber that no longer exists.
    ItemReceived.Unsubscribe(*this);
}

// --- the skills ---

void YxPartsSkill::Initialize(std::span<const LwPropertyInfo> properties)
{
    // Properties for which the skill table has no value are skipped.
    for (const LwPropertyInfo& property : properties)
        if (const std::optional<float> value = Skills().TryGetSkillValue(property.PropertyID))
            SetFunction(PARTS_FUNC(property.PropertyID), ItemType::COSTUME, *value);
}

void YxPartsSkill::SetFunction(PARTS_FUNC id, ItemType owner, float value)
{
    // A second value for an id is added to the first, so 10 and then 5 give 15, and the first
    // owner stays.
    const auto known = std::ranges::find(m_DictionaryFunction, id, &eSkillFunc::m_SkillID);
    if (known != m_DictionaryFunction.end())
    {
        known->m_Value += value;
        return;
    }
    m_DictionaryFunction.push_back({id, owner, value});
    // Reached once per id, so the car isn't listed twice for it. m_TargetVehicle must be set
    // before this, because the list takes the handle as it is now.
    if (YxGM* const master = YxGameGlobals::m_ScriptGM.Get())
        master->m_dicPartsFuncVehicles[int32_t(id)].push_back(m_TargetVehicle);
}

const YxPartsSkill::eSkillFunc* YxPartsSkill::Find(PARTS_FUNC id) const
{
    const auto found = std::ranges::find(m_DictionaryFunction, id, &eSkillFunc::m_SkillID);
    return found == m_DictionaryFunction.end() ? nullptr : &*found;
}

bool YxPartsSkill::CheckSkillApplyCondition(PARTS_FUNC id)
{
    // Rules out only the opposite mode, so a skill for ALL applies in both kinds of race.
    return Skills().GetGameMode(int32_t(id)) !=
           (IsSpeedRace() ? eGAME_MODE::ITEM : eGAME_MODE::SPEED);
}

float YxPartsSkill::GetPartsFunctionValue(PARTS_FUNC id) const
{
    const eSkillFunc* const function = Find(id);
    // A result of 0 can mean that the car lacks the skill or that the skill doesn't apply in this
    // mode.
    return function && CheckSkillApplyCondition(id) ? function->m_Value : 0;
}

int YxPartsSkill::GetActiveSkillID() const
{
    for (const eSkillFunc& function : m_DictionaryFunction)
        if (function.m_OwnerType == ItemType::COSTUME &&
            Skills().IsActiveSkill(int32_t(function.m_SkillID)))
            return int32_t(function.m_SkillID);
    return 0;
}

eGAME_MODE YxPartsSkill::GetActiveSkillGameMode(int id) const
{
    // 0 is what GetActiveSkillID returns when there is no active skill.
    return id == 0 ? eGAME_MODE::END : Skills().GetGameMode(id);
}

// --- rolls ---

bool YxPartsSkill::Roll(PARTS_FUNC id) const
{
    const eSkillFunc* const function = Find(id);
    // With a value of 30, draws from 0 to 29 succeed, which is 30 out of 100. A value of 0 never
    // succeeds and 100 always does.
    if (!function || float(engine::Random::Shared().Range(0, 99)) >= function->m_Value)
        return false;
    AddToSkillDialogList(m_TargetVehicle.Get(), id);
    return true;
}

bool YxPartsSkill::IsSuccessDefence(PARTS_FUNC id) const
{
    return Roll(id);
}

void YxPartsSkill::Upgrade(PARTS_FUNC id, const YxVehicleBase& car, int slot) const
{
    if (!Roll(id) && car.IsVehicleLocal())
        YxVehicleNotify::SendNotify(YxVehicleEvent::Type::ITEM_DETERMINED, &Object(), {slot});
}

void YxPartsSkill::ON_EVENT_ITEM_GET_PARTS_FUNCTION(int id, YxVehicleBase& car, int slot)
{
    // The event reaches the components of other cars too, so each one reacts only to its own car.
    if (&car.Object() == &Object())
        Upgrade(PARTS_FUNC(id), car, slot);
}
}    // namespace game

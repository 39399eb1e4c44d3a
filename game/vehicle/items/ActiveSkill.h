// The active skill that a car's parts may provide. It can be fired again after each cooldown.
// Unused in races, because nothing calls InitActiveSkill.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class HeldItem;
enum class eGAME_MODE : int32_t;

struct ActiveSkillState
{
    bool m_IsReady = false;
};

class ActiveSkill : public VehicleTopic<ActiveSkillState>
{
    GROUP(ActiveSkill)

public:
    using VehicleTopic::VehicleTopic;

    void InitActiveSkill(int code);    // does nothing if the parts have no skill for this mode
    void ResetActiveSkill();           // makes the skill ready at once

    HeldItem* GetActiveSkill() const { return m_scActiveSkill.Get(); }
    bool IsExistActiveSkill() const { return bool(m_scActiveSkill); }
    eGAME_MODE GetActiveSkillGameMode() const { return m_GameMode; }
    int GetItemTypeFromActiveSkillType() const;    // the skill's code, or 0 if there is none

    engine::Routine CoroutineCheckCoolTime();

    // --- for the car and its other VehicleTopics ---
    // Returns whether the skill fired. If `byPassiveSkill`, a passive skill fires it, regardless of
    // the cooldown and the state of the race.
    bool ExecuteActiveSkill(bool isPressed, bool byPassiveSkill);

private:
    bool CanFire() const;

    engine::Handle<HeldItem> m_scActiveSkill;
    eGAME_MODE m_GameMode{};
    float m_CoolTime = 0;    // seconds
};
}    // namespace game

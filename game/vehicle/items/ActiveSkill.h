// The one skill that a car's parts may give it to fire, again and again after a cool time.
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

    void InitActiveSkill(int code);    // nothing unless the parts have one for this kind of race
    void ResetActiveSkill();           // ready at once

    HeldItem* GetActiveSkill() const { return m_scActiveSkill.Get(); }
    bool IsExistActiveSkill() const { return bool(m_scActiveSkill); }
    eGAME_MODE GetActiveSkillGameMode() const { return m_GameMode; }
    int GetItemTypeFromActiveSkillType() const;    // its code; 0 without one

    engine::Routine CoroutineCheckCoolTime();

    // --- for the car and its other topics ---
    // Whether it was fired. A passive skill fires it whatever the cool time and the race say.
    bool ExecuteActiveSkill(bool isPressed, bool byPassive);

private:
    bool MayFire() const;

    engine::Handle<HeldItem> m_scActiveSkill;
    eGAME_MODE m_GameMode{};
    float m_CoolTime = 0;    // seconds
};
}    // namespace game

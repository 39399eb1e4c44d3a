// Switches the effects of a car by what happens to it, and makes its crashes heard.
#pragma once

#include "game/presentation/kart/effects/EffectTable.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleBase;

class YxVehicleEffect : public engine::Component
{
    COMPONENT(YxVehicleEffect, engine::Component)

public:
    void InitEffects() { m_Table.Collect(Object()); }    // once, when the driver is seated
    const EffectTable& Table() const { return m_Table; }

    void ProceedEffect(std::string_view key, bool state, bool shotOnly = false);
    void ResetEffect();    // all off

    void FenceHitEffect(const glm::vec3& point);
    void CarHitEffect(const glm::vec3& point);

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnContactBegin(const engine::Contact& contact) override;

private:
    void OnVehicleNoti(const YxVehicleNotify& notification);
    void ProcessVehicleEvent(const YxVehicleNotify& notification);
    void EnterRaceState(int state);

    void BeginBoost(int level, int kind);
    void EndBoost(int level);
    void EndExcellentBoost();
    void EndLastBoost();

    void ProcessVehicleEventCollide(CollisionEvent kind);
    void Land();

    void ProcessGroundEffect(const char* key, bool state);    // off means all grounds
    void ShowGround(bool isFastEnough);
    void KeepExhaustGoing();
    engine::Routine FollowRace();

    YxVehicleBase& Car() const { return *m_ScriptTarget; }

    float m_GroundEffectVelocityPerHour = 25;    // from which the ground is thrown up
    float m_CameraShakeStrengthOnCollideDrop = 0.4f;

    engine::Handle<YxVehicleBase> m_ScriptTarget;
    EffectTable m_Table;
    std::map<std::string, bool> m_DicGroundTypes;    // by key: the car is on such ground
    int m_DriftType = 1;                             // the level that was shown last
    bool IsExcellent = false;                        // a boost has lit the excellent flames
};
}    // namespace game

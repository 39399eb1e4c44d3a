// Switches a car's effects according to its events, and plays its crash sounds.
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
    void InitEffects() { m_Table.Collect(Object()); }    // call this after seating the driver
    const EffectTable& Table() const { return m_Table; }

    void ProceedEffect(std::string_view key, bool state, bool isOneShot = false);
    void ResetEffect();    // switches all effects off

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
    void EndBoostEffectsIfNoneActive();

    void ProcessVehicleEventCollide(CollisionEvent kind);
    void Land();

    void ProcessGroundEffect(const char* key, bool state);    // `state` is false on normal ground
    void UpdateGroundEffects(bool isFastEnough);
    void SwitchExhaustOn();
    engine::Routine UpdateEffectsInRace();

    YxVehicleBase& Car() const { return *m_ScriptTarget; }

    float m_GroundEffectVelocityPerHour = 25;    // lowest speed for the ground's effects, in km/h
    float m_CameraShakeStrengthOnCollideDrop = 0.4f;

    engine::Handle<YxVehicleBase> m_ScriptTarget;
    EffectTable m_Table;
    // Maps the key of each ground effect to whether the car is on that ground.
    std::map<std::string, bool> m_DicGroundTypes;
    int m_DriftType = 1;         // last drift level shown
    bool IsExcellent = false;    // the flames of an excellent boost are on
};
}    // namespace game

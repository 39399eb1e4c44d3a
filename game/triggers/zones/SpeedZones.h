// Stretches of track that set or limit the speed of cars. Zones of one kind must not overlap: a car
// that leaves one counts as outside all of them. Powerful karts may exceed a zone's speed.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
struct EffectFlags;

class SpeedZone : public YxTrigger
{
    COMPONENT(SpeedZone, YxTrigger)

protected:
    void OnTriggerEnter(engine::Collider& other) override { Begin(SimulatedCarOf(other)); }
    void OnContactBegin(const engine::Contact& contact) override { Begin(SimulatedCarOf(contact)); }
    void OnTriggerExit(engine::Collider& other) override { End(CarOf(other)); }
    void OnContactEnd(const engine::Contact& contact) override { End(CarOf(contact)); }

    // `factor` scales the zone's speed; it is 0 when a car leaves.
    virtual void SetZoneFlags(EffectFlags& car, bool isInside, float factor) const {}

private:
    void Begin(YxVehicleBase* car) const;
    void End(YxVehicleBase* car) const;
};

// Replaces the top speed of every car, whether that makes it faster or slower.
class HbTriggerForceMaxSpeed : public SpeedZone
{
    COMPONENT(HbTriggerForceMaxSpeed, SpeedZone)

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_FORCE_MAXSPEED; }
    void SetZoneFlags(EffectFlags& car, bool isInside, float factor) const override;

private:
    float m_ForcedMaxSpeed = 150;    // km/h
};

// Limits the top speed of cars. Slower cars keep theirs.
class HbTriggerLimitsMaxSpeed : public SpeedZone
{
    COMPONENT(HbTriggerLimitsMaxSpeed, SpeedZone)

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_LIMITS_MAXSPEED; }
    void SetZoneFlags(EffectFlags& car, bool isInside, float factor) const override;

private:
    float m_LimitedMaxSpeed = 100;    // km/h
};

// A minimum speed, which cars store but don't use.
class HbTriggerLimitsMinSpeed : public SpeedZone
{
    COMPONENT(HbTriggerLimitsMinSpeed, SpeedZone)

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_LIMITS_MINSPEED; }
    void SetZoneFlags(EffectFlags& car, bool isInside, float factor) const override;

private:
    float m_LimitedMinSpeed = 100;    // km/h
};
}    // namespace game

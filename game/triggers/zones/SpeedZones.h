// Stretches with a top speed of their own. They don't know of each other: a car that leaves one
// is in none of that kind, so they must not overlap. A powerful kart gets more than is set here.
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

    // The zone's speed counts so many times; 0 for a car that leaves.
    virtual void Mark(EffectFlags& car, bool isInside, float factor) const {}

private:
    void Begin(YxVehicleBase* car) const;
    void End(YxVehicleBase* car) const;
};

// Every car has this top speed, whatever its own.
class HbTriggerForceMaxSpeed : public SpeedZone
{
    COMPONENT(HbTriggerForceMaxSpeed, SpeedZone)

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_FORCE_MAXSPEED; }
    void Mark(EffectFlags& car, bool isInside, float factor) const override;

private:
    float m_ForcedMaxSpeed = 150;    // km/h
};

// A ceiling: it only lowers a top speed.
class HbTriggerLimitsMaxSpeed : public SpeedZone
{
    COMPONENT(HbTriggerLimitsMaxSpeed, SpeedZone)

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_LIMITS_MAXSPEED; }
    void Mark(EffectFlags& car, bool isInside, float factor) const override;

private:
    float m_LimitedMaxSpeed = 100;    // km/h
};

// A floor, which cars only take note of.
class HbTriggerLimitsMinSpeed : public SpeedZone
{
    COMPONENT(HbTriggerLimitsMinSpeed, SpeedZone)

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_LIMITS_MINSPEED; }
    void Mark(EffectFlags& car, bool isInside, float factor) const override;

private:
    float m_LimitedMinSpeed = 100;    // km/h
};
}    // namespace game

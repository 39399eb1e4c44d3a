// A pattern that stays on a car for as long as a hit lasts. The car can cancel it. When the pattern
// ends, the attacker's follow-up skill may put a curse on the car.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class HitOnCar : public YxPatternItemBase
{
    COMPONENT(HitOnCar, YxPatternItemBase)

protected:
    // `info` describes the item use that led to this hit, and can be null. The pattern gets a copy.
    template <class T>
    static T* SpawnOn(YxVehicleBase* car, const Prefab& prefab, const SharedPatternInfo& info)
    {
        T* const pattern = CreateAt<T>(prefab, car);
        if (pattern)
            pattern->PutOn(*car, info);
        return pattern;
    }

    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

    virtual State FirstState() const { return State::ACTIVATE; }
    virtual float Duration() const { return Info().m_ActiveDuration; }
    virtual void Strike(YxVehicleBase& car) {}     // called when the hit starts
    virtual void Release(YxVehicleBase& car) {}    // called when the hit ends
    // The car that may curse the target afterwards if its driver has the follow-up skill, or null.
    virtual YxVehicleBase* Attacker() const { return ItemUser(); }

private:
    void PutOn(YxVehicleBase& car, const SharedPatternInfo& info);
};

// A hit that is hidden for a moment, appears, and ends in a cloud of smoke.
class SmokingStun : public HitOnCar
{
    COMPONENT(SmokingStun, HitOnCar)

protected:
    State FirstState() const override { return State::ACTIVATE_BEFORE; }
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    static constexpr float m_SmokeTime = 2.5f;    // seconds

    engine::Handle<engine::SceneObject> m_SmokeRoot;
};
}    // namespace game

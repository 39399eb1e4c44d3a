// What settles on one car and acts there for a time. All go the same way: register, approach, ask
// the defence, turn on the user if that reflects them (once), act, depart, follow up, leave. What
// the car suffers meanwhile is the effect of the item's row.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class Curse : public YxPatternItemBase
{
    COMPONENT(Curse, YxPatternItemBase)

protected:
    using Victim = engine::Handle<YxVehicleBase>;    // never none: a curse ends with its car

    struct Manner
    {
        // Told to the car when the approach is over; it answers with its defence.
        std::optional<YxVehicleEvent::Type> hit{};
        // Told to it only if the curse was warded off, so that its shield wears.
        std::optional<YxVehicleEvent::Type> wardedOffHit{};
        bool replacesOlder = true;    // one of its skill that is on the car
        bool stampsTarget = true;
        bool followsUp = true;
        float lingers = 0;    // seconds that it still shows when the car is free of it
    };
    virtual Manner CurseManner() const = 0;

    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

    // --- its steps, in their order. Those given a car are passed over without one ---
    virtual bool IsComplete() { return true; }    // its template; else it ends, with a line
    virtual void Arrive(YxVehicleBase& car) {}    // again after a reflection
    virtual engine::Routine Approach() { co_return; }
    virtual bool IsWardedOff(const YxVehicleBase& car) const;
    virtual engine::Routine Land(Victim car) { co_return; }    // before the effect begins
    virtual engine::Routine Hold(Victim car);                  // while it acts
    virtual engine::Routine Depart() { co_return; }            // however it has ended

    // For those with an animator: its "Start" and then its "Loop", and its "End". Give seconds.
    float PlayStart();
    float PlayEnd();

private:
    void Reflect();

    bool m_WasReflected = false;
};
}    // namespace game

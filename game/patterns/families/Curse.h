// A pattern that settles on one car and acts there for a time. A car can reflect the curse, which
// then starts again on the car that used the item. The effect on the car comes from the item's
// table row.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class Curse : public YxPatternItemBase
{
    COMPONENT(Curse, YxPatternItemBase)

protected:
    using Victim = engine::Handle<YxVehicleBase>;    // never null: a curse ends with its car

    struct Traits
    {
        // Sent to the car after the approach. The car answers whether it blocks or reflects the
        // curse.
        std::optional<YxVehicleEvent::Type> hit{};
        // Sent to the car only if it warded the curse off, so that its shield wears down.
        std::optional<YxVehicleEvent::Type> blockedHit{};
        bool replacesOlder = true;    // ends an earlier curse of the same skill
        bool recordsHitTime = true;
        bool triggersFollowUpSkill = true;
        float lingerSeconds = 0;    // how long the curse stays visible after releasing the car
    };
    virtual Traits CurseTraits() const = 0;

    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

    // --- the curse's steps, in order. Steps that take a car are skipped if the car has left ---
    virtual bool IsComplete() { return true; }    // logs missing parts; if false, the curse ends
    // Called when the curse begins, and again with the new target if it is reflected.
    virtual void BeginOn(YxVehicleBase& car) {}
    virtual engine::Routine Approach() { co_return; }
    virtual bool IsWardedOff(const YxVehicleBase& car) const;
    virtual engine::Routine Land(Victim car) { co_return; }    // runs before the effect begins
    virtual engine::Routine Hold(Victim car);                  // runs while the effect lasts
    // The last step; also runs if the curse was blocked.
    virtual engine::Routine Depart() { co_return; }

    // For curses with an animator: PlayStart plays "Start" and then "Loop", PlayEnd plays "End".
    // They return the length of "Start" and "End" in seconds.
    float PlayStart();
    float PlayEnd();

private:
    void Reflect();

    bool m_WasReflected = false;
};
}    // namespace game

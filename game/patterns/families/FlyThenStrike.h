// A pattern that flies off from its user, disappears for a moment, and comes down on its target.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class FlyThenStrike : public YxPatternItemBase
{
    COMPONENT(FlyThenStrike, YxPatternItemBase)

public:
    void OnStop() override;    // does nothing while the target's IsInRush is true

protected:
    void Begin() override;
    engine::Routine THROW_STATE() override;              // flies off, still attached to the user
    engine::Routine ACTIVATE_BEFORE_STATE() override;    // hides, then reappears at the target

    virtual bool HasStrikeClips() const = 0;    // logs missing clips; if false, the pattern ends
    virtual float TakeOff()                     // returns the flight time in seconds
    {
        return PlayClip(m_AnimThrow, engine::ClipPlayer::StandardFade);
    }
    virtual float HiddenSeconds() const { return Info().m_ActiveTimes; }
    // Called when the item has been attached to the target.
    virtual void Arrive() { Enter(State::ACTIVATE); }
    virtual void Cancel() { Enter(State::DISAPEAR); }

    YxVehicleBase* Victim() const;    // the target, or null once it has finished or left
    // If the target is the local player, plays the sound and makes the driver look round.
    void WarnVictim(SOUND_FX flight) const;

    std::string m_AnimThrow;
};
}    // namespace game

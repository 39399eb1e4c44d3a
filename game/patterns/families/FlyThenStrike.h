// What flies off from its user with a clip, is gone for a moment, and comes down on its target.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class FlyThenStrike : public YxPatternItemBase
{
    COMPONENT(FlyThenStrike, YxPatternItemBase)

public:
    void OnStop() override;    // not by a target that rushes

protected:
    void Begin() override;
    engine::Routine THROW_STATE() override;              // it rides on the user
    engine::Routine ACTIVATE_BEFORE_STATE() override;    // it is between the cars

    virtual bool HasStrikeClips() const = 0;    // else it ends, with a line
    virtual float TakeOff()                     // gives the flight's seconds
    {
        return PlayClip(m_AnimThrow, engine::ClipPlayer::StandardFade);
    }
    virtual float TimeUnseen() const { return Info().m_ActiveTimes; }
    virtual void Arrive() { Enter(State::ACTIVATE); }    // it rides on the target by now
    virtual void Cancel() { Enter(State::DISAPEAR); }

    YxVehicleBase* Victim() const;             // the target, for as long as it races
    void WarnVictim(SOUND_FX flight) const;    // the player hears it come, and looks round

    std::string m_AnimThrow;
};
}    // namespace game

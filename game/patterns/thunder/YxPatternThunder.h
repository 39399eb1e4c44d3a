// The thunder item: the throw, a bolt per target, and the lingering shock.
#pragma once

#include "game/patterns/families/Carrier.h"
#include "game/patterns/families/Curse.h"
#include "game/patterns/families/HitOnCar.h"

namespace game
{
class YxPatternThunderThrow : public Carrier
{
    COMPONENT(YxPatternThunderThrow, Carrier)

public:
    YxPatternThunderThrow() { m_RideTime = 0.5f; }
};

// Base class of the plain and the upgraded bolt.
class Thunderbolt : public Curse
{
    COMPONENT(Thunderbolt, Curse)

public:
    void OnStop() override;    // removes the bolt at once, unless the target is in a rush

protected:
    using Objects = std::vector<engine::Handle<engine::SceneObject>>;
    // Plays the sound if the user is the local player, unless another bolt is already playing it.
    void PlayForUserOnce(SOUND_FX sound) const;

    Objects m_ArrayLightening;
};

// The plain bolt. It is timed by the animation "Start": it strikes after 43 % of the animation, and
// shocks the driver for the rest.
class YxPatternThunder : public Thunderbolt
{
    COMPONENT(YxPatternThunder, Thunderbolt)

protected:
    Traits CurseTraits() const override;
    bool IsComplete() override { return PlayState("Start") > 0; }
    engine::Routine Approach() override;
    engine::Routine Hold(Victim car) override;
    engine::Routine Depart() override;

private:
    float m_LighteningTimeEnd = 0;    // how long the driver is shocked, in seconds
};

// Crackles for a while on a car that was hit, starting one second after the strike.
class YxPatternThunderHit : public HitOnCar
{
    COMPONENT(YxPatternThunderHit, HitOnCar)

protected:
    State FirstState() const override { return State::ACTIVATE_BEFORE; }
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    float Duration() const override { return 2.5f; }
    void Release(YxVehicleBase& car) override { RecordHitTime(); }
    YxVehicleBase* Attacker() const override { return FromVehicle(); }

private:
    std::vector<engine::Handle<engine::SceneObject>> m_ArrayElectronicShock;
};
}    // namespace game

// The saucer that brings the turtle curse. Above its target, it charges, turns on its beam and
// fires. When it disappears, the item puts the curse on StruckCar().
#pragma once

#include "game/patterns/Steps.h"
#include "game/patterns/families/FlyThenStrike.h"

namespace game
{
class YxPatternTurtleThrow : public FlyThenStrike
{
    COMPONENT(YxPatternTurtleThrow, FlyThenStrike)

public:
    YxPatternTurtleThrow() { m_AnimThrow = "UFOFly"; }

    YxVehicleBase* StruckCar() const;    // null after a miss, a block or a cancel

protected:
    using EffectObject = engine::Handle<engine::SceneObject>;

    bool HasStrikeClips() const override { return NeedsClip(m_AnimFire); }
    float HiddenSeconds() const override { return 0; }
    void Cancel() override;
    engine::Routine ACTIVATE_STATE() override;

    virtual SOUND_FX ArrivalSound() const { return SOUND_FX::TURTLES_FLY; }
    virtual SOUND_FX FireSound() const { return SOUND_FX::TURTLES_USE; }
    virtual void Show(const EffectObject& effect) const { SwitchEffect(effect, true); }
    virtual bool Fire();    // false if the target wards it off

private:
    engine::Routine ShowAfter(float seconds, EffectObject effect);
    engine::Routine SHOW_FAIL(float delay);

    // --- authored; the times are seconds from the saucer's arrival ---
    EffectObject m_PrefabCharge;
    EffectObject m_PrefabBeam;
    EffectObject m_PrefabFire;
    Effects m_PrefabFail;
    float m_ChargeDelayTime = 0;
    float m_BeamDelayTime = 1;
    float m_FireDelayTime = 1.75f;
    float m_FailDelayTime = 2.1f;
    std::vector<float> m_FailEffectOffset;    // seconds between one fail effect and the next
    std::string m_AnimFire = "UFOFire";
    float m_fBuildUpRadius = 0;    // sent with ITEM_TURTLE_HITTED, but never read

    bool m_HasStruck = false;
};

class HbPatternTurtleUFOUpgrade : public YxPatternTurtleThrow
{
    COMPONENT(HbPatternTurtleUFOUpgrade, YxPatternTurtleThrow)

protected:
    float HiddenSeconds() const override { return FlyThenStrike::HiddenSeconds(); }
    engine::Routine DISAPEAR_STATE() override;

    SOUND_FX ArrivalSound() const override { return SOUND_FX::TURTLES_UP_FLY; }
    SOUND_FX FireSound() const override { return SOUND_FX::TURTLES_UP_USE; }
    void Show(const EffectObject& effect) const override;
    bool Fire() override;
};
}    // namespace game

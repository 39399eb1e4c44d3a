// The three magnetic fields, and the magnet on a car that one has caught.
#pragma once

#include "game/patterns/families/Curse.h"

namespace engine
{
class SphereCollider;
}

namespace game
{
// Hangs under its user, so that its volume, which lies on a child, never meets him.
class FieldAroundUser : public YxPatternItemBase
{
    COMPONENT(FieldAroundUser, YxPatternItemBase)

protected:
    void Begin() override;
    void OnTriggerEnter(engine::Collider& other) override;

    virtual void Catch(YxVehicleBase& car);    // at each entry, with a new magnet

    static constexpr float CaptureTime = 1;    // seconds
};

// The item's: it builds up for two seconds before it catches.
class YxPatternMagneticField : public FieldAroundUser
{
    COMPONENT(YxPatternMagneticField, FieldAroundUser)

protected:
    engine::Routine ACTIVATE_STATE() override;

private:
    engine::Handle<engine::SceneObject> field_effect;    // from the start
    engine::Handle<engine::SceneObject> area_effect;     // while it catches
    engine::Handle<engine::Collider> coliider_;
};

// Catches at once.
class YxPatternMagneticField_Active : public FieldAroundUser
{
    COMPONENT(YxPatternMagneticField_Active, FieldAroundUser)

protected:
    engine::Routine ACTIVATE_STATE() override;
    void Catch(YxVehicleBase& car) override;
};

// A wide, short pulse. It needs no magnets: it tells the opponents that it has caught.
class YxPatternMagneticFieldUpgrade : public FieldAroundUser
{
    COMPONENT(YxPatternMagneticFieldUpgrade, FieldAroundUser)

protected:
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
    void Catch(YxVehicleBase& car) override;

private:
    float m_CaptureRadius = 13;    // metres
    engine::Handle<engine::SphereCollider> AMagneticField;
};

class YxPatternMagnetic : public Curse
{
    COMPONENT(YxPatternMagnetic, Curse)

protected:
    Manner CurseManner() const override;
    engine::Routine Hold(Victim car) override;

private:
    float m_MagneticDuration = 2;    // seconds
};
}    // namespace game

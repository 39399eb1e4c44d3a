// Three magnetic fields, and the magnet on a car that a field has caught. The item only uses
// YxPatternMagneticField.
#pragma once

#include "game/patterns/families/Curse.h"

namespace engine
{
class SphereCollider;
}

namespace game
{
// A field attached to its user's car. Its trigger volume belongs to the car's rigid body, and so
// never reports that car.
class FieldAroundUser : public YxPatternItemBase
{
    COMPONENT(FieldAroundUser, YxPatternItemBase)

protected:
    void Begin() override;
    void OnTriggerEnter(engine::Collider& other) override;

    // Called each time a car enters; puts a new magnet on it.
    virtual void Catch(YxVehicleBase& car);

    static constexpr float CaptureTime = 1;    // seconds
};

// The item's field. It builds up for two seconds before it catches cars.
class YxPatternMagneticField : public FieldAroundUser
{
    COMPONENT(YxPatternMagneticField, FieldAroundUser)

protected:
    engine::Routine ACTIVATE_STATE() override;

private:
    engine::Handle<engine::SceneObject> field_effect;    // shown from the start
    engine::Handle<engine::SceneObject> area_effect;     // shown while the field catches cars
    engine::Handle<engine::Collider> coliider_;
};

// A field that catches cars as soon as it appears.
class YxPatternMagneticField_Active : public FieldAroundUser
{
    COMPONENT(YxPatternMagneticField_Active, FieldAroundUser)

protected:
    engine::Routine ACTIVATE_STATE() override;
    void Catch(YxVehicleBase& car) override;
};

// The upgraded field. Unlike the others, it doesn't put magnets on cars, but sends an event to each
// opponent it catches.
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
    Traits CurseTraits() const override;
    engine::Routine Hold(Victim car) override;

private:
    float m_MagneticDuration = 2;    // seconds
};
}    // namespace game

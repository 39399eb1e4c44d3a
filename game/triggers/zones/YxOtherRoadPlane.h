// A volume over a stretch of track that has a different surface, such as sand or shallow water, or
// changes how cars drive. Only the volume that a car entered last affects the car.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/reflect/Enum.h"

namespace game
{
class YxVehicleBase;

// The surface that is reported to a car's effects and animation.
DESCRIBED_ENUM(eRoadState, NONE, STONE, SAND, GRASS, INHALATION, SHALLOWWATER, END)

DESCRIBED_ENUM(eRoadPhysicState, NONE, ACC_SPEED_UP, ACC_SPEED_DOWN, MAX_SPEED_UP, MAX_SPEED_DOWN,
               SLIP_UP, SLIP_DOWN, NITRO_RECOVERY_UP, NITRO_RECOVERY_DOWN, DRIVE_GRAVITY, AUTOMOVE,
               DRIFT_SLIP_UP, CAMERA_FAR_UP, CAMERA_SHAKE, END)

// How PhysicVar is applied: as a percentage of the car's own value, as an absolute value, or in a
// formula with one of the car's stats.
DESCRIBED_ENUM(eRoadPhysicVarState, NONE, PERCENT, ABSOLUTE, FORMULA, END)

class YxOtherRoadPlane : public engine::Component
{
    COMPONENT(YxOtherRoadPlane, engine::Component)

public:
    struct RoadPhysicProperty
    {
        RECORD(RoadPhysicProperty)

        eRoadPhysicState PhysicElement = eRoadPhysicState::NONE;
        eRoadPhysicVarState PhysicVarType = eRoadPhysicVarState::NONE;
        float PhysicFactor = 0;    // only used if PhysicVarType is FORMULA
        float PhysicVar = 0;
    };
    struct RoadProperty
    {
        RECORD(RoadProperty)

        std::vector<eRoadState> ListRoadProperty;
        // If several entries change the same value, the last one wins.
        std::vector<RoadPhysicProperty> ListVariableProperty;
    };

    void AddEventProperty(YxVehicleBase& car, bool on) const;
    void AddPhysicRoadProperty(YxVehicleBase& car) const;
    // Undoes all changes to the car, whichever YxOtherRoadPlane made them.
    static void RemovePhysicRoadProperty(YxVehicleBase& car);
    // Returns the amount to add to `vehicleVar`. If `increase` is false, the sign is reversed.
    static float CalculationPhysicVar(const RoadPhysicProperty& property, float vehicleVar,
                                      bool increase, float formula = 0);

    RoadProperty m_TrackProperty;

protected:
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    static void Change(YxVehicleBase& car, const RoadPhysicProperty& change);
    static void ChangeForPlayer(const RoadPhysicProperty& change);
};
}    // namespace game

// A volume over a stretch of track that is of another stuff, such as sand or shallow water, or that
// changes how cars drive. A car is in one of them at a time: the one that it entered last.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/reflect/Enum.h"

namespace game
{
class YxVehicleBase;

// What a car's effects and sounds are told that it drives on.
DESCRIBED_ENUM(eRoadState, NONE, STONE, SAND, GRASS, INHALATION, SHALLOWWATER, END)

DESCRIBED_ENUM(eRoadPhysicState, NONE, ACC_SPEED_UP, ACC_SPEED_DOWN, MAX_SPEED_UP, MAX_SPEED_DOWN,
               SLIP_UP, SLIP_DOWN, NITRO_RECOVERY_UP, NITRO_RECOVERY_DOWN, DRIVE_GRAVITY, AUTOMOVE,
               DRIFT_SLIP_UP, CAMERA_FAR_UP, CAMERA_SHAKE, END)

// How PhysicVar is meant: of the car's own value, as it stands, or weighed against a stat.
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
        float PhysicFactor = 0;    // of a formula
        float PhysicVar = 0;
    };
    struct RoadProperty
    {
        RECORD(RoadProperty)

        std::vector<eRoadState> ListRoadProperty;
        std::vector<RoadPhysicProperty> ListVariableProperty;    // of two alike the later counts
    };

    void AddEventProperty(YxVehicleBase& car, bool on) const;
    void AddPhysicRoadProperty(YxVehicleBase& car) const;
    static void RemovePhysicRoadProperty(YxVehicleBase& car);    // of whichever volume
    // The amount of one change, negative unless it is an increase.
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

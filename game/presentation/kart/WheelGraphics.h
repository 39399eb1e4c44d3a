// Moves a car's visible wheels with its physical ones, and turns the steering wheel.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxVehicleBase;

class WheelGraphics
{
public:
    void Update(const YxVehicleBase& car);    // call once per frame while the car is visible
    // Moves the wheels along with the body when it swings in a drift, or when a hit spins it or
    // throws it into the air. Call this after the clips have run.
    void FollowBody(const YxVehicleBase& car);
    static void RollTyres(const YxVehicleBase& car, float frontDegrees, float rearDegrees);

    // -1 in a drift to the left, 1 in a drift to the right.
    static float SideOfDrift(const YxVehicleBase& car);

private:
    struct SavedPose
    {
        engine::Handle<engine::SceneObject> disc;
        glm::vec3 position;
        glm::quat rotation;
    };

    void RestoreWheels();
    static void FollowSuspension(const YxVehicleBase& car, float seconds);
    static void Steer(const YxVehicleBase& car, float seconds);
    static void Roll(const YxVehicleBase& car, float seconds);
    void TurnSteeringWheel(const YxVehicleBase& car, float seconds);

    std::vector<SavedPose> m_MovedWheels;
    engine::Handle<engine::SceneObject> m_Handle;
    // m_Handle is this car's steering wheel.
    engine::Handle<engine::SceneObject> m_CarWithSteeringWheel;
};
}    // namespace game

// The car is a big thing. Its state is cut by topic: each topic is a small class with the steps
// that work on it, and the car holds one of each. Scenes, templates and Start("Name") reach the
// names of all topics through the car.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxVehicleBase;

class VehicleTopic
{
public:
    explicit VehicleTopic(YxVehicleBase& car) : m_Car(car) {}
    VehicleTopic(const VehicleTopic&) = delete;
    VehicleTopic& operator=(const VehicleTopic&) = delete;

protected:
    YxVehicleBase& m_Car;
};

inline constexpr float KilometresPerHour = 1 / 3.6f;    // in metres per second
}    // namespace game

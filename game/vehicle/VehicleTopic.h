// The car is a big thing. Its state is cut by topic: each topic is a small class with the steps
// that work on it, and the car holds one of each. Scenes, templates and Start("Name") reach the
// names of all topics through the car.
//
// Only a topic writes its own fields. It reads the others as everybody does, `m_Car.m_Drift...`,
// and tells them what to do through an operation of the car or, where the outside has no business
// with it, of `m_Topics`.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxVehicleBase;
enum class PARTS_FUNC : int32_t;
struct VehicleTopics;
struct skillValues;
struct tagCarPartsInfo;

class VehicleTopic
{
public:
    explicit VehicleTopic(YxVehicleBase& car);
    VehicleTopic(const VehicleTopic&) = delete;
    VehicleTopic& operator=(const VehicleTopic&) = delete;

protected:
    static VehicleTopics& TopicsOf(YxVehicleBase& car);

    YxVehicleBase& m_Car;
    VehicleTopics& m_Topics;
};

inline constexpr float KilometresPerHour = 1 / 3.6f;    // in metres per second
}    // namespace game

// The car is a big thing. Its state is cut by topic: each topic is a small class with the steps
// that work on it, and the car holds one of each. Scenes, templates and Start("Name") reach the
// names of all topics through the car.
//
// Everybody reads a topic's state with an arrow, and only the topic writes it. What it does for
// others stands behind a dot:
//
//     if (car.m_Stops->m_OnStopState)
//         car.m_Stops.CancelStop();
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxVehicleBase;
enum class PARTS_FUNC : int32_t;
struct skillValues;
struct tagCarPartsInfo;

struct NoState
{
};

template <class State = NoState> class VehicleTopic : protected State
{
public:
    explicit VehicleTopic(YxVehicleBase& car) : m_Car(car) {}
    VehicleTopic(const VehicleTopic&) = delete;
    VehicleTopic& operator=(const VehicleTopic&) = delete;

    const State* operator->() const { return this; }

protected:
    YxVehicleBase& m_Car;
};
}    // namespace game

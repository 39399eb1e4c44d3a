// A car has a lot of state, so it is divided by topic: each topic is a small class with the code
// that works on its state, and the car has one of each. Scenes, templates and Start("Name") can use
// the fields and routines that a topic lists in DESCRIBE.
//
// Any code may read a topic's state with ->, but only the topic changes it. Its functions are
// called with a dot:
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

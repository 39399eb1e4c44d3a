// Lets a test put a car into a state that it would take long to drive into.
#pragma once

#include "game/vehicle/YxVehicleBase.h"

inline game::VehicleTopics& Inside(game::YxVehicleBase& car)
{
    struct Opened : game::YxVehicleBase
    {
        using YxVehicleBase::m_Topics;
    };
    return car.*&Opened::m_Topics;
}

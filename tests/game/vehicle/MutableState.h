// Lets a test set a car's state directly instead of driving it there.
#pragma once

#include "game/vehicle/VehicleTopic.h"

template <class State> State& MutableState(game::VehicleTopic<State>& topic)
{
    return const_cast<State&>(*topic.operator->());
}

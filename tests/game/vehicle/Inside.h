// Lets a test put a car into a state that it would take long to drive into.
#pragma once

#include "game/vehicle/VehicleTopic.h"

template <class State> State& Inside(game::VehicleTopic<State>& topic)
{
    return const_cast<State&>(*topic.operator->());
}

// A hammer or a rock squashes the car's body; after a time it springs back. Only to be seen: the
// car drives as before.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct FlattenParam
{
    float SpringK = 0;         // per second squared
    float DampingK = 0;        // per second
    float FlattenScale = 1;    // of the body's height
};

class Flatten : public VehicleTopic<>
{
    GROUP(Flatten)

public:
    using VehicleTopic::VehicleTopic;

    void SetVehicleFlatten(float seconds);                              // by a hammer
    void SetVehicleFlatten(const FlattenParam& rock, float seconds);    // by a rock
    // In shape at once. A rock's time runs on, and ends with the spring back.
    void StopVehicleFlatten();

    engine::Routine CoroutineHammerEffect(float seconds);
    engine::Routine CoroutineRockEffect(FlattenParam spring, float seconds);
    engine::Routine CoroutineFlatten(FlattenParam spring);
    engine::Routine CoroutineRestore(FlattenParam spring);

private:
    void Swing(engine::Routine (Flatten::*routine)(FlattenParam), const FlattenParam& spring);
    void StopSprings();
    void SetHeight(float share);
    void Unsquash();
};
}    // namespace game

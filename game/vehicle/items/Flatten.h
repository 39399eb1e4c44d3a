// Flattens the car's body after a hit by a hammer or a rock, and lets it spring back after a while.
// This is only visual.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct FlattenParam
{
    float SpringK = 0;         // per second squared
    float DampingK = 0;        // per second
    float FlattenScale = 1;    // fraction of the body's height
};

class Flatten : public VehicleTopic<>
{
    GROUP(Flatten)

public:
    using VehicleTopic::VehicleTopic;

    void SetVehicleFlatten(float seconds);                              // after a hit by a hammer
    void SetVehicleFlatten(const FlattenParam& rock, float seconds);    // after a hit by a rock
    // Restores the shape at once, but doesn't stop CoroutineRockEffect. When that routine ends, it
    // squashes the body once more and lets it spring back.
    void StopVehicleFlatten();

    engine::Routine CoroutineHammerEffect(float seconds);
    engine::Routine CoroutineRockEffect(FlattenParam spring, float seconds);
    engine::Routine CoroutineFlatten(FlattenParam spring);
    engine::Routine CoroutineRestore(FlattenParam spring);

private:
    void StartSpring(engine::Routine (Flatten::*routine)(FlattenParam), const FlattenParam& spring);
    void StopSprings();
    void SetHeight(float relativeHeight);
    void RestoreShape();
};
}    // namespace game

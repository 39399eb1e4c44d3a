// Carries the player's car along the middle of the road while a rush lasts: it sets the car's
// heading and velocity itself, past steering and throttle.
#pragma once

#include "engine/math/Math.h"

namespace game
{
class YxRoadPlane;
class YxVehicleBase;

struct RushPace
{
    float speed;       // m/s
    float turnRate;    // the share of the way to its course that the car goes in a second
    // Leaps and the tops of walls lead a car that turns any faster below the road.
    static constexpr float SharpestTurn = 5;
};

class RushDrive
{
public:
    void Step(YxVehicleBase& car, RushPace pace);    // each physics step

private:
    void Fly(YxVehicleBase& car, const YxRoadPlane& road, RushPace pace);
    void FixedUpdateRoad(YxVehicleBase& car, const YxRoadPlane& road, RushPace pace,
                         float metresAboveRoad, bool isInAir) const;
    static void FixedUpdateEmptyRoad(YxVehicleBase& car, const YxRoadPlane& road, float speed);

    static constexpr float m_FindForwardDistance = 25;             // metres that it looks ahead
    static constexpr float m_ConstTransformLerpRatioOnJump = 1;    // the turn rate without a road
    static constexpr float m_ConstUpdateTime = 0.01f;    // seconds before the road begins to pull

    float m_Driven = 0;             // seconds
    bool m_OnJumpTarget = false;    // a jump pad's flight has the car until it lands
};
}    // namespace game

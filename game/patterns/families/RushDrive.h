// Carries the local player's car along the middle of the road during a rush: sets the car's heading
// and velocity directly, ignoring steering and throttle.
#pragma once

#include "engine/math/Math.h"

namespace game
{
class YxRoadPlane;
class YxVehicleBase;

struct RushPace
{
    float speed;       // m/s
    float turnRate;    // fraction of the remaining angle that the car turns per second
    // With higher turn rates, cars end up below the road after leaps and at the tops of walls.
    static constexpr float MaxTurnRate = 5;
};

class RushDrive
{
public:
    void Step(YxVehicleBase& car, RushPace pace);    // call in each physics step

private:
    void Fly(YxVehicleBase& car, const YxRoadPlane& road, RushPace pace);
    void FixedUpdateRoad(YxVehicleBase& car, const YxRoadPlane& road, RushPace pace,
                         float extraLookAhead, bool isInAir) const;
    static void FixedUpdateEmptyRoad(YxVehicleBase& car, const YxRoadPlane& road, float speed);

    static constexpr float m_FindForwardDistance = 25;    // metres to look ahead
    // The turn rate while there is no road below the car.
    static constexpr float m_ConstTransformLerpRatioOnJump = 1;
    // For this many seconds after the start of the rush, the car isn't pulled to the road.
    static constexpr float m_ConstUpdateTime = 0.01f;

    float m_DrivenSeconds = 0;
    bool m_OnJumpTarget = false;    // a jump pad controls the flight until the car lands
};
}    // namespace game

// How a magnet pulls a car towards another: straight at it if the way is clear, otherwise along the
// road.
#pragma once

#include "engine/math/Math.h"
#include "engine/reflect/Describe.h"

namespace game
{
class YxVehicleBase;
struct RoadPoint;

struct MagnetPull
{
    RECORD(MagnetPull)

    // Returns the vector from the user to a point one metre beside the target, on the user's side.
    static glm::vec3 Aim(const YxVehicleBase& user, const YxVehicleBase& target);

    // Turns and pushes the user for one physics step; `acceleration` is in m/s². Returns false,
    // without pushing, once the user drives right in front of the target.
    bool Step(YxVehicleBase& user, const YxVehicleBase& target, float acceleration,
              bool isUserAhead, bool isInAir) const;

    float m_fNearRotationRate = 10;          // turn rate on slopes, with a clear line to the target
    float m_fFarRotationRate = 20;           // turn rate on slopes, while following the road
    float m_fAddSideForceInDistance = 10;    // base range of the sideways pull, in metres
    float m_fAddSideForceRate = 1;

private:
    static RoadPoint LookAhead(YxVehicleBase& user, const YxVehicleBase& target);
    glm::vec3 SideForce(const YxVehicleBase& user, const YxVehicleBase& target,
                        bool isUserAhead) const;

    static constexpr float m_ConstFindForwardDistance = 25;    // metres
};
}    // namespace game

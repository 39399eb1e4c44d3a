// The ground under the car: which wheels touch it, how it slopes, and how strongly the car is
// pulled toward it. Also handles flights.
#pragma once

#include "engine/physics/Raycast.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
enum class eParagliding : int32_t
{
    NONE,
    Up,
    Go
};

struct GroundState
{
    int m_NumOfGroundedFront = 0;
    int m_NumOfGroundedRear = 0;
    bool m_IsWheelGroundedAll = false;
    bool m_IsWheelGroundedAny = false;
    bool m_OnFlyState = false;    // no wheel touches the ground
    bool m_OnFlyStateOld = false;
    // The car has been more than 3.5 m above the road in this flight.
    bool m_IsGroundToFly = false;
    bool m_IsGroundNor = false;     // the car is flying and getting closer to the ground
    bool m_IsFlyBooster = false;    // this flight's booster has already been offered
    eParagliding m_OnParaglidingState = eParagliding::NONE;

    glm::vec3 m_VehicleUpNor{0, 1, 0};
    glm::vec3 m_GroundedNormal{0, 1, 0};
    engine::RaycastHit m_GroundHitData;         // the road below the car, within 3.5 m
    engine::RaycastHit m_GroundHitData_Mass;    // the road below the car, within 100 m
    bool m_IsGroundHitSuccess = false;
    bool m_IsGroundHitSuccess_Mass = false;

    float m_DBWeight = 25;             // pull toward the ground, m/s²
    float m_fFlyBoosterHeight = 0;     // minimum height for a boost in the air, in metres
    float m_fFlyAddAccel = 0;          // in the air, the car's acceleration grows by this fraction
    float m_fFlyToRoadDecAccel = 0;    // fraction of the speed kept on landing
};

class Ground : public VehicleTopic<GroundState>
{
    GROUP(Ground)

public:
    using VehicleTopic::VehicleTopic;

    void ResetGroundNormal();    // uses the car's up direction as the ground normal
    void SetParaglidingState(eParagliding state) { m_OnParaglidingState = state; }

    void CountAsGrounded();    // treats the car as touching the ground, at any height
    // Stops a car high above the ground from rising further. Unused.
    void FixedUpdateStickGroundBase2();

    // --- for the car and its other VehicleTopics ---
    void Tune();
    void Reset();    // treats the car as standing on all wheels
    void FixedUpdateWheelGroundedBase();
    void FixedUpdateDownConstantForceBase();
    // Halfway between the car's up direction and the ground normal, or the car's up direction if
    // there is no road below.
    glm::vec3 Up() const;

private:
    void SetGroundNormal(const glm::vec3& normal);
    void OfferFlyBooster();
    void PullDown();
    float ExtraPull();
    void AlignWithGroundBelow();

    float m_GravityMassTimer = 0;    // seconds in the air, at most 1
    float m_GroundNorDis = 0;
};
}    // namespace game

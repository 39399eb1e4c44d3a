// The ground under the car: which wheels touch it, how it lies, how hard the car is pulled to it,
// and flying.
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
    bool m_OnFlyState = false;    // no wheel touches
    bool m_OnFlyStateOld = false;
    bool m_IsGroundToFly = false;    // flying, and nothing within 3.7 m below
    bool m_IsGroundNor = false;      // a flying car comes down
    bool m_IsFlyBooster = false;     // the booster for flying has been offered in this flight
    eParagliding m_OnParaglidingState = eParagliding::NONE;

    glm::vec3 m_VehicleUpNor{0, 1, 0};
    glm::vec3 m_GroundedNormal{0, 1, 0};
    engine::RaycastHit m_GroundHitData;         // straight below, 3.7 m at most
    engine::RaycastHit m_GroundHitData_Mass;    // 100 m at most
    bool m_IsGroundHitSuccess = false;
    bool m_IsGroundHitSuccess_Mass = false;

    float m_DBWeight = 25;             // pull to the ground, m/s²
    float m_fFlyBoosterHeight = 0;     // metres
    float m_fFlyAddAccel = 0;          // share of the car's acceleration that flying adds
    float m_fFlyToRoadDecAccel = 0;    // share of the speed that a landing keeps
};

class Ground : public VehicleTopic<GroundState>
{
    GROUP(Ground)

public:
    using VehicleTopic::VehicleTopic;

    void StandUpright();    // the ground is taken to lie under the wheels
    void SetParaglidingState(eParagliding state) { m_OnParaglidingState = state; }

    void CountAsGrounded();                // for a car that can't leave its height
    void FixedUpdateStickGroundBase2();    // a car high above the ground rises no further

    // --- for the car and its other topics ---
    void Tune();
    void Reset();    // the car counts as standing on all wheels
    void FixedUpdateWheelGroundedBase();
    void FixedUpdateDownConstantForceBase();
    // The body's up and the ground's normal taken together.
    glm::vec3 Up() const;

private:
    void TakeNormal(const glm::vec3& normal);
    void OfferFlyBooster();
    void PullDown();
    float ExtraPull();
    void AlignWithGroundBelow();

    float m_GravityMassTimer = 0;    // seconds of this flight, 1 at most
    float m_GroundNorDis = 0;
};
}    // namespace game

// Detects what kind of road is under the car, and applies the effects of weakened jumps, drops and
// bumps.
#pragma once

#include "engine/physics/Raycast.h"
#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
enum class eRoadProperty : int32_t;

struct RoadState
{
    // The properties of the road piece that was under the car in this step.
    std::vector<eRoadProperty> m_RoadProperty;
    bool m_bOnStickArea = false;
    bool m_bOnWeakenedJumpArea = false;
    bool m_bOnJumpFallArea = false;
    bool m_bOnBumpyArea = false;
    bool m_bOnSlipArea = false;    // always false

    // Computer drivers may drift here.
    bool m_bOnDriftCapableArea = false;
    // Always false. If it were true, computer drivers would only drift in the last part of each
    // road segment.
    bool m_bOnRoadDriftPrev = false;
    bool m_bOnForceLeftDriftArea = false;
    bool m_bOnForceRightDriftArea = false;
    float m_CornerRoadAngle = 30;    // degrees; sharper bends count as corners
};

class Road : public VehicleTopic<RoadState>
{
    GROUP(Road)

public:
    using VehicleTopic::VehicleTopic;

    void SetDriftCapableArea(bool isCapable) { m_bOnDriftCapableArea = isCapable; }

    // Applies the properties of a road piece to the car.
    void ApplyProperties(const std::vector<eRoadProperty>& properties);
    void OnTriggerBumpyAreaEffect(bool bumpy);
    void StayOnBumpyArea() { m_bOnBumpyArea = true; }
    void OnSlowDownAreaEffect(int level);    // a level below 1 ends the slow-down
    bool IsContainRoadProperty(eRoadProperty property) const;
    engine::Routine CoroutineInBumpyAreaEffect();
    // Clears the flags for road areas. Those for speed zones stay set while the car is in a
    // SpeedZone.
    void ResetRoadAreaInfo();
    void ResetRoadDriveInfo();    // clears the flags that allow or force drifting

    // --- what is below the car: RoadProbes.cpp ---
    // The properties of the car's segment, or null if the car is on none.
    const std::vector<eRoadProperty>* CheckRoadProperty() const;
    eRoadProperty CheckRoadTag() const;
    bool CheckOnTheStickRoad() const;
    bool CheckOnTheCylinderRoad() const;
    int CheckCerruntRoadSegNum() const;    // 0 if there is no segment below
    // Sets m_bOnDriftCapableArea on the last step of a segment, and clears it everywhere else.
    void CheckOnTheFinalStep();

    // Rules for three tracks, based on the names of their road pieces. Unused in races.
    void CheckWinterCastleException();
    void CheckRollerCoasterException();
    void CheckWaterSlidException();

    // --- for the car and its other VehicleTopics ---
    void Tune();
    void FixedUpdateCheckCurrentRoadType();

private:
    using Names = std::initializer_list<std::string_view>;

    engine::RaycastHit RaycastDown() const;
    engine::SceneObject* RoadPieceBelow() const;
    void ForceDrift(const engine::SceneObject& piece, Names left, Names right);
    bool OnWeakenedJumpAreaEffect();
    bool OnJumpFallAreaEffect();
    void ApplyDownforce(float strength);
    float DragonRushDownforceFactor() const;
    void OnBumpyAreaEffect();

    bool m_bOnBumpyAreaEffect = false;    // OnBumpyAreaEffect has started the camera shake
    bool m_HasRaisedDrag = false;
    int m_nOnSlowDownAreaLevel = 0;
};
}    // namespace game

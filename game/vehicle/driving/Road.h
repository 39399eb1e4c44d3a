// What the piece of road under the car does to it: sticky pipes, weakened jumps, drops, bumps,
// speed limits.
#pragma once

#include "engine/physics/Raycast.h"
#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
enum class eRoadProperty : int32_t;    // game/track

struct RoadState
{
    // Of the piece of road in this step.
    std::vector<eRoadProperty> m_RoadProperty;
    bool m_bOnStickArea = false;
    bool m_bOnWeakenedJumpArea = false;
    bool m_bOnJumpFallArea = false;
    bool m_bOnBumpyArea = false;
    bool m_bOnSlipArea = false;

    // Where computer drivers may and must drift.
    bool m_bOnDriftCapableArea = false;
    bool m_bOnRoadDriftPrev = false;    // only on the segment's last step
    bool m_bOnForceLeftDriftArea = false;
    bool m_bOnForceRightDriftArea = false;
    float m_CornerRoadAngle = 30;    // degrees that the road turns in what counts as a corner
};

class Road : public VehicleTopic<RoadState>
{
    GROUP(Road)

public:
    using VehicleTopic::VehicleTopic;

    void SetDriftCapableArea(bool isCapable) { m_bOnDriftCapableArea = isCapable; }

    void Feel(const std::vector<eRoadProperty>& piece);    // the part of it that acts on the car
    void OnTriggerBumpyAreaEffect(bool bumpy);
    void StayOnBumpyArea() { m_bOnBumpyArea = true; }
    void OnSlowDownAreaEffect(int level);    // below 1 leaves it
    bool IsContainRoadProperty(eRoadProperty property) const;
    engine::Routine CoroutineInBumpyAreaEffect();
    void ResetRoadAreaInfo();     // the shapes of the road, and speed zones without a trigger
    void ResetRoadDriveInfo();    // the rules for drifting

    // --- what lies below the car: RoadProbes.cpp ---
    const std::vector<eRoadProperty>* CheckRoadProperty() const;    // of its segment, if it has one
    eRoadProperty CheckRoadTag() const;
    bool CheckOnTheStickRoad() const;
    bool CheckOnTheCylinderRoad() const;
    int CheckCerruntRoadSegNum() const;    // 0 for none
    void CheckOnTheFinalStep();            // the last step of a segment allows a drift

    // Three tracks have rules that go by the names of their pieces.
    void CheckWinterCastleException();
    void CheckRollerCoasterException();
    void CheckWaterSlidException();

    // --- for the car and its other topics ---
    void Tune();
    void FixedUpdateCheckCurrentRoadType();

private:
    using Names = std::initializer_list<std::string_view>;

    engine::RaycastHit LookDown() const;
    engine::SceneObject* PieceBelow() const;
    void ForceDrift(const engine::SceneObject& piece, Names left, Names right);
    bool OnWeakenedJumpAreaEffect();
    bool OnJumpFallAreaEffect();
    void PressDown(float share);
    float RushShare() const;
    void OnBumpyAreaEffect();

    bool m_bOnBumpyAreaEffect = false;    // the bumps of this piece are already felt
    bool m_HasRaisedDrag = false;
    int m_nOnSlowDownAreaLevel = 0;
};
}    // namespace game

// How a car detects the road below it.
#include "game/vehicle/driving/Road.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/driving/RoadTag.h"

namespace game
{
namespace
{
// Compares whole names, including case, so a renamed road piece loses its special rule.
bool IsOneOf(const engine::SceneObject& piece, std::initializer_list<std::string_view> names)
{
    return std::ranges::find(names, piece.Name()) != names.end();
}
}    // namespace

// Casts along the car's own down direction, so it also finds the road on a steep wall or upside
// down. The ray starts one unit above the body's position, and the distance of a hit includes that
// unit.
engine::RaycastHit Road::RaycastDown() const
{
    const glm::vec3 up = m_Car.Object().UpDirection();
    return engine::Physics::Get().Raycast(m_Car.BodyPosition() + up, -up, engine::Infinity,
                                          RoadMask, &m_Car.m_Chassis.Body());
}

engine::SceneObject* Road::RoadPieceBelow() const
{
    const engine::RaycastHit below = RaycastDown();
    return below ? &below.collider->Object() : nullptr;
}

const std::vector<eRoadProperty>* Road::CheckRoadProperty() const
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    return track ? track->GetRoadProperty(m_Car.Object()) : nullptr;
}

// Pieces without a tag, or with any other tag, count as ROAD_DEFAULT, as does having no road
// below. ApplyProperties sets no flag for it.
eRoadProperty Road::CheckRoadTag() const
{
    const engine::SceneObject* const piece = RoadPieceBelow();
    const RoadTag* const tag = piece ? piece->Get<RoadTag>() : nullptr;
    if (tag && tag->m_Tag == "ROAD_CYLINDER")
        return eRoadProperty::ROAD_CYLINDER;
    if (tag && tag->m_Tag == "ROAD_PHY_STICK")
        return eRoadProperty::ROAD_PHY_STICK;
    return eRoadProperty::ROAD_DEFAULT;
}

// Looks only at the tag of the piece, not at the properties of the track segment, and casts a new
// ray on each call.
bool Road::CheckOnTheStickRoad() const
{
    return CheckRoadTag() == eRoadProperty::ROAD_PHY_STICK;
}

bool Road::CheckOnTheCylinderRoad() const
{
    return CheckRoadTag() == eRoadProperty::ROAD_CYLINDER;
}

int Road::CheckCerruntRoadSegNum() const
{
    const engine::SceneObject* const piece = RoadPieceBelow();
    // The layer is tested first, so a YxRoadPlane on any other layer is ignored.
    const YxRoadPlane* const segment =
        piece && piece->Layer() == m_LayerRoad ? piece->Get<YxRoadPlane>() : nullptr;
    return segment ? segment->m_SegNum : 0;
}

void Road::CheckOnTheFinalStep()
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    const YxRoadPlane* const segment = track ? track->GetCurrentSeg(m_Car.Object()) : nullptr;
    // The segment is null whenever the track is, so testing it first also protects the use of
    // track. On a segment with 10 steps, the flag is set while the car's target has step number 9.
    m_bOnDriftCapableArea =
        segment &&
        segment->m_NumberOfStep == track->GetMovingTarget(m_Car.Object())->GetStepNumber() + 1;
}

// --- tracks with special rules ---

void Road::ForceDrift(const engine::SceneObject& piece, Names left, Names right)
{
    // Both flags are written each time, so a piece that is in neither list ends a forced drift.
    m_bOnForceLeftDriftArea = IsOneOf(piece, left);
    m_bOnForceRightDriftArea = IsOneOf(piece, right);
}

void Road::CheckWinterCastleException()
{
    const engine::SceneObject* const piece = RoadPieceBelow();
    // With no piece below, as in a flight, the flags keep their values.
    if (!piece)
        return;
    // The left list is empty, so this track never forces a drift to the left. Road-16 and Road-17
    // both force a drift to the right and let computer drivers drift, while Road-20 to Road-22
    // only force it.
    ForceDrift(*piece, {}, {"Road-16", "Road-17", "Road-20", "Road-21", "Road-22"});
    m_bOnDriftCapableArea = IsOneOf(*piece, {"Road-16", "Road-17"});
    m_bOnStickArea =
        IsOneOf(*piece, {"Road-05", "Road-18", "Road-19", "Line02", "Line06", "Line07", "Road-14",
                         "Road-15", "Road-32", "Road-33", "Road-34", "Road-35"});
}

void Road::CheckRollerCoasterException()
{
    // Changes only the two flags for forced drifts; the stick and drift-capable flags stay as they
    // were.
    if (const engine::SceneObject* const piece = RoadPieceBelow())
        ForceDrift(*piece, {"Road-47", "l02", "l03", "Road-65"}, {"l01", "Road-73"});
}

void Road::CheckWaterSlidException()
{
    if (const engine::SceneObject* const piece = RoadPieceBelow())
        ForceDrift(*piece, {"Cylinder446", "Cylinder448", "Cylinder450"},
                   {"Cylinder445", "Cylinder447", "Cylinder449", "Cylinder451"});
}
}    // namespace game

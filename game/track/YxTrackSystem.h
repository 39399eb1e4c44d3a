// The track of a race: its roads, and where each car is on them.
#pragma once

#include "game/track/YxRoadInfo.h"

#include <map>

namespace engine
{
class DebugDraw;
}

namespace game
{
class YxTrackSystem : public engine::Component
{
    COMPONENT(YxTrackSystem, engine::Component)

public:
    static constexpr int MAINROAD_INDEX = 0;

    // --- cars ---
    // Registers a car. Each car calls this in its OnStart.
    void AddMovingTarget(engine::SceneObject& car);
    void RemoveMovingTarget(const engine::SceneObject& car);
    YxMovingTarget* GetMovingTarget(const engine::SceneObject& car);    // null if not registered

    void LocateCars();    // called each frame by the track itself

    // --- roads ---
    YxRoadInfo* GetMainRoadInfo() const;    // null on a track without roads
    YxRoadInfo* GetRoadInfo(int roadId) const;
    float GetLapDistance() const;    // metres
    float GetRoadRaycastDistance(const YxRoadPlane* segment) const;

    // --- positions of cars; until a car is found, its own heading counts as the road's ---
    // In metres, over all laps; negative until the car first crosses the start line.
    float GetDistanceFromStart(const engine::SceneObject& car);
    float GetDistanceFromStartOnOneLap(const engine::SceneObject& car);
    int GetLapCount(const engine::SceneObject& car) const;    // 0 if not registered
    // Race time when the lap count was last set.
    float GetRaceTimeAfterLatestLap(const engine::SceneObject& car) const;
    void SetLapCount(const engine::SceneObject& car, int laps);
    int GetSegmentNumber(const engine::SceneObject& car);
    YxRoadPlane* GetCurrentSeg(const engine::SceneObject& car);    // null until found
    // Whether the car was on a road when the track system last searched for it.
    bool IsFindTargetOnRoad(const engine::SceneObject& car);
    glm::vec3 GetRoadForwardVector(const engine::SceneObject& car);
    glm::vec3 GetRoadForwardVectorNext(const engine::SceneObject& car);
    float GetSlopeAngle(const engine::SceneObject& car);    // degrees, positive uphill
    glm::vec3 GetUpVector(const engine::SceneObject& car);
    // Can be null while the car is off the road. The list exists as long as the track.
    const std::vector<eRoadProperty>* GetRoadProperty(const engine::SceneObject& car);
    bool RoadPropertyContains(const engine::SceneObject& car, eRoadProperty property);
    int GetRoadLayer(const engine::SceneObject& car);

    // --- along the road from a car, in metres ---
    RoadPoint GetForwardPosition(const engine::SceneObject& car, float metres);
    // The returned point isn't projected onto the surface, and may be over a gap.
    RoadPoint GetForwardPositionRaw(const engine::SceneObject& car, float metres);
    RoadPoint GetBackwardPosition(const engine::SceneObject& car, float metres);
    ResetPoint GetCurrentResetPoint(const engine::SceneObject& car);

    // --- any point ---
    // Projects a point onto the road's surface, along the normal, and replaces the normal with the
    // surface's. Returns false, changing nothing, if there is no road.
    bool CalcRoadPosition(glm::vec3& position, glm::vec3& normal) const;
    std::optional<RoadStep> IsTargetPositionInRoad(const glm::vec3& point) const;
    // Metres from the start of the lap to the point; 0 if the point is off the road.
    float CalcDistanceFromStart(const glm::vec3& point) const;

    // Returns the point on the main road's centre line at `metres` from the start line. Distances
    // longer than a lap wrap around.
    RoadPoint PointInLap(float metres) const;

    // --- moving cars ---
    void MoveBackwardPosition(engine::SceneObject& car, float metres);
    void MovePosition(engine::SceneObject& car, const glm::vec3& position, int laps,
                      bool passedStartLine, int positionCode);
    // Call this after moving a car, with its distance from the start over all laps. When the track
    // next finds the car, it sets the lap count from this distance.
    void SetDistanceFromStart(const engine::SceneObject& car, float metres);

    // --- baking the track data from the authored roads ---
    void MakeTrackData();
    void ClearTrackData();

    void DrawDebug(engine::DebugDraw& draw) const;

    std::vector<engine::Handle<YxRoadInfo>> m_Roads;    // the main road first
    // The road under a position is found by a ray that starts this many metres above the position.
    float m_RoadRaycastDistance = 3;
    // Main-road segments that a car must pass for a lap; -1 means half of them.
    int m_MinNumOfRoadPlanesForOneLap = -1;
    // If a car's segment number jumps by more than this, the car has crossed the start line.
    int m_LapCountChangeDiff = -1;

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    void MakeTrackPostData();
    void Trace(YxMovingTarget& target);
    YxRoadPlane* SegmentOf(const YxMovingTarget& target) const;

    std::map<int32_t, YxMovingTarget> m_Targets;    // by the instance id of the car's object
};
}    // namespace game

// The track of a race: its roads, and where each car is on them. Everybody else asks here.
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
    // Each car registers once, at its start.
    void AddMovingTarget(engine::SceneObject& car);
    void RemoveMovingTarget(const engine::SceneObject& car);
    YxMovingTarget* GetMovingTarget(const engine::SceneObject& car);    // none if not registered

    void TraceCars();    // each frame, by itself

    // --- roads ---
    YxRoadInfo* GetMainRoadInfo() const;    // none on a track without roads
    YxRoadInfo* GetRoadInfo(int roadId) const;
    float GetLapDistance() const;    // metres
    float GetRoadRaycastDistance(const YxRoadPlane* segment) const;

    // --- where a car is. One that the track hasn't found yet is answered by its own place ---
    // Laps included; negative for a car that still has to come to the start line.
    float GetDistanceFromStart(const engine::SceneObject& car);
    float GetDistanceFromStartOnOneLap(const engine::SceneObject& car);
    int GetLapCount(const engine::SceneObject& car) const;     // 0 if not registered
    float GetLapTime(const engine::SceneObject& car) const;    // the race's, when that lap was over
    void SetLapCount(const engine::SceneObject& car, int laps);
    int GetSegmentNumber(const engine::SceneObject& car);
    YxRoadPlane* GetCurrentSeg(const engine::SceneObject& car);    // none until found
    bool IsFindTargetOnRoad(const engine::SceneObject& car);       // in the latest frame
    glm::vec3 GetRoadForwardVector(const engine::SceneObject& car);
    glm::vec3 GetRoadForwardVectorNext(const engine::SceneObject& car);
    float GetSlopeAngle(const engine::SceneObject& car);    // degrees, positive uphill
    glm::vec3 GetUpVector(const engine::SceneObject& car);
    // None if the latest look for the car failed. Valid as long as the track.
    const std::vector<eRoadProperty>* GetRoadProperty(const engine::SceneObject& car);
    bool RoadPropertyContains(const engine::SceneObject& car, eRoadProperty property);
    int GetRoadLayer(const engine::SceneObject& car);

    // --- along the road from a car, in metres ---
    RoadPoint GetForwardPosition(const engine::SceneObject& car, float metres);
    // Not dropped onto the surface; may end in a gap.
    RoadPoint GetForwardPositionRaw(const engine::SceneObject& car, float metres);
    RoadPoint GetBackwardPosition(const engine::SceneObject& car, float metres);
    ResetPoint GetCurrentResetPoint(const engine::SceneObject& car);

    // --- any point ---
    // Drops a point onto the road's surface along the normal and takes the surface's normal there.
    // False, and nothing changes, if there is no road.
    bool CalcRoadPosition(glm::vec3& position, glm::vec3& normal) const;
    std::optional<RoadStep> IsTargetPositionInRoad(const glm::vec3& point) const;
    float CalcDistanceFromStart(const glm::vec3& point) const;    // in the lap; 0 off the road

    // On the main road's centre line, so many metres from the start line, around as often as
    // needed.
    RoadPoint PointInLap(float metres) const;

    // --- putting a car elsewhere ---
    void MoveBackwardPosition(engine::SceneObject& car, float metres);
    void MovePosition(engine::SceneObject& car, const glm::vec3& position, int laps,
                      bool passedStartLine, int positionCode);
    // After a car was put elsewhere: its metres from the start, laps included. They tell its laps,
    // since it has crossed no line on its way.
    void SetDistanceFromStart(const engine::SceneObject& car, float metres);

    // --- making the track's data from its authored roads ---
    void MakeTrackData();
    void ClearTrackData();

    void DrawDebug(engine::DebugDraw& draw) const;

    std::vector<engine::Handle<YxRoadInfo>> m_Roads;    // the main road first
    float m_RoadRaycastDistance = 3;    // metres above a point from which rays look for the road
    int m_MinNumOfRoadPlanesForOneLap = -1;    // segments to pass for a lap; -1: half of them
    int m_LapCountChangeDiff = -1;             // least jump of the segment number at the start line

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

// Plans a computer-driven car's path around objects on the road and slower cars. Unused in races,
// where drivers keep to their line. To plan a detour, call these functions in order:
//
//     UpdateObstacleList, MergeObstaclesBoundary, DistanceSortObstacles, AddPathPoint,
//     GenerateDrivePath
#pragma once

#include "engine/physics/Raycast.h"
#include "game/vehicle/VehicleTopic.h"
#include "game/vehicle/planner/HbObstacle.h"

namespace game
{
class HbTrackObjectPool;
class YxVehicleRemoteController;

struct ObstaclePlannerState
{
    bool m_OnBreak = false;
};

class ObstaclePlanner : public VehicleTopic<ObstaclePlannerState>
{
    GROUP(ObstaclePlanner)

public:
    struct Path
    {
        glm::vec3 m_Point;
        // The type of the obstacle that the car passes on its way to this point.
        HbObstacle::Type m_Type = HbObstacle::Type::None;
    };

    // The fences on both sides of the car, up to 30 m away.
    struct Fences
    {
        engine::RaycastHit left;
        engine::RaycastHit right;
    };

    explicit ObstaclePlanner(YxVehicleRemoteController& controller);

    void FindTrackObjectPool();
    void SetMinSightDistance(float metres) { m_AIMinSightDistance = metres; }

    // --- obstacles ---
    const std::vector<HbObstacle>& GetObstacleList() const { return m_ListAIObstacle; }
    void UpdateObstacleList();    // adds obstacles ahead; brakes if a slower car is very close
    void ClearObstacles() { m_ListAIObstacle.clear(); }
    void MergeObstaclesBoundary();
    void DistanceSortObstacles();

    // --- the path ---
    const std::vector<Path>& GetPath() const { return m_ListAIPath; }
    void ClearLists() { m_ListAIPath.clear(); }
    void AddPathPoint(const glm::vec3& point) { m_ListAIPath.push_back({point}); }
    bool GenerateDrivePath();     // returns true if it found a clear path
    bool GenerateDrivePaths();    // runs a single pass; returns false if another pass is needed
    bool CheckDriveTargetArround(const glm::vec3& position) const;
    // Returns points on the driver's line ahead, at the car's height.
    std::vector<Path> AnalysisDriveWayPoint() const;

    // --- fences ---
    // Null unless the car is on the ground with a fence on each side.
    std::optional<Fences> CheckFenceDistance() const;
    glm::vec3 PositionBetweenOtherVehicleAndFence(const HbObstacle& other,
                                                  const Fences& fences) const;

    void Break(float seconds);
    engine::Routine CoroutineBreak(float seconds);

private:
    void AddTrackObjects();
    void AddSlowerCars();
    bool IsInTheWay(const YxVehicleBase& other) const;
    bool MergeOnePair();

    YxVehicleRemoteController& m_Controller;    // the same object as m_Car
    engine::Handle<HbTrackObjectPool> m_TrackObjectPool;
    std::vector<HbObstacle> m_ListAIObstacle;
    std::vector<Path> m_ListAIPath;

    float m_AISightDistance = 100;    // metres within which track objects are avoided
    // Metres within which other cars are avoided. Above 10 m/s, this distance grows with the speed.
    float m_AIMinSightDistance = 1;
    float m_MaxRotationAngle = 20;
};
}    // namespace game

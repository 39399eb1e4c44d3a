// Finds a computer car's way round what lies on the road, and round slower cars. The drivers of a
// race keep to their line and don't ask it; whoever wants a detour does, in this order:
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
        HbObstacle::Type m_Type = HbObstacle::Type::None;    // of what it leads round
    };

    // How far they stand to both sides of the car: at most 30 m, and never in the air.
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
    void UpdateObstacleList();    // adds those ahead; brakes right behind a slower car
    void ClearObstacles() { m_ListAIObstacle.clear(); }
    void MergeObstaclesBoundary();
    void DistanceSortObstacles();

    // --- the path ---
    const std::vector<Path>& GetPath() const { return m_ListAIPath; }
    void ClearLists() { m_ListAIPath.clear(); }
    void AddPathPoint(const glm::vec3& point) { m_ListAIPath.push_back({point}); }
    bool GenerateDrivePath();     // whether it found one that is clear
    bool GenerateDrivePaths();    // one pass: false after it has added a detour
    bool CheckDriveTargetArround(const glm::vec3& position) const;
    std::vector<Path>
    AnalysisDriveWayPoint() const;    // the driver's line ahead, level with the car

    // --- fences ---
    std::optional<Fences> CheckFenceDistance() const;    // none unless both are there
    glm::vec3 PositionBetweenOtherVehicleAndFence(const HbObstacle& other,
                                                  const Fences& fences) const;

    void Break(float seconds);
    engine::Routine CoroutineBreak(float seconds);

private:
    void AddTrackObjects();
    void AddSlowerCars();
    bool IsInTheWay(const YxVehicleBase& other) const;
    bool MergeOnePair();

    YxVehicleRemoteController& m_Controller;    // m_Car, as what it is
    engine::Handle<HbTrackObjectPool> m_TrackObjectPool;
    std::vector<HbObstacle> m_ListAIObstacle;
    std::vector<Path> m_ListAIPath;

    float m_AISightDistance = 100;     // metres, for track objects
    float m_AIMinSightDistance = 1;    // metres for cars, and as much for each 10 m/s
    float m_MaxRotationAngle = 20;
};
}    // namespace game

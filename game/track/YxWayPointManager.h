// Lines of waypoints along the roads, side by side: computer drivers follow one of them, items
// steer cars along them. They are built from markers when the race scene starts.
#pragma once

#include "game/track/YxTrackSystem.h"

#include <map>
#include <unordered_map>

namespace game
{
class HbTrackObjectPool;

class YxWayPointManager : public engine::Component
{
    COMPONENT(YxWayPointManager, engine::Component)

public:
    // Lines from left to right; S_3 is the middle one.
    enum class SET : int32_t
    {
        S_0,
        S_1,
        S_2,
        S_3,
        S_4,
        S_5,
        S_6,
        S_MAX
    };
    DESCRIBE_NESTED_ENUM(SET, S_0, S_1, S_2, S_3, S_4, S_5, S_6, S_MAX)

    struct WayPoint
    {
        glm::vec3 position{0};
        YxRoadPlane* m_CurrentSeg = nullptr;
        YxRoadPlane* m_NextSeg = nullptr;
        bool m_IsRoadStartWP = false;    // the first one in its segment
        WayPoint* m_Next = nullptr;
        WayPoint* m_Prev = nullptr;
    };

    // The waypoints of a line within one segment.
    struct WPInfoPerPPlane
    {
        int m_Number = 0;
        WayPoint* m_First = nullptr;
        YxRoadPlane* m_NextSeg = nullptr;
        YxRoadPlane* m_ShortcutSeg = nullptr;    // a side road that leaves from here

        bool IsExistShortcutSeg() const { return m_ShortcutSeg != nullptr; }
    };

    // The point so many metres ahead of a car along a line, measured from where the car is now in
    // its segment. None if the line doesn't pass through the segment.
    std::optional<RoadPoint> GetForwardPosition(TracedCar& car, float metres,
                                                const YxRoadPlane& segment, SET set,
                                                const glm::vec3& position);

    const std::vector<std::unique_ptr<WayPoint>>* GetWayPointList(int road, SET set) const;
    const WayPoint* GetWayPointInPlane(int road, SET set, const YxRoadPlane* segment) const;
    void EndEnterInShortcutRoad(TracedCar& car);

    engine::Handle<HbTrackObjectPool> m_TrackObjPool;

protected:
    void OnCreate() override;
    void OnStart() override;
};
}    // namespace game

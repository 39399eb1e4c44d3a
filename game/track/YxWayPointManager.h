// Lines of waypoints along the roads, side by side: computer drivers follow one of them, items
// steer cars along them. They are built from markers when the race scene starts.
//
// Below the manager stands one object for each line ("WP_Road_0_S_3"), with the markers as its
// children, in driving order. A marker's name contains that of the segment it stands in; each
// segment needs one in every line.
#pragma once

#include "game/track/HbTrackObjectPool.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
class YxWayPointManager : public engine::Component
{
    COMPONENT(YxWayPointManager, engine::Component)

public:
    // Lines from left to right; S_3 is the middle one.
    DESCRIBED_NESTED_ENUM(SET, S_0, S_1, S_2, S_3, S_4, S_5, S_6, S_MAX)

    enum class GIZMO_DRAW    // the lines that the debug picture shows
    {
        ALL,
        CURRENT,
        NONE
    };

    struct WayPoint
    {
        glm::vec3 position{0};
        engine::Handle<YxRoadPlane> m_CurrentSeg;
        engine::Handle<YxRoadPlane> m_NextSeg;
        bool m_IsRoadStartWP = false;    // the first one in its segment
        const WayPoint* m_Next = nullptr;
        const WayPoint* m_Prev = nullptr;
    };

    // The waypoints of a line within one segment.
    struct WPInfoPerPPlane
    {
        int m_Number = 0;
        const WayPoint* m_First = nullptr;
        engine::Handle<YxRoadPlane> m_NextSeg;        // of the following waypoints
        engine::Handle<YxRoadPlane> m_ShortcutSeg;    // a side road that leaves from here

        bool IsExistShortcutSeg() const { return static_cast<bool>(m_ShortcutSeg); }
    };

    struct Line
    {
        std::vector<WayPoint> points;
        std::map<int32_t, WPInfoPerPPlane> segments;    // by the segment's instance id
    };

    // The point so many metres ahead of a car along a line, measured from where the car is now in
    // its segment. None if the line doesn't pass through the segment.
    std::optional<RoadPoint> GetForwardPosition(TracedCar& car, float metres,
                                                const YxRoadPlane& segment, SET set,
                                                const glm::vec3& position);

    // None for a road that the track doesn't have.
    const Line* GetWayPointList(int road, SET set);
    const WayPoint* GetWayPointInPlane(int road, SET set, const YxRoadPlane& segment);

    // The line's waypoints in the segment, or none. Asking settles the car's choice of a shortcut.
    const WPInfoPerPPlane* GetWayPointPerSegAndCalculateGoShortcut(TracedCar& car, SET set,
                                                                   const YxRoadPlane& segment);
    // The car stays on the main road.
    void EndEnterInShortcutRoad(TracedCar& car);

    // What the name of a line's object contains; the second serves roads without a line of their
    // own.
    static std::string GetWayPointObjectName(int road, SET set);
    static std::string GetWayPointObjectName(SET set) { return engine::EnumName(set); }

    // --- the debug picture; the switch "waypoints" shows and hides all ---
    void ShowAllWayPointSet() { m_ModeDraw = GIZMO_DRAW::ALL; }
    void HideAllWayPointSet() { m_ModeDraw = GIZMO_DRAW::NONE; }
    void HideAllWayPointSetExceptCurrent() { m_ModeDraw = GIZMO_DRAW::CURRENT; }
    bool IsShown(SET set) const;
    void DrawDebug(engine::DebugDraw& draw) const;

    SET m_CurrentSetFromTool = SET::S_0;
    engine::Handle<HbTrackObjectPool> m_TrackObjPool;

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    void CreateWayPointList();
    void AddWayPoints(const YxRoadInfo& road, Line& line, const engine::SceneObject& markers);
    void SettingInfoWayPoint();
    void SettingInfoPerPPlane();
    // The first waypoint on any other road's line of this set that stands in the segment.
    const WayPoint* FindOnOtherRoads(int road, SET set, const YxRoadPlane* segment) const;
    static const WayPoint* FindIn(const Line& line, const YxRoadPlane* segment);

    std::map<int, std::array<Line, static_cast<size_t>(SET::S_MAX)>>
        m_dicWayPointList;    // by road
    GIZMO_DRAW m_ModeDraw = GIZMO_DRAW::NONE;
    bool m_IsSwitchOn = false;    // as last seen
};
}    // namespace game

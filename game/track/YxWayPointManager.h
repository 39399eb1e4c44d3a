// Lines of waypoints along the roads, side by side. Computer drivers follow one of these lines, and
// some items steer cars along them. The lines are built from markers when the race scene starts.
//
// The manager's object has a child for each line ("WP_Road_0_S_3"), and that child's children are
// the markers, in driving order. A marker's name contains the name of its segment. Each line needs
// a marker in every segment.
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

    enum class GIZMO_DRAW    // lines to draw for debugging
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
        bool m_IsRoadStartWP = false;    // the first waypoint in its segment
        const WayPoint* m_Next = nullptr;
        const WayPoint* m_Prev = nullptr;
    };

    // The waypoints of a line within one segment.
    struct WPInfoPerPPlane
    {
        int m_Number = 0;
        const WayPoint* m_First = nullptr;
        engine::Handle<YxRoadPlane> m_NextSeg;    // the segment in which the line continues
        // The first segment of a side road that branches off here.
        engine::Handle<YxRoadPlane> m_ShortcutSeg;

        bool IsExistShortcutSeg() const { return static_cast<bool>(m_ShortcutSeg); }
    };

    struct Line
    {
        std::vector<WayPoint> points;
        std::map<int32_t, WPInfoPerPPlane> segments;    // by the segment's instance id
    };

    // Returns the point on a line that is `metres` ahead of `position`, which must be in `segment`.
    // On side roads, only 70 % of `metres` counts. Empty if the line doesn't pass through the
    // segment, or ends before that point.
    std::optional<RoadPoint> GetForwardPosition(TracedCar& car, float metres,
                                                const YxRoadPlane& segment, SET set,
                                                const glm::vec3& position);

    // Null if the track has no such road. A line without waypoints is empty, not null.
    const Line* GetWayPointList(int road, SET set);
    // The first waypoint of line `set` that lies in the segment, or null.
    const WayPoint* GetWayPointInPlane(int road, SET set, const YxRoadPlane& segment);

    // The waypoints of line `set` in the segment, or null. Also updates the car's choice of a
    // shortcut.
    const WPInfoPerPPlane* GetWayPointPerSegAndCalculateGoShortcut(TracedCar& car, SET set,
                                                                   const YxRoadPlane& segment);
    // Clears the car's choice of a shortcut.
    void EndEnterInShortcutRoad(TracedCar& car);

    // Part of the name of an object whose children are the waypoints of line `set`, either for one
    // road or for all roads without an object of their own.
    static std::string GetWayPointObjectName(int road, SET set);
    static std::string GetWayPointObjectName(SET set) { return engine::EnumName(set); }

    // --- debug drawing; the switch "waypoints" shows and hides all lines ---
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
    // Searches all roads except `road` for the segment's first waypoint on the line `set`.
    const WayPoint* FindOnOtherRoads(int road, SET set, const YxRoadPlane* segment) const;
    static const WayPoint* FindWayPoint(const Line& line, const YxRoadPlane* segment);

    // The waypoint lines, by road id.
    std::map<int, std::array<Line, static_cast<size_t>(SET::S_MAX)>> m_dicWayPointList;
    GIZMO_DRAW m_ModeDraw = GIZMO_DRAW::NONE;
    bool m_IsSwitchOn = false;    // whether the switch "waypoints" was on in the previous frame
};
}    // namespace game

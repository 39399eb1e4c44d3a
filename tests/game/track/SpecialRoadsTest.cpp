// Side roads, gaps, side planes and box checks, on roads built by hand.
#include "tests/game/track/SmallTrack.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/DebugDraw.h"
#include "game/context/RaceLayers.h"

using namespace engine;
using namespace game;

namespace
{
// The main road runs straight along z from 100 to 300: five segments of four steps, 10 m wide.
class SpecialRoads : public testing::Test
{
protected:
    // The start line is at z = 100, so a distance on the main road is z - 100. The segment from
    // 100 to 140 gets 100 - 60 = 40 as its end distance.
    SpecialRoads()
    {
        for (float z = 100; z < 300; z += 40)
            AddSegment(m_Main, {0, 0, z}, {0, 0, z + 40}, z - 60);
    }

    static SceneObject& AddNode(SceneObject& parent, const std::string& name)
    {
        return parent.AdoptOriginal(SceneObject::CreateOriginal(name));
    }

    // Only a road called Main becomes the main road. The member initialiser adds it first, so a
    // side road that a test adds later has number 1.
    YxRoadInfo& AddRoad(const std::string& name)
    {
        auto& road = AddNode(m_TrackObject, name).Add<YxRoadInfo>();
        road.m_MainRoad = name == "Main";
        road.m_ClosedRoad = false;
        return road;
    }

    // Lays five rows of two points, which bound four steps. Right is +x for a strip along +z, so
    // each row has its left point first, and row r holds the indexes 2r and 2r + 1. The ends must
    // differ and must not lie straight above each other, or there is no right.
    template <class Strip> static void Lay(Strip& strip, const glm::vec3& from, const glm::vec3& to)
    {
        const glm::vec3 right = Normalise(glm::cross(Up, to - from));
        for (const float fraction : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
            for (const float beside : {-5.0f, 5.0f})
            {
                strip.m_ArrayPosition.push_back(glm::mix(from, to, fraction) + right * beside);
                strip.m_ArrayNoramlVector.push_back(Up);
            }
    }

    // `endMetres` is the distance from the start line to the segment's end, in metres.
    static YxRoadPlane& AddSegment(YxRoadInfo& road, const glm::vec3& from, const glm::vec3& to,
                                   float endMetres)
    {
        const int number = int(road.m_RoadPlanes.size()) + 1;
        auto& segment = AddNode(road.Object(), road.Object().Name() + std::to_string(number))
                            .Add<YxRoadPlane>();
        segment.m_SegNum = number;
        segment.m_SegLength = glm::distance(from, to);
        segment.m_AccLength = endMetres;
        Lay(segment, from, to);
        road.m_RoadPlanes.push_back(segment);
        return segment;
    }

    // The plane starts without points and covers nothing until the test calls Lay. It hangs on
    // m_Main, so it must be added before Load.
    YxRoadSidePlane& AddSidePlane(int segment)
    {
        auto& side = AddNode(m_TrackObject, "Verge").Add<YxRoadSidePlane>();
        side.m_PropertyList = {eRoadProperty::ROAD_MAT_GRASS};
        m_Main.Segment(segment)->m_NewRoadSides.push_back(side);
        return side;
    }

    // Adds a side road that branches off to the right in the second segment, at z = 160, and
    // rejoins the main road in the fourth, at z = 240.
    void AddSideRoad()
    {
        YxRoadInfo& road = AddRoad("Side");
        // The first segment is 50 m long and ends at 100, so its distances start at 50.
        AddSegment(road, {0, 0, 160}, {30, 0, 200}, 100).m_PrevRoad = m_Main.Segment(2);
        AddSegment(road, {30, 0, 200}, {6, 0, 248}, 150).m_NextRoad = m_Main.Segment(4);
    }

    // std::map sorts the markers by name, whatever order the test gives. With the names used here,
    // that is also the driving order.
    void AddLine(const std::string& name, const std::map<std::string, glm::vec3>& markers)
    {
        SceneObject& line = AddNode(m_Lines, name);
        for (const auto& [segment, position] : markers)
            AddNode(line, segment).SetLocalPosition(position);
    }

    // Computes the track data on the hand-built objects, then fills the world from them. Changes
    // through m_Main have to come before this call; afterwards the tests reach the loaded road
    // through m_Track. The car starts 5 m past the start line.
    void Load()
    {
        m_TrackObject.Add<YxTrackSystem>().MakeTrackData();
        m_Lines.Add<YxWayPointManager>();
        m_World.ActiveScene().Fill(Template(std::move(m_Root)));
        m_Track = YxGameGlobals::m_ScriptTrackM;
        m_Car = SceneObject::Create("Car").Add<TestCar>();
        m_Track->AddMovingTarget(Car());
        Put({0, 0.5f, 105});
    }

    // Moves the car, and gives the track time to locate it.
    void Put(const glm::vec3& position)
    {
        Car().SetPosition(position);
        m_World.RunSeconds(0.2);
    }

    SceneObject& Car() const { return m_Car->Object(); }
    const YxRoadPlane& Segment(int number) const
    {
        return *m_Track->GetMainRoadInfo()->Segment(number);
    }

    World m_World;
    // Each of the next three members is initialised from one above it, so their order matters.
    std::unique_ptr<SceneObject> m_Root = SceneObject::CreateOriginal("Roads");
    SceneObject& m_TrackObject = AddNode(*m_Root, "Track");
    SceneObject& m_Lines = AddNode(*m_Root, "Lines");
    YxRoadInfo& m_Main = AddRoad("Main");    // valid until the track is loaded
    Handle<YxTrackSystem> m_Track;
    Handle<TestCar> m_Car;
};
}    // namespace

#define EXPECT_AT(point, x, y, z) EXPECT_LT(glm::distance(point, glm::vec3(x, y, z)), 0.01f)

TEST_F(SpecialRoads, CarsAndForwardPositionsFollowASideRoadAndReturn)
{
    AddSideRoad();
    Load();
    Put({0, 0.5f, 165});
    // x = 24 is beyond the main road's edge at 5 and lies four fifths along the first side
    // segment: 40 of its 50 m, counted from 50, make 90.
    Put({24, 0.5f, 192});
    EXPECT_EQ(m_Track->GetMovingTarget(Car())->GetRoadNumber(), 1);
    EXPECT_NEAR(m_Track->GetDistanceFromStart(Car()), 90, 0.01f);

    // Positions ahead and behind switch to the other road at the step where the roads meet, not at
    // the end of a segment.
    const float distanceToRoadEnd = 10 + std::hypot(24.0f, 48.0f);
    // The first side segment has 10 m left. The extra 5 m count from z = 240, because the main
    // road's step from 240 to 250 holds the side road's end at z = 248. Backwards, 40 m lead to z
    // = 160 and 5 more to 155.
    EXPECT_AT(m_Track->GetForwardPositionRaw(Car(), distanceToRoadEnd + 5).position, 0, 0, 245);
    EXPECT_AT(m_Track->GetBackwardPosition(Car(), 45).position, 0, 0, 155);

    Put({0, 0.5f, 255});
    EXPECT_EQ(m_Track->GetCurrentSeg(Car()), &Segment(4));
    EXPECT_NEAR(m_Track->GetDistanceFromStart(Car()), 155, 0.01f);
}

TEST_F(SpecialRoads, LineOfASideRoadLeadsBackIntoTheMainLine)
{
    AddSideRoad();
    AddLine("WP_Road_0_S_3", {{"Main1", {0, 0, 140}},
                              {"Main2", {0, 0, 180}},
                              {"Main3", {0, 0, 220}},
                              {"Main4", {0, 0, 260}},
                              {"Main5", {0, 0, 300}}});
    AddLine("WP_Road_1_S_3",
            {{"Main2", {0, 0, 160}}, {"Side1", {30, 0, 200}}, {"Side2", {0, 0, 240}}});
    AddNode(AddNode(m_Lines, "Cones"), "Cone");
    Load();
    YxWayPointManager& lines = *YxGameGlobals::m_ScriptWPM;
    constexpr auto Middle = YxWayPointManager::SET::S_3;

    const auto* const fork =
        lines.GetWayPointPerSegAndCalculateGoShortcut(*m_Car, Middle, Segment(2));
    const YxRoadPlane& entry = *m_Track->GetRoadInfo(1)->Segment(1);
    EXPECT_EQ(fork->m_ShortcutSeg, &entry);
    // On side roads, drivers look only 70 % as far ahead.
    EXPECT_AT(lines.GetForwardPosition(*m_Car, 10, entry, Middle, {0, 0, 160})->position, 4.2f, 0,
              165.6f);
    // 70 % of 150 m is 105 m. The two pieces of the side line take 50 m each, and the last 5 m
    // count from z = 220, where the fourth main segment begins.
    EXPECT_AT(lines.GetForwardPosition(*m_Car, 150, entry, Middle, {0, 0, 160})->position, 0, 0,
              225);

    EXPECT_EQ(SceneObject::Find("WP_Road_1_S_3")->ChildCount(), 0u);
    EXPECT_TRUE(SceneObject::Find("Cone")) << "the cone isn't a marker and must stay";
}

TEST_F(SpecialRoads, ForwardPositionsSkipGapsUnlessTheyAreRaw)
{
    m_Main.Segment(2)->m_EmptyRoad = true;
    m_Main.Segment(1)->Object().Add<BoxCollider>();
    Load();
    Put({0, 0.5f, 135});
    // Of the 10 m, 5 lead to the end of the first segment at z = 140. The gap up to 180 costs
    // nothing, so the other 5 end at 185. The raw position counts the gap and ends at 145.
    const RoadPoint beyond = m_Track->GetForwardPosition(Car(), 10);
    EXPECT_AT(beyond.position, 0, 0, 185);
    EXPECT_TRUE(beyond.isOnSurface);
    const RoadPoint above = m_Track->GetForwardPositionRaw(Car(), 10);
    EXPECT_AT(above.position, 0, 0, 145);
    EXPECT_FALSE(above.isOnSurface);

    Put({0, 8, 163});
    EXPECT_EQ(m_Track->GetCurrentSeg(Car()), &Segment(2)) << "a car in flight is still traced";
    // Steps are 10 m long, and the reset point is the start of the step from 160 to 170.
    EXPECT_AT(m_Track->GetCurrentResetPoint(Car()).position, 0, 0, 160);
    EXPECT_TRUE(Segment(1).m_IsUseCollider);
    EXPECT_FALSE(Segment(2).m_IsUseCollider);
}

TEST_F(SpecialRoads, SidePlaneHoldsCarsBesideTheRoadWithItsOwnProperties)
{
    // Covers x = 5 to 15 on the right of the road; there is nothing on the left.
    Lay(AddSidePlane(2), {10, 0, 140}, {10, 0, 180});
    Load();
    Put({12, 0.5f, 165});
    ASSERT_TRUE(m_Track->IsFindTargetOnRoad(Car()));
    EXPECT_EQ(m_Track->GetRoadLayer(Car()), m_LayerRoadSide);
    EXPECT_TRUE(m_Track->RoadPropertyContains(Car(), eRoadProperty::ROAD_MAT_GRASS));
    EXPECT_NEAR(m_Track->GetDistanceFromStart(Car()), 65, 0.01f);
    Put({0, 0.5f, 165});
    EXPECT_EQ(m_Track->GetRoadLayer(Car()), m_LayerRoad);
    Put({-12, 0.5f, 165});
    EXPECT_FALSE(m_Track->IsFindTargetOnRoad(Car()));
}

TEST_F(SpecialRoads, OlderSidePlanesWorkBeforeAndAfterTheirConversion)
{
    Load();
    YxRoadPlane& segment = *m_Track->GetMainRoadInfo()->Segment(2);
    auto& older = SceneObject::Create("Verge").Add<HbRoadSidePlane>();
    older.m_PropertyList = {eRoadProperty::ROAD_MAT_SAND};
    older.m_RoadPlane = segment;
    Lay(older, {5, 0, 140}, {5, 0, 180});
    segment.m_RoadSides = {older};
    // Widens the segment's box by hand, because it was computed from a road that ends at x = 5 and
    // would keep out cars on the older plane, which reaches x = 10.
    segment.m_Max.x = 11;
    // The conversion destroys the older plane, so from then on the handle may be asked but `older`
    // must not be used.
    const Handle<HbRoadSidePlane> handle = older;
    const auto isOnSand = [&](float x)
    {
        Put({x, 0.5f, 165});
        return m_Track->IsFindTargetOnRoad(Car()) &&
               m_Track->RoadPropertyContains(Car(), eRoadProperty::ROAD_MAT_SAND);
    };
    const LogCapture log;
    EXPECT_TRUE(isOnSand(8));
    EXPECT_TRUE(log.Has("Not Initialized:Verge"));

    // Takes the segment back to the state before its first MakeTrackData, so that the next call
    // builds it again and converts the older plane.
    segment.m_Initialized = false;
    segment.m_StepVector.clear();
    segment.MakeTrackData();
    EXPECT_TRUE(isOnSand(9));
    EXPECT_FALSE(isOnSand(10.5f));
    EXPECT_FALSE(handle);
    EXPECT_TRUE(segment.m_RoadSides.empty());
    EXPECT_EQ(segment.m_NewRoadSides.size(), 1u);
}

TEST_F(SpecialRoads, EmptySidePlaneDoesNotEnlargeItsSegment)
{
    AddSidePlane(3);
    Load();
    EXPECT_FLOAT_EQ(Segment(3).m_Min.z, 180);
    // z = 50 lies between the origin and the road. The segment's box would reach it if the empty
    // plane added a point at the origin.
    EXPECT_FALSE(m_Track->IsTargetPositionInRoad({1, 1, 50}));
}

TEST_F(SpecialRoads, SegmentWithBoxTestsContainsPartlyOverlappingCars)
{
    m_Main.Segment(3)->m_IsUseOBBCheck = true;
    Load();
    m_Car->m_Size = glm::vec3(2);
    // The road ends at x = 5, so the car's centre is 1.5 m outside and only its box can bring it
    // in.
    Put({6.5f, 0.5f, 145});
    EXPECT_FALSE(m_Track->IsFindTargetOnRoad(Car()))
        << "segments without box tests treat cars as points";
    Put({6.5f, 0.5f, 185});
    EXPECT_TRUE(m_Track->IsFindTargetOnRoad(Car()));
    EXPECT_EQ(m_Track->GetCurrentSeg(Car()), &Segment(3));
    Put({30, 0.5f, 185});
    EXPECT_FALSE(m_Track->IsFindTargetOnRoad(Car()));
}

TEST_F(SpecialRoads, NearestStepAndRowAreSoughtForwardOnly)
{
    Load();
    // Steps start at z = 100, 110, 120 and 130. The result comes after the step given as second
    // argument, so -1 admits them all.
    EXPECT_EQ(Segment(1).GetNearestStepIndex({0, 0, 121}, -1), 2);
    EXPECT_EQ(Segment(1).GetNearestStepIndex({0, 0, 100}, 1), 2)
        << "the result must come after the given step";
    EXPECT_EQ(Segment(1).GetNearestStepIndex({0, 0, 500}, 0), 3);
    // Row 3 at z = 130 holds the indexes 6 and 7.
    EXPECT_EQ(Segment(1).GetNearestPositionIndex({0, 0, 131}, 1), 7);
}

TEST_F(SpecialRoads, DebugDrawingShowsBothKindsOfSidePlanes)
{
    Lay(AddSidePlane(2), {10, 0, 140}, {10, 0, 180});
    Load();
    auto& older = SceneObject::Create("Verge").Add<HbRoadSidePlane>();
    Lay(older, {10, 0, 180}, {10, 0, 220});
    m_Track->GetMainRoadInfo()->Segment(3)->m_RoadSides = {older};
    for (const int number : {1, 2, 3})
    {
        DebugDraw draw;
        Segment(number).DrawDebug(draw);
        // The road itself ends at x = 5, so a stroke beyond 9 belongs to a side plane.
        const auto isBesideRoad = [](const auto& stroke) { return stroke.to.x > 9; };
        EXPECT_EQ(std::ranges::any_of(draw.Strokes(), isBesideRoad), number > 1) << number;
    }
}

TEST_F(SmallTrack, DebugDrawingShowsOnlyTheSelectedLines)
{
    Load();
    YxWayPointManager& lines = *YxGameGlobals::m_ScriptWPM;
    const auto strokes = [&]
    {
        DebugDraw draw;
        lines.DrawDebug(draw);
        return draw.Strokes().size();
    };
    lines.HideAllWayPointSetExceptCurrent();
    const size_t strokesOfOneLine = strokes();
    EXPECT_GT(strokesOfOneLine, 0u);
    lines.ShowAllWayPointSet();
    // Holds because there are seven lines with equally many strokes.
    EXPECT_EQ(strokes(), 7 * strokesOfOneLine);
    lines.HideAllWayPointSet();
    EXPECT_EQ(strokes(), 0u);
}

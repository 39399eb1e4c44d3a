/*
 * Checks that faulty track plans are reported in a single clear line, and that a built scene
 * survives being written and read back. The fault cases start from a sound oval and break one
 * thing, either directly in the plan or through JSON text. The plan then becomes a road line,
 * which is checked only if it came out without faults. The tests read the content folder, so they
 * must run in the project's folder.
 */
#include "tools/track/RoadCheck.h"
#include "tools/track/SceneFile.h"

#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "game/track/YxTrackSystem.h"

#include <gtest/gtest.h>

namespace
{
// Builds a level lap around a rectangle of 400 by 160 m. At radius 80 the two corners of a short
// side use up its 160 m, so each end is a half circle. Two straights of 240 m and arcs of 503 m in
// total make a lap of about 983 m, which the distances in the cases below relate to. Only the
// first corner takes the parameter.
track::TrackPlan Oval(float radius)
{
    track::TrackPlan plan;
    plan.points = {{{0, 0, -80}},
                   {{200, 0, -80}, radius},
                   {{200, 0, 80}, 80},
                   {{-200, 0, 80}, 80},
                   {{-200, 0, -80}, 80}};
    return plan;
}

std::string FaultsOf(const track::TrackPlan& plan)
{
    engine::Content::SetFolder("content");
    const engine::World templateWorld;
    std::vector<std::string> faults;
    const track::RoadLine line(plan, faults);
    // Skipping CheckRoad after a faulty line keeps one mistake from causing further lines, which
    // the tests count.
    if (faults.empty())
        faults = track::CheckRoad(plan, line);
    std::string text;
    for (const std::string& fault : faults)
        text += fault + "\n";
    return text;
}
}    // namespace

TEST(TrackPlan, SaysInOneLineWhatIsWrong)
{
    EXPECT_EQ(FaultsOf(Oval(80)), "");

    struct Case
    {
        const char* fault;
        std::function<void(track::TrackPlan&)> change;
    };
    // A segment length of 250 m divides the lap of 983 m into about 4 segments. Radius 120 next to
    // one of 80 needs 200 m of a side that has 160 m. Moving the start point to z = -60 puts it 20
    // m off the line between its neighbours.
    const std::vector<Case> cases{
        {"only 4 segments", [](auto& plan) { plan.segmentLength = 250; }},
        {"too tight for computer drivers", [](auto& plan) { plan.points[1].radius = 20; }},
        {"too close together for their radii", [](auto& plan) { plan.points[1].radius = 120; }},
        {"needs a radius", [](auto& plan) { plan.points[2].radius = 0; }},
        {"must lie on a straight", [](auto& plan) { plan.points[0].at.z = -60; }},
        {"needs at least 3 points", [](auto& plan) { plan.points.resize(2); }},
        {"doesn't lie within the lap",
         [](auto& plan) {
             plan.jumps = {{5000, 10, 1}};
         }},
        // Passes over itself twice, with too little headroom.
        {"comes too close",
         [](auto& plan)
         {
             // The leg along x = 0 crosses those at z = 0 and z = -150. With heights spread evenly
             // between the points, it passes about 2.7 m and 5.3 m above them. Both crossings
             // together must still give a single line.
             plan.points = {{{-100, 0, -150}},  {{250, 0, -150}, 70},  {{250, 0, 0}, 70},
                            {{-250, 8, 0}, 70}, {{-250, 8, 150}, 70},  {{0, 8, 150}, 70},
                            {{0, 4, -300}, 70}, {{-250, 0, -300}, 70}, {{-250, 0, -150}, 70}};
         }},
    };
    for (const Case& each : cases)
    {
        track::TrackPlan plan = Oval(80);
        each.change(plan);
        const std::string faults = FaultsOf(plan);
        EXPECT_NE(faults.find(each.fault), std::string::npos) << each.fault << ": " << faults;
        EXPECT_EQ(std::ranges::count(faults, '\n'), 1) << faults;
    }
}

TEST(TrackPlan, RejectsPlansThatWouldBreakARace)
{
    // Pairs a part of the expected fault with the members of a plan. With a lap of about 983 m, a
    // side road from 900 to 50 crosses the start line, and one that joins at 900 m ends in the
    // last fifth, which begins near 786 m. The portals 20 to 400 and 450 to 800 skip 730 m, which
    // leaves about 253 m to drive, less than half a lap.
    const std::pair<const char*, const char*> cases[] = {
        {"no field hight", R"("stretches": [{ "hight": 3 }])"},
        {"side road at 900 m leads across the start line",
         R"("sideRoads": [{ "leaves": 900, "joins": 50, "through": [[0, 0, -40]] }])"},
        {"needs a width, and a point", R"("sideRoads": [{ "leaves": 50, "joins": 400 }])"},
        {"last fifth",
         R"("sideRoads": [{ "leaves": 560, "joins": 900, "through": [[-130, 0, 0]] }])"},
        {"portal at 900 m leads across the start line", R"("portals": [{ "at": 900, "to": 20 }])"},
        {"level of 1 to 3", R"("portals": [{ "at": 90, "to": 200, "level": 4 }])"},
        {"a lap needs half", R"("portals": [{ "at": 20, "to": 400 }, { "at": 450, "to": 800 }])"},
        {"overlap", R"("volumes": [{ "from": 10, "to": 50, "type": "HbTriggerForceMaxSpeed" },
                                   { "from": 40, "to": 90, "type": "HbTriggerForceMaxSpeed" }])"},
        {"either a model or a type", R"("volumes": [{ "from": 10, "to": 50 }])"},
        {"road 1, which doesn't exist", R"("pads": [{ "at": 10, "road": 1 }])"},
        {"doesn't lie within its road", R"("stretches": [{ "from": 900, "to": 2000 }])"},
        {"row of boxes at 2000 m doesn't lie", R"("boxes": [{ "at": 2000 }])"},
        {"must be level road",
         R"("stretches": [{ "from": 50, "to": 70, "gap": true, "reset": 60 }])"},
        {"a reset is a short cut", R"("stretches": [{ "from": 50, "to": 100, "gap": true }])"},
        {"where computer drivers drive",
         R"("pads": [{ "at": 50, "beside": 3, "model": "Tracks/Rock" }])"},
        {"high point above the road",
         R"("pads": [{ "at": 50, "model": "Tracks/JumpTarget",
                       "targets": [{ "field": "m_TargetTransform_Up", "at": 90 }] }])"},
        {"the gate at 50 m is a HbForceWayPoint, but there is no such component",
         R"("gates": [{ "at": 50, "type": "HbForceWayPoint" }])"},
        {"the volume at 10 m has no field m_Limit",
         R"("volumes": [{ "from": 10, "to": 50, "type": "HbTriggerLimitsMaxSpeed",
                          "settings": { "m_Limit": 110, "m_LimitedMaxSpeed": 110 } }])"},
        {"the pad at 50 m is a Tracks/SpeedPat, but there is no such template",
         R"("pads": [{ "at": 50, "model": "Tracks/SpeedPat" }])"},
        {"paints with J_05_Lane, but there is no content/Tracks/J_05_Lane.png",
         R"("stretches": [{ "from": 50, "to": 90, "paint": "J_05_Lane" }])"},
        {"no content/Tracks/Kerb.png", R"("paints": { "barrier": "Kerb" })"},
        {"no content/Tracks/MarkSnow.png",
         R"("volumes": [{ "from": 10, "to": 50, "model": "Tracks/Ground/Sand",
                          "paint": "MarkSnow" }])"},
    };
    for (const auto& [fault, members] : cases)
    {
        std::vector<std::string> unread;
        track::TrackPlan plan = track::ReadPlan("{" + std::string(members) + "}", unread);
        // The texts above contain no points, so the oval supplies them after reading.
        plan.points = Oval(80).points;
        // A plan with reading faults isn't checked further, and only its first fault is kept.
        const std::string faults = unread.empty() ? FaultsOf(plan) : unread.front() + "\n";
        EXPECT_NE(faults.find(fault), std::string::npos) << fault << ": " << faults;
        EXPECT_EQ(std::ranges::count(faults, '\n'), 1) << faults;
    }
}

TEST(TrackPlan, SceneReadsBackAsItWasBuilt)
{
    engine::World world;
    const track::TrackPlan plan = Oval(80);
    std::vector<std::string> faults;
    const track::RoadLine line(plan, faults);
    engine::Content::SetFolder("content");
    // Uses the clips of J_02, because this track has none.
    track::TrackScene scene = track::BuildScene(plan, line, "J_02");
    scene.models.clear();

    // Starts only now, so that messages from building the scene don't count against writing and
    // reading it.
    engine::LogCapture log;
    const auto read = engine::Template::FromText(track::WriteScene(scene), "Oval");
    ASSERT_TRUE(read);
    EXPECT_EQ(log.Text(), "");
    const auto built = scene.root->GetAllInSubtree<game::YxRoadPlane>(engine::Search::WithInactive);
    const auto stored =
        read->Root().GetAllInSubtree<game::YxRoadPlane>(engine::Search::WithInactive);
    // Must stop the test on a mismatch, because the loop uses one index for both lists.
    ASSERT_EQ(built.size(), stored.size());
    for (size_t i = 0; i < built.size(); ++i)
    {
        EXPECT_EQ(built[i]->m_ArrayDistance, stored[i]->m_ArrayDistance);
        EXPECT_EQ(built[i]->m_ArrayPosition, stored[i]->m_ArrayPosition);
        // The stored roads must link to each other in a ring: of 3 roads, the one at index 2 leads
        // to (2 + 1) % 3 = 0.
        EXPECT_EQ(stored[i]->m_NextRoad, stored[(i + 1) % stored.size()]);
        EXPECT_EQ(stored[i]->m_Parent->m_TotalLength, built[i]->m_Parent->m_TotalLength);
    }
}

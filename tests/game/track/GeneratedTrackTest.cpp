// Karts on small tracks built from plans with side roads, portals, gaps, flights, pipes and strips.
#include "engine/object/Template.h"
#include "game/track/YxTrackSystem.h"
#include "tests/game/vehicle/KartTest.h"
#include "tools/track/RoadCheck.h"
#include "tools/track/SceneFile.h"

using namespace engine;
using namespace game;

// An oval of about 1,000 m that turns left. Its straights run from -130 to 130 m and from 380 to
// 640 m.
class GeneratedTrack : public KartTest
{
protected:
    // Builds the oval, checks it and fills the scene with it. The members are JSON text that
    // follows the points and a comma, so there must be at least one, without a comma at either
    // end.
    void Make(const std::string& members)
    {
        std::vector<std::string> faults;
        const track::TrackPlan plan = track::ReadPlan(R"({ "points": [ { "at": [0, 0, -80] },
            { "at": [210, 0, -80], "radius": 80 }, { "at": [210, 0, 80], "radius": 80 },
            { "at": [-210, 0, 80], "radius": 80 }, { "at": [-210, 0, -80], "radius": 80 } ], )" +
                                                          members + "}",
                                                      faults);
        const track::RoadLine line(plan, faults);
        ASSERT_EQ(faults, std::vector<std::string>());
        // The list is known to be empty after the line above, so this expects that the check finds
        // nothing.
        ASSERT_EQ(track::CheckRoad(plan, line), faults);
        m_Roads = track::RoadsOf(plan, line);
        // Uses the clips of J_02, because this track has none.
        track::TrackScene scene = track::BuildScene(plan, line, "J_02");
        // Only the clips are wanted: models from that track's folder would stand around a road
        // that isn't there.
        std::erase_if(scene.models,
                      [](const auto& each) { return each.second.starts_with("Tracks/J_02"); });
        const LogCapture log;
        m_World.ActiveScene().Fill(*Template::FromText(track::WriteScene(scene, true), "Made"));
        // Gives the scene's components time to start, so that the log also shows what they report.
        Drive(0.05f);
        EXPECT_EQ(log.Text(), "");
    }

    // Adds the kart just after the start line and starts the race there, and only then moves it to
    // the wanted place. So the race begins in the same way, wherever a test continues. Needs the
    // roads from Make; the distance counts along the given road.
    YxVehicleRemoteController& StartAt(float metres, float beside = 0, int road = 0)
    {
        const track::RoadFrame frame = m_Roads[0].line.At(1);
        auto& car = AddKart(frame.centre + Up * 0.1f, 90, DqPlayerType::AI);
        StartRace();
        const track::RoadFrame there = m_Roads[road].line.At(metres);
        car.Object().SetPose(there.Beside(beside) + Up * 0.1f,
                             LookRotation(there.forward, there.up));
        return car;
    }

    // Drives to the end of the lap, which must succeed without a reset. Returns the biggest change
    // in the car's distance from the start within a single frame.
    float FinishLap(
        const YxVehicleBase& car, const std::function<void()>& eachFrame = [] {})
    {
        Drive(0.3f);
        float metres = MetresFromStart(car);
        float largestStep = 0;
        DriveUntil(
            [&]
            {
                // The exchange stores the new distance and returns the old one, so the step is new
                // minus old: from 100 to 100.7 m, it is 0.7. The absolute value below makes jumps
                // backwards count too.
                const float step =
                    MetresFromStart(car) - std::exchange(metres, MetresFromStart(car));
                largestStep = std::max(largestStep, std::abs(step));
                EXPECT_FALSE(car.m_Stops->m_OnPhysicsDisable) << "reset at " << metres;
                eachFrame();
                // Stops at the first failure, because the checks run in each frame and would
                // otherwise repeat it for up to 60 s.
                return Track().GetLapCount(car.Object()) == 1 || HasFailure();
            },
            60);
        // The distance continues past the line instead of returning to 0. Otherwise, the last step
        // would be about -1,020 m and spoil the result.
        EXPECT_NEAR(MetresFromStart(car), Track().GetLapDistance(), 3);
        return largestStep;
    }

    static YxTrackSystem& Track() { return *YxGameGlobals::m_ScriptTrackM; }
    static float MetresFromStart(const YxVehicleBase& car)
    {
        return Track().GetDistanceFromStart(car.Object());
    }

    std::vector<track::TrackRoad> m_Roads;
};

// Cuts the first bend on the inside: about 220 m, measured straight from point to point, instead
// of the 370 m between 70 and 440 on the main road.
const char* const SideRoad =
    R"("sideRoads": [ { "leaves": 70, "joins": 440, "through": [[125, 0, -45], [138, 3, 0], [125, 0, 45]] } ],
       "gates": [ { "at": 10, "road": 1, "type": "HbShortcutRoad_CheckEnterFailed" } ])";

TEST_F(GeneratedTrack, ComputerDriverOnASideRoadFollowsItAndHisLapCounts)
{
    Make(SideRoad);
    YxVehicleBase& car = StartAt(55, 0, 1);
    Drive(0.5f);
    EXPECT_EQ(Track().GetCurrentSeg(car.Object())->m_Parent->m_RoadID, 1);
    // The distances of the two roads don't match exactly where they meet, so up to 20 m within a
    // frame are accepted here, against 3 m for a car that stays on the main road.
    EXPECT_LT(FinishLap(car, [&] { EXPECT_FALSE(car.m_Collisions->m_OnFenceCollision); }), 20);
}

TEST_F(GeneratedTrack, FencesAreOpenOnlyWhereRoadsMeet)
{
    Make(SideRoad);
    // Both ends are raised by 1 m, so that the ray runs above the surface and meets the fences.
    const auto isFenced = [&](const glm::vec3& from, const glm::vec3& to)
    {
        return bool(
            Physics::Get().Raycast(from + Up, Normalise(to - from), Distance(from, to), FenceMask));
    };
    const track::RoadLine& side = m_Roads[1].line;
    for (float metres = 0; metres < side.Length(); metres += 2)
    {
        const track::RoadFrame frame = side.At(metres);
        // Looks 2.5 m ahead every 2 m. The rays overlap, so no fence across the road can hide
        // between two of them.
        EXPECT_FALSE(isFenced(frame.centre, side.At(metres + 2.5f).centre)) << metres;
        EXPECT_TRUE(isFenced(frame.centre, frame.Beside(-8))) << metres;
    }
    // 250 m is between the two junctions, where the main road must be closed towards the same
    // side.
    const track::RoadFrame between = m_Roads[0].line.At(250);
    EXPECT_TRUE(isFenced(between.centre, between.Beside(-10)));
}

TEST_F(GeneratedTrack, LapThroughAPortalCounts)
{
    Make(R"("portals": [ { "at": 60, "to": 400, "level": 2 } ],
            "gates": [ { "at": 12, "type": "HbForceWPoint", "settings": { "m_WPoint": "S_3" } } ])");
    // The portal skips the road from 60 to 400 m, so the largest step must be about 340 m.
    EXPECT_NEAR(FinishLap(StartAt(2)), 340, 8);
}

const char* const Gap = R"("stretches": [ { "from": 480, "to": 500, "gap": true } ],
                           "pads": [ { "at": 476, "model": "Tracks/JumpForce" } ])";

TEST_F(GeneratedTrack, CarIsTracedAcrossAGap)
{
    Make(Gap);
    // The distance must grow evenly while the car is in the air. If tracing lost it and found it
    // again beyond the gap, the step would be nearer to 20 m.
    EXPECT_LT(FinishLap(StartAt(2)), 3);
}

TEST_F(GeneratedTrack, ResetAtAGapPlacesTheCarPastIt)
{
    Make(Gap);
    YxVehicleBase& car = StartAt(483);
    // The car starts 3 m inside the gap and must fall and reappear at 510 m, 10 m past its end.
    // The second round checks the reset that the first one forces at 470 m, which is before the
    // gap and must lead past it as well.
    for (int time = 0; time < 2; ++time)
    {
        DriveUntil([&] { return MetresFromStart(car) > 505 && !car.m_Stops->m_OnPhysicsDisable; },
                   3);
        EXPECT_NEAR(MetresFromStart(car), 510, 1);
        car.Object().SetPosition(m_Roads[0].line.At(470).centre);
        // Lets the car be traced at its new position before the reset uses it.
        Drive(0.1f);
        car.m_Respawn.ForceReset();
    }
}

TEST_F(GeneratedTrack, CarIsTracedThroughAFlight)
{
    Make(R"("stretches": [ { "from": 450, "to": 520, "gap": true, "height": 45, "reset": 420 } ],
            "pads": [ { "at": 440, "model": "Tracks/JumpTarget", "targets": [
                { "field": "m_TargetTransform_Up", "at": 485, "height": 18 },
                { "field": "m_TargetTransform_Finish", "at": 550 } ] } ])");
    const YxVehicleBase& car = StartAt(2);
    float highest = 0;
    // The oval lies at height 0, so a car above 15 m has really flown towards the target at 18 m.
    EXPECT_LT(FinishLap(car, [&] { highest = std::max(highest, car.BodyPosition().y); }), 3);
    EXPECT_GT(highest, 15);
}

TEST_F(GeneratedTrack, CarStaysTracedOnWallsAndInPipes)
{
    Make(R"("stretches": [
        { "from": 130, "to": 380, "wall": -75, "ease": 70, "properties": ["ROAD_PHY_STICK"] },
        { "from": 420, "to": 620, "pipe": 360, "width": 48, "ease": 50, "properties": ["ROAD_CYLINDER"] } ])");
    const YxVehicleBase& car = StartAt(2);
    float steepestAngle = 0;
    FinishLap(car,
              [&]
              {
                  steepestAngle =
                      std::max(steepestAngle, AngleBetween(car.Object().UpDirection(), Up));
                  EXPECT_TRUE(Track().IsFindTargetOnRoad(car.Object())) << MetresFromStart(car);
                  // Leaves out 5 m at either end of the pipe, where the car is just changing from
                  // one surface to the other.
                  if (MetresFromStart(car) > 425 && MetresFromStart(car) < 615)
                  {
                      EXPECT_TRUE(car.m_Road->m_bOnStickArea);
                  }
              });
    // The wall leans by 75 degrees, so more than 70 shows that the car followed it instead of
    // sliding down.
    EXPECT_GT(steepestAngle, 70);
    // The 48 m of width go once around the pipe, so 23 m from the centre line is almost the
    // opposite side, 172 degrees round. The point is 0.3 m below that ceiling, and at 520 m the
    // pipe has its full shape, because both 50 m transitions are over.
    EXPECT_TRUE(Track().IsTargetPositionInRoad(m_Roads[0].line.At(520).Beside(23) - Up * 0.3f))
        << "the pipe's ceiling is part of the road";
}

TEST_F(GeneratedTrack, StripHasItsOwnPropertiesAndAVolumeFollowsABend)
{
    Make(R"("stretches": [ { "from": 140, "to": 360, "strips": [0, 8], "ease": 10 } ],
            "volumes": [ { "from": 150, "to": 350, "across": [10, 17], "model": "Tracks/Ground/Grass" } ])");
    YxVehicleBase& car = StartAt(2);
    // Without physics, the car stays where the loops put it.
    car.m_Stops.EnablePhysics(false);
    // 13 m is within the volume, which covers 10 to 17 m across, while 4 m is on the strip. So 9
    // separates the two cases in the checks below.
    for (const float beside : {13.0f, 4.0f})
        for (float metres = 160; metres < 340; metres += 5)
        {
            car.Object().SetPosition(m_Roads[0].line.At(metres).Beside(beside) + Up * 0.1f);
            Drive(0.05f);
            EXPECT_EQ(Track().RoadPropertyContains(car.Object(), eRoadProperty::ROAD_MAT_GRASS),
                      beside > 9);
            EXPECT_EQ(car.m_Effects.m_RoadInstanceID != 0, beside > 9) << metres;
        }
    // The car was on grass in 36 places, but the event is sent only when it gets there.
    EXPECT_EQ(m_Master.CountOf(YxVehicleEvent::Type::GROUND_GRASS_ON), 1);
}

/*
 * Checks how the track traces cars and positions on the small circuit: steps and distances, laps,
 * looking ahead and back, the drivers' lines, and what happens when data is damaged or absent. A
 * test calls Load first and then moves cars with Put or Drive, which run a frame for each move so
 * that the track can trace the car. Expected places come from m_Line, the line from which the road
 * was built. The last two tests do without the fixture.
 */
#include "tests/game/track/SmallTrack.h"

#include "engine/math/Random.h"
#include "engine/physics/MeshCollider.h"

DESCRIBE(TestCar)

using game::PositionCode;

TEST_F(SmallTrack, EveryPointAboveTheRoadLiesInOneStep)
{
    Load();
    const game::YxRoadInfo& road = *m_Track->GetMainRoadInfo();
    // The step arithmetic below needs the same number of steps in each segment.
    const int steps = road.m_RoadPlanes[0]->m_NumberOfStep;
    const int totalStepCount = static_cast<int>(road.m_RoadPlanes.size()) * steps;
    engine::Random random;
    for (int i = 0; i < 20000; ++i)
    {
        const float metres = random.Range(0.0f, Lap());
        const track::RoadFrame frame = m_Line.At(metres);
        const glm::vec3 point = frame.Beside(random.Range(-0.5f, 0.5f) * frame.width) +
                                frame.up * random.Range(0.05f, 5.0f);
        int containingStepCount = 0;
        int stepIndex = 0;
        for (const auto& segment : road.m_RoadPlanes)
            for (int step = 0; step < steps; ++step)
            {
                bool isInside = glm::all(glm::greaterThan(point, segment->m_Min)) &&
                                glm::all(glm::lessThan(point, segment->m_Max));
                // Step s owns the six planes from 6s on, so step 2 has 12 to 17. A point is inside
                // when it is on the positive side of all six; one that lies on a plane is outside.
                for (int plane = step * 6; plane < step * 6 + 6; ++plane)
                    isInside = isInside && glm::dot(segment->m_ArrayNormal[plane], point) +
                                                   segment->m_ArrayDistance[plane] >
                                               0;
                if (isInside)
                {
                    ++containingStepCount;
                    stepIndex = (segment->m_SegNum - 1) * steps + step;
                }
            }
        // None would mean a gap between steps, two an overlap.
        ASSERT_EQ(containingStepCount, 1) << "at " << metres << " m";
        const int expected = static_cast<int>(metres / Lap() * totalStepCount);
        // Steps can differ a little in length, so a neighbour will do. The circuit closes: with
        // 100 steps, 99 and 0 are 99 apart one way but only 1 the other.
        const int stepDifference = std::abs(stepIndex - expected);
        EXPECT_LE(std::min(stepDifference, totalStepCount - stepDifference), 1)
            << "at " << metres << " m";
    }
}

TEST_F(SmallTrack, ReversingOverTheStartLineAddsNoLap)
{
    Load();
    TestCar& car = AddCar(-10);
    const auto distance = [&] { return m_Track->GetDistanceFromStart(car.Object()); };
    // A car set down behind the line starts below zero, not near the end of a lap.
    EXPECT_NEAR(distance(), -10, 0.5f);

    Drive(car, -10, 10);    // the first crossing completes no lap
    EXPECT_EQ(m_Track->GetLapCount(car.Object()), 0);
    EXPECT_NEAR(distance(), 10, 0.5f);

    Drive(car, 10, -10);    // back over the start line; the next crossing completes no lap
    EXPECT_NEAR(distance(), -10, 0.5f);
    Drive(car, -10, Lap() - 10);
    EXPECT_EQ(m_Track->GetLapCount(car.Object()), 0);
    Drive(car, Lap() - 10, Lap() + 10);
    EXPECT_EQ(m_Track->GetLapCount(car.Object()), 1);
    EXPECT_NEAR(distance(), Lap() + 10, 1);

    Drive(car, Lap() + 10, Lap() - 10);
    Drive(car, Lap() - 10, Lap() + 10);
    EXPECT_EQ(m_Track->GetLapCount(car.Object()), 1) << "crossing the line twice isn't another lap";
}

TEST_F(SmallTrack, CountsNoLapForAShortCutAcross)
{
    Load();
    TestCar& car = AddCar(5);
    // The two drives cover about 0.15 and 0.2 of the lap. The jump between them, from 0.15 to 0.8,
    // adds nothing.
    Drive(car, 5, 0.15f * Lap());
    // After this, the car has covered just over a third of the road, but a lap needs half of it.
    Drive(car, 0.8f * Lap(), Lap() + 5);
    EXPECT_EQ(m_Track->GetLapCount(car.Object()), 0);
}

TEST_F(SmallTrack, LostCarKeepsItsDistanceAndIsFoundAgainLater)
{
    Load();
    TestCar& car = AddCar(5);
    Drive(car, 5, Lap() + 40);
    const float before = m_Track->GetDistanceFromStart(car.Object());
    // 20 m below the road, the car is in no step. It keeps the lap and the distance it had when
    // last traced.
    Put(car, 40, -20);
    EXPECT_FALSE(m_Track->IsFindTargetOnRoad(car.Object()));
    EXPECT_EQ(m_Track->GetLapCount(car.Object()), 1);
    EXPECT_EQ(m_Track->GetDistanceFromStart(car.Object()), before);

    int frames = 0;
    // Each Put runs one frame. A lost car isn't found in the first of them but in the tenth; the
    // limit of 50 ends the loop if it never is.
    while (!m_Track->IsFindTargetOnRoad(car.Object()) && ++frames < 50)
        Put(car, 60);
    EXPECT_EQ(frames, 10);
    EXPECT_NEAR(m_Track->GetDistanceFromStart(car.Object()), Lap() + 60, 1);
}

TEST_F(SmallTrack, LooksAheadAndBackOverTheStartLine)
{
    Load();
    TestCar& car = AddCar(-10);
    const auto distanceFromRoadPoint = [&](const glm::vec3& point, float metres)
    { return glm::distance(point, m_Line.At(metres).centre); };
    for (const float metres : {0.0f, 3.0f, 10.0f, 25.0f, 200.0f})
    {
        EXPECT_LT(distanceFromRoadPoint(m_Track->GetForwardPosition(car.Object(), metres).position,
                                        metres - 10),
                  0.7f);
        EXPECT_LT(distanceFromRoadPoint(m_Track->GetBackwardPosition(car.Object(), metres).position,
                                        -10 - metres),
                  0.7f);
    }
    const game::ResetPoint reset = m_Track->GetCurrentResetPoint(car.Object());
    // A step is about 5 m long, so its start is at most that far behind the car.
    EXPECT_LT(distanceFromRoadPoint(reset.position, -10), 6)
        << "the reset point must be at the start of the step";
    EXPECT_LT(engine::AngleBetween(reset.rotation * engine::Forward, m_Line.At(-10).forward), 5);

    m_Track->MoveBackwardPosition(car.Object(), 20);
    EXPECT_LT(distanceFromRoadPoint(car.Object().Position(), -30), 0.7f);
}

TEST_F(SmallTrack, OffTrackCarsGetTheirOwnPositionAsResetPoint)
{
    Load();
    TestCar& car = AddCar(0);
    TestCar& stray = engine::SceneObject::Create("Stray").Add<TestCar>();
    stray.Object().SetPosition({0, 500, 0});
    m_Track->AddMovingTarget(stray.Object());
    // Runs a frame for both cars. That `car` is found below shows that tracing did run, so the
    // stray's null has another reason.
    Put(car, 10);
    EXPECT_EQ(m_Track->GetCurrentSeg(stray.Object()), nullptr);
    EXPECT_EQ(m_Track->GetCurrentResetPoint(stray.Object()).position, glm::vec3(0, 500, 0));
    EXPECT_EQ(m_Track->GetUpVector(stray.Object()), engine::Up);
    EXPECT_NE(m_Track->GetCurrentSeg(car.Object()), nullptr);
}

TEST_F(SmallTrack, MovesUntracedCarsAndIgnoresInvalidPositionCodes)
{
    Load();
    TestCar& car = engine::SceneObject::Create("Car").Add<TestCar>();
    m_Track->AddMovingTarget(car.Object());
    const track::RoadFrame frame = m_Line.At(200);
    // The car has not been traced yet. The 1 is its lap, which makes the distance a lap plus 200
    // m.
    m_Track->MovePosition(car.Object(), frame.centre + frame.up * 0.3f, 1, true, -1);
    m_World.RunFrame(1.0 / 60);
    EXPECT_NEAR(m_Track->GetDistanceFromStart(car.Object()), Lap() + 200, 1);

    m_Track->MovePosition(car.Object(), {0, 500, 0}, 1, true, game::PositionCode::Of(0, 1, 200));
    // No frame has run since the second move, so this is what MovePosition itself left behind.
    EXPECT_NEAR(m_Track->GetDistanceFromStart(car.Object()), Lap() + 200, 1);
    EXPECT_GT(m_Track->GetUpVector(car.Object()).y, 0.5f);
}

TEST_F(SmallTrack, StartsBehindTheLineFacingAlongTheRoad)
{
    Load();
    for (int slot = 0; slot < 6; ++slot)
    {
        const auto* point = engine::SceneObject::Find("@StartPoint" + std::to_string(slot));
        ASSERT_TRUE(point);
        // Lifted a little, since a point on the road's surface isn't inside a step. Without a car
        // there is no lap to count, so places behind the line give distances near the full lap.
        const float metres = m_Track->CalcDistanceFromStart(point->Position() + engine::Up * 0.1f);
        EXPECT_GT(metres, Lap() - 40);
        EXPECT_LT(engine::AngleBetween(point->ForwardDirection(), m_Line.At(metres).forward), 2);
    }
}

TEST_F(SmallTrack, LeadsDriversAlongTheLinesAndOverTheStartLine)
{
    Load();
    using Set = game::YxWayPointManager::SET;
    game::YxWayPointManager& lines = *game::YxGameGlobals::m_ScriptWPM;
    TestCar& car = AddCar(0);
    // 24 is just before the end of a 25 m segment; from the last two places, 20 m ahead is on or
    // beyond the start line.
    for (const float metres : {5.0f, 24.0f, Lap() - 20, Lap() - 5})
    {
        Put(car, metres);
        const game::YxRoadPlane& segment = *m_Track->GetCurrentSeg(car.Object());
        const auto ahead = [&](Set set)
        { return lines.GetForwardPosition(car, 20, segment, set, car.Object().Position()); };
        ASSERT_TRUE(ahead(Set::S_3));
        EXPECT_LT(glm::distance(ahead(Set::S_3)->position, m_Line.At(metres + 20).centre), 9);
        EXPECT_GT(glm::distance(ahead(Set::S_3)->position, car.Object().Position()), 12);
        EXPECT_GT(glm::distance(ahead(Set::S_2)->position, ahead(Set::S_4)->position), 1);
    }
    EXPECT_EQ(engine::SceneObject::Find("WP_Road_0_S_3")->ChildCount(), 0)
        << "the markers must be removed";
}

TEST_F(SmallTrack, RoadFacesUpAndFencesFaceIt)
{
    Load();
    for (const auto* collider : m_World.FindComponents<engine::MeshCollider>())
    {
        const engine::Triangles mesh = collider->GetTriangles();
        for (size_t i = 0; i < mesh.corners.size(); i += 3)
        {
            const auto vertex = [&](size_t which) { return mesh.points[mesh.corners[i + which]]; };
            // Only the sign of the product below counts, so the normal isn't normalised. The order
            // of the corners decides its direction.
            const glm::vec3 face = glm::cross(vertex(1) - vertex(0), vertex(2) - vertex(0));
            const glm::vec3 middle = (vertex(0) + vertex(1) + vertex(2)) / 3.0f;
            const auto foundStep = m_Track->IsTargetPositionInRoad(middle + engine::Up * 0.5f);
            ASSERT_TRUE(foundStep);
            // Sheets are the fences, which must face the middle of their step; other meshes are
            // road and must face up.
            const glm::vec3 toRoad =
                collider->sheet ? foundStep->segment->m_StepVector[foundStep->step] - middle
                                : engine::Up;
            EXPECT_GT(glm::dot(face, toRoad), 0);
        }
    }
}

TEST_F(SmallTrack, SurvivesMissingAndTruncatedTrackData)
{
    engine::LogCapture log;
    Load(
        [](const auto& segments)
        {
            // A segment of five steps needs 30 distances, six for each step, so seven are enough
            // for only one.
            segments[3]->m_ArrayDistance.resize(7);
            segments[5]->m_StepVector.resize(2);
            segments[7]->m_Initialized = false;
            segments[9]->Object().DestroyNow();
            segments[17]->ClearTrackData();    // a segment without a mesh, which isn't an error
            segments[17]->m_ArrayPosition.clear();
            segments[17]->m_ArrayNoramlVector.clear();
            segments[17]->m_Initialized = true;
        });
    // Names count from 1, so index 3 is Road-004.
    EXPECT_TRUE(log.Has("Not Initialized:Road-004"));
    EXPECT_TRUE(log.Has("Not Initialized:Road-006"));
    EXPECT_TRUE(log.Has("Not Initialized:Road-008"));
    EXPECT_EQ(log.Lines(), 4) << log.Text();

    TestCar& car = AddCar(5);
    Drive(car, 5, Lap() + 5);
    EXPECT_TRUE(m_Track->IsFindTargetOnRoad(car.Object()));
    for (float metres = 0; metres < 200; metres += 10)
    {
        const glm::vec3 ahead = m_Track->GetForwardPosition(car.Object(), metres).position;
        // 80 m is a little over three segments. Damaged ones may be skipped, but the position must
        // stay in the area.
        EXPECT_LT(glm::distance(ahead, m_Line.At(5 + metres).centre), 80);
        const glm::vec3 behind = m_Track->GetBackwardPosition(car.Object(), metres).position;
        EXPECT_LT(glm::distance(behind, m_Line.At(5 - metres).centre), 80);
    }
}

TEST_F(SmallTrack, LeadsDriversPastSegmentsThatAreMissing)
{
    engine::LogCapture log;
    Load(
        [](const auto& segments)
        {
            segments[9]->Object().DestroyNow();
            // The last segment borders on the start line, so the drivers' line has to bridge a gap
            // there as well.
            segments.back()->Object().DestroyNow();
        });
    int missing = 0;
    for (const auto& segment : m_Track->GetMainRoadInfo()->m_RoadPlanes)
    {
        // ++missing is never zero here, so it counts the gap without changing the condition.
        if (!segment && ++missing)
            continue;
        const auto* const point = game::YxGameGlobals::m_ScriptWPM->GetWayPointInPlane(
            0, game::YxWayPointManager::SET::S_3, *segment);
        ASSERT_TRUE(point) << segment->Object().Name();
        EXPECT_TRUE(segment->IsTargetPositionInRoad(point->position + engine::Up));
    }
    EXPECT_EQ(missing, 2);
}

TEST(Track, WithoutRoadsWarnsOnceAndReturnsZeroDistances)
{
    engine::World world;
    engine::LogCapture log;
    auto& track = engine::SceneObject::Create("Track").Add<game::YxTrackSystem>();
    auto& car = engine::SceneObject::Create("Car").Add<TestCar>();
    track.AddMovingTarget(car.Object());
    world.RunSeconds(0.1);
    // Several frames have run by now, and the warning came only once.
    EXPECT_EQ(log.Lines(), 1) << log.Text();
    EXPECT_EQ(track.GetDistanceFromStart(car.Object()), 0);
    EXPECT_EQ(track.GetLapDistance(), 0);
}

TEST(OrientedBoxes, OBBIntersection2DoublesTheSizeOfBothBoxes)
{
    // A size of 2 reaches 1 m from the middle, and 2 m when doubled. Two doubled boxes therefore
    // meet up to 4 m apart, where touching counts; undoubled ones reach only 2 m, so 3 is too far
    // for them.
    const game::OBB box(glm::vec3(0), engine::NoRotation, glm::vec3(2));
    const game::OBB near(glm::vec3(3, 0, 0), engine::NoRotation, glm::vec3(2));
    const game::OBB touching(glm::vec3(4, 0, 0), engine::NoRotation, glm::vec3(2));
    const game::OBB far(glm::vec3(4.1f, 0, 0), engine::NoRotation, glm::vec3(2));
    EXPECT_TRUE(game::OBB::OBBIntersection2(box, near));
    EXPECT_TRUE(game::OBB::OBBIntersection2(box, touching));
    EXPECT_FALSE(game::OBB::OBBIntersection2(box, far));
    EXPECT_FALSE(game::OBB::OBBIntersection(box, near));
}

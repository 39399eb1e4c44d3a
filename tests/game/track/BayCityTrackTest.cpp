// The shipped track J_02.
#include "tests/game/track/SmallTrack.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/render/Camera.h"
#include "game/core/motion/Speed.h"
#include "tools/track/Surfaces.h"

using Set = game::YxWayPointManager::SET;

// The simulated drivers never brake: at 40 m/s, they steer towards a point on their line, turning
// by at most 60 degrees per second.
TEST(BayCityTrack, KeepsComputerDriversOnTheRoad)
{
    engine::World world;
    engine::Content::SetFolder("content");
    engine::LogCapture log;
    world.LoadScene("J_02");
    world.RunSeconds(0.1);
    EXPECT_EQ(log.Text(), "");
    game::YxTrackSystem& track = *game::YxGameGlobals::m_ScriptTrackM;
    game::YxWayPointManager& lines = *game::YxGameGlobals::m_ScriptWPM;

    constexpr float speed = 40;
    constexpr float seconds = 1.0f / 60;
    // 40 m/s are 144 km/h, so the point is 15 + 20 * 144 / 115, about 40 m ahead.
    constexpr float lookAheadDistance = 15 + 20 * game::MPSToKPH(speed) / 115;
    for (const Set set : {Set::S_2, Set::S_3, Set::S_4})
    {
        // A new car for each line begins with no completed lap, which the loop below relies on.
        TestCar& car = engine::SceneObject::Create("Car").Add<TestCar>();
        engine::SceneObject& object = car.Object();
        const auto* start = engine::SceneObject::Find("@StartPoint0");
        object.SetPose(start->Position() + engine::Up * 0.1f, start->Rotation());
        track.AddMovingTarget(object);
        track.LocateCars();
        float nearest = engine::Infinity;
        while (track.GetLapCount(object) == 0)
        {
            // Leaves the test before the segment is used, because a car that has lost the road
            // would have none to steer by.
            ASSERT_TRUE(track.IsFindTargetOnRoad(object)) << track.GetDistanceFromStart(object);
            const game::YxRoadPlane& segment = *track.GetCurrentSeg(object);
            const auto aim =
                lines.GetForwardPosition(car, lookAheadDistance, segment, set, object.Position());
            ASSERT_TRUE(aim);
            const glm::vec3 up = track.GetUpVector(object);
            const float angle = engine::SignedAngle(object.ForwardDirection(),
                                                    aim->position - object.Position(), engine::Up);
            // One degree per frame. If the point lies 5 degrees to the side, the car turns by 1
            // degree now and by the rest in later frames, so it cuts or overshoots bends as a real
            // driver would.
            const float maxTurn = 60 * seconds;
            object.SetRotation(
                engine::AngleAxis(engine::Clamp(angle, -maxTurn, maxTurn), engine::Up) *
                object.Rotation());
            car.m_Velocity = object.ForwardDirection() * speed;
            // A straight step of 0.67 m, which can leave the surface on slopes and crests. The
            // position is therefore brought back to the road and then raised by 0.1 m, as at the
            // start.
            glm::vec3 position = object.Position() + car.m_Velocity * seconds;
            glm::vec3 normal = up;
            ASSERT_TRUE(track.CalcRoadPosition(position, normal));
            object.SetPosition(position + engine::Up * 0.1f);
            track.LocateCars();

            const game::YxMovingTarget& movingTarget = *track.GetMovingTarget(object);
            // The array holds m_NumberOfSplit points for each step, so the product is the index of
            // the step's first point: with 8 points per step, step 3 begins at 24.
            const glm::vec3& edge =
                segment.m_ArrayPosition[movingTarget.GetStepNumber() * segment.m_NumberOfSplit];
            // If the edge is 12 m from the step's point, 2 m of that lie beyond the fence and the
            // car is 3 m from its closest point, 7 m remain.
            const float metresToFence =
                glm::distance(edge, segment.m_StepVector[movingTarget.GetStepNumber()]) -
                track::RoadWidthBeyondFence - glm::distance(movingTarget.m_ClosestPoint, position);
            nearest = std::min(nearest, metresToFence);
        }
        // Measured from the middle of the kart, so 1 m leaves 0.2 m beside its half width of 0.8
        // m.
        EXPECT_GT(nearest, 1) << "a kart is 1.6 m wide; line S_" << static_cast<int>(set);
    }
}

// The film shows the track from above, then the player's kart in its slot. After that, the race
// camera takes over.
TEST(BayCityTrack, StartFlightEndsWhereTheRaceCameraTakesOver)
{
    engine::World world;
    engine::Content::SetFolder("content");
    world.LoadScene("J_02");
    world.RunFrame(1.0 / 60);
    // Plays a clip for 0.1 s longer than its length, so that the camera has reached its last pose.
    // The search includes inactive objects, so the camera is found even if it is switched off by
    // then.
    const auto finalPosition = [&](const std::string& object, const char* clip)
    {
        engine::SceneObject& film = *engine::SceneObject::Find(object);
        auto& player = *film.Get<engine::ClipPlayer>();
        player.Play(clip);
        world.RunSeconds(player.Length(clip) + 0.1f);
        return film.GetInSubtree<engine::Camera>(engine::Search::WithInactive)->Object().Position();
    };
    // Converts to the slot's own coordinates, so that one expected position fits all six slots,
    // wherever they are and whichever way they face.
    const auto relativeToStart = [](int slot, const glm::vec3& position) {
        return engine::SceneObject::Find("@StartPoint" + std::to_string(slot))
            ->PointToLocal(position);
    };
    // The flight must end within 25 m of the last slot, but more than 3 m above it.
    const glm::vec3 aboveGrid =
        relativeToStart(5, finalPosition("@StartPointRoot/Flight", "Camera_First4"));
    EXPECT_LT(glm::length(aboveGrid), 25);
    EXPECT_GT(aboveGrid.y, 3);
    for (int slot = 0; slot < 6; ++slot)
        for (const char* clip : {"Camera_New0", "Camera_New1"})
        {
            const std::string film = "@StartPointRoot/Slot" + std::to_string(slot);
            // Each film must end close to the position where the race camera takes over.
            EXPECT_LT(
                glm::distance(relativeToStart(slot, finalPosition(film, clip)), {0, 2, -5.8f}),
                1.5f)
                << clip << " in slot " << slot;
        }
}

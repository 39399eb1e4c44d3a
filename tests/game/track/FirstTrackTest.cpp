// J_02 as the game ships it.
#include "tests/game/track/SmallTrack.h"

#include "engine/content/Content.h"

using Set = game::YxWayPointManager::SET;

// Drivers never brake: at 40 m/s they turn toward a point on their line, at most 60 degrees a
// second.
TEST(FirstTrack, KeepsComputerDriversOnTheRoad)
{
    engine::World world;
    engine::Content::SetFolder(SOURCE_FOLDER "/content");
    engine::LogCapture log;
    world.LoadScene("J_02");
    world.RunSeconds(0.1);
    EXPECT_EQ(log.Text(), "");
    game::YxTrackSystem& track = *game::YxGameGlobals::m_ScriptTrackM;
    game::YxWayPointManager& lines = *game::YxGameGlobals::m_ScriptWPM;

    constexpr float speed = 40;
    constexpr float seconds = 1.0f / 60;
    // The factor 3.6 turns 40 m/s into 144 km/h, which gives a distance of about 40 m. It grows
    // with the speed, so a faster car would aim further ahead.
    constexpr float sight = 15 + 20 * speed * 3.6f / 115;
    for (const Set set : {Set::S_2, Set::S_3, Set::S_4})
    {
        TestCar& car = engine::SceneObject::Create("Car").Add<TestCar>();
        engine::SceneObject& object = car.Object();
        const auto* start = engine::SceneObject::Find("@StartPoint0");
        object.SetPose(start->Position() + engine::Up * 0.1f, start->Rotation());
        // The car must be registered before it is traced, and traced once before the loop asks for
        // its place on the road.
        track.AddMovingTarget(object);
        track.TraceCars();
        float nearest = engine::Infinity;
        while (track.GetLapCount(object) == 0)
        {
            ASSERT_TRUE(track.IsFindTargetOnRoad(object)) << track.GetDistanceFromStart(object);
            const game::YxRoadPlane& segment = *track.GetCurrentSeg(object);
            const auto aim = lines.GetForwardPosition(car, sight, segment, set, object.Position());
            ASSERT_TRUE(aim);
            const glm::vec3 up = track.GetUpVector(object);
            // The sign tells the side on which the point lies, so the clamped value can be used
            // directly as a rotation about the same axis.
            const float turn = engine::SignedAngle(object.ForwardDirection(),
                                                   aim->position - object.Position(), engine::Up);
            // At 60 steps per second, this is 1 degree per step; smaller errors are corrected
            // completely.
            const float most = 60 * seconds;
            object.SetRotation(engine::AngleAxis(engine::Clamp(turn, -most, most), engine::Up) *
                               object.Rotation());
            car.m_Velocity = object.ForwardDirection() * speed;
            glm::vec3 position = object.Position() + car.m_Velocity * seconds;
            glm::vec3 normal = up;
            ASSERT_TRUE(track.CalcRoadPosition(position, normal));
            object.SetPosition(position + engine::Up * 0.1f);
            // Traces the car again after its move, so that the lap count in the loop's condition
            // and the place below belong to the new position.
            track.TraceCars();

            const game::YxMovingTarget& place = *track.GetMovingTarget(object);
            const glm::vec3& edge =
                segment.m_ArrayPosition[place.GetStepNumber() * segment.m_NumberOfSplit];
            const float toFence = glm::distance(edge, segment.m_StepVector[place.GetStepNumber()]) -
                                  track::RoadBeyondFence -
                                  glm::distance(place.m_ClosestPoint, position);
            // Keeps the smallest distance of the lap, so a single close approach is enough to
            // fail.
            nearest = std::min(nearest, toFence);
        }
        // Half a kart is 0.8 m, which leaves 0.2 m to the fence. The value goes below 0 if the
        // car's middle is beyond it.
        EXPECT_GT(nearest, 1) << "a kart is 1.6 m wide; line S_" << static_cast<int>(set);
    }
}

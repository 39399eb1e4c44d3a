/*
 * Tests the difficult places of the track J_01: the gap, the gate of the automatic drive, the
 * slide and the wall ride. The first three tests place karts shortly before such a place, disturb
 * them by a slowdown, a stop or a flip, and then watch position and height while the race runs.
 * The last one moves no kart and only probes the fences with rays.
 */
#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/vehicle/items/ItemValues.h"
#include "tests/game/items/StagedRace.h"

using namespace engine;
using namespace game;

class IslandTrack : public StagedRace
{
protected:
    IslandTrack()
    {
        m_Settings.track = "J_01";
        // The player's kart has to drive by itself too, since the tests count on four karts moving
        // without input.
        m_Settings.isPlayerComputerDriven = true;
    }

    static void SlowLikeABanana(Car& car)
    {
        using Values = BananaValues;
        car.m_SlowDowns.StartSlowDown(CreateSlowDownParameter(0, Values::m_SlowdownPerSec,
                                                              Values::m_DurationDeAcceleration,
                                                              Values::m_SpeedOnSlowDown),
                                      true);
    }
};

// Karts that are slowed in the last metres before the gap may land short, but must soon get across.
TEST_F(IslandTrack, KartsSlowedBeforeTheGapStillCrossItWithoutFlyingTooHigh)
{
    constexpr float LandingDistance = 425;    // metres into the lap
    const float road = YxGameGlobals::m_ScriptTrackM->PointInLap(LandingDistance).position.y;
    for (float slowdownMetres = 238; slowdownMetres < 262; slowdownMetres += 2)
    {
        SCOPED_TRACE(slowdownMetres);
        // The offsets are -6, -2, 2 and 6, so the karts start next to each other and don't collide
        // at once.
        for (int slot = 0; slot < 4; ++slot)
            Put(Slot(slot), 215, -6 + 4.0f * float(slot));
        Run(0.1f);
        std::set<int> slowed, across;
        // Starts at the height of the road at the landing, so the limit below is measured from
        // there.
        float highest = road;
        const auto haveAllLanded = [&]
        {
            for (int slot = 0; slot < 4; ++slot)
            {
                Car& car = Slot(slot);
                // The set remembers who has been slowed. Without it the slowdown would start anew
                // in each frame after the mark.
                if (DistanceDriven(car) > slowdownMetres && slowed.insert(slot).second)
                    SlowLikeABanana(car);
                if (DistanceDriven(car) > LandingDistance)
                    across.insert(slot);
                highest = std::max(highest, car.BodyPosition().y);
            }
            return across.size() == 4;
        };
        EXPECT_TRUE(RunUntil(haveAllLanded, 11));
        EXPECT_LT(highest, road + 15);
    }
}

TEST_F(IslandTrack, KartsStoppedJustBeforeTheAutoDriveStillEnterIt)
{
    constexpr float GateDistance = 1077.5f;    // where a kart's nose touches the gate
    for (int slot = 0; slot < 4; ++slot)
    {
        // A quarter of a metre short of the gate, so the stop of one second ends with almost no
        // run-up left.
        Put(Slot(slot), GateDistance - 0.25f, -6 + 4.0f * float(slot));
        Slot(slot).m_Stops.CoroutineStop(1);
    }
    Run(5);
    for (int slot = 0; slot < 4; ++slot)
        EXPECT_GT(DistanceDriven(Slot(slot)), 1140);
}

// A kart that leaves the track's slide upside down is still pulled upwards, so it must be reset.
TEST_F(IslandTrack, KartsThatLeaveTheSlideUpsideDownAreReset)
{
    RemoveFromRace({1, 2, 3});
    Put(Player(), 930);
    Run(0.1f);
    const float road = Player().BodyPosition().y;
    // Lifts the kart by 16 m and rolls it by half a turn about its own forward axis. The forward
    // direction stays the same, so the velocity set next still points along the track.
    Player().Teleport(Player().BodyPosition() + Up * 16.0f,
                      Player().Object().Rotation() * AngleAxis(180, Forward));
    Player().SetVelocity(Player().Object().ForwardDirection() * 50.0f + Up * 15.0f);
    EXPECT_TRUE(RunUntil([&] { return Player().m_Stops->m_OnPhysicsDisable; }, 3));
    // Rising at 15 m/s against ordinary gravity of 9.8 m/s² would add about 11.5 m to the 16 m.
    // More than 30 m therefore shows that the kart was pulled upwards before the reset.
    EXPECT_GT(Player().BodyPosition().y, road + 30);
    // Gives the reset time to bring the kart back down to the road.
    Run(0.5f);
    EXPECT_NEAR(Player().BodyPosition().y, road, 3);
}

TEST_F(IslandTrack, WallRideHasHighFencesOnBothSides)
{
    for (float metres = 420; metres < 650; metres += 10)
    {
        const RoadPoint road = YxGameGlobals::m_ScriptTrackM->PointInLap(metres);
        // Derived from the road's own normal, because on the wall ride sideways is not horizontal.
        const glm::vec3 right = Normalise(glm::cross(road.normal, road.forward));
        for (const float side : {-1.0f, 1.0f})
            EXPECT_TRUE(Physics::Get().Raycast(road.position + road.normal * 5.0f, right * side, 15,
                                               FenceMask))
                << metres << " m, side " << side;
    }
}

/*
 * Disturbs four computer-driven karts just before two difficult places of the track J_01, a gap
 * and an automatic drive, and checks that they get past. The karts are placed side by side at a
 * given distance, then slowed or stopped, and the race runs until they are far enough or the time
 * is up. Progress is read as metres of the lap.
 */
#include "game/vehicle/items/ItemValues.h"
#include "tests/game/items/StagedRace.h"

using namespace engine;
using namespace game;

class IslandLeap : public StagedRace
{
protected:
    IslandLeap()
    {
        m_Settings.track = "J_01";
        m_Settings.isLeftToComputer = true;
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

// Whoever is slowed in the last metres before it comes down short.
TEST_F(IslandLeap, SlowedKartsAreSoonAcrossAndNeverFarAboveTheRoad)
{
    constexpr float Across = 425;    // metres of the lap
    const float road = YxGameGlobals::m_ScriptTrackM->PointInLap(Across).position.y;
    // Twelve runs, with the slowdown at 238, 240 and so on up to 260 m.
    for (float slowedAt = 238; slowedAt < 262; slowedAt += 2)
    {
        SCOPED_TRACE(slowedAt);
        for (int slot = 0; slot < 4; ++slot)
            Put(Slot(slot), 215, -6 + 4.0f * float(slot));
        Run(0.1f);
        std::set<int> slowed, across;
        float highest = road;
        const auto areAcross = [&]
        {
            for (int slot = 0; slot < 4; ++slot)
            {
                Car& car = Slot(slot);
                // insert succeeds only once per slot, so a kart is slowed when it first passes the
                // mark and never again in this run.
                if (MetresOf(car) > slowedAt && slowed.insert(slot).second)
                    SlowLikeABanana(car);
                if (MetresOf(car) > Across)
                    across.insert(slot);
                // Also records heights while others are still on their way, so the peak of the
                // leap isn't missed.
                highest = std::max(highest, car.BodyPosition().y);
            }
            return across.size() == 4;
        };
        EXPECT_TRUE(RunUntil(areAcross, 11));
        EXPECT_LT(highest, road + 15);
    }
}

TEST_F(IslandLeap, WhoIsStoppedRightBeforeTheAutoDriveIsPushedIntoIt)
{
    constexpr float Gate = 1077.5f;    // where the nose of a kart touches it
    for (int slot = 0; slot < 4; ++slot)
    {
        Put(Slot(slot), Gate - 0.25f, -6 + 4.0f * float(slot));
        Slot(slot).m_Stops.CoroutineStop(1);
    }
    Run(5);
    // This is 62.5 m beyond the gate, too far for a kart that is still waiting in front of it.
    for (int slot = 0; slot < 4; ++slot)
        EXPECT_GT(MetresOf(Slot(slot)), 1140);
}

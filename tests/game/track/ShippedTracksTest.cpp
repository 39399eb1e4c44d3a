/*
 * Runs whole races on each track that ShippedTracks() lists, with six drivers and no player. The
 * fixture starts an offline race with a fixed seed and steps the world in simulated time until the
 * game master reaches a state. The tests then read the race through YxGameGlobals, so StartRace
 * has to come first. They check that races finish, that the start lights show green, and that a
 * car set down near a segment's end gets away again.
 */
#include "bench/game/track/ShippedTracks.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/race/YxStartCountAnim.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <gtest/gtest.h>

#include <ranges>

using namespace engine;
using namespace game;

class ShippedTrack : public testing::TestWithParam<std::string>
{
protected:
    const YxGameMaster& StartRace(eGameMode mode, int laps)
    {
        Content::SetFolder("content");
        StartOfflineRace(m_World, {.track = GetParam(),
                                   .mode = mode,
                                   .laps = laps,
                                   .hasPlayer = false,
                                   .drivers = {1, 2, 3, 4, 5, 6},
                                   .isShown = false,
                                   .showsStartFilm = false,
                                   .seed = 1});
        m_World.RunSeconds(0.1);
        RunUntil(GameState::ON_GAME, 15);
        return static_cast<const YxGameMaster&>(*YxGameGlobals::m_ScriptGM);
    }
    // GameState values are compared by order, so a later state counts as reached too. Time passes
    // in whole seconds, and a state that is already reached costs none.
    bool RunUntil(GameState state, int seconds)
    {
        while (YxGameGlobals::m_ScriptGM->GetGameState() < state && seconds-- > 0)
            m_World.RunSeconds(1);
        return YxGameGlobals::m_ScriptGM->GetGameState() >= state;
    }

    World m_World;
};

TEST_P(ShippedTrack, RacesForSpeedAndWithItemsRunToTheRanking)
{
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::ITEMTEAM})
    {
        // Made anew for each mode and before StartRace, so messages from loading count as well.
        const LogCapture log;
        StartRace(mode, 1);
        EXPECT_TRUE(RunUntil(GameState::RECORD_TIME, 120));
        EXPECT_EQ(log.Text(), "");
    }
}

TEST_P(ShippedTrack, ItsLightsAreGreenFromTheStart)
{
    StartRace(eGameMode::SPEED, 1);
    const YxStartCountAnim* const lights = m_World.FindComponent<YxStartCountAnim>();
    ASSERT_TRUE(lights);
    const auto sides = lights->Object().GetAllInSubtree<ClipPlayer>();
    // Without this count, the loop below would pass when there is nothing to look at.
    EXPECT_EQ(sides.size(), 2u);
    for (const ClipPlayer* side : sides)
        EXPECT_NEAR(side->Object().FindBelow("Green")->LocalScale().y, 1, 0.01f);
}

// Resets six cars at a time, each on the last step of a segment.
TEST_P(ShippedTrack, CarThatIsResetAnywhereDrivesOn)
{
    const std::vector<YxVehicleRemoteController*> cars = StartRace(eGameMode::SPEED, 99).Cars();
    YxTrackSystem& track = *YxGameGlobals::m_ScriptTrackM;
    std::vector<const YxRoadPlane*> segments;
    for (const auto& road : track.m_Roads)
        for (const auto& segment : road->m_RoadPlanes)
            segments.push_back(segment.Get());

    // Rounds up: 50 segments and six cars give (50 + 5) / 6 = 9 rounds.
    const size_t rounds = (segments.size() + cars.size() - 1) / cars.size();
    for (size_t round = 0; round < rounds; ++round)
    {
        // With 50 segments and 9 rounds, car 1 takes segments 9 to 17 and car 5 takes 45 to 53,
        // where the modulo turns 50 to 53 into 0 to 3.
        const auto segmentOf = [&](size_t car)
        { return segments[(car * rounds + round) % segments.size()]; };
        const auto placeOf = [&](size_t car)
        { return segmentOf(car)->PointAt(segmentOf(car)->m_SegLength - 1); };
        for (size_t i = 0; i < cars.size(); ++i)
        {
            const RoadPoint roadPoint = placeOf(i);
            cars[i]->CancelAllDriveReset();
            cars[i]->Halt();
            // Lifts the car along the road's normal, not straight up, so that it also clears a
            // banked or upright road.
            cars[i]->Object().SetPose(roadPoint.position + roadPoint.normal * 0.2f,
                                      LookRotation(roadPoint.forward, roadPoint.normal));
        }
        m_World.RunSeconds(0.2);
        for (YxVehicleBase* car : cars)
            car->m_Respawn.ForceReset();

        const auto endDistanceOf = [&](size_t car)
        { return segmentOf(car)->m_CalcAccLen + segmentOf(car)->m_SegLength; };
        const auto isOnItsWay = [&](size_t car)
        {
            const float now = track.GetDistanceFromStartOnOneLap(cars[car]->Object());
            // Folds the difference into half a lap either way. On a lap of 1000 m, a car at 50
            // that left from 980 has -930, which becomes 70 and passes.
            return std::remainder(now - endDistanceOf(car), track.GetLapDistance()) > 60;
        };
        const auto all = std::views::iota(size_t(0), cars.size());
        // Waits up to 20 s, because some cars are reset to a point before a wall ride or a jump.
        for (int seconds = 0; seconds < 20 && !std::ranges::all_of(all, isOnItsWay); ++seconds)
            m_World.RunSeconds(1);
        for (const size_t i : all)
            EXPECT_TRUE(isOnItsWay(i)) << "from " << segmentOf(i)->Object().Name()
                                       << ", which ends at " << endDistanceOf(i);
    }
}

// The track's name becomes the test's name, so it may hold only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Each, ShippedTrack, testing::ValuesIn(ShippedTracks()),
                         [](const auto& info) { return info.param; });

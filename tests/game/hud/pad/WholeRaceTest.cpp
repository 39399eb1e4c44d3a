/*
 * Runs races to their end or for a fixed time, and checks what holds for a race as a whole:
 * restarting, the view at the result, cleaning up, and repeatability. Races are started through
 * the fixture or directly by StartOfflineRace, which allows rivals and a computer-driven player.
 */
#include "engine/tween/Tween.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/track/YxTrackSystem.h"
#include "tests/game/hud/pad/PadFixture.h"

using namespace engine;
using namespace game;

TEST_F(PadTest, EnterStartsAnotherRaceAfterTheResult)
{
    Race();
    TapKey(Key::Return);
    const Handle<YxGM> first = YxGameGlobals::m_ScriptGM;
    ASSERT_TRUE(Play(R"([ { "key": "O" }, { "shown": "Continue" } ])"));
    // Sets the lap count instead of driving the laps, so the race ends while the options are still
    // open. The result must then close them.
    YxGameGlobals::m_ScriptTrackM->SetLapCount(Car().Object(), 3);
    ASSERT_TRUE(Play(R"([ { "shown": "GameResultPopupUI", "timeout": 30 }, { "gone": "Continue" },
                          { "wait": 1 }, { "key": "Return" }, { "wait": 0.5 } ])"));
    EXPECT_FALSE(first);
    EXPECT_LT(YxGameGlobals::m_ScriptGM->GetGameState(), GameState::ON_GAME);
}

TEST_F(PadTest, RivalsNearThePlayersCarAreHiddenAtTheResult)
{
    StartOfflineRace(
        m_World, {.laps = 1, .isPlayerComputerDriven = true, .showsStartFilm = false, .seed = 1});
    ASSERT_TRUE(Play(R"([ { "shown": "GameResultPopupUI", "timeout": 90 } ])"));
    // Counts the player's own car too, at distance 0, so more than 1 at the end proves that at
    // least one rival was checked.
    int near = 0;
    for (const Handle<YxVehicleBase>& car : YxGameGlobals::m_ScriptGM->Vehicles())
    {
        if (Distance(car->BodyPosition(), Car().BodyPosition()) > 5)
            continue;
        ++near;
        EXPECT_EQ(car->Get<VehicleVisuals>()->IsFadedAway(), !car->IsVehicleLocal());
    }
    EXPECT_GT(near, 1);
}

TEST_F(PadTest, ShownRacesLeaveNothingBehind)
{
    std::vector<size_t> routines;
    for (int race = 0; race < 3; ++race)
    {
        Race();
        // Taken at the same moment of equal races, so the counts must match exactly. A routine
        // that outlived its race would make them grow.
        routines.push_back(m_World.Routines().Count());
        EXPECT_EQ(m_World.FindComponents<RacePad>().size(), 1u);
        EXPECT_EQ(FindTweens("AllDrift").size(), 1u);
    }
    EXPECT_EQ(routines[1], routines[0]);
    EXPECT_EQ(routines[2], routines[0]);
}

TEST_F(PadTest, RacesRunIdenticallyWithAndWithoutRendering)
{
    std::vector<glm::vec3> positions;
    for (const bool isShown : {false, true})
    {
        StartOfflineRace(m_World, {.isShown = isShown, .showsStartFilm = false, .seed = 7});
        m_World.RunSeconds(25);
        positions.push_back(Car().BodyPosition());
        positions.push_back(YxGameGlobals::m_ScriptGM->Vehicles().back()->BodyPosition());
    }
    // Entries 0 and 1 come from the race without rendering, 2 and 3 from the shown one. They are
    // compared exactly, because the same seed must give the same race.
    EXPECT_EQ(positions[2], positions[0]);
    EXPECT_EQ(positions[3], positions[1]);
}

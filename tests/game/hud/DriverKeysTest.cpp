/*
 * Runs offline races in a simulated world and checks how key presses reach the player's car, the
 * race flow and the HUD. Time passes only when a test runs frames or seconds, so a key change has
 * no effect until the next frame, and the waits decide which phase of the race a press meets. The
 * current car and game master are read from globals that a new race replaces. The fixture starts a
 * race without a picture and adds DriverKeys itself, while the last two tests build their own
 * world.
 */
#include "game/hud/DriverKeys.h"
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;

namespace
{
class DriverKeysTest : public testing::Test
{
protected:
    DriverKeysTest()
    {
        // The folder has to be set before the race starts and loads its content.
        Content::SetFolder(SOURCE_FOLDER "/content");
        StartOfflineRace(m_World, {.isShown = false, .isFilmed = false, .seed = 1});
        m_World.RunFrame(1.0 / 60);
        SceneObject::Create("Keys").Add<DriverKeys>();
    }

    // Runs one frame with the key down and one with it up, so that pressing the same key again
    // counts as a new press. Each call moves the race on by 1/30 s.
    void Press(Key key)
    {
        m_Input.SetKey(key, true);
        m_World.RunFrame(1.0 / 60);
        m_Input.SetKey(key, false);
        m_World.RunFrame(1.0 / 60);
    }
    bool HasStartBoost() const { return Car().m_Boosts.m_OnBoostState; }
    // Looks the car up at each call, so it follows a restarted race. The cast is unchecked: the
    // player's vehicle must really be of this type.
    YxVehicleRemoteController& Car() const
    {
        return static_cast<YxVehicleRemoteController&>(*YxGameGlobals::m_ScriptVL);
    }

    World m_World;
    // Declared after the world because it is constructed with it and must be destroyed before it.
    Input m_Input{m_World};
};
}    // namespace

TEST_F(DriverKeysTest, StartBoosterWorksOnlyInTheLastSecondOfTheCount)
{
    m_World.RunSeconds(1);
    Press(Key::Space);
    EXPECT_FALSE(HasStartBoost());
    // The second press comes at about 2.85 s: 1/60 from the constructor, 1, 2/60 for the first
    // press and 1.8. Half a second later the race has started.
    m_World.RunSeconds(1.8);
    Press(Key::Space);
    EXPECT_TRUE(HasStartBoost());
    m_World.RunSeconds(0.5);
    EXPECT_EQ(YxGameGlobals::m_ScriptGM->GetGameState(), GameState::ON_GAME);
    m_World.RunSeconds(2);
    EXPECT_FALSE(HasStartBoost());
    Press(Key::Space);    // nothing stored: no boost
    EXPECT_FALSE(HasStartBoost());
}

TEST_F(DriverKeysTest, EnterRacesAgainAfterTheRanking)
{
    m_World.RunSeconds(4);
    Press(Key::Return);
    const Handle<YxGM> first = YxGameGlobals::m_ScriptGM;
    // Sets the lap count directly, so the race ends without the car driving its laps.
    YxGameGlobals::m_ScriptTrackM->SetLapCount(Car().Object(), 3);
    m_World.RunSeconds(18);
    EXPECT_EQ(first->GetGameState(), GameState::RECORD_TIME);
    Press(Key::Return);
    // The handle turns false once its object is destroyed, which shows that Enter replaced the old
    // race instead of resetting it.
    EXPECT_FALSE(first);
    EXPECT_EQ(YxGameGlobals::m_ScriptGM->GetGameState(), GameState::CAMERA_TIME);
}

TEST_F(DriverKeysTest, ShownRacesLeaveNothingBehind)
{
    std::vector<size_t> routines;
    for (int race = 0; race < 3; ++race)
    {
        StartOfflineRace(m_World, {.seed = 1});
        m_World.RunSeconds(6);
        // Counted after the same six seconds in each race. A routine left over from each race
        // would make the count grow from one pass to the next.
        routines.push_back(m_World.Routines().Count());
        EXPECT_EQ(m_World.FindComponents<DriverKeys>().size(), 1u);
    }
    EXPECT_EQ(routines[1], routines[0]);
    EXPECT_EQ(routines[2], routines[0]);
}

TEST_F(DriverKeysTest, RacesEndAlikeWithAndWithoutPicture)
{
    std::vector<glm::vec3> places;
    for (const bool isShown : {false, true})
    {
        StartOfflineRace(m_World, {.isShown = isShown, .isFilmed = false, .seed = 7});
        m_World.RunSeconds(25);
        places.push_back(Car().BodyPosition());
        places.push_back(YxGameGlobals::m_ScriptGM->Vehicles().back()->BodyPosition());
    }
    // The positions must be exactly equal, not just close: drawing must not influence the
    // simulation. Entries 0 and 1 are from the hidden race, 2 and 3 from the shown one.
    EXPECT_EQ(places[2], places[0]);
    EXPECT_EQ(places[3], places[1]);
}

TEST_F(DriverKeysTest, ArrowsSteerAndShiftDrifts)
{
    m_World.RunSeconds(8);
    m_Input.SetKey(Key::Right, true);
    m_World.RunSeconds(0.2);
    EXPECT_EQ(Car().m_Drive.m_CurrentSteer, 1);
    // Right stays held during this press, and the drift has to last after Shift is released.
    Press(Key::LeftShift);
    m_World.RunSeconds(0.2);
    EXPECT_TRUE(Car().m_Drift.m_OnDriftState);
    m_Input.SetKey(Key::Right, false);
    m_World.RunSeconds(0.1);
    EXPECT_EQ(Car().m_Drive.m_CurrentSteer, 0);
}

TEST(ItemKeys, FireBothSlotsAndTheSkillOnlyAfterItsCoolTime)
{
    World world;
    Input input(world);
    Content::SetFolder(SOURCE_FOLDER "/content");
    StartOfflineRace(world, {.mode = eGameMode::ITEMTEAM, .isFilmed = false, .seed = 1});
    world.RunSeconds(5);
    const auto press = [&](Key key)
    {
        input.SetKey(key, true);
        world.RunFrame(1.0 / 60);
        input.SetKey(key, false);
        // Read one frame after the key went down: a press that was accepted is no longer due. The
        // 0.6 s that follow separate the presses but are too short for the skill's cool time.
        const bool wasTaken = !YxGameGlobals::m_ScriptVL->IsItemPressDue();
        world.RunSeconds(0.6);
        return wasTaken;
    };
    constexpr int Nitro = 6;
    YxVehicleBase& car = *YxGameGlobals::m_ScriptVL;
    car.AddRacingItem(Nitro);
    car.AddRacingItem(Nitro);
    EXPECT_TRUE(press(Key::X));
    // X used the second slot, so the first must still hold its item for Z.
    EXPECT_TRUE(car.GetRaceItemNum(0) && !car.GetRaceItemNum(1));
    EXPECT_TRUE(press(Key::Z));
    EXPECT_TRUE(press(Key::A));
    EXPECT_FALSE(press(Key::A));
}

TEST(PlainHud, KeepsTheSkillsCoolTimeOnTheRaceClock)
{
    World world;
    Content::SetFolder(SOURCE_FOLDER "/content");
    StartOfflineRace(world, {.isFilmed = false, .seed = 1});
    world.RunSeconds(4);
    auto& master = static_cast<YxGameMaster&>(*YxGameGlobals::m_ScriptGM);
    YxGameGlobals::Hud().SetCharSkillDuring(0, 2);
    master.m_Pause.OnForcedPause(true);
    world.RunSeconds(3);
    master.m_Pause.OnForcedPause(false);
    // The cool time is 2 s and the pause lasted 3, so counting the pause would make the skill
    // ready already. Only 1.8 s have counted here, and 2.2 s after the next wait.
    world.RunSeconds(1.8);
    EXPECT_FALSE(YxGameGlobals::Hud().OnSkillDuring(0));
    world.RunSeconds(0.4);
    EXPECT_TRUE(YxGameGlobals::Hud().OnSkillDuring(0));
}

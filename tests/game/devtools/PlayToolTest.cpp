/*
 * Drives the play tool, a small test track with six karts, through its own buttons and through
 * direct calls. Open() loads the scene and lets it run, Press() taps a button by its caption, and
 * Tool() and Local() then give access to the game master and the kart being steered. Time passes
 * only when a test runs the world, so the waits between presses are part of what is tested. Some
 * tests compare against a real race or a hand-made item table, and have to put shared state back
 * afterwards.
 */
#include "engine/input/ImmediateUi.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/HbItemDB.h"
#include "game/devtools/playtool/GMPlayTool.h"
#include "game/race/IngameScene.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "tests/game/script/ScriptFixture.h"
#include "tests/game/vehicle/MutableState.h"

using namespace game;
using engine::SceneObject;

namespace
{
// Strings the received states together, each followed by a space, so one comparison covers their
// order, repeats and gaps.
class StateWatcher : public engine::Component
{
    COMPONENT(StateWatcher, engine::Component)

public:
    void ChangeGameState(const std::string& state) { states += state + " "; }
    std::string states;
};
DESCRIBE(StateWatcher, ChangeGameState)

class PlayTool : public ScriptedTest
{
protected:
    void Open(double seconds = 3)
    {
        m_World.ReplaceScenes("PlayTool");
        m_World.RunSeconds(seconds);
    }
    // Looked up anew on each call, because Open() replaces the scene and with it the tool. Needs a
    // running play tool, as the pointer is not checked.
    static GMPlayTool& Tool() { return *GlobalsPlayTool::m_ScriptTool; }
    // The cast is unchecked: it holds only while the play tool's own kart is the local one, not
    // during a race.
    static HbVehiclePlayTool& Local()
    {
        return static_cast<HbVehiclePlayTool&>(*YxGameGlobals::m_ScriptVL);
    }
    // A failed ASSERT_TRUE leaves only this function; the calling test is marked as failed but
    // goes on.
    void Press(const std::string& caption)
    {
        ASSERT_TRUE(Play(R"([ { "press": ")" + caption + R"(" } ])"));
    }

    // Call it before Open() to hear the first states. The listener is kept across scenes, since
    // Open() would otherwise remove it with the old scene.
    const StateWatcher& Watch()
    {
        SceneObject& listenerObject = SceneObject::Create("Ears");
        m_World.KeepAcrossScenes(listenerObject);
        StateWatcher& watcher = listenerObject.Add<StateWatcher>();
        GameStateChanged.Subscribe(watcher, &StateWatcher::ChangeGameState);
        return watcher;
    }

    // The karts' positions after the first 600 physics steps of a race.
    std::vector<glm::vec3> PositionsAfterRace()
    {
        // With a fixed seed and no player, two calls in the same conditions give exactly equal
        // positions, which lets a test compare them without a tolerance.
        StartOfflineRace(
            m_World, {.hasPlayer = false, .isShown = false, .showsStartFilm = false, .seed = 1});
        for (int step = 0; step < 600; ++step)    // each frame runs exactly one physics step
            m_World.RunFrame(m_World.Time().PhysicsStep());
        std::vector<glm::vec3> positions;
        for (const auto& car : YxGameGlobals::m_ScriptGM->Vehicles())
            positions.push_back(car->BodyPosition());
        return positions;
    }

    const engine::LogCapture m_Log;
};
}    // namespace

TEST_F(PlayTool, GoesThroughItsStatesAndLetsSixKartsRollSideBySide)
{
    const StateWatcher& watcher = Watch();
    Open(60);
    EXPECT_EQ(watcher.states, "CAMERA_TIME WAITING START_COUNT ON_GAME ");

    const YxGM& master = Tool();
    ASSERT_EQ(master.CountVehicles(), 6);
    for (int slot = 0; slot < 6; ++slot)
    {
        const glm::vec3 position = master.GetVehicleFromPlayerSlotID(slot)->BodyPosition();
        // Lanes are 2 apart, so slot 3 belongs at x = -6. The tolerance of 0.3 is far less than a
        // lane, so karts that swap or drift over are noticed.
        EXPECT_NEAR(position.x, -2.0f * float(slot), 0.3f);
        EXPECT_EQ(position.y, 0);
        EXPECT_GT(position.z, 1500);
    }
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(PlayTool, ReportsItsKartsAndTrack)
{
    Open(0.05);
    std::vector<int> near;
    // The neighbours in slots 1 and 3 are one lane, 2 units, away. The next karts are 4 away, just
    // beyond 3.9, and the local kart itself is not reported.
    for (const YxVehicleBase* const car : Tool().GetVehiclesInRadius(Local(), 3.9f))
        near.push_back(car->m_PlayerSlot);
    EXPECT_EQ(near, (std::vector{1, 3}));
    EXPECT_EQ(Tool().GetCurrentTrackID(), 80200000);
    EXPECT_FALSE(GMPlayTool::IsPlayerPartsTrackStats(0, -1));
    // The item database has no part 123, and returns -1 as its type.
    EXPECT_TRUE(GMPlayTool::IsPlayerPartsTrackStats(123, -1));

    // A handle turns false once its object is gone, so it can still be tested after the object's
    // removal.
    const engine::Handle<SceneObject> boxes = SceneObject::Create("@LevelItemBox");
    Tool().DestroyItemBox();
    Tool().GetVehicleFromPlayerSlotID(5)->Object().Destroy();
    m_World.RunSeconds(0.05);
    EXPECT_FALSE(boxes);
    EXPECT_EQ(Tool().CountVehicles(), 5);

    YxRoomData& room =
        SceneObject::Create("Players").Add<YxPlayerManager>().CreateGameRoom(eGameMode::SPEED);
    // Takes slot 5, which became free when its kart was destroyed above, so the new kart can be
    // told by its nickname.
    room.AddRoomPlayer(YxRoomPlayer::Create(5, DqPlayerType::AI, {1, 1, 1, 0, 0}, 1, "Guest", 1,
                                            DqTeamColor::NONE));
    Tool().InstantiatePlayersByPlayerM();
    EXPECT_EQ(Tool().GetVehicleFromPlayerSlotID(5)->m_NickName, "Guest");
    // The room was given no track, so the ID changes from 80200000 to 0.
    EXPECT_EQ(Tool().GetCurrentTrackID(), 0);
}

TEST_F(PlayTool, SumsTheStatsOfAPlayersPartsWithoutThoseBelowZero)
{
    const std::filesystem::path content = engine::Content::Folder();
    engine::WriteFile(engine::PersistentFolder() / "assetbundleres_csv_itemdb/Parts.txt",
                      "Key\tf_MaxSpeed\tf_Acceleration\tf_Handling\tf_Turbo\n"
                      "0\t9\t9\t9\t9\n"
                      "11\t10\t2\t-3\t0.5\n"
                      "12\t5\t-1\t4\t1\n");
    // The item database reads from the content folder, so the folder is switched just for Load()
    // and put back before anything else needs it.
    engine::Content::SetFolder(engine::PersistentFolder());
    HbItemDB::Instance().Clear();
    HbItemDB::Instance().Load();
    engine::Content::SetFolder(content);

    const YxRoomPlayer player = YxRoomPlayer::Create(0, DqPlayerType::AI, {11, 12, 4711, 0, 0}, 1,
                                                     "Guest", 1, DqTeamColor::NONE);
    // Speed is 10 + 5 = 15 and turbo 0.5 + 1 = 1.5. Acceleration is 2, as the -1 is left out, and
    // handling is 4 without the -3. The unknown part 4711 adds nothing, nor do the empty places
    // with ID 0, although the table has a row of nines for it.
    EXPECT_EQ(GMPlayTool::SetWithoutNetworkPlayerStats(player),
              (GMPlayTool::Stats{15, 2, 4, 1.5f}));
    // The database outlives the test, so the made-up parts must not stay in it.
    HbItemDB::Instance().Clear();
}

TEST_F(PlayTool, EachBoosterButtonFiresItsOwnLevel)
{
    Open();
    // Not in rising order, so buttons that merely step up to the next level would fail.
    for (const auto& [button, type] : {std::pair("Booster 3", eBoostType::GAUGE_3),
                                       {"Booster 1", eBoostType::GAUGE_1},
                                       {"Booster 2", eBoostType::GAUGE_2}})
    {
        Press(button);
        for (const auto& car : Tool().Vehicles())
            EXPECT_TRUE(car->m_Boosts.HasBoostType(type)) << button;
        m_World.RunSeconds(8);
    }
}

TEST_F(PlayTool, ADriftEndsWithABoostOnlyIfItEarnedOne)
{
    const auto yaw = []
    {
        return engine::AngleBetween(Local().m_Chassis->m_MainRoot->ForwardDirection(),
                                    engine::Forward);
    };
    // Pairs of whether a boost was earned and the game mode. An earned boost is expected in both
    // modes, but an excellent drift is counted only in SPEED.
    for (const auto& [hasEarned, mode] :
         {std::pair(false, eGameMode::SPEED), {true, eGameMode::SPEED}, {true, eGameMode::ITEM}})
    {
        Open();
        // Has to follow Open(), which brings a new game master.
        YxGameGlobals::m_ScriptGM->SetGameMode(mode);
        Press("Drift");
        m_World.RunSeconds(1);
        EXPECT_GT(yaw(), 20);
        // Only the local kart drifts; the one in slot 0 drives straight on.
        EXPECT_FALSE(Tool().GetVehicleFromPlayerSlotID(0)->m_Drift->m_OnDriftState);
        // Sets the boost level directly, as if the drift had been long enough to earn it.
        if (hasEarned)
            MutableState(Local().m_Drift).m_DriftDashBoostLevel = 2;
        Press("Drift");
        m_World.RunSeconds(0.25);
        // The boost does not come with the press, but between 0.25 and 0.45 s after it.
        EXPECT_FALSE(Local().m_Boosts.CheckBooster(BOOST::DRIFT));
        m_World.RunSeconds(0.2);
        EXPECT_EQ(Local().m_Boosts.CheckBooster(BOOST::DRIFT), hasEarned);
        EXPECT_LT(yaw(), 2);
        // The bool compares as 0 or 1, so an earned drift in SPEED has to be counted exactly once.
        EXPECT_EQ(Local().m_Statistics->m_TotalExellentDriftCount,
                  hasEarned && mode == eGameMode::SPEED);
    }
}

TEST_F(PlayTool, BoostsAndDriftsLeaveEachKartInItsLane)
{
    ASSERT_TRUE(PlayFile("scripts/tools/play_tool.json"));
    for (const auto& car : Tool().Vehicles())
        EXPECT_NEAR(car->BodyPosition().x, -2.0f * float(car->m_PlayerSlot), 0.3f);
}

TEST_F(PlayTool, TheTimerShowsTheTimeSinceTheLastPress)
{
    // Lets the time pass first and looks afterwards.
    const auto showsAfter = [this](double seconds, const char* text)
    {
        m_World.RunSeconds(seconds);
        return engine::ImmediateUi::Shows(text);
    };
    Open();
    Press("Time Count");
    EXPECT_TRUE(showsAfter(1, "00:00"));
    Press("WindEffect 1");
    // The timer shows seconds and hundredths. Leaving out the last digit accepts 02:20 to 02:29,
    // which allows for the frames that the press itself takes. One second later 03:2 shows that
    // the reset was ignored, and after the stop the same text shows that time stands still.
    EXPECT_TRUE(showsAfter(2.25, "02:2"));
    Tool().Panel().ResetTimeCount();    // ignored while a kart is being timed
    EXPECT_TRUE(showsAfter(1, "03:2"));
    Tool().Panel().StopPlayToolTimeCount();
    EXPECT_TRUE(showsAfter(1, "03:2"));
    Tool().Panel().ResetTimeCount();
    EXPECT_TRUE(showsAfter(1, "00:00"));
    Tool().Panel().StartTimeCount(Local());
    EXPECT_TRUE(showsAfter(1.55, "01:5"));
}

TEST_F(PlayTool, LeavesNothingBehindThatChangesARace)
{
    const float step = m_World.Time().PhysicsStep();
    const std::vector<glm::vec3> before = PositionsAfterRace();
    Open();
    // The tool runs with a physics step of its own, so the step has to be restored on leaving.
    EXPECT_EQ(m_World.Time().PhysicsStep(), 0.015f);
    Press("Booster 3");
    const StateWatcher& watcher = Watch();
    m_World.ReplaceScenes("EffectPreview");
    m_World.RunSeconds(0.1);
    // The watcher itself survives the change of scene, but its subscription does not: leaving the
    // tool drops it, so this state reaches nobody.
    GameStateChanged.Send("ON_GAME");
    EXPECT_EQ(watcher.states, "");
    EXPECT_EQ(m_World.Time().PhysicsStep(), step);
    EXPECT_FALSE(YxGameGlobals::m_ScriptVL);
    // Exact equality: any leftover setting that touches the physics would shift at least one
    // position over 600 steps.
    EXPECT_EQ(PositionsAfterRace(), before);
}

TEST_F(PlayTool, GoesOnInAnEmptyScene)
{
    SceneObject::Create("Tool").Add<GMPlayTool>();
    m_World.RunSeconds(1);
    EXPECT_TRUE(Tool().IsGameState(GameState::ON_GAME));
    EXPECT_EQ(Tool().m_TotalDistance, -2);
    // One line each for track, start points and camera.
    EXPECT_EQ(m_Log.Lines(), 3) << m_Log.Text();
    Press("Booster 1");
}

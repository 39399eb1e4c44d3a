/*
 * Runs the developer tools' scenes mostly by script, with taps and waits given as JSON, and then
 * looks at the nodes, the shared game data and the log. The fixture's capture lasts for a whole
 * test, so line counts add up from step to step. Tests that change the content folder or fill
 * shared data also check or restore it, since both outlive the scene.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/render/Renderer.h"
#include "game/devtools/previews/SmallTests.h"
#include "game/devtools/showcase/TestActorManager.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "tests/game/script/ScriptFixture.h"

using namespace game;

class Tools : public ScriptedTest
{
protected:
    const engine::LogCapture m_Log;
};

TEST_F(Tools, EachScriptRunsItsToolWithoutLogMessages)
{
    for (const std::string name :
         {"play_tool", "showcase", "effect_preview", "reward", "chests", "chest_open"})
    {
        // Gives each script the same window, whatever size the one before left behind.
        engine::Screen::SetSize(1280, 720);
        EXPECT_TRUE(PlayFile("scripts/tools/" + name + ".json"));
        // The log is not emptied between scripts, so one message fails all later rounds too; the
        // first name reported is the one to look at.
        EXPECT_EQ(m_Log.Text(), "") << name;
    }
}

TEST_F(Tools, TheChestSceneRemovesItsTestDataAndSendsNoRequests)
{
    ASSERT_TRUE(Play(
        R"({ "scene": "UITestChests", "steps": [ { "tap": "Ready", "nth": 1 }, { "wait": 1 } ] })"));
    EXPECT_EQ(YxInventory::Get().GetChestInventory(eGameMode::SPEED),
              (YxInventory::ChestShelf{1, 2, 5, 0}));
    EXPECT_LE(m_Log.Lines(), 1) << m_Log.Text();
    // Leaving the scene is what removes the test chests from the inventory and the item data, both
    // of which are shared with the rest of the game.
    m_World.ReplaceScenes("EffectPreview");
    m_World.RunSeconds(0.1);
    EXPECT_TRUE(YxInventory::Get().GetInventoryItemList(eRESOURCE_INDEX::CHEST).empty());
    EXPECT_FALSE(YxDataManager::Get().GetItemData(eSHARE_INDEX::CHEST, 1));
}

TEST_F(Tools, MissingOrWrongTestDataIsLoggedOnce)
{
    namespace fs = std::filesystem;
    const fs::path content = engine::Content::Folder();
    // A copy with real folders but linked files. Removing or renaming an entry there changes only
    // the link, never the real content.
    const fs::path changed = engine::PersistentFolder() / "content";
    fs::create_directories(changed);
    // Link targets have to be absolute, as a relative one would be resolved from the folder of the
    // link. The iterator reports a folder before its contents, so the folder for each link already
    // exists.
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(fs::absolute(content)))
        if (const fs::path link = changed / entry.path().lexically_relative(fs::absolute(content));
            entry.is_directory())
            fs::create_directories(link);
        else
            fs::create_symlink(entry.path(), link);
    const fs::path data = changed / "Editor/DummyUIData";
    fs::remove(data / "GameResultRewardPopupUI.json");
    // Replaces the chest data by a file that exists and parses but describes coupons: the wrong
    // data, as opposed to the missing data above.
    fs::rename(data / "CouponPopupUI.json", data / "UserChestMenuUI.json");
    engine::Content::SetFolder(changed);

    EXPECT_TRUE(Play(R"({ "scene": "UITestReward", "steps": [ { "wait": 3 } ] })"));
    EXPECT_TRUE(m_Log.Has("has no reward data"));
    EXPECT_TRUE(
        Play(R"({ "scene": "UITestChests", "steps": [ { "shown": "UserChestMenuUI" } ] })"));
    EXPECT_TRUE(m_Log.Has("has no chests"));
    // One line for the missing file and one for the wrong one, although the scenes ran on after
    // them.
    EXPECT_EQ(m_Log.Lines(), 2) << m_Log.Text();
    engine::Content::SetFolder(content);
}

TEST_F(Tools, TheShowcaseKeepsASeatedDriverAndWorksAfterAnUnknownOne)
{
    ASSERT_TRUE(Play(
        R"({ "scene": "Showcase", "steps": [ { "tap": "Seat" }, { "tap": "Drivers/Row", "nth": 1 },
        { "tap": "SeatLater" }, { "tap": "Seat" } ] })"));
    // Seating another driver replaces the one in the cockpit instead of adding a second.
    EXPECT_EQ(Node("CockpitRoot").ChildCount(), 1u);

    TestActorManager& showcase = *m_World.FindComponent<TestActorManager>();
    showcase.LoadCharAni("4711");
    // Asking for an animation after the failed load must not log a second line.
    showcase.PlayCharAni("Stand");
    EXPECT_EQ(m_Log.Lines(), 1) << m_Log.Text();
    showcase.LoadCharAni("2");
    EXPECT_EQ(Node("CockpitRoot").ChildCount(), 1u);

    ASSERT_TRUE(Play(R"([ { "tap": "Seat" } ])"));
    showcase.LoadVehicleAni("47112");    // no such spoiler exists
    EXPECT_EQ(m_Log.Lines(), 2) << m_Log.Text();
    ASSERT_TRUE(Play(R"([ { "tap": "Seat" } ])"));
    // Hides the seat, which is looked up by name, so the taps have nowhere to put the driver.
    Node("CockpitRoot").SetName("Bench");
    ASSERT_TRUE(Play(R"([ { "tap": "Seat" }, { "tap": "Seat" } ])"));
    EXPECT_TRUE(m_Log.Has("has no CockpitRoot"));
}

TEST_F(Tools, TheEffectPreviewPlaysItsClipsAndAnimatesTheMask)
{
    ASSERT_TRUE(Play(R"({ "scene": "EffectPreview", "steps": [ { "wait": 2 } ] })"));
    engine::Renderer& masked = *Node("Masked").Get<engine::Renderer>();
    // The masked picture stays hidden until the effect is started.
    EXPECT_FALSE(masked.IsEnabled());
    EXPECT_TRUE(Node("FrameRate").Get<engine::Label>()->Text().ends_with("60"));

    ASSERT_TRUE(Play(R"([ { "tap": "PlayEffect" }, { "wait": 0.5 } ])"));
    EXPECT_TRUE(masked.IsEnabled());
    // The wide tolerance allows for the value being in motion while it is read.
    EXPECT_NEAR(masked.OwnMaterial()->GetFloat("_MaskPow"), 2, 0.4f);
    EXPECT_TRUE(Node("Halo").Get<engine::ClipPlayer>()->IsPlaying());
    EXPECT_TRUE(Node("Weather").Get<engine::ClipPlayer>()->IsPlaying());
}

TEST_F(Tools, TheFrameRateIsZeroUntilTimeHasPassed)
{
    engine::SceneObject& object = engine::SceneObject::Create("Rate");
    const engine::Label& label = object.Add<engine::Label>();
    object.Add<FPSDisplay>();
    // A frame of zero length gives no time to divide by; the display must show 00 instead of an
    // infinite rate.
    m_World.RunFrame(0);
    EXPECT_EQ(label.Text(), "00");
}

TEST_F(Tools, TheRelayTestLogsEverySecondWithoutAConnection)
{
    test& relayTest = engine::SceneObject::Create("Test").Add<test>();
    relayTest.Start(&test::CoroutineflatBufferTest);
    // Only this routine's handle is kept, as it has to end by itself: still running after 0.4 s,
    // over by 2.4 s.
    const engine::RoutineHandle once = relayTest.Start(&test::CoroutineUDPSyncTest);
    m_World.RunSeconds(0.4);
    EXPECT_TRUE(once.IsRunning());
    m_World.RunSeconds(2);
    EXPECT_TRUE(once.HasEnded());
    // The total of both routines over 2.4 s.
    EXPECT_EQ(m_Log.Lines(), 2);
    EXPECT_TRUE(m_Log.Has("IsConnectionUDP false"));
}

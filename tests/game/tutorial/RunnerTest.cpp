// Runs tutorial steps that the tests define, in an offline race.
#include "engine/base/Text.h"
#include "engine/widget/InterfaceCamera.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxCSVDataPool.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/tutorial/TutorialManager.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tests/game/script/ScriptFixture.h"

using namespace game;

// Each test writes its own rows into the game's tutorial table, starts them as a group and then
// looks at the race, the screen and the log.
class TutorialRunner : public ScriptedTest
{
protected:
    TutorialRunner()
    {
        StartOfflineRace(m_World,
                         {.mode = eGameMode::SPEED, .drivers = {}, .showsStartFilm = false});
        m_World.RunSeconds(5);
        // Runner() dereferences TutorialManager::instance, so the tests call it only after this
        // layout has been created.
        InstantiateLayout("UI_Prefabs/Tutorial/TutorialManager", YxUIMgr::Get()->Object());
    }

    // Runs tutorial steps that may pause the race. TIDs count from 1. The columns of each row:
    //     kind|targets|touch type|help|dialog|function|value
    void Run(const std::vector<std::string>& rows)
    {
        // Static, so the number keeps growing across the tests of one process. Each call gets a
        // group of its own, 102, then 104, and its steps don't mix with rows from earlier calls.
        static int s_Group = 100;
        s_Group += 2;
        YxCSVTutorilaInfo& table = YxCSVDataPool::Init().TutorialTable;
        std::string text;
        // The heading comes from the table's own columns, so the rows must supply a value for each
        // of them in that order.
        for (const TableColumn& column : table.Columns())
            (text += text.empty() ? "" : "|") += column.title;
        // In group 102, a first row of "1|Reset|2|Help_Frame|0|null|0" becomes
        // "1|102|0|10|4|true|1|Reset|2|Help_Frame|0|null|0". The bars turn into tabs afterwards,
        // so a value can't contain a bar.
        for (size_t i = 0; i < rows.size(); ++i)
            text += engine::Format("\n{0}|{1}|0|10|4|true|{2}", i + 1, s_Group, rows[i]);
        std::ranges::replace(text, '|', '\t');
        ASSERT_TRUE(table.RegisterData("rows", text + "\n"));
        Runner().StartTutorial(s_Group);
        // Lets the first step take hold before the test looks at it. Steps that end at once may
        // already be over by then.
        m_World.RunSeconds(0.1);
    }

    static TutorialManager& Runner() { return *TutorialManager::instance; }
    static bool IsPaused() { return YxGameGlobals::m_ScriptGM->IsPause(); }
    static bool IsDark() { return engine::SceneObject::Find("TutorialManager/Background"); }
    // A successful answer has really tapped the button, with the usual effect of doing so.
    bool CanTap(const std::string& name)
    {
        return Play(R"([ { "timeout": 0.2, "tap": ")" + name + R"(" } ])");
    }
};

TEST_F(TutorialRunner, ATouchStepWaitsForAllItsTargetsAndCoversEverythingElse)
{
    Run({"1|SteerLeft;SteerRight|2|Help_Frame;Help_Frame;Help_Frame|0|null|0"});
    EXPECT_TRUE(IsPaused());
    EXPECT_FALSE(CanTap("Reset"));
    EXPECT_FALSE(NoticeMessageUI::Get()->CanShowMsg());
    // Tapping the first target twice must not stand in for the second, and the key O must not open
    // the options while the step covers everything else.
    EXPECT_TRUE(
        Play(R"([ { "tap": "SteerLeft" }, { "tap": "SteerLeft" }, { "key": "O" }, { "wait": 0.3 },
                          { "gone": "IngameOptionPopupUI", "timeout": 0 } ])"));
    EXPECT_EQ(Runner().CurrentTID(), 1);
    // A key counts as well as a tap on the button, so this completes the second target.
    EXPECT_TRUE(Play(R"([ { "key": "Right" }, { "gone": "Hand" } ])"));
    EXPECT_FALSE(IsPaused());
    EXPECT_FALSE(TutorialManager::IsTutorial());
    EXPECT_TRUE(NoticeMessageUI::Get()->CanShowMsg());

    // The next step highlights only its own target, and reuses the help panels.
    Run({"1|Reset|2|Help_Frame|0|null|0"});
    EXPECT_FALSE(CanTap("SteerLeft"));
    EXPECT_FALSE(NoticeMessageUI::Get()->CanShowMsg());
    // Hidden panels are counted too, so a further copy made for this step would show up here.
    EXPECT_EQ(YxUIMgr::Get()
                  ->Object()
                  .GetAllInSubtree<TutorialHelpPrefab>(engine::Search::WithInactive)
                  .size(),
              4u);
}

// Players may already be steering when they close the text that tells them to.
TEST_F(TutorialRunner, SteeringThatIsHeldAlreadyCountsButADriftMustBegin)
{
    using engine::Key;
    // Time passes after each change, so the runner sees every press and release separately.
    const auto set = [&](Key key, bool isDown)
    {
        m_Input.SetKey(key, isDown);
        m_World.RunSeconds(0.1);
    };
    set(Key::Left, true);
    set(Key::LeftShift, true);
    Run({"1|SteerLeft;DriftButtons|2|Help_Frame;Help_Frame|0|null|0"});
    // The steering held from before is accepted, but the drift button was already down when the
    // step began, so the step still waits.
    EXPECT_EQ(Runner().CurrentTID(), 1);
    set(Key::LeftShift, false);
    set(Key::LeftShift, true);
    EXPECT_FALSE(TutorialManager::IsTutorial());
    set(Key::Left, false);

    // Here the key goes down during the dialog, and the steering step that follows must accept it
    // as soon as it starts.
    Run({"2|null|0|null|12|null|0", "1|SteerLeft|2|Help_Frame|0|null|0"});
    set(Key::Left, true);
    // Each of the two lines takes a tap to complete its typing and another to go on.
    EXPECT_TRUE(Play(R"([ { "tap": "BackGround" }, { "tap": "Next" }, { "tap": "BackGround" },
                          { "tap": "Next" }, { "gone": "Text" }, { "wait": 0.1 } ])"));
    EXPECT_FALSE(TutorialManager::IsTutorial());
}

TEST_F(TutorialRunner, TheFrameRoundATargetStaysOnTheScreen)
{
    Run({"2|@UIIngame|0|Help_Frame|12|null|0"});    // the target is as large as the screen
    for (int i = 0; i < 12; ++i)                    // checks several sizes of the pulsating frame
    {
        m_World.RunSeconds(0.1);
        const engine::Rect frame =
            *engine::ScreenRectOf(*engine::SceneObject::Find("Help_Frame/Frame"));
        // All four comparisons are strict, so the frame may not even touch the edge of the screen.
        EXPECT_GT(frame.x, 0);
        EXPECT_GT(frame.y, 0);
        EXPECT_LT(frame.y + frame.height, engine::Screen::Height());
        EXPECT_LT(frame.x + frame.width, engine::Screen::Width());
    }
}

TEST_F(TutorialRunner, ThePublisherHearsOfEachStep)
{
    // Writes each call as one line, the method followed by its arguments. The text belongs to the
    // test, so it can still be read after LogManager has given up this object.
    struct Sdk : PublisherSdk
    {
        explicit Sdk(std::string& calls) : calls(calls) {}
        void Call(std::string_view method, std::span<const engine::Value> arguments) override
        {
            calls += method;
            for (const engine::Value& argument : arguments)
                calls += " " + argument.Get<std::string>();
            calls += "\n";
        }
        std::string& calls;
    };
    std::string calls;
    LogManager::Get().SetSdk(std::make_unique<Sdk>(calls));
    LogManager::Get().SetSdkSwitch(true);
    // The first step ends at once and the second stays, so the third isn't reached and must not be
    // reported.
    Run({"3|null|0|null|0|null|0", "6|null|0|null|0|null|0", "3|null|0|null|0|null|0"});
    // LogManager is shared with other tests and its Sdk refers to a local string, so both are
    // taken back before the test ends.
    LogManager::Get().SetSdkSwitch(false);
    LogManager::Get().SetSdk(nullptr);
    EXPECT_EQ(calls, "SendCustom E_TUTORIAL_STEP 1\nSendCustom E_TUTORIAL_STEP 2\n");
}

TEST_F(TutorialRunner, DisabledButtonWorksAgainFromTheGivenStep)
{
    // Reset is switched off until step 3. Step 2 waits for one second, during which the first tap
    // must fail; after it, step 3 passes at once and step 4 holds long enough for the second tap.
    Run({"7|Reset|0|null|0|null|3", "3|null|0|null|0|null|1", "3|null|0|null|0|null|0",
         "3|null|0|null|0|null|9"});
    EXPECT_FALSE(CanTap("Reset"));
    m_World.RunSeconds(1);    // the steps wait in real time, because the race is paused
    EXPECT_EQ(Runner().CurrentTID(), 4);
    EXPECT_TRUE(CanTap("Reset"));
}

TEST_F(TutorialRunner, NobodyIsAskedToPressAButtonThatIsSwitchedOff)
{
    const engine::LogCapture log;
    // Step 1 switches Reset off until step 9, so step 2 asks for a button that can't be pressed.
    // It must be logged and passed over, or the race would stay paused for good.
    Run({"7|Reset|0|null|0|null|9", "1|Reset|2|Help_Frame|0|null|0"});
    EXPECT_TRUE(log.Has("step 2 "));
    EXPECT_FALSE(IsPaused());
    EXPECT_TRUE(CanTap("Reset"));    // usable again once the tutorial has ended
}

TEST_F(TutorialRunner, DialogShowsEveryLineAndATapCompletesTheTyping)
{
    Run({"2|null|0|null|12|null|0"});
    // Next is missing while a line is being typed. The first tap must show the whole line within
    // 0.1 seconds instead of skipping it, and Return closes the second line as a tap would.
    EXPECT_TRUE(Play(R"([ { "gone": "Next", "timeout": 0 }, { "tap": "BackGround" },
        { "shown": "Text", "textKey": "Tutorial_Welcome", "timeout": 0.1 }, { "tap": "Next" },
        { "shown": "Text", "textKey": "Tutorial_FirstLap" }, { "key": "Return" }, { "gone": "Text" }, { "wait": 0.05 } ])"));
    EXPECT_FALSE(IsPaused());
    EXPECT_FALSE(IsDark());
}

TEST_F(TutorialRunner, ABadRowIsLoggedAndSkippedAndEverythingIsRestored)
{
    // Each row fails for a reason of its own. Some are partly right, such as "Reset;Nowhere" with
    // one target that exists, so whatever was already set up for the good part has to be undone.
    for (const char* const row :
         {"5|null|0|null|0|OnDestroy|0", "2|Reset|0|Help_Frame|4711|null|0",
          "2|Nowhere|0|null|11|null|0", "1|Reset|2|Help_Nothing|0|null|0",
          "1|Reset|2|../ToolTip|0|null|0", "1|Reset|2|TutorialManager|0|null|0",
          "1|Reset;Nowhere|2|null|0|null|0", "1|Reset;Speed|2|null|0|null|0",
          "1|Reset|0|null|0|null|0", "1|Item1|2|null|0|null|0", "7|Reset;Speed|0|null|0|null|9"})
    {
        SCOPED_TRACE(row);
        const engine::LogCapture log;
        // The second row stays current until something ends it, so a TID of 2 shows that the bad
        // row was skipped and the tutorial went on.
        Run({row, "6|null|0|null|0|null|0"});
        EXPECT_EQ(Runner().CurrentTID(), 2);
        EXPECT_EQ(log.Lines(), 1) << log.Text();
        EXPECT_TRUE(log.Has("step 1 "));
        EXPECT_FALSE(IsPaused());
        EXPECT_FALSE(IsDark());
        EXPECT_TRUE(CanTap("SteerLeft"));
        // A current row of kind 4 gives false here, as RowsOfAFinishedRaceAreSkipped shows.
        EXPECT_TRUE(Runner().CheckingEvent());
    }
}

// The tutorial frees a kart that faces the fence, or it would bounce off the fence for minutes.
TEST_F(TutorialRunner, AnIdlePlayerAdvancesEvenWhenFacingTheFence)
{
    YxVehicleBase& car = *YxGameGlobals::GetVehicleLOCAL();
    const auto faceTheFence = [&]
    {
        // Both halves of the test start from this same pose. The short run lets the distance to
        // the goal catch up with the new position before it is read.
        car.Object().SetPose({-8.5f, 8.7f, 144}, {1, 0, 0, 0});
        m_World.RunSeconds(0.2);
        return car.m_Progress->m_DistanceToGoal;
    };
    const float distanceWithoutTutorial = faceTheFence();
    m_World.RunSeconds(10);
    EXPECT_NEAR(car.m_Progress->m_DistanceToGoal, distanceWithoutTutorial, 5)
        << "without a tutorial, the kart stays at the fence";

    Run({"4|null|0|null|0|null|0"});
    const float distanceInTutorial = faceTheFence();
    m_World.RunSeconds(10);
    // The distance must shrink by more than 30 in the same ten seconds that changed it by less
    // than 5 without a tutorial.
    EXPECT_LT(car.m_Progress->m_DistanceToGoal, distanceInTutorial - 30);
}

TEST_F(TutorialRunner, RowsOfAFinishedRaceAreSkipped)
{
    const engine::LogCapture log;
    Run({"4|null|0|null|0|null|0", "6|null|0|null|0|null|0"});
    EXPECT_FALSE(Runner().CheckingEvent());
    EXPECT_TRUE(TutorialManager::IsTutorial());
    // Ends the race without driving it, while the first row is still waiting.
    m_World.FindComponent<YxGameMaster>()->SetNextState(GameState::GOAL_IN);
    m_World.RunSeconds(0.1);
    EXPECT_FALSE(TutorialManager::IsTutorial());
    // One line for each of the two rows, as the second can't be carried out after the race either.
    EXPECT_EQ(log.Lines(), 2) << log.Text();
}

// Plays the shipped tutorial in the complete game, as players who follow the pointing hand without
// reading anything.
#include "engine/math/Random.h"
#include "engine/widget/InterfaceCamera.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/net/login/YxLogin.h"
#include "game/screens/ServerWait.h"
#include "game/settings/YxOptions.h"
#include "game/tutorial/TutorialManager.h"
#include "game/ui/YxUIMgr.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tests/game/scenes/WholeGame.h"

using namespace game;
using engine::Key;
using engine::SceneObject;

namespace
{
// The order matters: CompleteTheTutorial expects every lesson to be carried out by the habits up
// to ResetsBeforeLessons. A new habit that can waste a press belongs after that one.
enum class Habit
{
    None,    // steers only when the tutorial asks for it
    HugsLeftFence,
    HugsRightFence,
    PressesOneByOne,    // never presses two buttons at the same time
    ResetsBeforeLessons,
    TurnsRound,
    Resets,
    TapsEverything,
    PressesBack,
    LooksElsewhere    // keeps switching apps, and closes the options popup that this opens
};

// The list of pupils at INSTANTIATE_TEST_SUITE_P fills these fields by position, so a new field
// goes at the end, with a default.
struct Pupil
{
    const char* name;
    Habit habit;
    KeyPad pad = KeyPad::Type1;
    LayoutType layout = LayoutType::Right;
    BoosterType booster = BoosterType::Manual;
    // If set, the pupil races with a game pad and drifts with this trigger.
    std::optional<Key> trigger = {};

    // GoogleTest builds the test's name from this output, so the names in the parameter list must
    // be unique and consist of letters, digits and underscores.
    friend std::ostream& operator<<(std::ostream& out, const Pupil& pupil)
    {
        return out << pupil.name;
    }
};

// The expected effects of the presses that these help panels ask for.
using Car = const YxVehicleBase&;
// Watch looks up each key as the name of a scene object and cuts off its first five characters,
// "Help_", to get the word for m_FollowedPanels. Panels that aren't listed here are followed but
// leave no record. For an item, the effect is that both slots are empty.
const std::map<std::string, bool (*)(Car)> Effects{
    {"Help_Start", [](Car car) { return car.m_Boosts.CheckBooster(BOOST::START); }},
    {"Help_Drift",
     [](Car car) { return car.m_Drift->m_DriftDirectionFirst != DRIFT_DIRECTION::NONE; }},
    {"Help_Moment", [](Car car) { return car.m_Boosts.CheckBooster(BOOST::DRIFT); }},
    {"Help_Nitro", [](Car car) { return car.m_Boosts.CheckBooster(BOOST::GAUGE); }},
    {"Help_Reset", [](Car car) { return car.IsRoutineRunning("CoroutineReset"); }},
    {"Help_Item",
     [](Car car) { return !car.m_Slots.GetRaceItemNum(0) && !car.m_Slots.GetRaceItemNum(1); }},
    {"Help_Skill", [](Car car) { return !YxCharSkills::Of(&car)->OnSkillDuring(0); }}};

class Tutorial : public WholeGame
{
protected:
    Tutorial() { m_Settings = {"has_tutorial=true"}; }

    static int32_t Step() { return TutorialManager::instance->CurrentTID(); }

    void Follow(const Pupil& pupil, const std::function<bool()>& isDone)
    {
        // 60 * 60 * 12 is 43,200 frames, or twelve minutes of game time.
        constexpr int MaxFrames = 60 * 60 * 12;
        for (int frame = 0; !isDone(); ++frame)
        {
            // A failed ASSERT leaves only this function, so the calling test goes on with its next
            // line.
            ASSERT_LT(frame, MaxFrames) << "stuck at step " << Step();
            const bool isRacing = YxGameGlobals::m_ScriptGM && !Scenes().IsChangingScene();
            // Presses begin at frames 0, 8, 16 and so on and end four frames later. The game thus
            // sees each one held for four frames and then released for four, which makes the next
            // a new press.
            if (frame % 8 == 0)
                Act(pupil, isRacing, frame);
            else if (frame % 8 == 4)
                LetGo();
            // Input is set before the frame, so that this frame already reacts to it, and the car
            // is watched afterwards, when the effects can be seen.
            m_World.RunFrame(1.0 / 60);
            if (const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL(); car && isRacing)
                Watch(*car, frame);
            else
                std::this_thread::sleep_for(m_FramePause);
        }
        // The condition may be met in the middle of a press, so fingers and recorded keys are
        // lifted here before the test continues.
        LetGo();
    }

    const engine::LogCapture m_Log;
    // The instructions that the player has carried out, such as "Start Drift ".
    std::string m_FollowedPanels;

private:
    // Turns the disappearance of a panel into a record of whether its press worked. While a panel
    // is shown, its frame number is refreshed; once it has gone, the entry is taken out of the map
    // and the car is examined. An entry that succeeds isn't put back, so each showing counts at
    // most once.
    void Watch(const YxVehicleBase& car, int frame)
    {
        // An effect may start some frames after the panel has closed, so an entry without effect
        // is put back for a while, with its old frame number. For a panel last shown at frame 100,
        // the car is examined from frame 101 up to 110, after which the panel is forgotten.
        constexpr int FramesToTakeEffect = 10;
        for (const auto& [panel, hasTakenEffect] : Effects)
            if (SceneObject::Find(panel))
                m_LastShownFrames[panel] = frame;
            else if (const auto asked = m_LastShownFrames.extract(panel);
                     asked && hasTakenEffect(car))
                m_FollowedPanels += panel.substr(5) + " ";
            else if (asked && frame - asked.mapped() < FramesToTakeEffect)
                m_LastShownFrames[panel] = asked.mapped();
        // In the lessons, the shield only ends when it blocks the thunder.
        if (std::exchange(m_WasGuarded, car.m_Effects.IsGuardPattern()) &&
            !car.m_Effects.IsGuardPattern())
            m_FollowedPanels += "Blocked ";
    }

    // The count also serves as the finger's number: three touches use 1, 2 and 3, and LetGo ends
    // 3, 2 and 1.
    void Touch(const glm::vec2& pixel) { m_Input.BeginTouch(++m_FingerCount, pixel); }
    void Press(Key key) { m_Input.SetKey(m_Keys.emplace_back(key), true); }
    // Releases what Touch and Press have recorded. The steering keys that Misbehave sets directly
    // aren't among them, so they stay down between two presses.
    void LetGo()
    {
        for (; m_FingerCount > 0; --m_FingerCount)
            m_Input.EndTouch(m_FingerCount);
        for (const Key key : std::exchange(m_Keys, {}))
            m_Input.SetKey(key, false);
    }

    // Makes one round of presses: the first case that fits decides, from game pad over dialog to
    // hands, and the habit then adds its own input. A pupil who presses one by one takes the hands
    // in turn: with two hands, frames 0 and 16 press the first, and frame 8 the second. A pupil
    // with a game pad uses touches outside a race.
    void Act(const Pupil& pupil, bool isRacing, int frame)
    {
        // Hidden hands are left out, so the list holds the places where the tutorial asks for a
        // press at this moment.
        std::vector<glm::vec2> hands;
        for (const SceneObject* const node :
             YxUIMgr::Get()->Object().Subtree(engine::Search::ActiveOnly))
            if (node->Name() == "Tutorial_Hand")
                hands.push_back(engine::InterfaceCamera::Showing(*node)->ToPixels(*node).origin);
        // A dialog takes precedence over the hands; the tap goes to the middle of the 1280 by 720
        // screen.
        const bool isDialogOpen =
            SceneObject::Find("BackGround") || SceneObject::Find("rewardGetViewTouch");

        // With a game pad, keeps tapping its A button, which acts as Space, even in the countdown.
        // While a hand points at something, taps other buttons, too.
        if (pupil.trigger && isRacing)
            for (const Key key : hands.empty()
                                     ? std::vector{Key::Space}
                                     : std::vector{Key::Space, Key::Left, Key::Right,
                                                   *pupil.trigger, Key::V, Key::R, Key::Z, Key::A})
                Press(key);
        else if (isDialogOpen)
            Touch({640, 360});
        else if (pupil.habit == Habit::PressesOneByOne && !hands.empty())
            Touch(hands[size_t(frame) / 8 % hands.size()]);
        else
            std::ranges::for_each(hands, [this](const glm::vec2& hand) { Touch(hand); });
        // The flag is false while a hand is shown, so the habits that steer let go of their key as
        // soon as a lesson asks for something.
        Misbehave(pupil.habit, hands.empty() && isRacing, frame);
    }

    // Whether a lesson is about to pause the race.
    bool IsLessonNear(int frame)
    {
        constexpr int ResetFrames = 16;    // how many frames a reset holds the kart
        // Notes the frame at which a new step is first seen. That is a multiple of 8, because Act
        // runs only on those.
        if (std::exchange(m_LastStep, Step()) != Step())
            m_StepStartFrame = frame;
        const auto& rows = YxCSVDataPool::Init().TutorialTable.data();
        const auto row = std::ranges::find(rows, Step(), &TutorialRow::TID);
        // A step that waits 3 seconds ends after 180 frames. The kart must still be held by its
        // reset then, so the answer becomes true after more than 164 frames, which Act first sees
        // at 168. Other kinds of step, waits of up to one second and steps without a row give
        // false.
        return row != rows.end() && eTutorialType(row->PlayType) == eTutorialType::Wait &&
               row->Value > 1 && float(frame - m_StepStartFrame) > row->Value * 60 - ResetFrames;
    }

    // How many degrees the kart points towards that side of the road.
    static float DegreesTowards(Key side)
    {
        const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
        // The angle is positive to the right of the driving direction, so it is negated for the
        // left: a kart that points 10 degrees to the right gives 10 for Right and -10 for Left.
        // Without a car the result is zero.
        const float right = car ? engine::SignedAngle(car->m_Progress->m_DriveDirection,
                                                      car->Object().ForwardDirection(), engine::Up)
                                : 0;
        return side == Key::Right ? right : -right;
    }

    // Adds the habit's input to the presses of this round. It is called every eighth frame, so a
    // limit on the frame number is met to within 8 frames: steering for the turn lasts from about
    // frame 1360 to 1500, a little over two seconds in every 25.
    void Misbehave(Habit habit, bool isDriving, int frame)
    {
        const Key side = habit == Habit::HugsRightFence ? Key::Right : Key::Left;
        // Steers until the kart points 15 degrees towards the fence, then lets go until the angle
        // has shrunk again. This keeps it against the fence without turning it round.
        if (habit == Habit::HugsLeftFence || habit == Habit::HugsRightFence)
            m_Input.SetKey(side, isDriving && DegreesTowards(side) < 15);
        // Now and then, steers to one side for long enough to turn the kart round.
        if (habit == Habit::TurnsRound)
            m_Input.SetKey(side, isDriving && frame % 1500 > 1360);
        // Every four seconds. The interval has to be a multiple of 8, or some rounds would be
        // missed because Act doesn't run on that frame.
        if (habit == Habit::Resets && frame % 240 == 0)
            Press(Key::R);
        if (habit == Habit::ResetsBeforeLessons && IsLessonNear(frame))
            Press(Key::R);
        if (habit == Habit::PressesBack && TutorialManager::IsTutorial())
            Press(Key::Escape);
        if (habit == Habit::LooksElsewhere && frame % 240 == 0)
        {
            // Leaves the app and comes back without a frame in between.
            m_World.NotifyApplicationPause(true);
            m_World.NotifyApplicationPause(false, 5);
        }
        // Checked in every round, not just after switching apps, so the popup is closed whenever
        // it turns up.
        if (habit == Habit::LooksElsewhere)
            if (const SceneObject* const options = SceneObject::Find("IngameOptionPopupUI"))
                Touch(engine::CentreOf(*engine::ScreenRectOf(*options->FindBelow("Continue"))));
        // These four fingers come on top of those on the hands, so the right buttons are pressed
        // along with random ones.
        for (int finger = 0; habit == Habit::TapsEverything && finger < 4; ++finger)
            Touch({m_Random.Range(0.0f, 1280.0f), m_Random.Range(0.0f, 720.0f)});
    }

    std::map<std::string, int> m_LastShownFrames;    // the latest frame that showed each panel
    // The state of the shield in the last frame that was watched; a change from true to false adds
    // "Blocked ".
    bool m_WasGuarded = false;
    int32_t m_LastStep = 0;
    int m_StepStartFrame = 0;
    int m_FingerCount = 0;
    std::vector<Key> m_Keys;
    // A fixed seed, so the random taps follow the same sequence in each run.
    engine::Random m_Random{7};
};

// Separate from Tutorial because the tests below that use TEST_F have no parameter to read.
class Pupils : public Tutorial, public testing::WithParamInterface<Pupil>
{
};
}    // namespace

TEST_P(Pupils, CompleteTheTutorial)
{
    YxOptions::Get().KeypadOption.Save(GetParam().pad);
    YxOptions::Get().LayoutTypeOption.Save(GetParam().layout);
    YxOptions::Get().BoosterTypeOption.Save(GetParam().booster);
    GoToLobby();
    // Without this check, Follow would return at once if no tutorial had started, and the run
    // would seem complete.
    ASSERT_TRUE(TutorialManager::IsTutorial());
    Follow(GetParam(), [] { return !TutorialManager::IsTutorial(); });
    EXPECT_EQ(Scenes().CurSceneType(), SceneType::Lobby);
    // The tutorial can also reach its end by passing over steps it can't carry out, so reaching
    // the lobby isn't enough.
    EXPECT_FALSE(m_Log.Has("is skipped")) << m_Log.Text();
    // Players with one of the later habits may waste the press that a lesson asks for, so only the
    // others must learn everything.
    if (const Habit habit = GetParam().habit; habit <= Habit::ResetsBeforeLessons)
    {
        // The order is that of the lessons. "Blocked" comes from the shield instead of a panel,
        // and "Item" appears twice because two lessons ask for one.
        EXPECT_EQ(m_FollowedPanels, "Start Drift Moment Nitro Reset Item Item Blocked Skill ");
    }
}

// Each pupil plays the whole tutorial. The key pads, layouts and booster types are spread over the
// habits instead of being tried in every combination.
INSTANTIATE_TEST_SUITE_P(
    Tutorial, Pupils,
    testing::Values(Pupil{"NeverSteers", Habit::None},
                    Pupil{"HugsLeftFence", Habit::HugsLeftFence, KeyPad::Type2, LayoutType::Left},
                    Pupil{"HugsRightFence", Habit::HugsRightFence, KeyPad::Type3, LayoutType::Right,
                          BoosterType::Auto},
                    Pupil{"PressesOneByOne", Habit::PressesOneByOne},
                    Pupil{"ResetsBeforeLessons", Habit::ResetsBeforeLessons},
                    Pupil{"TurnsRound", Habit::TurnsRound, KeyPad::Type3, LayoutType::Left},
                    Pupil{"ResetsWithAGamePad", Habit::Resets, KeyPad::Type2, LayoutType::Right,
                          BoosterType::Auto, Key::RightShift},
                    Pupil{"GamePadOnKeyPad2", Habit::None, KeyPad::Type2, LayoutType::Left,
                          BoosterType::Manual, Key::LeftShift},
                    Pupil{"GamePadOnKeyPad3", Habit::None, KeyPad::Type3, LayoutType::Right,
                          BoosterType::Auto, Key::RightShift},
                    Pupil{"TapsEverything", Habit::TapsEverything, KeyPad::Type1, LayoutType::Left},
                    Pupil{"PressesBack", Habit::PressesBack},
                    Pupil{"LooksElsewhere", Habit::LooksElsewhere}),
    testing::PrintToStringParamName());

TEST_F(Tutorial, RaceIsOneSoloLapAndWaitsAtTheGoalForTheNextStep)
{
    GoToLobby();
    Follow({"", Habit::None}, [] { return Step() == 20001; });
    // No input is given during this time, so the state below must hold by itself while the next
    // step waits.
    m_World.RunSeconds(20);    // longer than a retirement countdown
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    EXPECT_EQ(master.GetGameState(), GameState::GOAL_IN);
    EXPECT_EQ(master.CountVehicles(), 1);
    EXPECT_EQ(master.m_TotalLaps, 1);
    EXPECT_EQ(master.m_TotalDistance, master.m_LapDistance);
    EXPECT_EQ(master.GetPausedTime(), 0);
}

TEST_F(Tutorial, AFailedReportIsSentAgainDuringAPauseAndTheRunGoesOn)
{
    const Pupil pupil{"", Habit::None};
    GoToLobby();
    Follow(pupil, [] { return SceneObject::Find("Help_Start") != nullptr; });
    const int32_t lesson = Step();
    ServerWait::WebClient()->SetTutorialState(-1);    // refused by the server
    // Expects the popup that offers a retry, carries out the given step and checks that the popup
    // closes.
    const auto answer = [&](const std::string& step)
    {
        AwaitNode("BasicPopupUI");
        return Play(R"([ { "shown": "Text", "textKey": "Msg_CommonError_Retry" }, )" + step +
                    R"(, { "gone": "BasicPopupUI" } ])");
    };
    ASSERT_TRUE(answer(R"({ "tap": "BasicPopupUI/Ok" })"));
    // The first retry sends the refused value again, so the popup has to come back.
    AwaitNode("BasicPopupUI");
    // The next attempt sends a value that the server accepts.
    ServerWait::WebClient()->SetTutorialState(0);
    ASSERT_TRUE(answer(R"({ "tap": "BasicPopupUI/Ok" })"));
    ServerWait::WebClient()->SetTutorialState(-1);
    ASSERT_TRUE(answer(R"({ "key": "Escape" })")) << "the player may also give up";
    // Neither the retries nor giving up may resume the race or advance the lesson, which still
    // waits for its press.
    EXPECT_EQ(m_World.Time().TimeScale(), 0);
    EXPECT_EQ(Step(), lesson);
    Follow(pupil, [] { return SceneObject::Find("Help_Left") != nullptr; });
}

TEST_F(Tutorial, CanBeCompletedAfterInterruptedRaces)
{
    const Pupil pupil{"", Habit::None};
    GoToLobby();
    for (const char* const panel : {"Help_Start", "Help_Item"})
    {
        Follow(pupil, [panel] { return SceneObject::Find(panel) != nullptr; });
        Scenes().ChangeScene(SceneType::Lobby, true);
        AwaitScene(SceneType::Lobby);
    }
    Follow(pupil, [] { return !TutorialManager::IsTutorial(); });
    // Both races were left during a lesson, when time stands still, so the clock must have been
    // set going again.
    EXPECT_EQ(m_World.Time().TimeScale(), 1);
}

TEST_F(Tutorial, UnfinishedGroupsRestartAndACompletedTutorialNeverReturns)
{
    const Pupil pupil{"", Habit::None};
    // Restarts the game and signs in again. On the title screen no tutorial may be active and time
    // must run, even if the restart came in the middle of a paused lesson.
    const auto signInAgain = [this]
    {
        Application().Restart();
        AwaitScene(SceneType::Title);
        EXPECT_FALSE(TutorialManager::IsTutorial());
        EXPECT_EQ(m_World.Time().TimeScale(), 1);
        GoToLobby();
    };
    GoToLobby();
    // The last group begins with the reward page, where step 30003 waits for the player.
    for (const auto& [left, first] :
         {std::pair(10007, 10001), {20007, 20001}, {30003, 30003}, {30008, 30003}})
    {
        Follow(pupil, [&] { return Step() == left; });
        m_World.RunSeconds(0.5);
        signInAgain();
        // Progress is kept by group: leaving at 10007 leads back to 10001, and leaving at 30008
        // leads back to 30003.
        EXPECT_EQ(Step(), first);
    }
    Follow(pupil, [] { return !TutorialManager::IsTutorial(); });
    m_World.RunSeconds(0.5);
    signInAgain();
    EXPECT_EQ(Step(), 0);
    // An ordinary race has six karts, while the tutorial's race has one.
    StartRace();
    EXPECT_EQ(YxGameGlobals::m_ScriptGM->CountVehicles(), 6);
}

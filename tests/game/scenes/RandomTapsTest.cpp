// Simulates a child playing with the phone: random taps, drags and presses of the back key, except
// those that quit the game.
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"
#include "tests/game/scenes/SignedIn.h"
#include "tests/game/scenes/Ways.h"

#include <random>

using namespace engine;
using namespace game;

namespace
{
// Builds the path from the root down, for example "Root/Panel/Ok". The root gets no leading slash,
// so a search for "/City" only matches an object that has a parent.
std::string PathOf(const SceneObject& object)
{
    return (object.Parent() ? PathOf(*object.Parent()) + "/" : "") + object.Name();
}

// Each walk makes random gestures and then needs a way back to the lobby, with nothing in the log
// but lines from CallFromJS. The gestures never check what they achieve; they are only logged, so
// that a failure can be followed.
class RandomTaps : public SignedIn, public testing::WithParamInterface<int>
{
protected:
    // Set in the constructor, because SetUp writes the number into the server's table of gifts.
    RandomTaps() { m_SpareChips = 12; }

    void Wander(int seed)
    {
        constexpr int Walks = 6, MaxGestures = 150;
        m_Random.seed(unsigned(seed));
        const LogCapture log;
        for (int walk = 0; walk < Walks; ++walk)
        {
            m_GestureLog.clear();
            // The second walk starts in a room, because random taps rarely lead there.
            ASSERT_TRUE(walk != 1 || Steps(ToRoom + R"({ "shown": "GameRoomMenuUI/Change" })"));
            // A walk has 1 to 150 counted gestures. The condition after -= is a bool, so it
            // subtracts 1 or 0: outside a race each gesture counts, in a race only about one in
            // eight does.
            for (int left = 1 + RandomBelow(MaxGestures); left > 0 && !m_World.WantsToQuit();
                 left -= m_Scene != SceneType::Ingame || RandomBelow(8) == 0)
            {
                MakeGesture();
                Pause();
            }
            // If a gesture made the game want to quit, the loop above ends early and
            // ReturnsToLobby fails at once. So an unexpected quit is reported too, with the
            // gestures that led to it.
            ASSERT_TRUE(ReturnsToLobby()) << "\nafter:\n" << m_GestureLog << log.Text();
            for (const std::string_view line : Split(log.Text(), '\n'))
                ASSERT_TRUE(line.empty() || line.starts_with("CallFromJS"))
                    << log.Text() << "after:\n"
                    << m_GestureLog;
        }
    }

private:
    // Gives 0 to limit - 1; the limit must not be 0. The standard fixes the sequence of mt19937,
    // so a seed gives the same numbers with every library.
    int RandomBelow(size_t limit) { return int(m_Random() % limit); }
    void RunFrames(int count)
    {
        for (; count > 0; --count)
            m_World.RunFrame(1.0 / 60);
    }

    void MakeGesture()
    {
        // The limits below are running totals: 55% single taps on a widget, 7% double taps, 10%
        // taps with two fingers, 5% taps on any pixel, 10% drags, 5% back key while holding, and
        // 8% back key alone. Half of the drags, those with an odd number, start on a widget.
        const int kind = RandomBelow(100);
        m_GestureLog += "\n[" + WhatIsOpen() + " ] ";
        if (kind < 55)
            TapTogether({AnyWidget()});
        else if (kind < 62)
            TapTwice(AnyWidget());
        else if (kind < 72)
            TapTogether({AnyWidget(), AnyWidget()});
        else if (kind < 77)
            TapTogether({AnyPixel()});
        else if (kind < 87)
            Drag(kind % 2 ? AnyWidget() : AnyPixel(), AnyPixel());
        else if (kind < 92)
            GoBackWhileHolding(AnyWidget());
        else
            GoBack();
        // The first text is a coupon that RestartServerWithGifts puts into the server's table. The
        // other one has brackets and Chinese characters, and isn't in that table.
        if (m_Input.IsTakingText())
            m_Input.Type(RandomBelow(2) ? "WELCOME2KARTS" : "[b]赛车");
    }

    // Usually waits until the screen has settled.
    void Pause()
    {
        // In one of four cases only 0 to 3 frames pass, so the next gesture can hit a screen that
        // is still changing. Otherwise it is 20 frames, a third of a second.
        RunFrames(RandomBelow(4) == 0 ? RandomBelow(4) : 20);
        if (m_Scene == SceneType::Ingame && RandomBelow(6) == 0)
            SkipToTheResult();
        if (RandomBelow(4) != 0)
            RunUntil(
                []
                { return !Scenes().IsChangingScene() && Web().Transport().PendingCount() == 0; });
        // The exchange stores the new scene and returns the previous one, so the count rises once
        // for each pause that finds the lobby left. IsOutOfBounds uses this count.
        if (std::exchange(m_Scene, Scenes().CurSceneType()) == SceneType::Lobby)
            m_LobbyExitCount += m_Scene != SceneType::Lobby;
    }

    void SkipToTheResult()    // races aren't part of this test
    {
        // SkipToFinish does nothing until the race is running, so it is called again with each
        // check.
        RunUntil(
            []
            {
                SkipToFinish();
                return Scenes().CurSceneType() != SceneType::Ingame ||
                       WhatIsOpen().find("GameResult") != std::string::npos;
            });
    }

    // --- positions ---

    glm::vec2 AnyPixel()
    {
        const int x = RandomBelow(size_t(Screen::Width()));
        return {x, RandomBelow(size_t(Screen::Height()))};
    }

    // Prefers widgets that were touched less often, so that all screens are reached.
    glm::vec2 AnyWidget()
    {
        // The result if no widget can be touched, for example during a scene change.
        glm::vec2 best = AnyPixel();
        int lowestScore = INT_MAX;
        for (const TouchArea* const area : m_World.FindComponents<TouchArea>())
            if (const std::optional<Rect> rect = ScreenRectOf(area->Object()))
            {
                const glm::vec2 pixel = PointOf(*rect, {0.5f, 0.5f});
                // Skips a widget if something else would get a touch at its centre.
                if (TouchRouter::HitAt(pixel) != &area->Object() || IsOutOfBounds(area->Object()))
                    continue;
                const std::string path = PathOf(area->Object());
                const auto known = m_Touches.find(path);
                const bool closesScreen = path.ends_with("/Back") || path.ends_with("/Close");
                // A button that closes its screen counts as touched once more than it was, so the
                // other widgets of the screen tend to come first.
                const int touches = (known == m_Touches.end() ? 0 : known->second) + closesScreen;
                // The lowest score wins. An untouched widget gets 1 to 1000, one with 4 touches
                // gets 5 to 5000. So the latter can still win, for example with 5 * 20 = 100
                // against 1 * 300.
                if (const int randomScore = (touches + 1) * (1 + RandomBelow(1000));
                    randomScore < lowestScore)
                {
                    lowestScore = randomScore;
                    best = pixel;
                }
            }
        return best;
    }

    // Excludes buttons that quit the game and, after a few times, those that leave the lobby scene,
    // because that takes long.
    bool IsOutOfBounds(const SceneObject& object) const
    {
        constexpr int MaxLobbyExits = 2;
        const std::string path = PathOf(object);
        const auto isIn = [&](const char* part) { return path.find(part) != path.npos; };
        // Returns in both cases: an Ok button is excluded only while the basic popup asks about
        // quitting, whatever the lobby count is.
        if (object.Name() == "Ok")
            return IsShown("BasicPopupUI", "Msg_GameQuit");
        if (object.Name() == "Exit" && (isIn("IngameOptionPopupUI") || isIn("GameResult")))
            return true;
        return m_LobbyExitCount >= MaxLobbyExits &&
               (isIn("/LeaguePlay") || isIn("/Logout") || isIn("/City") || isIn("/Desert") ||
                (isIn("TimeAttackModeMenuUI") && object.Name() == "Play"));
    }

    // --- gestures ---

    void Touch(const glm::vec2& pixel, int finger)
    {
        // Looks for the target again, because the pixel can be random, and the screen can have
        // changed since AnyWidget chose it. Without this, the second tap of TapTwice could hit a
        // button that quits the game.
        const SceneObject* const hit = TouchRouter::HitAt(pixel, finger);
        // The finger isn't added to m_PressedFingers, so LiftAll doesn't end a touch that never
        // began.
        if (hit && IsOutOfBounds(*hit))
            return;
        m_GestureLog += " " + (hit ? PathOf(*hit) : "nothing");
        if (hit)
            ++m_Touches[PathOf(*hit)];
        Press(pixel, finger);
        m_PressedFingers.push_back(finger);
    }
    void LiftAll()
    {
        // All fingers are lifted before the next frame, so the game sees them go together.
        for (const int finger : std::exchange(m_PressedFingers, {}))
            m_Input.EndTouch(finger);
        RunFrames(1);
    }

    void TapTogether(const std::vector<glm::vec2>& pixels)
    {
        m_GestureLog += " tap";
        int finger = pixels.size() > 1;    // finger 0 is the mouse, so several touches start at 1
        for (const glm::vec2& pixel : pixels)
            Touch(pixel, finger++);
        RunFrames(1 + RandomBelow(3));
        LiftAll();
    }
    void TapTwice(const glm::vec2& pixel)
    {
        TapTogether({pixel});
        // The second tap comes 0 to 5 frames later at the same pixel, even if another screen is
        // there by then.
        RunFrames(RandomBelow(6));
        TapTogether({pixel});
    }
    void Drag(const glm::vec2& from, const glm::vec2& to)
    {
        m_GestureLog += " drag";
        Touch(from, 0);
        // Step 0 is at `from` and the last one at `to`: with 4 steps, the fractions are 0, 0.25,
        // 0.5, 0.75 and 1. If Touch has refused the start, no finger is down and the loop doesn't
        // run.
        for (int step = 0, steps = 2 + RandomBelow(10); step <= steps && !m_PressedFingers.empty();
             ++step)
        {
            RunFrames(1);
            m_Input.MoveTouch(0, glm::mix(from, to, float(step) / float(steps)));
        }
        LiftAll();
    }
    void GoBack()
    {
        m_GestureLog += " back";
        PressBackKey();
    }
    void GoBackWhileHolding(const glm::vec2& pixel)
    {
        m_GestureLog += " hold";
        Touch(pixel, 0);
        RunFrames(1 + RandomBelow(30));
        // The finger is still down here and is lifted 0, 10 or 20 frames later, when its widget
        // may already be closing.
        GoBack();
        RunFrames(RandomBelow(3) * 10);
        LiftAll();
    }

    std::mt19937 m_Random;
    std::string m_GestureLog;                // the current walk's gestures, for analysing a failure
    std::map<std::string, int> m_Touches;    // number of touches, by the widget's path
    std::vector<int> m_PressedFingers;
    SceneType m_Scene = SceneType::Lobby;
    int m_LobbyExitCount = 0;
};
}    // namespace

// The second finger is on the button that starts a search for opponents. If the search started
// while the menu closes, it could never be cancelled.
TEST_F(SignedIn, AFingerThatIsLiftedAsItsMenuBeginsToCloseClicksNothing)
{
    for (const bool isByKey : {true, false})
    {
        ASSERT_TRUE(Steps(R"({ "tap": "LobbyMenuUI/Play" }, { "tap": "SpeedMode" },
                             { "hold": "TaskBarUI/Back", "finger": 1 },
                             { "hold": "LeaguePlay", "finger": 2 })"));
        // The menu closes either by the key or by lifting finger 1 from its Back button. With the
        // key, two frames pass before finger 2 is lifted, otherwise none.
        if (isByKey)
        {
            m_Input.EndTouch(1, true);
            PressBackKey();
        }
        else
            m_Input.EndTouch(1);
        m_Input.EndTouch(2);
        m_World.RunSeconds(1);
        EXPECT_EQ(WhatIsOpen(), " LobbyMenuUI GameModeSelectPopupUI") << isByKey;
        ASSERT_TRUE(ReturnsToLobby());
    }
}

TEST_P(RandomTaps, BreakNothingAndLeaveAWayToTheLobby)
{
    Wander(GetParam());
}
INSTANTIATE_TEST_SUITE_P(Seed, RandomTaps, testing::Values(1, 2, 3, 4),
                         testing::PrintToStringParamName());

// For a wider search: --gtest_also_run_disabled_tests --gtest_random_seed=N
TEST_F(RandomTaps, DISABLED_FromAnySeed)
{
    // GetParam isn't available in a TEST_F, so the seed comes from the flag.
    Wander(GTEST_FLAG_GET(random_seed));
}

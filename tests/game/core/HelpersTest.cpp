/*
 * Checks small helpers for times, byte sizes, spring and spin motion and deferred calls, and the
 * bridge that passes game events to a publisher SDK. The plain helpers are checked against tables
 * or stepped by hand. The fixture's tests run frames of a world, because spins, measured durations
 * and deferred calls depend on its clock.
 */
#include "game/core/logs/LogManager.h"
#include "game/core/motion/RotateWithInpulse.h"
#include "game/core/motion/Spring1D.h"
#include "game/core/text/FormatBytes.h"
#include "game/core/text/TimeUtil.h"
#include "game/core/time/DeferUtil.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;

TEST(TimeUtil, FormatsRaceTimes)
{
    // Times are rounded to milliseconds and then cut to hundredths: 59.999 stays at 59:99, while
    // 59.9996 becomes 60.000 and carries into the minutes. Hours are dropped, so 3600 shows only
    // zeros.
    const std::pair<double, const char*> times[] = {
        {83.456, "01:23:45"}, {0.004, "00:00:00"},   {12.099, "00:12:09"}, {12.1f, "00:12:10"},
        {59.999, "00:59:99"}, {59.9996, "01:00:00"}, {3600, "00:00:00"}};
    for (const auto& [seconds, text] : times)
        EXPECT_EQ(TimeUtil::GetRaceTimeString(seconds), text);
    EXPECT_EQ(TimeUtil::GetRemaningTimeString(86400 + 2 * 3600 + 3 * 60 + 4), "02:03:04");
}

TEST(FormatBytes, TakesTheUnitThatFits)
{
    // The unit is chosen before rounding: 1048575 is one byte short of 1 MB, so it stays in KB and
    // rounds up to 1024.
    const std::pair<int64_t, const char*> sizes[] = {
        {0, "0Byte"},      {1023, "1023Byte"}, {1536, "1.5 KB"},          {1048575, "1024 KB"},
        {1048576, "1 MB"}, {-2048, "-2 KB"},   {int64_t(5) << 30, "5 GB"}};
    for (const auto& [bytes, text] : sizes)
        EXPECT_EQ(FormatBytes(bytes), text);
}

TEST(Spring1D, SwingsAndSettles)
{
    Spring1D spring(1000, 7, 0, 1);
    // The velocity changes before the position does: 1 - 1000 * 0.02 * 0.02 = 0.6.
    EXPECT_FLOAT_EQ(spring.Update(0.02f), 0.6f);
    int steps = 1;
    // Infinity reports that the spring is at rest; the cap ends the loop if that never happens.
    while (spring.Update(0.02f) != engine::Infinity && steps < 1000)
        ++steps;
    EXPECT_LT(steps, 200);
    EXPECT_EQ(Spring1D().Update(0.02f), engine::Infinity);
}

class HelpersTest : public WorldTest
{
};

TEST_F(HelpersTest, ASpinSlowsDownAndEnds)
{
    engine::SceneObject& object = Add("kart");
    // The speed falls evenly from 360 to 0, on average 180, so 90 degrees take 0.5 seconds. Half
    // of that time covers 1 - 0.5 * 0.5 = 0.75 of the angle.
    RotateWithInpulse spin(true, 360, 90);
    int frames = 0;
    for (bool isOver = false; !isOver && frames < 100; ++frames)
    {
        Frame();
        isOver = spin.Update(object);
        if (frames == 15)    // halfway through the spin
        {
            EXPECT_NEAR(object.Euler().y, 0.75f * 90, 5);
        }
    }
    EXPECT_NEAR(frames / 60.0, 0.5, 0.05);
    EXPECT_NEAR(object.Euler().y, 90, 1);
    EXPECT_TRUE(RotateWithInpulse(true, 1440, 0).Update(object));
}

TEST_F(HelpersTest, TheSwitchBlocksAllButLoginCallsToThePublisherSdk)
{
    struct Sdk : PublisherSdk
    {
        explicit Sdk(std::string& heard) : calls(heard) {}
        void Call(std::string_view method, std::span<const engine::Value> arguments) override
        {
            calls += method;
            // An argument that isn't text falls back to its int, and then to its bool as 0 or 1,
            // so true is heard as 1.
            for (const engine::Value& argument : arguments)
                calls += " " + argument.Get<std::string>(
                                   std::to_string(argument.Get<int>(argument.Get<bool>())));
            calls += "\n";
        }
        std::string& calls;
    };
    std::string calls;
    LogManager& bridge = LogManager::Get();
    bridge.SetSdkSwitch(true);
    bridge.SendLog(eLogIndex::GAME_LOGIN);    // ignored, because no SDK is set yet
    bridge.SetSdkSwitch(false);
    bridge.SetSdk(std::make_unique<Sdk>(calls));
    bridge.SendLog(eLogIndex::GAME_LOGIN);
    bridge.SendEnterGamePage(1);
    bridge.CheckSDKLogin();
    bridge.SetSdkSwitch(true);
    bridge.SendClientUpdateStart();
    m_World.RunSeconds(2.9);
    // The 2.9 seconds since the start are cut to 2. The repeated call sends nothing.
    bridge.SendClientUpdateEnd(true);
    bridge.SendClientUpdateEnd(true);
    bridge.SendLog(eLogIndex::TUTORIAL_STEP, "3");
    bridge.SendEnterGamePage(4);
    // Otherwise the bridge would keep an Sdk that refers to the local string.
    bridge.SetSdk(nullptr);
    EXPECT_EQ(calls, "CheckLogin\nClientUpdateStart\nClientUpdateEnd 1 2\n"
                     "SendCustom E_TUTORIAL_STEP 3\nEnterGamePage 4\n");
}

namespace
{
class Runner : public engine::Component
{
    COMPONENT(Runner, engine::Component)
};
DESCRIBE(Runner)
}    // namespace

TEST_F(HelpersTest, DeferredActionsComeAtTheirPlaceInTheFrame)
{
    engine::Component& runner = Add("Runner").Add<Runner>();
    std::string calls;
    m_World.RunSeconds(1);
    const auto note = [&](const char* what) { return [&calls, what] { calls += what; }; };
    // AfterFrames takes an absolute frame number, not a delay. After a second of frames, number 3
    // is already past, so that action doesn't wait.
    runner.Run(DeferUtil::AfterFrames(m_World.Time().FrameCount() + 3, note("later ")));
    runner.Run(DeferUtil::AfterEndOfFrame(note("end ")));
    runner.Run(DeferUtil::AfterUpdate(note("frame ")));
    runner.Run(DeferUtil::AfterPhysicsStep(note("step ")));
    runner.Run(DeferUtil::AfterFrames(3, note("now ")));
    m_World.RunFrame(0.03);
    m_World.RunFrame(0.03);
    EXPECT_EQ(calls, "now step frame end ");
    m_World.RunFrame(0.03);
    EXPECT_EQ(calls, "now step frame end later ");
}

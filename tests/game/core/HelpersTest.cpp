#include "game/core/HbFSMRoutine.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/core/motion/RotateWithInpulse.h"
#include "game/core/motion/Spring1D.h"
#include "game/core/text/FormatBytes.h"
#include "game/core/text/HbSlangFilter.h"
#include "game/core/text/LabelColour.h"
#include "game/core/text/TimeUtil.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;

TEST(TimeUtil, ShowsTheRaceClock)
{
    const std::pair<double, const char*> times[] = {
        {83.456, "01:23:45"}, {0.004, "00:00:00"},   {12.099, "00:12:09"}, {12.1f, "00:12:10"},
        {59.999, "00:59:99"}, {59.9996, "01:00:00"}, {3600, "00:00:00"}};
    for (const auto& [seconds, text] : times)
        EXPECT_EQ(TimeUtil::GetRaceTimeString(seconds), text);
    EXPECT_EQ(TimeUtil::GetRemaningTimeString(86400 + 2 * 3600 + 3 * 60 + 4), "02:03:04");
}

TEST(FormatBytes, TakesTheUnitThatFits)
{
    const std::pair<int64_t, const char*> sizes[] = {
        {0, "0Byte"},      {1023, "1023Byte"}, {1536, "1.5 KB"},          {1048575, "1024 KB"},
        {1048576, "1 MB"}, {-2048, "-2 KB"},   {int64_t(5) << 30, "5 GB"}};
    for (const auto& [bytes, text] : sizes)
        EXPECT_EQ(FormatBytes(bytes), text);
}

TEST(LabelColour, IsReadFromTheFirstTag)
{
    const engine::Colour orange{1, 0.5f, 0, 1};
    EXPECT_EQ(GetRGBColorString("ab]c[FF0000]d", orange), "FF0000");
    EXPECT_EQ(GetRGBColorString("[FF00]x", orange), "FF7F00");
    EXPECT_EQ(ConvertHexToRGBcolor("ff0000zz"), (engine::Colour{1, 0, 0, 1}));
    EXPECT_EQ(ConvertHexToRGBcolor("FF000"), engine::Colour());
    EXPECT_EQ(ConvertHexToRGBcolor("colour"), engine::Colour());

    EXPECT_EQ(GetLabelColorString("Speed", orange), "[FF7F00]");
    EXPECT_EQ(GetStringAfterRemoveColor("a][FF8800]Speed[-]"), "a]Speed[-]");
    EXPECT_EQ(GetStringAfterRemoveColor("[속도]가"), "[속도]가") << "too short, in characters";
    EXPECT_EQ(ConvertRGBtoHexReturnStr(2, 171, 15), "02AB0F");
}

TEST(Spring1D, SwingsAndSettles)
{
    Spring1D spring(1000, 7, 0, 1);
    EXPECT_FLOAT_EQ(spring.Update(0.02f), 0.6f);
    int steps = 1;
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
    RotateWithInpulse spin(true, 360, 90);
    int frames = 0;
    for (bool isOver = false; !isOver && frames < 100; ++frames)
    {
        Frame();
        isOver = spin.Update(object);
        if (frames == 15)    // half of the time
        {
            EXPECT_NEAR(object.Euler().y, 0.75f * 90, 5);
        }
    }
    EXPECT_NEAR(frames / 60.0, 0.5, 0.05);
    EXPECT_NEAR(object.Euler().y, 90, 1);
    EXPECT_TRUE(RotateWithInpulse(true, 1440, 0).Update(object));
}

TEST_F(HelpersTest, ThePublisherHearsOnlyWhatItsSwitchLetsThrough)
{
    struct Sdk : PublisherSdk
    {
        explicit Sdk(std::string& heard) : calls(heard) {}
        void Call(std::string_view method, std::span<const engine::Value> arguments) override
        {
            calls += method;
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
    bridge.SendLog(eLogIndex::GAME_LOGIN);    // no SDK at all
    bridge.SetSdkSwitch(false);
    bridge.SetSdk(std::make_unique<Sdk>(calls));
    bridge.SendLog(eLogIndex::GAME_LOGIN);
    bridge.SendEnterGamePage(1);
    bridge.CheckSDKLogin();
    bridge.SetSdkSwitch(true);
    bridge.SendClientUpdateStart();
    m_World.RunSeconds(2.9);
    bridge.SendClientUpdateEnd(true);
    bridge.SendClientUpdateEnd(true);
    bridge.SendLog(eLogIndex::TUTORIAL_STEP, "3");
    bridge.SendEnterGamePage(4);
    bridge.SetSdk(nullptr);
    EXPECT_EQ(calls, "CheckLogin\nClientUpdateStart\nClientUpdateEnd 1 2\n"
                     "SendCustom E_TUTORIAL_STEP 3\nEnterGamePage 4\n");
}

TEST(HbSlangFilter, MasksTheLongestWordThatBeginsAPlace)
{
    HbSlangFilter filter;
    for (const char* word : {"ab", "ABC", "bcd", "이런", ""})
        filter.AddSlang(word);
    const std::pair<const char*, const char*> texts[] = {
        {"xabcd", "x***d"}, {"Abab", "****"}, {"a b", "a b"}, {"아 이런!", "아 **!"}, {"", ""}};
    for (const auto& [text, masked] : texts)
        EXPECT_EQ(filter.Filter(text), masked);
}

namespace
{
DESCRIBED_ENUM(Light, Red, Green)

class TrafficLight : public HbFSMRoutine<Light>
{
    COMPONENT(TrafficLight, HbFSMRoutine)

public:
    engine::Routine RedState()
    {
        for (;; ++m_RedFrames)
            co_await engine::NextFrame();
    }
    engine::Routine GreenState()
    {
        for (;; ++m_GreenFrames)
            co_await engine::NextFrame();
    }

    int m_RedFrames = 0;
    int m_GreenFrames = 0;
};
DESCRIBE(TrafficLight, RedState, GreenState)
}    // namespace

TEST(HbFSMRoutine, RunsTheRoutineOfItsState)
{
    engine::World world;
    TrafficLight& light = engine::SceneObject::Create("Light").Add<TrafficLight>();
    DBG::Init();
    YxLog::bDisplayLogView = true;
    const engine::LogCapture log;
    light.InitState(Light::Red);
    world.RunSeconds(1);
    EXPECT_GT(light.m_RedFrames, 50);
    light.StopState();
    light.SetState(Light::Green);
    const int redFrames = light.m_RedFrames;
    world.RunSeconds(1);
    EXPECT_EQ(light.m_RedFrames, redFrames);
    EXPECT_EQ(light.m_GreenFrames, 0) << "not yet asked for";
    EXPECT_EQ(light.PrevState(), Light::Red);
    light.NextState();
    world.RunSeconds(1);
    EXPECT_GT(light.m_GreenFrames, 50);

    light.SetState(Light::Red);
    EXPECT_TRUE(log.Text().ends_with("\nSetState : Red -> Green\n")) << "as it was before";
    YxLog::bDisplayLogView = false;
}

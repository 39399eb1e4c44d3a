/*
 * Checks the on-screen messages of DBG and the state machine HbFSMRoutine. DBG keeps messages in
 * an agent made by DBG::Init() and takes them while YxLog::bDisplayLogView is on; the state
 * machine runs the coroutine that matches its current Light value and logs its transitions. The
 * flag is static, so both tests switch it off again.
 */
#include "game/core/logs/YxLog.h"
#include "game/spare/HbFSMRoutine.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;

namespace
{
DESCRIBED_ENUM(Light, Red, Green)

class TrafficLight : public HbFSMRoutine<Light>
{
    COMPONENT(TrafficLight, HbFSMRoutine)

public:
    engine::Routine RedState()
    {
        for (;; ++m_RedFrameCount)
            co_await engine::NextFrame();
    }
    engine::Routine GreenState()
    {
        for (;; ++m_GreenFrameCount)
            co_await engine::NextFrame();
    }

    int m_RedFrameCount = 0;
    int m_GreenFrameCount = 0;
};
DESCRIBE(TrafficLight, RedState, GreenState)
}    // namespace

class DebugMessagesTest : public WorldTest
{
protected:
    ~DebugMessagesTest() override { YxLog::bDisplayLogView = false; }

    engine::LogCapture m_Log;
};

TEST_F(DebugMessagesTest, StayVisibleAccordingToTheirLogLevel)
{
    const auto messages = []
    {
        std::string texts;
        for (const CL_DEBUG_MESSAGE& message : DBG::Agent()->Messages())
            texts += message.strValue + "|";
        return texts;
    };
    // Without an agent the call is dropped before formatting, since {9} has no argument and would
    // cause a log entry.
    DBG::Info("no agent {9}");
    DBG::Init();
    DBG::Info("not shown");
    EXPECT_EQ(m_Log.Lines(), 0);

    YxLog::bDisplayLogView = true;
    DBG::Info("lap {0}", 1);
    DBG::Info("lap {0}", 2);
    DBG::Error("lap {0}", 2);
    m_World.RunSeconds(3);
    DBG::Init();    // keeps using the existing log agent
    DBG::Info("lap 1");
    // The second "lap 1" takes the place of the first and moves to the end. It also starts a new
    // lifetime: at 6 s the plain "lap 2" has expired, while the error and the renewed "lap 1"
    // remain.
    EXPECT_EQ(messages(), "lap 2|lap 2|lap 1|");
    m_World.RunSeconds(3);
    EXPECT_EQ(messages(), "lap 2|lap 1|");
    m_World.RunSeconds(15);
    EXPECT_EQ(messages(), "");

    // Neither text can be formatted, as {1} has no argument and "{" is not closed. Both failures
    // are logged and shown, the first as an ERROR although it was sent as Info.
    DBG::Info("{0} of {1}", 1);
    DBG::Fatal("{");
    EXPECT_TRUE(m_Log.Has("Info Format Exception : {0} of {1}, "));
    EXPECT_TRUE(m_Log.Has("FATAL Format Exception"));
    ASSERT_EQ(DBG::Agent()->Messages().size(), 2u);
    EXPECT_EQ(DBG::Agent()->Messages()[0].eType, E_LOGTYPE::ERROR);
}

TEST(HbFSMRoutine, RunsTheRoutineOfItsState)
{
    engine::World world;
    TrafficLight& light = engine::SceneObject::Create("Light").Add<TrafficLight>();
    DBG::Init();
    YxLog::bDisplayLogView = true;
    const engine::LogCapture log;
    light.InitState(Light::Red);
    world.RunSeconds(1);
    EXPECT_GT(light.m_RedFrameCount, 50);
    light.StopState();
    light.SetState(Light::Green);
    const int redFrameCount = light.m_RedFrameCount;
    world.RunSeconds(1);
    EXPECT_EQ(light.m_RedFrameCount, redFrameCount);
    EXPECT_EQ(light.m_GreenFrameCount, 0) << "the new state must wait for NextState";
    EXPECT_EQ(light.PrevState(), Light::Red);
    light.NextState();
    world.RunSeconds(1);
    EXPECT_GT(light.m_GreenFrameCount, 50);

    light.SetState(Light::Red);
    EXPECT_TRUE(log.Text().ends_with("\nSetState : Red -> Green\n"))
        << "the message shows the previous transition";
    YxLog::bDisplayLogView = false;
}

/*
 * Checks how routines start, wait, stop and end together with their owner. Worker's routines
 * append to m_Calls as they progress, so the string shows how far each one got. Start runs a
 * routine up to its first wait before it returns, and frames run by the test carry it on. Text
 * such as "never" stands after waits that must not be resumed.
 */
#include "tests/engine/object/WorldFixture.h"

using namespace engine;

namespace
{
class Worker : public Component
{
    COMPONENT(Worker, Component)

public:
    std::string m_Calls;
    // Static, so that it can be read after the Worker that wrote it has been destroyed. It is not
    // cleared between tests.
    inline static std::string s_LastRecord;

    // The dot comes one frame after the last number: Count(2) writes "1" at the start, "2" in the
    // next frame and "." in the one after.
    Routine Count(int to)
    {
        for (int i = 1; i <= to; ++i)
        {
            m_Calls += std::to_string(i);
            co_await NextFrame();
        }
        m_Calls += '.';
    }
    Routine StopMyself()
    {
        m_Calls += 'a';
        // Stop does not leave the function: the code runs on to its next wait and is never resumed
        // from there. It must come before Start, or it would stop the new routine as well.
        Stop("StopMyself");
        // Three runs nest inside each other. Each adds an 'a' on the way in, the third finds a
        // size of 3 and starts no more, and each adds a 'b' on the way out: "aaabbb".
        if (m_Calls.size() < 3)
            Start("StopMyself");
        m_Calls += 'b';
        co_await NextFrame();
        m_Calls += "never";
    }
    Routine Await(RoutineHandle other)
    {
        co_await other;
        m_Calls += "after";
    }
    Routine Nested()
    {
        co_await Count(2);
        m_Calls += "parent";
    }
    Routine Outer()
    {
        co_await StopOuter();
        m_Calls += "never";
    }
    // Runs as part of Outer and stops it from within. It still reaches its own end, but Outer does
    // not continue.
    Routine StopOuter()
    {
        Stop("Outer");
        m_Calls += "stopped";
        co_return;
    }
    Routine DestroyObject()
    {
        co_await NextFrame();
        Object().DestroyNow();
        s_LastRecord = m_Calls + "destroyed";
        co_await NextFrame();
        s_LastRecord += "never";
    }
    // Not described by name below; the test calls it directly and hands the routine to another
    // component.
    Routine RecordLater()
    {
        co_await NextFrame();
        co_await NextFrame();
        s_LastRecord = "told by " + Object().Name();
    }
    // Until gives true when the condition is met and false when 0.5 seconds pass first.
    Routine AwaitDoor()
    {
        const bool isOpen = co_await Until([this] { return m_IsDoorOpen; }, 0.5f);
        m_Calls += isOpen ? "open" : "late";
    }
    Routine Fail()
    {
        // Waits first, so that the error arises while a frame runs and not inside Start.
        co_await NextFrame();
        Handle<SceneObject> none;
        none->SetActive(false);
    }
    bool m_IsDoorOpen = false;
};
DESCRIBE(Worker, Count, StopMyself, Await, Nested, Outer, DestroyObject, AwaitDoor, Fail)
}    // namespace

class RoutineTest : public WorldTest
{
protected:
    Worker& m_Worker = Add("Worker").Add<Worker>();
};

TEST_F(RoutineTest, StartRunsToTheFirstWaitAndRoutinesRunConcurrently)
{
    m_Worker.Start("Count", 2);
    m_Worker.Start(&Worker::Count, 1);
    EXPECT_EQ(m_Worker.m_Calls, "11");
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "112.");
    // The first Count was still waiting to add its dot, so the text stays as it is.
    m_Worker.Stop("Count");
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "112.");
}

TEST_F(RoutineTest, MayStopItselfAndStartAnewByTheSameName)
{
    m_Worker.Start("StopMyself");
    EXPECT_EQ(m_Worker.m_Calls, "aaabbb");
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "aaabbb");
    EXPECT_EQ(m_World.Routines().Count(), 0u);
}

TEST_F(RoutineTest, AwaitingRoutinesContinueAfterAnEndButNotAfterAStop)
{
    m_Worker.Start(&Worker::Await, m_Worker.Start("Count", 1));
    // Count ends and the routine awaiting it continues within the same frame.
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "1.after");

    const RoutineHandle stopped = m_Worker.Start("Count", 1);
    m_Worker.Start(&Worker::Await, stopped);
    stopped.Stop();
    m_World.RunSeconds(1);
    EXPECT_EQ(m_Worker.m_Calls, "1.after1");
}

TEST_F(RoutineTest, ARoutineAwaitedInPlaceEndsWithItsParent)
{
    m_Worker.Start("Nested");
    Frame();
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "12.parent");
    m_Worker.Start("Nested");
    // The Count(2) awaited in place is stopped too, so no "2" follows the "1".
    m_Worker.Stop("Nested");
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "12.parent1");
}

TEST_F(RoutineTest, StopsImmediatelyWhenStoppedFromWithin)
{
    m_Worker.Start("Outer");
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "stopped");
    m_Worker.Start("DestroyObject");
    Frame();
    Frame();
    EXPECT_EQ(Worker::s_LastRecord, "stoppeddestroyed");
    EXPECT_EQ(m_World.Routines().Count(), 0u);
}

TEST_F(RoutineTest, ARoutineOwnedByAnotherComponentSurvivesItsCaller)
{
    Worker& caller = Add("Caller").Add<Worker>();
    // The routine belongs to m_Worker although its code runs on the caller. Destroying the caller
    // therefore does not end it, and it can still read the caller's name two frames later.
    m_Worker.Run(caller.RecordLater(), "Dialog");
    caller.Object().DestroyNow();
    for (int i = 0; i < 3; ++i)
        Frame();
    EXPECT_EQ(Worker::s_LastRecord, "told by Caller");
}

TEST_F(RoutineTest, WaitsForAConditionWithATimeLimit)
{
    m_Worker.Start("AwaitDoor");
    m_World.RunSeconds(0.4);
    EXPECT_EQ(m_Worker.m_Calls, "");
    // 0.4 + 0.2 seconds is past the limit of 0.5.
    m_World.RunSeconds(0.2);
    EXPECT_EQ(m_Worker.m_Calls, "late");
    m_Worker.Start("AwaitDoor");
    m_Worker.m_IsDoorOpen = true;
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "lateopen");
}

TEST_F(RoutineTest, EndsWhenItsObjectIsDeactivatedAndDoesNotResume)
{
    m_Worker.Start("Count", 5);
    m_Worker.SetEnabled(false);    // routines of a disabled component continue
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "12");
    m_Worker.Object().SetActive(false);
    const LogCapture log;
    // On an inactive object Start logs the reason and returns an empty handle.
    EXPECT_FALSE(m_Worker.Start("Count", 5));
    EXPECT_TRUE(log.Has("inactive"));
    m_Worker.Object().SetActive(true);
    Frame();
    EXPECT_EQ(m_Worker.m_Calls, "12");
}

TEST_F(RoutineTest, AnErrorEndsOnlyTheRoutine)
{
    const LogCapture log;
    m_Worker.Start("Fail");
    m_Worker.Start("Count", 2);
    Frame();
    EXPECT_TRUE(log.Has("routine Fail"));
    EXPECT_EQ(log.Lines(), 1);
    // Count was started after the failing routine and still gets its "2" in the same frame.
    EXPECT_EQ(m_Worker.m_Calls, "12");
}

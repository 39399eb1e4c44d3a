/*
 * Checks timed calls on a component, a clock that counts up, a counter that counts down, and
 * comparisons of dates and tick counts with the current time. The scheduler tests add events for a
 * Chest and run the world for some seconds; a called method appends a word to one string, so the
 * number and order of calls can be compared as text. CallsOfNext empties that string when it reads
 * it, so the expectations within a test build on one another and can't be reordered. The clock
 * gets its time through Update and needs no world, while the counter also needs one for the time
 * in the background.
 */
#include "game/core/YxRealTime.h"
#include "game/spare/time/CClock.h"
#include "game/spare/time/CCounter.h"
#include "game/spare/time/HbEventScheduler.h"
#include "game/spare/time/PlayerTimes.h"
#include "tests/game/core/LoggingFixture.h"

using namespace game;
using namespace std::chrono_literals;

namespace
{
class Chest : public engine::Component
{
    COMPONENT(Chest, engine::Component)

public:
    void Count() { m_Calls += "count "; }
    void Open() { m_Calls += "open "; }
    void OpenWide() { m_Calls += "wide "; }
    void Jam()
    {
        m_Calls += "jam ";
        throw std::runtime_error("jammed");
    }
    // Changes the scheduler's events from within a call by the scheduler. The removal must come
    // first, because it would otherwise also cancel the new Count.
    void HandOver()
    {
        HbEventScheduler::RemoveListener(*this);
        HbEventScheduler::Add(1, "Open", *m_Next, false);
        HbEventScheduler::Add(1, "Count", *this, false);
    }

    std::string m_Calls;
    engine::Handle<Chest> m_Next;
};
DESCRIBE(Chest, Count, Open, OpenWide, Jam, HandOver)
}    // namespace

class TimersTest : public LoggingTest
{
protected:
    TimersTest() { Add("Scheduler").Add<HbEventScheduler>(); }

    std::string CallsOfNext(double seconds)
    {
        m_World.RunSeconds(seconds);
        return std::exchange(m_Chest.m_Calls, {});
    }

    Chest& m_Chest = Add("Chest").Add<Chest>();
};

TEST_F(TimersTest, AnEventCallsAtIntervalsUntilItsEnd)
{
    // Count is called at once and then at 2 and 4 s; Open ends the series at 5 s, so there is no
    // Count at 6 s. The four checks look at 0.25, 4.95, 5.2 and 10.2 s.
    HbEventScheduler::Add(2, "Count", 5, "Open", m_Chest, false);
    HbEventScheduler::Add(YxRealTime::NowRealTime() + 7s, "OpenWide", m_Chest, false);
    HbEventScheduler::Add(INT64_MAX, "Jam", m_Chest, false);
    EXPECT_EQ(CallsOfNext(0.25), "count ");
    EXPECT_EQ(CallsOfNext(4.7), "count count ");
    EXPECT_EQ(CallsOfNext(0.25), "open ");
    EXPECT_EQ(CallsOfNext(5), "wide ");
    HbEventScheduler::RemoveListener(m_Chest);
}

TEST_F(TimersTest, EventsAreFoundByAPartOfTheirName)
{
    HbEventScheduler::Add(1, "Open", m_Chest, true);
    HbEventScheduler::Add(1, "OpenWide", m_Chest, true);
    // Both names contain "pen", but this removes just the first match, Open.
    HbEventScheduler::RemoveAt(m_Chest, "pen");
    EXPECT_EQ(CallsOfNext(2), "wide ");

    HbEventScheduler::Add(1, "OpenWide", m_Chest, false);
    // The last argument replaces an event whose name contains the new one: "OpenWide" contains
    // "Open", so the wide call is gone. Above, "OpenWide" didn't replace "Open", because the
    // shorter name doesn't contain the longer one.
    HbEventScheduler::Add(1, "Open", m_Chest, true);
    EXPECT_EQ(CallsOfNext(2), "open ");
}

TEST_F(TimersTest, SchedulerContinuesAfterErrorsAndListenerChanges)
{
    Chest& next = Add("Next").Add<Chest>();
    Chest& gone = Add("Gone").Add<Chest>();
    m_Chest.m_Next = next;
    HbEventScheduler::Add(1, "Open", gone, false);
    gone.Object().DestroyNow();
    // These events are due at the same time. Jam throws and Unknown has no method, yet Open still
    // follows. HandOver cancels the waiting OpenWide, so "wide" is missing, and its own two events
    // follow a second later.
    for (const char* method : {"Jam", "Unknown", "Open", "HandOver", "OpenWide"})
        HbEventScheduler::Add(1, method, m_Chest, false);

    EXPECT_EQ(CallsOfNext(3), "jam open count ");
    EXPECT_EQ(next.m_Calls, "open ");
    EXPECT_TRUE(m_Log.Has("[Event] - Listener(null) : Open"));
    EXPECT_TRUE(m_Log.Has("jammed"));
    EXPECT_EQ(m_Log.Lines(), 2);
}

TEST(CClock, CountsOnlyWhileItRuns)
{
    CClock clock;
    clock.SetSpeed(2);
    clock.SetStopClock(22);
    clock.SetAutoStop(true);
    clock.Start(5);
    clock.Update(1);
    clock.Stop();
    clock.Update(3);
    clock.Continue();
    clock.Update(1);
    // Starts at 5 and counts at double speed: 7 after the first second, 9 after the last. The 3 s
    // while it is stopped don't count.
    EXPECT_EQ(clock.GetBeforeClock(), 7);
    EXPECT_EQ(clock.GetClock(), 9);

    clock.SetClock(20);
    clock.Update(1.5f);
    clock.Update(1.5f);
    // 20 + 2 * 1.5 = 23 passes the stop time of 22, so the clock stops and ignores the second
    // update. It keeps the 23 and isn't set back to 22.
    EXPECT_EQ(clock.GetClock(), 23);
    EXPECT_TRUE(clock.IsOver() && !clock.IsOverRun());
}

TEST_F(TimersTest, CounterIncludesTimeInTheBackground)
{
    CCounter counter;
    counter.SetAutoStop(true);
    counter.Start(10);
    counter.ApplicationPause(false);    // ignored, because the game wasn't paused
    counter.ApplicationPause(true);
    m_World.RunSeconds(3);
    counter.ApplicationPause(false);
    counter.Update(1);
    // 3 s in the background and 1 s from Update leave 6 of 10, and the percentage is the part that
    // has passed: 4 / 10.
    EXPECT_NEAR(counter.GetCounter(), 6, 0.01f);
    EXPECT_NEAR(counter.GetPercent(), 0.4f, 0.001f);

    counter.Update(8);
    EXPECT_EQ(counter.GetCounter(), 0);
    EXPECT_FALSE(counter.IsRun());
    counter.Start(0);
    // A counter of length 0 counts as complete, although 0 / 0 has no value.
    EXPECT_EQ(counter.GetPercent(), 1);
}

TEST_F(TimersTest, PlayerStatesAndEventTimesDependOnTheCurrentTime)
{
    const int64_t now = ToTicks(YxRealTime::NowRealTime());
    EXPECT_EQ(GetPlayerState(-1), CLIENT_PLAYER_STATE::PLAYING);
    EXPECT_EQ(GetPlayerState(0), CLIENT_PLAYER_STATE::WAITING);
    // These checks differ by a single tick, so they need a current time that stands still while no
    // frame runs.
    EXPECT_EQ(GetPlayerState(now), CLIENT_PLAYER_STATE::WAITING);
    EXPECT_EQ(GetPlayerState(now - 1), CLIENT_PLAYER_STATE::LOGOUT);
    EXPECT_TRUE(CheckSendEnergyTime(now));
    EXPECT_FALSE(CheckSendEnergyTime(now + 1));

    const char* const end = "2020-05-04 13:30:00";
    EXPECT_TRUE(CheckEventTime(ParseDateTime(end), "2020/05/01", end));
    EXPECT_FALSE(CheckEventTime(ParseDateTime(end) + TimeSpan(1), "2020/05/01", end));
    EXPECT_FALSE(CheckEventTime(ParseDateTime(end), "soon", end));
}

TEST(CompareItemAccessTimeStandard, PutsTheSpecialTimesFirstAndThenTheLatest)
{
    // The expected order, from first to last. The indices stand in for the ranks: 7 at index 2 and
    // 5 at index 3 give -1, so the later time comes first.
    const int64_t ascending[] = {0, -1, 7, 5, -3};
    for (int left = 0; left < 5; ++left)
        for (int right = 0; right < 5; ++right)
        {
            const int order = (left > right) - (left < right);
            EXPECT_EQ(CompareItemAccessTimeStandard(ascending[left], ascending[right], true),
                      order);
            EXPECT_EQ(CompareItemAccessTimeStandard(ascending[left], ascending[right], false),
                      -order);
        }
}

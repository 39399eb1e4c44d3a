/*
 * Covers the conversion between dates, texts and ticks, then the two clocks built on them: one
 * that advances with the frames of a world and one that is set from the server's time. The tests
 * put a clock at a known time and compare what it reports after frames, pauses or a refresh.
 * Expected values are exact where the time is simulated and leave some room where real time
 * passes.
 */
#include "engine/object/World.h"
#include "game/core/YxRealTime.h"
#include "game/settings/YxServerTime.h"

#include <gtest/gtest.h>

using namespace game;
using namespace std::chrono_literals;

TEST(Dates, AreReadFromTextsAndCountedInTicksFromTheYearOne)
{
    const DateTime day = std::chrono::local_days(std::chrono::February / 29 / 2020);
    // Spaces around a text are ignored, and a zone suffix is accepted without shifting the time. A
    // tick is 100 nanoseconds and further digits are cut off, so 199 nanoseconds count as one
    // tick.
    const std::pair<const char*, DateTime> cases[] = {
        {"2020-02-29 13:05:09", day + 13h + 5min + 9s},
        {" 2020-02-29 ", day},
        {"2020-02-29T13:05", day + 13h + 5min},
        {"2020-02-29T00:00:01.25Z", day + 1250ms},
        {"2020-02-29T00:00:00.000000199+09:00", day + TimeSpan(1)},
        {"9999-12-31 23:59:59.9999999", LatestDate},
    };
    for (const auto& [text, date] : cases)
        EXPECT_EQ(ToTicks(ParseDateTime(text)), ToTicks(date)) << text;
    // A text that can't be read gives the earliest date. That includes days that don't exist, such
    // as February 29 in 2021, the hour 24, an hour without minutes and trailing words.
    for (const char* text : {"", "soon", "2021-02-29", "0000-00-00 00:00:00", "0000-01-01",
                             "2020-02-29 24:00:00", "2020-02-29 13", "2020-02-29 13:05:09 pm"})
        EXPECT_EQ(ParseDateTime(text), EarliestDate) << text;
    EXPECT_EQ(ToDateText(day + 13h + 5min + 9500ms), "2020-02-29 13:05:09");

    // From the year one to 1970 there are 719,162 days of 864,000,000,000 ticks each.
    EXPECT_EQ(ToTicks(DateTime()), 621'355'968'000'000'000) << "the first of January 1970";
    EXPECT_EQ(FromTicks(621'355'968'000'000'000), DateTime());
    // Values outside the range are limited to its ends instead of overflowing.
    EXPECT_EQ(FromTicks(-1), EarliestDate);
    EXPECT_EQ(FromTicks(INT64_MAX), LatestDate);
    EXPECT_EQ(ToTicks(DateTime::max()), 3'155'378'975'999'999'999);
}

TEST(GameClock, AdvancesByUnscaledFrameTime)
{
    engine::World world;
    world.RunFrame(5);
    const DateTime start = YxRealTime::NowRealTime();
    EXPECT_LT(std::chrono::abs(start - DeviceTime()), 4s);
    EXPECT_EQ(YxRealTime::NowRealTime(), start);

    // With the time scale at zero, game time stands still, but this clock must still advance by
    // the full three seconds. Its deltaTime reports just 1 for the same frame.
    world.Time().SetTimeScale(0);
    world.RunFrame(3);
    EXPECT_EQ(YxRealTime::NowRealTime(), start + 3s);
    EXPECT_EQ(YxRealTime::deltaTime(), 1);

    YxRealTime& clock = *YxRealTime::Get();
    // The three seconds that have passed are added to the new start, so 27 becomes 30. The numbers
    // are written without leading zeros.
    clock.SetStartTime(ToTicks(ParseDateTime("2020-05-04 09:05:27.007")));
    EXPECT_EQ(YxRealTime::GetCurrentTime(), "9 : 5 : 30 : 7");
    world.NotifyApplicationPause(false, 20);
    world.NotifyApplicationPause(false, 5);
    EXPECT_EQ(clock.ApplicationPauseTime(), 25);
    clock.InitTime();
    EXPECT_EQ(YxRealTime::NowRealTime(), clock.StartGameTime());
}

TEST(ServerTime, ComputesOpeningHoursAndRemainingTime)
{
    const std::chrono::local_days today = std::chrono::local_days(std::chrono::May / 4 / 2020);
    YxServerTime clock;
    // Sets the clock to the given time of day before asking, so the cases don't depend on each
    // other.
    const auto isOpen = [&](TimeSpan now, TimeSpan open, TimeSpan close)
    {
        clock.Refresh(today + now);
        return clock.IsBetweenTime(open, close);
    };
    // An opening time later than the closing time means that the hours run past midnight: 23:30
    // and 1:00 lie between 22:00 and 2:00, noon doesn't.
    EXPECT_TRUE(isOpen(23h + 30min, 22h, 2h));
    EXPECT_TRUE(isOpen(1h, 22h, 2h));
    EXPECT_FALSE(isOpen(12h, 22h, 2h));
    EXPECT_TRUE(isOpen(10h, 10h, 12h));
    EXPECT_FALSE(isOpen(12h + 1s, 10h, 12h));
    EXPECT_TRUE(isOpen(12h, 0h, 2h));
    EXPECT_TRUE(isOpen(12h, 22h, 0h));
    EXPECT_TRUE(isOpen(12h, 10h, 10h)) << "all day";

    // Extreme durations end at the limits of the date range instead of wrapping around.
    EXPECT_EQ(clock.GetEndTime(TimeSpan::max()), LatestDate);
    EXPECT_EQ(clock.GetEndTime(-1e30f), EarliestDate);
    EXPECT_EQ(clock.GetRemainingTime(EarliestDate), TimeSpan::zero());
    // The clock keeps running between the two calls, so slightly less than ten seconds remain.
    EXPECT_GT(clock.GetRemainingTime(clock.GetEndTime(10s)), 9s);
}

TEST(ServerTime, CountsTheTimeInTheBackgroundOnce)
{
    YxServerTime clock;
    clock.Refresh(ParseDateTime("2020-05-04 12:00:00"));
    clock.OnAppPause();
    const DateTime paused = clock.Current();
    // The division gives whole minutes, so the moments that pass after a resume don't disturb the
    // comparison.
    const auto minutesSince = [&] { return (clock.Current() - paused) / 1min; };
    const auto before = std::chrono::steady_clock::now();
    // Real time passes in this loop while the paused clock must stand still.
    while (std::chrono::steady_clock::now() - before < 1ms)
        ASSERT_EQ(clock.Current(), paused);

    clock.OnAppResume(600);
    EXPECT_EQ(minutesSince(), 10);
    clock.OnAppResume(600);
    EXPECT_EQ(minutesSince(), 10) << "there was no second pause";

    clock.OnAppPause();
    // The refresh arrives during the pause. Adding the 600 seconds on top would give 30 minutes
    // instead of 20.
    clock.Refresh(paused + 20min);
    clock.OnAppResume(600);
    EXPECT_EQ(minutesSince(), 20) << "the server's time already includes the pause";
}

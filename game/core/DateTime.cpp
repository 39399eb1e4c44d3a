/*
 * Converts between dates, ticks and text, and reads the device clock. ParseDateTime checks the
 * shape of the text with SkipPattern before NumberAt reads digits at fixed positions, and leaves
 * the time to ParseTimeOfDay. Date arithmetic goes through AddClamped, which keeps results between
 * EarliestDate and LatestDate.
 */
#include "game/core/DateTime.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"

#include <algorithm>
#include <ctime>

namespace game
{
namespace
{
// Removes the start of the text if it matches the pattern, in which 0 stands for any digit.
bool SkipPattern(std::string_view& text, std::string_view pattern)
{
    const auto fits = [](char letter, char wanted)
    { return wanted == '0' ? letter >= '0' && letter <= '9' : letter == wanted; };
    // A text shorter than the pattern gives a shorter piece, which doesn't match. The text is
    // unchanged on failure.
    if (!std::ranges::equal(text.substr(0, pattern.size()), pattern, fits))
        return false;
    text.remove_prefix(pattern.size());
    return true;
}

int NumberAt(std::string_view text, size_t first, size_t digits = 2)
{
    return engine::ParseNumber<int>(text.substr(first, digits)).value;
}

bool IsUtcOrEmpty(std::string_view text)
{
    // Accepts a zero offset as "+00", "+0000" or "+00:00", and nothing may follow it.
    if (SkipPattern(text, "+00") || SkipPattern(text, "-00"))
        return text.empty() ||
               ((SkipPattern(text, ":00") || SkipPattern(text, "00")) && text.empty());
    return text.empty() || text == "Z";
}

std::optional<TimeSpan> ParseTimeOfDay(std::string_view text)
{
    // `rest` shrinks as parts are matched, while `text` stays whole so that the positions 0, 3 and
    // 6 hold.
    std::string_view rest = text;
    if (!SkipPattern(rest, "00:00"))
        return std::nullopt;
    const std::chrono::hours hours(NumberAt(text, 0));
    const std::chrono::minutes minutes(NumberAt(text, 3));
    const std::chrono::seconds seconds(SkipPattern(rest, ":00") ? NumberAt(text, 6) : 0);
    TimeSpan time = hours + minutes + seconds;
    // The first digit counts 1,000,000 ticks, so ".25" adds 2,000,000 + 500,000. After seven
    // digits digitValue is 0, and further digits are read but add nothing.
    if (SkipPattern(rest, "."))
        for (TimeSpan digitValue = std::chrono::milliseconds(100); !rest.empty(); digitValue /= 10)
        {
            const int digit = rest.front() - '0';
            if (!SkipPattern(rest, "0"))
                break;
            time += digit * digitValue;
        }
    const bool isValidTime = hours.count() < 24 && minutes.count() < 60 && seconds.count() < 60;
    return isValidTime && IsUtcOrEmpty(rest) ? std::optional(time) : std::nullopt;
}
}    // namespace

DateTime DeviceTime()
{
    const auto now = std::chrono::system_clock::now();
    const std::time_t seconds = std::chrono::system_clock::to_time_t(now);
    std::tm local{};
    localtime_r(&seconds, &local);
    // The clock counts in UTC, so the offset of the local time zone is added.
    return DateTime(std::chrono::duration_cast<TimeSpan>(now.time_since_epoch()) +
                    std::chrono::seconds(local.tm_gmtoff));
}

DateTime AddClamped(DateTime date, TimeSpan span)
{
    // The date must be clamped first: the limits for the span are its distances to both ends. For
    // LatestDate, a positive span becomes 0.
    date = std::clamp(date, EarliestDate, LatestDate);
    return date + std::clamp(span, EarliestDate - date, LatestDate - date);
}

TimeSpan TimeSpanFromSeconds(double seconds)
{
    const std::chrono::duration<double> span(std::isnan(seconds) ? 0 : seconds);
    // The margin of one second keeps rounding in double from producing a value that overflows the
    // conversion below.
    constexpr std::chrono::duration<double> longest = TimeSpan::max() - std::chrono::seconds(1);
    if (std::chrono::abs(span) >= longest)
        return seconds > 0 ? TimeSpan::max() : TimeSpan::min();
    return std::chrono::round<TimeSpan>(span);
}

int64_t ToTicks(DateTime date)
{
    return (std::clamp(date, EarliestDate, LatestDate) - EarliestDate).count();
}

DateTime FromTicks(int64_t ticks)
{
    // Negative ticks give EarliestDate.
    return AddClamped(EarliestDate, TimeSpan(ticks));
}

DateTime ParseDateTime(std::string_view text)
{
    text = engine::Trim(text);
    std::string_view rest = text;
    if (!SkipPattern(rest, "0000-00-00"))
        return EarliestDate;
    const auto day =
        std::chrono::year(NumberAt(text, 0, 4)) / NumberAt(text, 5) / NumberAt(text, 8);
    std::optional<TimeSpan> time;
    if (rest.empty())
        time = TimeSpan::zero();
    else if (SkipPattern(rest, " ") || SkipPattern(rest, "T"))
        time = ParseTimeOfDay(rest);
    // The pattern only checks for digits, so "2021-02-30" gets this far and is rejected here.
    if (!time || !day.ok())
        return EarliestDate;
    // Year 0000 passes the checks above and is raised to EarliestDate.
    return std::max<DateTime>(std::chrono::local_days(day) + *time, EarliestDate);
}

std::string ToDateText(DateTime date)
{
    // Rounds down, not towards zero, so that dates before 1970 get the right day.
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(date));
    const std::chrono::hh_mm_ss time(TimeOfDay(date));
    return engine::Format("{0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}", int(day.year()),
                          unsigned(day.month()), unsigned(day.day()), time.hours().count(),
                          time.minutes().count(), time.seconds().count());
}
}    // namespace game

/*
 * Checks functions that turn values into display or web text, the reading of colours from label
 * tags, and the filter that masks listed words with asterisks. The TextsTest cases pass pairs of
 * an actual and an expected text to ExpectTexts; the other two tests call the code directly.
 */
#include "game/core/YxRealTime.h"
#include "game/spare/text/ClockTexts.h"
#include "game/spare/text/HbSlangFilter.h"
#include "game/spare/text/LabelColour.h"
#include "game/spare/text/NumberTexts.h"
#include "game/spare/text/WebTexts.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;
using namespace std::chrono_literals;

namespace
{
void ExpectTexts(std::initializer_list<std::pair<std::string, const char*>> cases)
{
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}
}    // namespace

class TextsTest : public WorldTest
{
};

TEST_F(TextsTest, FormatsTimeSpansAndDates)
{
    const TimeSpan span = 49h + 5min + 3250ms;
    const int64_t end = ToTicks(YxRealTime::NowRealTime() + span);
    // Ticks count steps of 100 ns from the start of year 1. The value is 13:30:59, so the seconds
    // are cut off, not rounded.
    const int64_t date = 637'241'958'590'000'000;
    ExpectTexts({{GetSecondsTimeString(span), "03"},
                 {GetMinutesSecondsTimeString(-span), "-05:-03"},
                 {GetHourMinutesSecondsMilliSecTimeString(span), "01:05:03:250"},
                 {GetRemainTimeString(end, TIME_TYPE::HMS), "49:05:03"},
                 {GetRemainTimeString(end, TIME_TYPE::DHMS), "02:01:05:03"},
                 {GetRemainTimeString(end, TIME_TYPE::HM), ""},
                 {TickToDateString(date), "2020-05-04 13:30"},
                 {GetYearMonthDayHourMinutesTimeString(0), "0001/01/01 00:00"},
                 {RecordTimeToString(83.456f), "01:23:45"},
                 {RecordTimeToString(725.5f), "02:05:50"}});
}

TEST_F(TextsTest, Numbers)
{
    // Digits are cut off, not rounded: 2 / 3 gives 66.6 and 1.0078125 gives 1.00. Rates stay
    // between 0% and 100%, and a total of 0 gives 0%.
    ExpectTexts({{ScoreIntToString(0), "0"},
                 {ScoreLongToString(2'592'000'000), "2,592,000,000"},
                 {GetCommaString(-1000), "-1,000"},
                 {GetRateString(2, 3), "66.6%"},
                 {GetRateString(5, 4), "100%"},
                 {GetRateString(-1, 10), "0%"},
                 {GetRateString(0, 0), "0%"},
                 {GetFloatWithHundredthsPlaceValue(1.0078125f), "1.00"},
                 {GetFloatWithHundredthsPlaceValue(-0.5f), "-0.50"},
                 {GetFloatWithThousandthsPlaceValue(4.0625f), "4.062"}});
}

TEST_F(TextsTest, EncodesUrlsAndConvertsIpv4Addresses)
{
    // EscapeURL writes é as the single byte %E9 and larger characters as UTF-16 units, so the flag
    // takes two. In the addresses, 1.10 becomes 010A without its leading zero.
    ExpectTexts({{URLEncode("a+b=c d&"), "a%2Bb%3Dc%20d&"},
                 {EscapeURL("a-1~ é中🏁"), "a-1~%20%E9&#x4E2D&#xD83C&#xDFC1"},
                 {ipv4Toipv6("192.168.1.10"), "0:0:0:0:0:FFFF:C0A8:10A"},
                 {ipv4Toipv6("0.0.0.0"), "0:0:0:0:0:FFFF:0:0"},
                 {ipv4Toipv6("1.2.3"), "INVALID IPV4 ADDRESS"},
                 {ipv4Toipv6("1.2.3.256"), "INVALID IPV4 ADDRESS"}});
}

TEST(LabelColour, IsReadFromTheFirstTag)
{
    const engine::Colour orange{1, 0.5f, 0, 1};
    EXPECT_EQ(GetRGBColorString("ab]c[FF0000]d", orange), "FF0000");
    // The tag is too short, so the fallback colour is used; its 0.5 becomes 127, or 7F.
    EXPECT_EQ(GetRGBColorString("[FF00]x", orange), "FF7F00");
    EXPECT_EQ(ConvertHexToRGBcolor("ff0000zz"), (engine::Colour{1, 0, 0, 1}));
    EXPECT_EQ(ConvertHexToRGBcolor("FF000"), engine::Colour());
    EXPECT_EQ(ConvertHexToRGBcolor("colour"), engine::Colour());

    EXPECT_EQ(GetLabelColorString("Speed", orange), "[FF7F00]");
    EXPECT_EQ(GetStringAfterRemoveColor("a][FF8800]Speed[-]"), "a]Speed[-]");
    // The bracketed part is 4 characters but 8 bytes, the length of a real tag, so counting bytes
    // would cut it out.
    EXPECT_EQ(GetStringAfterRemoveColor("[속도]가"), "[속도]가") << "too short, in characters";
    EXPECT_EQ(ConvertRGBtoHexReturnStr(2, 171, 15), "02AB0F");
}

TEST(HbSlangFilter, MasksTheLongestMatchAtEachPosition)
{
    HbSlangFilter filter;
    for (const char* word : {"ab", "ABC", "bcd", "이런", ""})
        filter.AddSlang(word);
    // At the a of "xabcd" both ab and ABC match, and the longer wins. The filter goes on after it,
    // so the overlapping bcd is not applied. Each character, not each byte, gets one asterisk.
    const std::pair<const char*, const char*> texts[] = {
        {"xabcd", "x***d"}, {"Abab", "****"}, {"a b", "a b"}, {"아 이런!", "아 **!"}, {"", ""}};
    for (const auto& [text, masked] : texts)
        EXPECT_EQ(filter.Filter(text), masked);
}

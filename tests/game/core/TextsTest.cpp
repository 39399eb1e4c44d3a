#include "game/core/HbApplicationTxt.h"
#include "game/core/YxRealTime.h"
#include "game/core/text/ClockTexts.h"
#include "game/core/text/NumberTexts.h"
#include "game/core/text/ParseDict.h"
#include "game/core/text/PlainTexts.h"
#include "game/core/text/UtilEnum.h"
#include "game/core/text/WebTexts.h"
#include "tests/game/core/LoggingFixture.h"

using namespace game;
using namespace std::chrono_literals;

namespace
{
DESCRIBED_ENUM(Medal, Tin, Silver, Gold)
ENUM_DESCRIPTIONS(Medal, {Silver, "Text_Silver"}, {Gold, "Text_Gold", "Icon_Gold"})
DESCRIBED_ENUM(Plain, Bare)

void ExpectTexts(std::initializer_list<std::pair<std::string, const char*>> cases)
{
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}
}    // namespace

class PlainTextsTest : public LoggingTest
{
};

TEST_F(PlainTextsTest, SpansAndDates)
{
    const TimeSpan span = 49h + 5min + 3250ms;
    const int64_t end = ToTicks(YxRealTime::NowRealTime() + span);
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

TEST_F(PlainTextsTest, Numbers)
{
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

TEST_F(PlainTextsTest, ForAndFromTheWeb)
{
    ExpectTexts({{URLEncode("a+b=c d&"), "a%2Bb%3Dc%20d&"},
                 {EscapeURL("a-1~ é中🏁"), "a-1~%20%E9&#x4E2D&#xD83C&#xDFC1"},
                 {ipv4Toipv6("192.168.1.10"), "0:0:0:0:0:FFFF:C0A8:10A"},
                 {ipv4Toipv6("0.0.0.0"), "0:0:0:0:0:FFFF:0:0"},
                 {ipv4Toipv6("1.2.3"), "INVALID IPV4 ADDRESS"},
                 {ipv4Toipv6("1.2.3.256"), "INVALID IPV4 ADDRESS"},
                 {GetStringNoBOM("\uFEFF \t{}\r\n"), "{}"},
                 {NomalizeJsonString(R"(["{\"a\":1}","{\"b\":2}"])"), R"([{"a":1},{"b":2}])"}});
    EXPECT_TRUE(IsEnglishLetter("12z") && IsNumberLetter("a0") && IsEnglishOrNumberLetter("가9"));
    EXPECT_FALSE(IsEnglishLetter("é1_") || IsNumberLetter("") || IsEnglishOrNumberLetter("가 #"));
}

TEST_F(PlainTextsTest, OnlyAPairAnswersTheSecondFormOfADescription)
{
    ExpectTexts({{UtilEnum::GetString(Plain::Bare), "Bare"},
                 {UtilEnum::GetString(Medal::Tin, false), "Tin"},
                 {UtilEnum::GetString(Medal::Silver), "Text_Silver"},
                 {UtilEnum::GetString(Medal::Silver, true), "Silver"},
                 {UtilEnum::GetString(Medal::Gold), "Text_Gold"},
                 {UtilEnum::GetString(Medal::Gold, true), "Text_Gold"},
                 {UtilEnum::GetString(Medal::Gold, false), "Icon_Gold"}});
}

TEST_F(PlainTextsTest, AMemberThatIsAbsentOrOfAnotherTypeChangesNothing)
{
    const engine::Json object =
        engine::Json::Parse(
            R"({"zone": "asia", "global_cdn_enable": true, "guest_warring_window": 0,
            "market_url": null, "hash_cache_enable": true, "big": 5000000000, "list": [1, 2]})",
            "test")
            .value();
    HbApplicationTxt::global_cdn_url = HbApplicationTxt::market_url = "before";
    HbApplicationTxt::Initialize(object);
    EXPECT_EQ(m_Log.Text(), "YxLog _ not found key : global_cdn_url\n"
                            "YxLog _ global_cdn_enable : True\n"
                            "guest_warring_window is no flag and is passed over\n"
                            "YxLog _ zone : asia\n"
                            "YxLog _ market_url : \n");
    ExpectTexts({{HbApplicationTxt::global_cdn_url, "before"},
                 {HbApplicationTxt::setzone, "asia"},
                 {HbApplicationTxt::market_url, ""}});
    EXPECT_TRUE(HbApplicationTxt::global_cdn_enable && HbApplicationTxt::guest_warring_window);
    EXPECT_FALSE(HbApplicationTxt::hash_cache_enable);

    int64_t number = 0;
    std::vector<engine::Json> list(5);
    EXPECT_TRUE(ParseDict(object, "big", number) && ParseDict(object, "list", list));
    EXPECT_FALSE(ParseDict(object, "zone", number) || ParseDict(object, "big", list));
    EXPECT_EQ(number, 5'000'000'000);
    EXPECT_EQ(list.size(), 2u);
}

/*
 * Checks text cleaning, the display texts of enums and the reading of settings from JSON. The
 * settings test compares the complete captured log, so it fixes both the wording and the order in
 * which Initialize handles the members, which isn't their order in the JSON.
 */
#include "game/core/HbApplicationTxt.h"
#include "game/core/text/ParseDict.h"
#include "game/core/text/PlainTexts.h"
#include "game/core/text/UtilEnum.h"
#include "tests/game/core/LoggingFixture.h"

using namespace game;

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

TEST_F(PlainTextsTest, CleansInputTextAndRecognisesLetters)
{
    ExpectTexts({{GetStringNoBOM("\uFEFF \t{}\r\n"), "{}"},
                 {NomalizeJsonString(R"(["{\"a\":1}","{\"b\":2}"])"), R"([{"a":1},{"b":2}])"}});
    // One matching character is enough, so "12z" counts as having a letter.
    EXPECT_TRUE(IsEnglishLetter("12z") && IsNumberLetter("a0") && IsEnglishOrNumberLetter("가9"));
    EXPECT_FALSE(IsEnglishLetter("é1_") || IsNumberLetter("") || IsEnglishOrNumberLetter("가 #"));
}

TEST_F(PlainTextsTest, EnumsWithoutTwoDescriptionsFallBackToTheirName)
{
    // Without a flag, one description is enough. With a flag, true picks the first and false the
    // second, but only if there are two: Silver with true gives its name.
    ExpectTexts({{UtilEnum::GetString(Plain::Bare), "Bare"},
                 {UtilEnum::GetString(Medal::Tin, false), "Tin"},
                 {UtilEnum::GetString(Medal::Silver), "Text_Silver"},
                 {UtilEnum::GetString(Medal::Silver, true), "Silver"},
                 {UtilEnum::GetString(Medal::Gold), "Text_Gold"},
                 {UtilEnum::GetString(Medal::Gold, true), "Text_Gold"},
                 {UtilEnum::GetString(Medal::Gold, false), "Icon_Gold"}});
}

TEST_F(PlainTextsTest, MissingOrMistypedJsonMembersAreIgnored)
{
    const engine::Json object =
        engine::Json::Parse(
            R"({"zone": "asia", "global_cdn_enable": true, "guest_warring_window": 0,
            "market_url": null, "hash_cache_enable": true, "big": 5000000000, "list": [1, 2]})",
            "test")
            .value();
    // Known values show the difference between a missing member, which keeps "before", and a null
    // one, which becomes empty text.
    HbApplicationTxt::global_cdn_url = HbApplicationTxt::market_url = "before";
    HbApplicationTxt::Initialize(object);
    EXPECT_EQ(m_Log.Text(), "YxLog _ not found key : global_cdn_url\n"
                            "YxLog _ global_cdn_enable : True\n"
                            "guest_warring_window isn't a flag and is ignored\n"
                            "YxLog _ zone : asia\n"
                            "YxLog _ market_url : \n");
    ExpectTexts({{HbApplicationTxt::global_cdn_url, "before"},
                 {HbApplicationTxt::setzone, "asia"},
                 {HbApplicationTxt::market_url, ""}});
    // The 0 isn't a bool, so guest_warring_window keeps its earlier value of true.
    EXPECT_TRUE(HbApplicationTxt::global_cdn_enable && HbApplicationTxt::guest_warring_window);
    EXPECT_FALSE(HbApplicationTxt::hash_cache_enable);

    int64_t number = 0;
    std::vector<engine::Json> list(5);
    EXPECT_TRUE(ParseDict(object, "big", number) && ParseDict(object, "list", list));
    // Both calls run because the first returns false. Neither changes its output, as the checks
    // below show.
    EXPECT_FALSE(ParseDict(object, "zone", number) || ParseDict(object, "big", list));
    EXPECT_EQ(number, 5'000'000'000);
    // The five old elements are replaced, not extended.
    EXPECT_EQ(list.size(), 2u);
}

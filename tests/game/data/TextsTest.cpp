/*
 * Covers what players read: localized texts, time spans, track names, and the local files behind
 * them. YxLocalization merges a static and a global table and picks the column of the current
 * language, and the time functions format their results through its texts. Most of this works on
 * the shared content folder and saved preferences, so the tests choose their folder before
 * loading. The track test also returns the shared localization to its former language.
 */
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "game/core/YxPrefs.h"
#include "game/data/TimeTexts.h"
#include "game/data/YxLocalResource.h"
#include "game/data/YxLocalization.h"
#include "game/data/YxTrackData.h"
#include "game/protocol/web/SharedTableRecords.h"

#include <gtest/gtest.h>

#include <set>

using namespace game;

TEST(Texts, AreFoundInAnyCaseAndInTheChosenLanguage)
{
    const std::filesystem::path folder = engine::PersistentFolder() / "texts";
    ASSERT_TRUE(
        engine::WriteFile(folder / "CSV/c_StaticText_Strings.txt",
                          "Key\tCN\tKR\tEN\nText_Ok\t好\t네\tOK\nText_Both\ta\tb\tstatic\n"));
    ASSERT_TRUE(engine::WriteFile(
        folder / "CSV/c_GlobalText.txt",
        "Key\tCN\tEN\nText_Both\tc\tglobal\nMsg_Two\td\tone\\ntwo\\t\nFText_Days\te\t{0} d {1} h\n"
        "FText_Weeks\tf\t{0:0} w\nFText_Min_Sec\tg\t{0}:{1:D2}\n"));
    engine::Content::SetFolder(folder);

    YxLocalization& texts = YxLocalization::Get();
    int changes = 0;
    texts.OnLanguageChange.Add([&changes] { ++changes; });
    // Before Initialize only the static table answers, here from its CN column. Msg_Two is in the
    // global table and isn't found yet.
    EXPECT_EQ(*texts.GetText("text_ok"), "好");
    EXPECT_FALSE(texts.GetText("Msg_Two"));
    texts.Initialize();
    texts.SetLocale(YxLocale::EN);
    texts.SetLocale(YxLocale::EN);
    // Neither Initialize nor choosing the current language again counts as a change.
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(*texts.GetText(" TEXT_OK\t"), "OK");
    // The key is in both tables, and the global one wins.
    EXPECT_EQ(*texts.GetText("Text_Both"), "global");
    // Only the written-out \n becomes a line break; \t remains a backslash and a letter.
    EXPECT_EQ(*texts.GetText("Msg_Two"), "one\ntwo\\t");
    // A missing key formats to an empty string, whereas GetText returns nothing.
    EXPECT_EQ(texts.GetFormattedText("Text_None", 1), "");

    constexpr double hour = 3600, day = 24 * hour;
    // Units are cut off, not rounded: 4.5 hours show as 4, and 15 days are 2 weeks.
    EXPECT_EQ(TimeUtil::GetTimeString(3 * day + 4.5 * hour), "3 d 4 h");
    EXPECT_EQ(TimeUtil::GetTimeString(15 * day), "2 w");
    EXPECT_EQ(TimeUtil::GetTimeString(65, {.minutes = "FText_Min_Sec"}), "1:05");

    using TimeUtil::TimeType;
    // 59.9996 is close enough to 60 to count as a minute, so no text can say "60 seconds". Weeks
    // end at 28 days, not at the end of a calendar month.
    const std::pair<double, TimeType> types[] = {{59, TimeType::Seconds},
                                                 {59.9996, TimeType::Minutes},
                                                 {60, TimeType::Minutes},
                                                 {day - 60, TimeType::Hours},
                                                 {day + 3 * hour, TimeType::Yesterday},
                                                 {6 * day, TimeType::Days},
                                                 {7 * day, TimeType::Weeks},
                                                 {27 * day, TimeType::Weeks},
                                                 {28 * day, TimeType::OverMonth}};
    for (const auto& [seconds, type] : types)
        EXPECT_EQ(TimeUtil::GetTimeType(seconds, TimeUtil::s_DefaultElapsedTimeKeys), type)
            << seconds;
    // The same span would be Yesterday with the keys for elapsed time; these keys have no such
    // step.
    EXPECT_EQ(TimeUtil::GetTimeType(day, TimeUtil::s_DefaultTimeKeys), TimeType::Days);
}

TEST(Texts, StartInTheGivenLanguage_AndRecoverFromOneWithoutTexts)
{
    const std::filesystem::path folder = engine::PersistentFolder() / "languages";
    engine::WriteFile(folder / "CSV/c_StaticText_Strings.txt", "Key\tKR\tEN\nText_Ok\t네\tOK\n");
    engine::WriteFile(folder / "CSV/c_GlobalText.txt", "Key\tKR\tEN\nText_Lap\t랩\tLap\n");
    engine::Content::SetFolder(folder);
    YxPrefs::DeleteAll();
    YxPrefs::SetInt("CurrentLanguage", 1);

    // A language passed in wins over the saved one, and both preference keys, old and new, are
    // gone afterwards.
    YxLocalization texts(YxLocale::EN);
    EXPECT_EQ(texts.GetFormattedText("Text_Ok"), "OK");
    EXPECT_FALSE(YxPrefs::HasKey("CurrentLanguage") || YxPrefs::HasKey("CURRENT_LANGUAGE"));
    texts.SetLocale(YxLocale{4});
    // Neither table has a column for language 4, so the switch ends in EN again instead of leaving
    // the game without texts.
    EXPECT_EQ(texts.Locale(), YxLocale::EN);

    texts.SetLocale(YxLocale::MAX);
    EXPECT_FALSE(texts.GetText("Text_Ok"));
    // MAX has discarded the texts, so this must read both tables again, and it also saves the
    // choice.
    texts.SetLocale(YxLocale::KR);
    EXPECT_EQ(texts.GetFormattedText("Text_Ok") + texts.GetFormattedText("Text_Lap"), "네랩");
    EXPECT_EQ(YxPrefs::GetInt("CURRENT_LANGUAGE"), 1);
}

TEST(Texts, TrackTextsAreTranslated_AndUnknownTracksKeepTheServersName)
{
    engine::Content::SetFolder("content");
    const std::vector<YxTrackData> tracks = YxTrackData::LoadLocal();
    ASSERT_FALSE(tracks.empty());
    // Has a name but matches no local track, so the server's name is all there is to show.
    YxNetwork::S_MAP unknown;
    unknown.name = "Moon Base";

    YxLocalization& texts = YxLocalization::Get();
    const YxLocale before = texts.Locale();
    texts.SetLocale(YxLocale::MAX);    // discards texts loaded from other folders
    std::set<std::string> read;
    for (const YxLocale locale : {YxLocale::EN, YxLocale::CN, YxLocale::KR})
    {
        texts.SetLocale(locale);
        for (const YxTrackData& track : tracks)
            read.insert({track.Name(), track.Description()});
        EXPECT_EQ(YxTrackData(unknown).Name(), "Moon Base");
    }
    // The set drops equal strings, so the size is right only if the name and description of each
    // track differ from all others in all three languages. A missing translation that falls back
    // to another language lowers the count.
    EXPECT_EQ(read.size(), tracks.size() * 2 * 3);
    texts.SetLocale(before);
}

TEST(LocalResources, CallbackRunsEvenIfTheFileIsMissing)
{
    const std::filesystem::path folder = engine::PersistentFolder() / "local";
    engine::WriteFile(folder / "Config/_application.txt", "switches");
    engine::WriteFile(folder / "CSV/c_Words.txt", "words");
    engine::Content::SetFolder(folder);

    std::string answers;
    const auto note = [&](bool isFound, const std::string& text, DateTime)
    { answers += (isFound ? "+" : "-") + text; };
    // The third file exists but lies outside Config, so it's reported like a missing one.
    for (const char* const name : {"_application", "none", "../CSV/c_Words"})
        YxLocalResource::LoadLocalConfig(name, note);
    // Without a callback the call must do nothing, hence no further mark in the answers.
    YxLocalResource::LoadLocalConfig("_application", nullptr);
    EXPECT_EQ(answers, "+switches--");
    EXPECT_EQ(YxLocalResource::LoadTableText("c_Words"), "words");
    EXPECT_FALSE(YxLocalResource::LoadTableText("none"));
}

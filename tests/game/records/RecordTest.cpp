// Writer and reader use the same list of fields, so both could have the same error. That is why all
// bytes in this test were worked out by hand.
#include "engine/base/Log.h"
#include "game/records/AccountRecords.h"
#include "game/records/CareerRecords.h"
#include "game/records/ChannelRecords.h"
#include "game/records/MatchingRecords.h"
#include "game/records/MissionRecords.h"
#include "game/records/RankRecords.h"
#include "game/records/UserRecords.h"
#include "tests/game/wire/Hex.h"

#include <gtest/gtest.h>

using namespace game;
using namespace game::LwNetClass;

namespace
{
// Takes a reference, because writing may fill in missing values and some tests look at the record
// afterwards.
Bytes Encoded(auto&& record)
{
    ByteWriter writer;
    record.StreamEncoding(writer);
    return writer.bytes;
}

// The second argument lets a test read into a record that already holds values. A failed read
// throws before the check for leftover bytes.
template <class Record> Record Decoded(const Bytes& bytes, Record record = {})
{
    ByteReader reader(bytes);
    record.StreamDecoding(reader);
    EXPECT_TRUE(reader.Rest().empty());
    return record;
}

// Returns "none", or the kind of error followed by record and field, as in "end
// LwTrackInfo.MaxLapCount". Other exceptions pass through.
std::string FailureOf(const std::function<void()>& act)
{
    engine::LogCapture log;
    try
    {
        act();
        return "none";
    }
    catch (const RecordError& failure)
    {
        EXPECT_EQ(log.Text(), "");
        // Indexed by the value of RecordError::Kind, so the order here must be that of the enum.
        const char* const kinds[] = {"missing ", "end ", "count "};
        return kinds[size_t(failure.kind)] + std::string(failure.fieldName.record) + "." +
               std::string(failure.fieldName.field);
    }
}

// Checks the written bytes. If reading them back and writing again gives the same bytes, the values
// were read correctly.
template <class Record> void ExpectBytes(Record record, const std::string& hex)
{
    SCOPED_TRACE(Record::RecordName);
    const Bytes bytes = Hex(hex);
    // This has to come before the copies below. Writing fills in a null nested record, and copying
    // a record that still has one can throw.
    EXPECT_EQ(ToHex(Encoded(record)), ToHex(bytes));
    EXPECT_EQ(Encoded(Decoded<Record>(bytes)), bytes);
    EXPECT_EQ(Encoded(Record(record)), bytes);
    EXPECT_EQ(Encoded(record.Clone()), bytes);
    // Every shorter input must fail, since no field at the end may be left out.
    for (size_t cut = 0; cut < bytes.size(); ++cut)
        EXPECT_TRUE(FailureOf(
                        [&] {
                            Decoded<Record>({bytes.begin(), bytes.begin() + ptrdiff_t(cut)});
                        })
                        .starts_with("end "))
            << cut;
}

template <class Record> Nested<Record> New(Record record)
{
    return std::make_shared<Record>(std::move(record));
}
}    // namespace

TEST(Record, EncodesAndDecodesEveryFieldType)
{
    ExpectBytes(dqVector3{1.5f, 0, -2}, "0000C03F 00000000 000000C0");
    ExpectBytes(LwTimeAttackResult{"", 61.5f}, "00000000 00007642");
    ExpectBytes(LwTutorialInfo{uint8_t(LwTutorialType::TRACK_ATTRIBUTE_TUTORIAL), true}, "32 01");
    // The length counts UTF-8 bytes and not characters: é is one character, but 2 bytes.
    ExpectBytes(LwPlatformInfo{200, "é"}, "C8 02000000 C3A9");
    ExpectBytes(LwGoodsBonusUser{1, "카트", -2, 0x01020304, true},
                "01 06000000 ECB9B4ED8AB8 FEFFFFFF 04030201 01");
    ExpectBytes(
        TD_DYNAMIC_CHANNEL_INFO{0x8001, 0x80000002, 3, -4, 0x8000000000000005, "abc", 65535},
        "0180 02000080 03000000 FCFF 0500000000000080 03000000616263 FFFF");
    ExpectBytes(LwCareerStageInfo{3, ArrayOf<bool>({true, false, true})}, "0300 03000000 01 00 01");
    ExpectBytes(LwUserDailyTrackInfo{1, 2, ArrayOf<int32_t>({-3, 4})},
                "01 02000000 02000000 FDFFFFFF 04000000");
    ExpectBytes(LwTrackItemSet{3, ArrayOf<int64_t>({1, -2})},
                "03 02000000 0100000000000000 FEFFFFFFFFFFFFFF");

    // Writing back what was read can't show a wrong sign, because 0x8001 and -32767 have the same
    // two bytes. So the values themselves are compared here.
    const auto channel = Decoded<TD_DYNAMIC_CHANNEL_INFO>(
        Hex("0180 02000080 03000000 FCFF 0500000000000080 00000000 FFFF"));
    EXPECT_TRUE(channel.GameServerID == 0x8001 && channel.uidChannelMaster == 0x80000002 &&
                channel.ChannelType == -4 && channel.uidOwnerPlayer > INT64_MAX &&
                channel.strEnterKeyPW == "" && channel.PlayerCount == 65535);
    EXPECT_EQ(Encoded(Decoded<LwPostBoxFlag>(Hex("FE 02"))), Hex("FE 01"))
        << "unknown codes are kept, but flags become 0 or 1";
}

TEST(Record, EncodesAndDecodesNestedRecordsAndArrays)
{
    LwUserItem item{1001,
                    20001,
                    0,
                    true,
                    3,
                    2,
                    150,
                    0,
                    false,
                    false,
                    0,
                    ArrayOf<LwPropertyInfo>({{5, 10, 1, false}}),
                    New(LwSkillInfo()),
                    1,
                    -1,
                    0};
    // A null nested record is written as if it were new, which gives the 13 zero bytes after the
    // property. The item is then moved and not copied, because copying a record with a null nested
    // one can throw.
    item.SkillInfo = nullptr;
    ExpectBytes(
        std::move(item),
        "E903000000000000 214E0000 00000000 01 03 02 96000000 0000000000000000 00 00 "
        "0000000000000000"
        "01000000 05000000 0A00 01 00  00000000 00 0000000000000000  0100 FFFF 0000000000000000");

    // Nested records and elements follow one another with no marker or length of their own. Only
    // the array has a count, here 2 before the two players of 18 bytes each.
    ExpectBytes(
        TD_SYNC_ROOM_DATA{New(TD_SYNC_MATCH_ROOM_DATA{1, 2, -3, 4, 5, true}),
                          ArrayOf<TD_SYNC_MATCH_PLAYER_DATA>({{6, -7, 8, 9}, {10, 11, -12, 13}}),
                          New(TD_SYNC_MATCH_AI_DATA{14})},
        "0100000000000000 0200 FDFF 04 05000000 01  02000000"
        "06000000 F9FFFFFFFFFFFFFF 08000000 0900  0A000000 0B00000000000000 F4FFFFFF 0D00  0E");

    // The second level has an empty name and an empty array, and each still takes 4 bytes for its
    // zero length.
    const auto levels = ArrayOf<LwDailyTrackDetailInfo>(
        {{6, New(LwDailyTrackDetailInfoTrack{7, "섬", 8}), ArrayOf<int32_t>({9, 10})},
         {11, New(LwDailyTrackDetailInfoTrack{12, "", 13}), ArrayOf<int32_t>({})}});
    ExpectBytes(LwDailyTrackInfo{1, 2, 3, "a", "bc", 4, 5, levels},
                "01 02 03000000 0100000061 020000006263 04 05000000  02000000"
                "06 07000000 03000000EC84AC 08000000 02000000 09000000 0A000000"
                "0B 0C000000 00000000 0D000000 00000000");
}

TEST(Record, EachFieldIsWrittenAtItsOffset)
{
    // Gives size zero bytes with hex laid over them from offset on. All-zero input can't tell two
    // fields of the same width apart, so this test sets a few fields and checks where they land.
    const auto zerosWith = [](size_t size, ptrdiff_t offset, const std::string& hex)
    {
        Bytes bytes(size);
        std::ranges::copy(Hex(hex), bytes.begin() + offset);
        return ToHex(bytes);
    };
    LwPlayerInfo player;
    player.AIFlag = true;
    ExpectBytes(player, zerosWith(41, 39, "01"));

    LwGameEventInfo event;
    event.EventJsonData = "{}";
    ExpectBytes(event, zerosWith(27, 21, "02000000 7B7D"));

    LwUserInfo user;
    user.IsFirstLogin = true;
    user.user_id = "abc";
    user.totalScore = 2;
    // The flag is at 39, the length of user_id at 40, its text at 44 and totalScore at 47. The 3
    // characters bring the size from 109 to 112.
    ExpectBytes(std::move(user), zerosWith(112, 39, "01 03000000 616263 02"));

    TD_EVENT_GAME_REWARD_POLICY policy;
    policy.gameMode = 1;
    policy.expMP = 2;
    policy.pointMP = 3;
    policy.goldMP = 4;
    policy.magicBoxMP = 5;
    policy.endDate = 6;
    ExpectBytes(policy, zerosWith(25, 12, "01 02 03 04 05 06"));
}

TEST(Record, WritingStopsAtAnAbsentArray)
{
    const auto stop = [](auto record)
    {
        ByteWriter writer;
        const std::string failure = FailureOf([&] { record.StreamEncoding(writer); });
        return failure + " at " + std::to_string(writer.bytes.size());
    };
    // The 41 bytes are all the fields ahead of the array. Its count isn't written either.
    EXPECT_EQ(stop(LwUserItem()), "missing LwUserItem.PropertyInfoArray at 41");
    EXPECT_EQ(stop(LwBuyItemInfo()), "missing LwBuyItemInfo.PropertyInfoArray at 24");
    EXPECT_EQ(stop(LwFriendPlayerInfo()), "missing LwFriendPlayerInfo.items at 17");
    EXPECT_EQ(stop(LwDailyTrackDetailInfo()),
              "missing LwDailyTrackDetailInfo.rewardItemIDArray at 13");
}

TEST(Record, WritingFillsInMissingValuesExceptArrays)
{
    LwPlatformSocialProfile profile;
    EXPECT_EQ(Encoded(profile), Bytes(47));
    EXPECT_TRUE(profile.PlatformID == "" && profile.SocialProfile &&
                profile.SocialProfile->name == "");

    LwLeagueTrackInfo league{7, ArrayOf<LwTrackInfo>({})};
    league.TrackInfo->push_back(nullptr);
    EXPECT_EQ(Encoded(league), Hex("07000000 01000000 0000000000"));
    EXPECT_TRUE(league.TrackInfo->at(0));

    LwCareerFriendStageInfo stage;
    ByteWriter writer;
    EXPECT_EQ(FailureOf([&] { stage.StreamEncoding(writer); }),
              "missing LwCareerStageInfo.Complete");
    // The nested record's 2 bytes before its array are still written, so 14 - 4 = 10. The error
    // names the nested record and not the outer one.
    EXPECT_EQ(writer.bytes.size(), 10u);
    EXPECT_TRUE(stage.stageInfo);
}

TEST(Record, ACopyIsDeepAndACloneShares)
{
    const auto properties = ArrayOf<LwPropertyInfo>({{5, 0, 0, false}});
    const auto skill = New(LwSkillInfo{6, 1, 0});
    const auto make = [&](Array<LwPropertyInfo> array, Nested<LwSkillInfo> record)
    { return LwBuyItemInfo{1, 2, 3, 4, true, true, 7, array, record, 8}; };
    LwBuyItemInfo original = make(properties, skill);
    // The constructor has made its own copies, so changing the arguments now doesn't reach the
    // record.
    properties->at(0)->PropertyID = skill->SkillID = -1;
    EXPECT_TRUE(original.PropertyInfoArray->at(0)->PropertyID == 5 &&
                original.SkillInfo->SkillID == 6);

    const LwBuyItemInfo copy = original, clone = original.Clone();
    LwBuyItemInfo assigned;
    assigned = original;
    original.PropertyInfoArray->at(0)->PropertyID = original.SkillInfo->SkillID = 9;
    for (const LwBuyItemInfo* each : {&copy, &std::as_const(assigned), &clone})
    {
        EXPECT_EQ(each->PropertyInfoArray->at(0)->PropertyID, each == &clone ? 9 : 5);
        EXPECT_EQ(each->SkillInfo->SkillID, each == &clone ? 9 : 6);
    }

    // The clone shares its array and nested record with the original. Reading must therefore
    // create new ones, or it would overwrite the original's.
    const LwBuyItemInfo read = Decoded(Encoded(original), original.Clone());
    EXPECT_TRUE(read.SkillInfo != original.SkillInfo &&
                read.PropertyInfoArray != original.PropertyInfoArray);

    EXPECT_EQ(FailureOf([&] { make(nullptr, skill); }), "missing LwBuyItemInfo.PropertyInfoArray");
    original.SkillInfo = nullptr;
    EXPECT_EQ(FailureOf([&] { assigned = original; }), "missing LwBuyItemInfo.SkillInfo");
    properties->push_back(nullptr);
    EXPECT_EQ(FailureOf([&] { make(properties, skill); }),
              "missing LwBuyItemInfo.PropertyInfoArray");
    // Unlike SkillInfo, tag may be unset, and copying leaves it so.
    const LwShopItem untagged;
    EXPECT_FALSE(LwShopItem(untagged).tag);
}

TEST(Record, WhatWasReadBeforeAFailureStays)
{
    const auto before = ArrayOf<LwTrackInfo>({{1, 1}});
    LwLeagueTrackInfo league;
    const auto read = [&](const std::string& hex)
    {
        league.LeagueClass = 0;
        // The same array object is put back each time, so that comparing pointers shows whether
        // reading has replaced it.
        league.TrackInfo = before;
        const Bytes bytes = Hex(hex);
        ByteReader reader(bytes);
        return FailureOf([&] { league.StreamDecoding(reader); });
    };
    // The counts are -1, 2147483647 with one byte left, and 2 with one byte left. All are refused
    // before the old array is replaced, but LeagueClass has already been read.
    for (const auto& [hex, failure] : {std::pair("02000000 FFFFFFFF", "count "),
                                       {"02000000 FFFFFF7F 00", "end "},
                                       {"02000000 02000000 00", "end "}})
    {
        EXPECT_EQ(read(hex), failure + std::string("LwLeagueTrackInfo.TrackInfo"));
        EXPECT_TRUE(league.LeagueClass == 2 && league.TrackInfo == before);
    }

    // Here 9 bytes follow a count of 3, enough for one track of 5 bytes and the TrackID of the
    // next. The new array already has its 3 slots by then, and the last stays null.
    EXPECT_EQ(read("02000000 03000000 04000000 05 06000000"), "end LwTrackInfo.MaxLapCount");
    const auto& tracks = *league.TrackInfo;
    ASSERT_EQ(tracks.size(), 3u);
    EXPECT_TRUE(tracks[0]->MaxLapCount == 5 && tracks[1]->TrackID == 6 && !tracks[2]);

    const auto decodeTruncated = [](auto record, const std::string& hex)
    {
        const Bytes bytes = Hex(hex);
        ByteReader reader(bytes);
        EXPECT_TRUE(FailureOf([&] { record.StreamDecoding(reader); }).starts_with("end "));
        return record;
    };
    // The input has one full number and a single byte of the next, so the other two of the 3
    // elements stay 0.
    const auto daily = decodeTruncated(LwUserDailyTrackInfo(), "01 02000000 03000000 04000000 05");
    EXPECT_EQ(*daily.ClearCount, (std::vector{4, 0, 0}));
    // The length is far greater than the bytes left, so NickName keeps its old value and
    // RaceRecordTime is never reached.
    const auto result = decodeTruncated(LwTimeAttackResult{"Fox", 2}, "FFFFFF7F 61 00000000");
    EXPECT_TRUE(result.NickName == "Fox" && result.RaceRecordTime == 2);

    EXPECT_EQ(FailureOf([] { Decoded<LwSocialFriendDigest>(Hex("00000080")); }),
              "count LwSocialFriendDigest.platformID");
    // E2 82 begins a character of three bytes, but 41 is an A. The two bytes become one
    // replacement character and the A is kept.
    EXPECT_EQ(Decoded<LwSocialFriendDigest>(Hex("03000000 E28241")).platformID, "\uFFFDA");
}

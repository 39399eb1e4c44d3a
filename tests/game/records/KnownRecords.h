// Each record, and its size in the protocol when all its strings and arrays are empty.
#pragma once

#include "game/records/AccountRecords.h"
#include "game/records/CareerRecords.h"
#include "game/records/ChannelRecords.h"
#include "game/records/FriendRecords.h"
#include "game/records/ItemRecords.h"
#include "game/records/LeagueRecords.h"
#include "game/records/MatchingRecords.h"
#include "game/records/MissionRecords.h"
#include "game/records/RankRecords.h"
#include "game/records/ShopRecords.h"
#include "game/records/UserItemRecords.h"
#include "game/records/UserRecords.h"

namespace game::LwNetClass
{
// Hides the record type behind a plain function pointer, so that records of different types fit in
// one array and a test can loop over them.
struct KnownRecord
{
    const char* name;
    // The least number of bytes the record can take. A string or array counts as its 4-byte
    // length, a nested record as its full size. TD_SYNC_ROOM_DATA, for example, is a room of 18,
    // an empty array of 4 and AI data of 1, which makes 23. With two players of 18 bytes each it
    // would take 59.
    size_t size;
    // Reads one record and returns the bytes it gives when written again. The reader is passed by
    // reference, so the caller can see afterwards how far it has moved. Errors from reading or
    // writing pass through as exceptions. The output can differ from the input: a flag read as 2
    // is written as 1.
    Bytes (*readAndWrite)(ByteReader&);
};

// The size is given by hand and not computed from the fields, so a field that is left out or has
// the wrong width shows up as a mismatch.
template <class Record> KnownRecord Known(size_t size)
{
    // The lambda captures nothing, which is what lets it convert to the function pointer.
    return {Record::RecordName, size,
            [](ByteReader& reader)
            {
                Record record;
                // Reading has to come first. In a new record the arrays are absent, and
                // StreamEncoding() throws at an absent array, while reading a count of 0 puts an
                // empty one there.
                record.StreamDecoding(reader);
                ByteWriter writer;
                record.StreamEncoding(writer);
                return writer.bytes;
            }};
}

// A new record needs a line here and a higher count in the static_assert of EveryRecordTest.cpp.
// The order of the entries doesn't matter to the tests there, which take each entry by itself. The
// array is inline so that several source files can include this header and share one definition.
inline const KnownRecord KnownRecords[] = {
    Known<LwAuthInfo>(42),
    Known<LwDeviceInfo>(15),
    Known<LwPlayerDataCache>(15),
    Known<LwPlatformInfo>(5),
    Known<LwPlatformSocialProfile>(47),
    Known<LwSocialProfile>(43),
    Known<LwPlayerInfo>(41),
    Known<LwMyPlayerInfo>(33),
    Known<LwPlayerState>(2),
    Known<LwGameResult>(7),
    Known<dqVector3>(12),
    Known<LwPropertyInfo>(8),
    Known<LwSkillInfo>(13),
    Known<LwBuyItemInfo>(49),
    Known<LwActiveItemInfo>(24),
    Known<LwEquipInfo>(9),
    Known<LwInGameEquipInfo>(24),
    Known<LwItemLook>(5),
    Known<LwItemBook>(5),
    Known<LwItemSellInfo>(5),
    Known<LwModifyItemInfo>(21),
    Known<LwProductItem>(17),
    Known<LwChangeComposeItemInfo>(12),
    Known<LwDecomposeResult>(12),
    Known<LwSpecialItemInfo>(5),
    Known<LwHallOfFameCarPartsInfo>(28),
    Known<LwShopItem>(9),
    Known<LwGoodsInfo>(8),
    Known<LwGoodsBonusUser>(14),
    Known<LwPackageInfo>(16),
    Known<LwMonthlyPackageInfo>(8),
    Known<LwFixedChargeData>(29),
    Known<LwFreeBox>(12),
    Known<LwCouponItem>(8),
    Known<LwGachaEventInfo>(17),
    Known<LwGameEventInfo>(25),
    Known<LwGuerrillaData>(16),
    Known<LwGuerrillaEventInfo>(24),
    Known<LwAppFriendInfo>(55),
    Known<LwAppFriendRankScoreInfo>(16),
    Known<LwFriendInfo>(12),
    Known<LwFriendPlayerInfo>(21),
    Known<LwRecommendPlayerInfo>(28),
    Known<LwRankList>(30),
    Known<LwSchoolCompetition>(28),
    Known<LwSocialFriendDigest>(4),
    Known<LwSocialInfo>(99),
    Known<LwSocialUserInfo>(48),
    Known<LwSocialEquipInfo>(24),
    Known<LwSocialProfileInfo>(12),
    Known<LwSocialLeagueInfo>(13),
    Known<LwSocialPlayerData>(27),
    Known<LwCareerFriendProfileInfo>(17),
    Known<LwCareerFriendStageInfo>(14),
    Known<LwCareerStageInfo>(6),
    Known<LwCareerRaceCondition>(5),
    Known<LwCareerRaceReward>(9),
    Known<LwDailyStageInfo>(6),
    Known<LwDailyTrackDetailInfo>(17),
    Known<LwDailyTrackDetailInfoTrack>(12),
    Known<LwDailyTrackInfo>(23),
    Known<LwDailyTrackPlayerInfo>(49),
    Known<LwAchievement>(14),
    Known<LwDailyMission>(17),
    Known<LwMissionInfo>(8),
    Known<LwMissionRewardInfo>(5),
    Known<LwLeagueInfo>(18),
    Known<LwLeagueTrackInfo>(8),
    Known<LwTrackInfo>(5),
    Known<LwListLeagueInfo>(49),
    Known<LwPost>(38),
    Known<LwPostBoxFlag>(2),
    Known<LwUserItem>(70),
    Known<LwUserPostItem>(23),
    Known<LwUserPostGoods>(13),
    Known<LwTrackItemSet>(5),
    Known<LwVehicleStatus>(13),
    Known<LwUserInfo>(109),
    Known<LwUserDailyTrackInfo>(9),
    Known<LwTutorialInfo>(2),
    Known<LwUserTutorialTrackAttributeInfo>(2),
    Known<LwTrophyBox>(16),
    Known<LwVictoryBox>(20),
    Known<VIPSaleItem>(5),
    Known<LeagueInfo>(34),
    Known<LeagueProfileInfo>(21),
    Known<LwUserPreviousSeasonSimpleInfo>(20),
    Known<LwUserRankingProfileInfo>(30),
    Known<LwUserRankingRecordInfo>(24),
    Known<LwUserRankingSimpleInfo>(18),
    Known<LwTopRankingFriendInfo>(16),
    Known<SocialItemRank>(20),
    Known<SocialSpeedRank>(20),
    Known<SocialChangeItemRank>(16),
    Known<SocialChangeSpeedRank>(16),
    Known<SocialRankReward>(8),
    Known<SocialRankRewardGrade>(8),
    Known<SocialRankUIInfo>(8),
    Known<LwTimeAttackRecord>(32),
    Known<LwTimeAttackResult>(8),
    Known<TD_SHARED_CHANNEL_INFO>(14),
    Known<TD_DYNAMIC_CHANNEL_INFO>(26),
    Known<TD_DYNAMIC_CHANNEL_ENTERED_PLAYER>(12),
    Known<TD_DELETE_DYNAMIC_CHANNEL>(4),
    Known<TD_UPDATE_CHANNEL_INFO>(6),
    Known<TD_MOVE_CHANNEL_INFO>(11),
    Known<TD_SYNC_CENTER_PLAYER_DATA>(8),
    Known<TD_SYNC_CHANNEL_DATA>(18),
    Known<TD_POSSIBLE_ENTER_GAMESERVER_INFO>(12),
    Known<TD_REQ_MOVE_SERVER_INFO>(8),
    Known<TD_RES_MOVE_SERVER_INFO>(18),
    Known<MoveGameServerInfo>(18),
    Known<TD_MATCHING_REGISTER_DATA>(9),
    Known<TD_MATCHING_GAMEROOM_DATA>(18),
    Known<TD_SYNC_MATCH_ROOM_DATA>(18),
    Known<TD_SYNC_MATCH_PLAYER_DATA>(18),
    Known<TD_SYNC_MATCH_AI_DATA>(1),
    Known<TD_SYNC_ROOM_DATA>(23),
    Known<TD_KICK_USER_DATA>(17),
    Known<TD_ANNOUNCE_EXTEND_DATA>(13),
    Known<TD_EVENT_GAME_REWARD_POLICY>(25),
    Known<TD_TOOL_EVENT_DATA>(37),
};
}    // namespace game::LwNetClass

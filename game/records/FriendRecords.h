// Records of friends, rankings and social profiles.
#pragma once

#include "game/records/ItemRecords.h"

namespace game::LwNetClass
{
// A friend from the platform's friend list, with the times of the last gift, nudge and flower.
struct LwAppFriendInfo
{
    int64_t userUID = 0;
    Text platformID;
    int64_t giftDateTime = 0;
    int64_t pesterDateTime = 0;    // the time of the last nudge
    int64_t flowerDateTime = 0;
    int32_t score = 0;
    int32_t carBodyItemID = 0;
    bool msgReceiveFlower = false;
    bool msgAlarm = false;
    uint8_t level = 0;
    int64_t loginTicks = 0;

    LW_RECORD(LwAppFriendInfo, userUID, platformID, giftDateTime, pesterDateTime, flowerDateTime,
              score, carBodyItemID, msgReceiveFlower, msgAlarm, level, loginTicks)
};

struct LwAppFriendRankScoreInfo
{
    int64_t userUID = 0;
    int32_t score = 0;
    int32_t carBodyItemID = 0;

    LW_RECORD(LwAppFriendRankScoreInfo, userUID, score, carBodyItemID)
};

// An invited friend.
struct LwFriendInfo
{
    Text p_platformID;
    int64_t p_inviteDateTine = 0;

    LW_RECORD(LwFriendInfo, p_platformID, p_inviteDateTine)
};

// A friend's ranking score, character and worn items.
struct LwFriendPlayerInfo
{
    int32_t rankScore = 0;
    int32_t selectCharacter = 0;
    Text name;
    uint8_t characterLevel = 0;
    int32_t wear = 0;    // the id of a worn item
    Array<LwItemLook> items;

    LW_RECORD(LwFriendPlayerInfo, rankScore, selectCharacter, name, characterLevel, wear, items)
};

// A player recommended as a friend.
struct LwRecommendPlayerInfo
{
    int64_t UserUID = 0;
    Text Nickname;
    uint8_t Level = 0;
    Text ProfileImageURL;
    uint8_t ProfileImageIndex = 0;
    int64_t LogoutTick = 0;
    int16_t CurrentState = 0;

    LW_RECORD(LwRecommendPlayerInfo, UserUID, Nickname, Level, ProfileImageURL, ProfileImageIndex,
              LogoutTick, CurrentState)
};

// One row of a ranking list.
struct LwRankList
{
    int64_t userUID = 0;
    int32_t Ranking = 0;
    int32_t Point = 0;
    Text NickName;
    uint8_t UserLevel = 0;
    uint8_t VIPGrade = 0;
    Text ProfileImgURL;
    int32_t ProfileImgIndex = 0;

    LW_RECORD(LwRankList, userUID, Ranking, Point, NickName, UserLevel, VIPGrade, ProfileImgURL,
              ProfileImgIndex)
};

// The user's membership in the school (clan) competition.
struct LwSchoolCompetition
{
    int16_t clanCode = 0;
    int64_t admissionTicks = 0;
    int16_t transferClanCode = 0;
    int64_t TransferTicks = 0;
    int64_t nextUpdateTime = 0;

    LW_RECORD(LwSchoolCompetition, clanCode, admissionTicks, transferClanCode, TransferTicks,
              nextUpdateTime)
};

struct LwSocialFriendDigest
{
    Text platformID;

    LW_RECORD(LwSocialFriendDigest, platformID)
};

// A user's account data as friends see them.
struct LwSocialUserInfo
{
    int64_t UserUID = 0;
    Text Name;
    uint8_t Level = 0;
    int32_t ExpPoint = 0;
    uint8_t VipGrade = 0;
    float VIPPoint = 0;
    bool FriendRequest = false;
    int32_t TotalGainSilver = 0;
    int32_t TotalUseGold = 0;
    int64_t LoginTicks = 0;
    int64_t LogoutTicks = 0;
    uint8_t InviteFriendCount = 0;

    LW_RECORD(LwSocialUserInfo, UserUID, Name, Level, ExpPoint, VipGrade, VIPPoint, FriendRequest,
              TotalGainSilver, TotalUseGold, LoginTicks, LogoutTicks, InviteFriendCount)
};

// A user's character and kart parts as friends see them.
struct LwSocialEquipInfo
{
    int32_t CharacterID = 0;
    int32_t CarBodyItemID = 0;
    uint8_t CarBodyUpgradeLevel = 0;
    int32_t CarSpoilerItemID = 0;
    uint8_t CarSpoilerUpgradeLevel = 0;
    int32_t CarWheelItemID = 0;
    uint8_t CarWheelUpgradeLevel = 0;
    int32_t PaintID = 0;
    uint8_t MasteryLevel = 0;

    LW_RECORD(LwSocialEquipInfo, CharacterID, CarBodyItemID, CarBodyUpgradeLevel, CarSpoilerItemID,
              CarSpoilerUpgradeLevel, CarWheelItemID, CarWheelUpgradeLevel, PaintID, MasteryLevel)
};

// A user's profile picture and notice.
struct LwSocialProfileInfo
{
    Text ProfileImgURL;
    int32_t ProfileImgIndex = 0;
    Text Notice;

    LW_RECORD(LwSocialProfileInfo, ProfileImgURL, ProfileImgIndex, Notice)
};

// A user's league record in one game mode.
struct LwSocialLeagueInfo
{
    uint8_t GameMode = 0;
    int32_t WinCount = 0;
    int32_t PlayCount = 0;
    int32_t HighScore = 0;

    LW_RECORD(LwSocialLeagueInfo, GameMode, WinCount, PlayCount, HighScore)
};

// What the social screens show about a user.
struct LwSocialInfo
{
    Nested<LwSocialUserInfo> SocialUserInfo;
    Nested<LwSocialEquipInfo> SocialEquipInfo;
    Nested<LwSocialProfileInfo> SocialProfileInfo;
    Nested<LwSocialLeagueInfo> SocialLeagueInfo;
    uint8_t FriendState = 0;
    bool MessengerMsgOption = false;

    LW_RECORD(LwSocialInfo, SocialUserInfo, SocialEquipInfo, SocialProfileInfo, SocialLeagueInfo,
              FriendState, MessengerMsgOption)
};

// A user's messenger and device data.
struct LwSocialPlayerData
{
    Text user_id;
    Text name;
    Text profileImgURL;
    Text hashedTalkUserID;
    bool messageBlocked = false;
    uint8_t platformType = 0;    // a PlatformType
    Text deviceID;
    uint8_t storeType = 0;
    Text applicationID;

    LW_RECORD(LwSocialPlayerData, user_id, name, profileImgURL, hashedTalkUserID, messageBlocked,
              platformType, deviceID, storeType, applicationID)
};
}    // namespace game::LwNetClass

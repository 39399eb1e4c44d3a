// Records of accounts, devices, and the players in a room.
#pragma once

#include "game/records/Record.h"

namespace game::LwNetClass
{
enum class PlatformType : int32_t
{
    IOS = 0,
    ANDROID = 1,
    WINDOWSPHONE = 2,
    Dev = 90,
    END = 99
};

enum class PlayerState : int32_t
{
    NOT_READY,
    READY,
    IN_STORE
};

enum class TeamType : int32_t
{
    NONE,
    RED,
    BLUE
};

struct LwAuthInfo
{
    int32_t userID = 0;
    Text NickName;
    Text UserName;
    Text Avatar;    // the profile picture
    Text Email;
    Text Phone;
    Text Games;
    int32_t Credit = 0;
    Text Token;
    int16_t Platform = 0;
    int32_t ChannelType = 0;    // an LwChannelType

    LW_RECORD(LwAuthInfo, userID, NickName, UserName, Avatar, Email, Phone, Games, Credit, Token,
              Platform, ChannelType)
};

struct LwDeviceInfo
{
    Text deviceID;
    uint8_t platformType = 0;    // a PlatformType
    uint8_t platformID = 0;
    Text MacAddress;
    uint8_t StoreType = 0;
    Text ApplicationID;

    LW_RECORD(LwDeviceInfo, deviceID, platformType, platformID, MacAddress, StoreType,
              ApplicationID)
};

struct LwPlayerDataCache
{
    Nested<LwDeviceInfo> DeviceInfo;

    LW_RECORD(LwPlayerDataCache, DeviceInfo)
};

// A user's identity on an external platform.
struct LwPlatformInfo
{
    uint8_t PlatformType = 0;    // a PlatformType
    Text PlatformID;

    LW_RECORD(LwPlatformInfo, PlatformType, PlatformID)
};

// A user's profile as friends see it.
struct LwSocialProfile
{
    int64_t UserUID = 0;
    Text name;
    Text profileImgURL;
    int32_t profileImgIndex = 0;
    uint8_t level = 0;
    uint8_t VIPGrade = 0;
    int64_t logoutTicks = 0;
    int64_t TimeToSendRefreshFatigueGoods = 0;
    Text PlatformID;
    bool MessengerMsgOption = false;

    LW_RECORD(LwSocialProfile, UserUID, name, profileImgURL, profileImgIndex, level, VIPGrade,
              logoutTicks, TimeToSendRefreshFatigueGoods, PlatformID, MessengerMsgOption)
};

// A user's social profile, found by platform identifier.
struct LwPlatformSocialProfile
{
    Text PlatformID;
    Nested<LwSocialProfile> SocialProfile;

    LW_RECORD(LwPlatformSocialProfile, PlatformID, SocialProfile)
};

// A player in a room, as the other players see them.
struct LwPlayerInfo
{
    uint8_t slotId = 0;
    Text Name;
    uint8_t PlayerState = 0;    // a PlayerState
    int32_t selectAvatar = 0;
    int32_t vehiclePaint = 0;
    int16_t iconID = 0;
    Text platformID;
    Text ImageURL;
    bool optionViewPicture = false;
    uint8_t winningStreak = 0;
    uint8_t teamType = 0;    // a TeamType
    int32_t ProfileImgIndex = 0;
    int64_t UserUID = 0;
    bool AIFlag = false;        // true for a computer driver
    uint8_t LeagueClass = 0;    // an LwLeagueClass

    LW_RECORD(LwPlayerInfo, slotId, Name, PlayerState, selectAvatar, vehiclePaint, iconID,
              platformID, ImageURL, optionViewPicture, winningStreak, teamType, ProfileImgIndex,
              UserUID, AIFlag, LeagueClass)
};

// The local player's scores and totals.
struct LwMyPlayerInfo
{
    int32_t currScore = 0;
    int32_t highScore = 0;
    uint8_t level = 0;
    int32_t exp = 0;
    int64_t totalScore = 0;
    int32_t winCount = 0;
    int32_t playCount = 0;
    int32_t totalGold = 0;

    LW_RECORD(LwMyPlayerInfo, currScore, highScore, level, exp, totalScore, winCount, playCount,
              totalGold)
};

// The new state of a player in a room.
struct LwPlayerState
{
    uint8_t slotId = 0;
    uint8_t PlayerState = 0;    // a PlayerState

    LW_RECORD(LwPlayerState, slotId, PlayerState)
};

// One player's result of a race.
struct LwGameResult
{
    uint8_t slotId = 0;
    uint8_t rank = 0;
    bool retire = false;
    float raceTime = 0;

    LW_RECORD(LwGameResult, slotId, rank, retire, raceTime)
};

struct dqVector3
{
    float x = 0;
    float y = 0;
    float z = 0;

    LW_RECORD(dqVector3, x, y, z)
};
}    // namespace game::LwNetClass

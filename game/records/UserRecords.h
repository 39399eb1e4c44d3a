// Records of a player's account, progress and boxes.
#pragma once

#include "game/records/ShopRecords.h"

namespace game::LwNetClass
{
// Records here store these values as a plain uint8_t, so renumbering an entry changes the meaning
// of numbers already in use. The values jump from 4 to 50, and END is written out as 51, so an
// entry added after 50 needs END moved by hand.
enum class LwTutorialType : uint8_t
{
    NONE = 0,
    LEAGUE_PLAY_TUTORIAL = 1,
    VICTORY_BOX_OPEN = 2,
    GARAGE_TUTORIAL = 3,
    STRAIGHT_TUTORIAL_SKIP = 4,
    TRACK_ATTRIBUTE_TUTORIAL = 50,
    END = 51
};

// Without explicit numbers the values count up from 0: NEW_USER is 1, EXISTING_USER is 2 and END
// is 3. Inserting an entry before the last shifts those after it.
enum class LwTutorialTrackAttributeUserType : uint8_t
{
    NONE,
    NEW_USER,
    EXISTING_USER,
    END
};

// Numbered by position too, so COMPLETE is 3; a new step in the middle would renumber it.
enum class LwTutorialTrackAttributeStep : uint8_t
{
    NONE,
    START,
    GIVE_PRATS,
    COMPLETE,
    END
};

// The summary of an account.
struct LwUserInfo
{
    int32_t selectedCharacter = 0;
    int32_t exp = 0;
    uint8_t level = 0;
    int32_t silver = 0;
    int32_t gold = 0;
    // Only 16 bits wide, unlike silver and gold, so the largest value is 32767.
    int16_t energy = 0;
    int32_t magicPoint = 0;
    uint8_t rioLevel = 0;
    uint8_t vanillaLevel = 0;
    uint8_t totoLevel = 0;
    int64_t energyTick = 0;
    int32_t playCount = 0;
    bool IsFirstBuy = false;
    bool IsFirstLogin = false;
    Text user_id;
    int64_t totalScore = 0;
    int32_t winCount = 0;
    int32_t totalGold = 0;
    int32_t totalInviteCount = 0;
    int32_t TodayInviteCount = 0;
    // The one use in this file of a type from ShopRecords.h, and the reason for that include.
    Nested<LwFixedChargeData> FixedChargeData;
    int32_t PremiumPoint = 0;
    int64_t UniqueCode = 0;

    // The macro sees just the fields named here, so a field added above must be added to this list
    // too. The list keeps the order of declaration.
    LW_RECORD(LwUserInfo, selectedCharacter, exp, level, silver, gold, energy, magicPoint, rioLevel,
              vanillaLevel, totoLevel, energyTick, playCount, IsFirstBuy, IsFirstLogin, user_id,
              totalScore, winCount, totalGold, totalInviteCount, TodayInviteCount, FixedChargeData,
              PremiumPoint, UniqueCode)
};

// A player's progress on one kind of daily track.
struct LwUserDailyTrackInfo
{
    uint8_t DailyTrackType = 0;
    int32_t PlayCount = 0;
    Array<int32_t> ClearCount;

    LW_RECORD(LwUserDailyTrackInfo, DailyTrackType, PlayCount, ClearCount)
};

// Whether a player can play a tutorial.
struct LwTutorialInfo
{
    // The raw byte can also hold numbers that have no entry, such as 5 to 49. LwTutorialType is a
    // scoped enum, so comparing needs a cast.
    uint8_t TutorialType = 0;    // an LwTutorialType
    bool IsProgressable = false;

    LW_RECORD(LwTutorialInfo, TutorialType, IsProgressable)
};

// A player's progress in the track-attribute tutorial.
struct LwUserTutorialTrackAttributeInfo
{
    uint8_t UserType = 0;        // an LwTutorialTrackAttributeUserType
    uint8_t TutorialStep = 0;    // an LwTutorialTrackAttributeStep

    LW_RECORD(LwUserTutorialTrackAttributeInfo, UserType, TutorialStep)
};

struct LwTrophyBox
{
    int32_t TrophyCount = 0;
    int32_t ChargeCount = 0;
    int64_t ChargeTime = 0;

    LW_RECORD(LwTrophyBox, TrophyCount, ChargeCount, ChargeTime)
};

struct LwVictoryBox
{
    int32_t SlotNumber = 0;
    int32_t BoxID = 0;
    int32_t LeagueClass = 0;    // an LwLeagueClass
    int64_t OpenTime = 0;

    LW_RECORD(LwVictoryBox, SlotNumber, BoxID, LeagueClass, OpenTime)
};

struct VIPSaleItem
{
    int32_t SaleID = 0;
    bool Blind = false;

    LW_RECORD(VIPSaleItem, SaleID, Blind)
};
}    // namespace game::LwNetClass

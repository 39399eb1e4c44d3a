// Sample race results, and a sample profile.
#pragma once

#include "game/devtools/screens/BaseDummyData.h"
#include "game/results/places/GameResultPopupUI.h"
#include "game/results/profile/ProfilePopupUI.h"
#include "game/results/rewards/GameResultRewardPopupUI.h"
#include "game/results/times/GameResultPopupUI_TimeAttack.h"

namespace game
{
// Each sample here builds the info for one popup from its own fields, so another case is shown by
// setting fields, without new code. Values that depend on each other, such as a ranking and
// isWinner, aren't checked against each other.
class GameResultPopupUIDummyData : public BasePopupDummyData<GameResultPopupUI::PopupInfo>
{
    COMPONENT(GameResultPopupUIDummyData, BasePopupDummyData)

public:
    GameResultPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    eGameMode gamemode = eGameMode::SPEED;
    std::vector<std::string> nicknames;    // in finishing order; the last one doesn't finish
    // Counts from 1 and picks the player's own car: 2 means the second nickname.
    int ranking = 1;
    bool isWinner = false;
};

class GameResultRewardPopupUIDummyData
    : public BasePopupDummyData<GameResultRewardPopupUI::PopupInfo>
{
    COMPONENT(GameResultRewardPopupUIDummyData, BasePopupDummyData)

public:
    GameResultRewardPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    eGameMode gamemode = eGameMode::SPEED;    // all but ITEMTEAM count as SPEED
    int ranking = 0;
    bool isWinner = false;
    // The two ratings are passed on separately and no change is worked out here, so set both.
    int currentRating = 0;
    int newRating = 0;
    int characterIndex = 0;
    int gold = 0;
    int rewardChestSlot = -1;
};

class GameResultTimeAttackDummyData
    : public BasePopupDummyData<GameResultPopupUI_TimeAttack::PopupInfo>
{
    COMPONENT(GameResultTimeAttackDummyData, BasePopupDummyData)

public:
    void Initialize() override;
    GameResultPopupUI_TimeAttack::PopupInfo GetDummyPopupInfo() override;

private:
    // The total is their sum. Units differ from the record's: a lap of 31.5 seconds is 31.5 here,
    // but 31500 in recordLaps.
    std::vector<float> laps;            // seconds
    std::vector<int64_t> recordLaps;    // milliseconds
};

class ProfilePopupUIDummyData : public BasePopupDummyData<ProfilePopupUI::PopupInfo>
{
    COMPONENT(ProfilePopupUIDummyData, BasePopupDummyData)

public:
    ProfilePopupUI::PopupInfo GetDummyPopupInfo() override;    // copied from the account

private:
    // If false, the results for both speed and item mode are emptied, while the rest of the
    // profile stays.
    bool hasRaced = true;
};
}    // namespace game

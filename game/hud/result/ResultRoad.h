// Shows the result popups after a race. If the race was online, first requests the rating and the
// rewards from the web server. The popups appear even if these requests fail.
#pragma once

#include "game/results/rewards/GameResultRewardPopupUI.h"

namespace game
{
class YxIngameUIResult;
class YxIngameUIReward;

class ResultRoad : public engine::Component
{
    COMPONENT(ResultRoad, engine::Component)

public:
    void ShowResult();
    void ShowTimeAttackResult(const std::vector<float>& laps, float seconds);
    // The player's position in the race, starting at 1; -1 if the player isn't ranked.
    static int GetPlayerRank();

    engine::Callback<> ClearRaceScreen;    // called before a result is shown

    // The game hides these panels at the start of a race, and never shows them.
    engine::Handle<YxIngameUIResult> m_UIResult;
    engine::Handle<YxIngameUIReward> m_UIReward;

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void OnRetireCount(int32_t seconds);
    void ShowLeaverPenalty();
    void RequestRatingAndRewards();
    void OnReceiveMyLeagueInfo(bool hasArrived);
    void OnReceiveBotRatingInfo(bool hasArrived);
    void OnReceiveLeagueModeGameRewards(int32_t gold, int32_t chestSlot);
    void CountReply();

    void PrepareScreenForResult();
    void ShowResult2();
    void CompleteRewardPopupInfo();

    // Where the player's car appears beside the results, as fractions of the screen size from the
    // lower left corner.
    glm::vec2 m_CarScreenPosition{0.25f, 0.4f};

    bool m_HasBegun = false;    // set once, so that a second report of the race's end is ignored
    int m_GameEndRequestCount = 0;
    int m_GameEndResponseCount = 0;
    bool m_HasNewRating = false;
    // Only set for online races.
    std::optional<GameResultRewardPopupUI::PopupInfo> m_RewardPopupInfo;
};
}    // namespace game

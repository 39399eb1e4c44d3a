// From the end of a race to its popups. Online it first asks the web server for the rating and the
// rewards; a request that fails counts as an empty reply, so the popups always come, and once.
// Among six people it asks for the rating before the end, too, as no reply tells the previous one.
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
    static int GetPlayerRank();    // in the race master's list, from 1; -1 if he isn't in it

    engine::Callback<> ClearRaceScreen;    // is called before a result is shown

    // Panels inside the race screen, which no race opens by itself.
    engine::Handle<YxIngameUIResult> m_UIResult;
    engine::Handle<YxIngameUIReward> m_UIReward;

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void OnRetireCount(int32_t seconds);
    void ShowLeaverPenalty();
    void RequestRatingAndRewards();
    void OnReceiveMyLeagueInfo(bool hasCome);
    void OnReceiveBotRatingInfo(bool hasCome);
    void OnReceiveLeagueModeGameRewards(int32_t gold, int32_t chestSlot);
    void CountReply();

    void MakeRoom();
    void ShowResult2();
    void CompleteRewardPopupInfo();

    glm::vec2 m_PlaceOfCar{0.25f, 0.4f};    // shares of the picture, from its lower left

    bool m_HasBegun = false;    // race and server may both tell of the end
    int m_GameEndRequestCount = 0;
    int m_GameEndResponseCount = 0;
    bool m_HasNewRating = false;
    std::optional<GameResultRewardPopupUI::PopupInfo> m_RewardPopupInfo;    // online only
};
}    // namespace game

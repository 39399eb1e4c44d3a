// The ranking of the chosen track, and where the player stands if he isn't among its first hundred.
#pragma once

#include "game/player/YxRankData.h"
#include "game/ui/screens/BaseUI.h"

namespace game
{
class TimeAttackRankingScrollView;
class UILocalizedLabel;

class TimeAttackMyRankingInfo : public engine::Component
{
    COMPONENT(TimeAttackMyRankingInfo, engine::Component)

public:
    static constexpr int32_t Unranked = 10000;

    void SetInfo(const YxTimeAttackRankData& run);

private:
    engine::Handle<UILocalizedLabel> ranking, nickName, lapTime;
};

class TimeAttackRankingInfoUI : public BaseUI
{
    COMPONENT(TimeAttackRankingInfoUI, BaseUI)

public:
    void Initialize() override;    // from the cache; again whenever more names have come

private:
    void SetTimeAttackRankingInfo();

    engine::Handle<TimeAttackRankingScrollView> rankingUserList;    // may be none
    engine::Handle<TimeAttackMyRankingInfo> m_MyRankingInfo;
};
}    // namespace game

// The ranking of the selected track, and the player's own rank if it isn't in the top hundred.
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
    void Initialize() override;    // shows the cached ranking; called again when more names arrive

private:
    void SetTimeAttackRankingInfo();

    engine::Handle<TimeAttackRankingScrollView> rankingUserList;    // can be null
    engine::Handle<TimeAttackMyRankingInfo> m_MyRankingInfo;
};
}    // namespace game

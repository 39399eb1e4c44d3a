// A sample ranking for the first track, and a sample announcement of a better rank.
#pragma once

#include "game/devtools/screens/BaseDummyData.h"
#include "game/league/timeattack/PopupRankPromotion.h"

namespace game
{
class TimeAttackModeMenuUIDummyData : public BaseDummyData
{
    COMPONENT(TimeAttackModeMenuUIDummyData, BaseDummyData)

public:
    void Initialize() override;

private:
    std::vector<std::string> nicknames;    // for the fastest players; the others have none
    int runs = 0;
    int ownRank = 0;
};

class PopupRankPromotionDummyData : public BasePopupDummyData<PopupRankPromotion::PopupInfo>
{
    COMPONENT(PopupRankPromotionDummyData, BasePopupDummyData)

public:
    PopupRankPromotion::PopupInfo GetDummyPopupInfo() override;

private:
    int nRank = 1;
};
}    // namespace game

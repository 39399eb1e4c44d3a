// Shows the league classes as steps, each with its minimum rating. The lowest class shows its
// maximum.
#pragma once

#include "engine/object/Template.h"
#include "game/data/YxTrackData.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Grid;
class Sprite;
}    // namespace engine

namespace game
{
class UILocalizedLabel;
class YxTweenAnimation;

// The bar of one league class.
class LeagueRatingUI : public BaseUI
{
    COMPONENT(LeagueRatingUI, BaseUI)

public:
    void SetInfo(LeagueClass leagueClass);

private:
    void SetBarHeight(int stepsAboveLowest);

    engine::Handle<engine::Sprite> ratingIcon;
    // Mean "and above" and "and below". The lowest class shows only the second one, all others only
    // the first.
    engine::Handle<engine::Sprite> ratingMaxIcon;
    engine::Handle<engine::Sprite> ratingMinIcon;
    engine::Handle<UILocalizedLabel> ratingLabel;
    engine::Handle<UILocalizedLabel> m_NameLabel;
    engine::Handle<YxTweenAnimation> doAnimation;    // animates the bar's size
    int baseBarHeight = 200;
    int barHeightDiff = 50;
};

class LeagueRatingOverviewUI : public BaseUI
{
    COMPONENT(LeagueRatingOverviewUI, BaseUI)

public:
    void Initialize() override;

private:
    std::shared_ptr<engine::Template> leagueRatingPrefab;
    engine::Handle<engine::Grid> leagueRatingParent;
};
}    // namespace game

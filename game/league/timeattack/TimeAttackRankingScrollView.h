// The cached ranking of the selected track.
#pragma once

#include "game/player/YxRankData.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace engine
{
class Button;
class Sprite;
}    // namespace engine

namespace game
{
class UILocalizedLabel;

// One cell of the ranking; it can also be given an empty optional, when there is no run for it.
class TimeAttackRankingScrollViewItemContents
    : public YxScrollViewItemContentsOf<YxTimeAttackRankData>
{
    COMPONENT(TimeAttackRankingScrollViewItemContents, YxScrollViewItemContentsOf)

public:
    void SetInfo(std::optional<YxTimeAttackRankData> run) override;

private:
    engine::Handle<engine::SceneObject> m_Row;    // hidden in a cell without a run
    engine::Handle<engine::Sprite> m_Medal;
    engine::Handle<UILocalizedLabel> ranking, nickName, lapTime;
    // Both are shown only in the player's own row.
    engine::Handle<engine::SceneObject> selfIcon1, selfIcon2;
};

class TimeAttackRankingScrollView
    : public YxScrollViewController<TimeAttackRankingScrollViewItemContents>
{
    COMPONENT(TimeAttackRankingScrollView, YxScrollViewController)

public:
    void Initialize() override;

protected:
    void OnCreate() override;
    // Empty when no track is chosen.
    std::vector<YxTimeAttackRankData> GetScrollListData() override;

private:
    void OnPressButton_Previous() { Step(-1); }
    void OnPressButton_Next() { Step(1); }
    // Negative rows go towards the start; a step past either end does nothing.
    void Step(int rows);
    // Rows that don't fit in the view; zero or less when all of them fit.
    int HiddenRowCount() const;

    engine::Handle<engine::Button> prevButton, nextButton;
    // Visible only when the list is empty.
    engine::Handle<UILocalizedLabel> m_textStatus;
};
}    // namespace game

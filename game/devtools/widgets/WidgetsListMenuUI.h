// The second menu of the widgets scene: a ranking of ten thousand made-up drivers.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/ui/lists/YxScrollViewController.h"
#include "game/ui/screens/MenuUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
struct SampleDriver
{
    int rank = 0;
    std::string nickname;
    int rating = 0;
};

// One row of the ranking. Its five handles are REQUIRED, and SetInfo uses them without null
// checks.
class WidgetsRankingRow : public YxScrollViewItemContentsOf<SampleDriver>
{
    COMPONENT(WidgetsRankingRow, YxScrollViewItemContentsOf)

public:
    // Sets every picture and text on each call, so nothing of an earlier driver remains in the
    // row.
    void SetInfo(std::optional<SampleDriver> info) override;

private:
    engine::Handle<engine::Sprite> m_Plate;
    engine::Handle<engine::Sprite> m_Medal;
    engine::Handle<UILocalizedLabel> m_Rank;
    engine::Handle<UILocalizedLabel> m_Name;
    engine::Handle<UILocalizedLabel> m_Rating;
};

class WidgetsRankingList : public YxScrollViewController<WidgetsRankingRow>
{
    COMPONENT(WidgetsRankingList, YxScrollViewController)

public:
    // Can be 0, which gives an empty list, but not negative: reserve() would take it as a huge
    // size. Above about 7 million, i * 300 in GetScrollListData no longer fits a 32-bit int.
    int m_Count = 10'000;

protected:
    std::vector<SampleDriver> GetScrollListData() override;
};

class WidgetsListMenuUI : public MenuUI
{
    COMPONENT(WidgetsListMenuUI, MenuUI)

public:
    void Initialize() override;

private:
    void OnPressMe();
    void OnPressFirst();
    void OnPressLast();

    engine::Handle<WidgetsRankingList> m_Ranking;
};
}    // namespace game

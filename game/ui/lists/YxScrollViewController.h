// A screen that fills a recycling list from its records:
//
//     class RankingList : public YxScrollViewController<RankingRow>
//     {
//         COMPONENT(RankingList, YxScrollViewController)
//         std::vector<Ranking> GetScrollListData() override;
//     };
//
// where RankingRow, on the item's template, is a YxScrollViewItemContentsOf<Ranking>.
#pragma once

#include "game/ui/lists/YxUIScrollView.h"
#include "game/ui/screens/BaseUI.h"

namespace game
{
// What doesn't depend on the kind of record.
class ScrollListUI : public BaseUI
{
    COMPONENT(ScrollListUI, BaseUI)

public:
    engine::Handle<YxUIScrollView> scrollView;
    std::shared_ptr<engine::Template> itemTemplate;

    virtual void Refresh() { scrollView->Refresh(); }

protected:
    void OnCreate() override;
    virtual void OnChildCentered(engine::SceneObject& centeredObject);

    int m_CenteredObjectIndex = 0;    // of the entry that the list rests on or heads for
};

template <class Contents> class YxScrollViewController : public ScrollListUI
{
public:
    using Info = typename Contents::InfoType;

    // Fills the list anew, from its start. With the flag it settles by a spring.
    void SetScrollView(bool settles = false)
    {
        m_ScrollListData = GetScrollListData();
        scrollView->ResetScrollView();
        scrollView->Init(static_cast<int>(m_ScrollListData.size()),
                         {this, &YxScrollViewController::OnUpdateScrollViewItem}, itemTemplate,
                         settles);
    }

protected:
    virtual std::vector<Info> GetScrollListData() = 0;

    virtual void OnUpdateScrollViewItem(YxScrollViewItem& item, int index)
    {
        const bool isEntry = index >= 0 && index < std::ssize(m_ScrollListData);
        if (Contents* const contents = item.Target() ? item.Target()->Get<Contents>() : nullptr)
            contents->SetInfo(isEntry ? std::optional(m_ScrollListData[index]) : std::nullopt);
    }

    std::vector<Info> m_ScrollListData;
};
}    // namespace game

// A screen that fills a recycling list from its records:
//
//     class RankingList : public YxScrollViewController<RankingRow>
//     {
//         COMPONENT(RankingList, YxScrollViewController)
//         std::vector<Ranking> GetScrollListData() override;
//     };
//
// RankingRow is the component on the item's template, a YxScrollViewItemContentsOf<Ranking>.
#pragma once

#include "game/ui/lists/YxUIScrollView.h"
#include "game/ui/screens/BaseUI.h"

namespace game
{
// The part of YxScrollViewController that doesn't depend on the record type.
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

    int m_CenteredObjectIndex = 0;    // the centred entry, or the one that the list is moving to
};

template <class Contents> class YxScrollViewController : public ScrollListUI
{
public:
    using Info = typename Contents::InfoType;

    // Refills the list and scrolls to its start. With `settles`, a list outside its bounds then
    // springs back into them.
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

// A list of any length, shown by a few recycled items: those that scroll out at one end come back
// in at the other with new contents. Two hidden items in the first and last cells give the list its
// extent. Usually filled by a YxScrollViewController.
//
// A line is a column in a horizontal list and a row in a vertical one. Functions that move the list
// are in YxUIScrollViewMoves.cpp.
#pragma once

#include "engine/widget/layout/ScrollView.h"
#include "game/ui/lists/YxScrollViewItem.h"

#include <deque>

namespace game
{
class YxUIScrollView : public engine::ScrollView
{
    COMPONENT(YxUIScrollView, engine::ScrollView)

public:
    using ChangeIndexDelegate = engine::Callback<YxScrollViewItem&, int>;
    using Items = std::deque<std::unique_ptr<YxScrollViewItem>>;

    glm::vec2 cellOffset{0};
    float cellWidth = 0;
    float cellHeight = 0;
    // Slant: sideways shift per unit of distance in the scroll direction.
    float twistValue = 0;
    float twistValueHorizon = 0;    // horizontal lists: each row starts this much further right
    int LineCount = 1;              // cells in a line
    int ShowCount = 0;              // creates at least this many items, unless the list is shorter
    int MinShowCount = 1;           // shorter lists are padded to this many cells

    // Vertical lists only: called when the list is dragged past its top or bottom. Not called again
    // until the list has left both ends.
    ChangeIndexDelegate onReachTop;
    ChangeIndexDelegate onReachBottom;

    // Calls `callback` to fill an item each time the item gets a new entry.
    void Init(int count, ChangeIndexDelegate callback, std::shared_ptr<engine::Template> pfObject,
              bool bInitSpring);
    void ResetScrollView();    // clears items, callbacks and template, and scrolls to the start
    void Refresh();            // redraws the contents of all items

    int ItemCount() const { return itemCount; }
    const Items& GetItemList() const { return items; }
    YxScrollViewItem* headItem() const { return items.empty() ? nullptr : items.front().get(); }
    YxScrollViewItem* tailItem() const { return items.empty() ? nullptr : items.back().get(); }
    int maxCol() const { return IsVertical() ? LineCount : ShowCount; }
    int maxRow() const { return IsHorizontal() ? LineCount : ShowCount; }

    // --- entries; change the data first ---
    void AddItem();
    void RemoveItem(YxScrollViewItem* item);
    void RemoveAll();    // destroys the item objects
    void RemoveAllNoImmediate();

    // --- scrolling; `itemIndex` is the index of a line ---
    // Scrolls until line `itemIndex` starts in the middle of the view.
    void MoveToItemPos(int itemIndex);
    // In vertical lists, centres line `itemIndex`. A line on the first page moves to the top of the
    // view instead, and for a line on the last page, the list scrolls to its end. In other lists,
    // does the same as MoveToItemPos.
    void MoveToItemPos2(int itemIndex);
    // Centres line `itemIndex`. If it is one of the first lines, scrolls to the start of the list
    // instead, unless the list has a CentreOnChild.
    void ScrollToItemPos(int itemIndex, float strength);
    // Scrolls until line `itemIndex` is the first one in the view, or until the list ends.
    void ScrollToItemPos2(int itemIndex, float strength);
    // Paging only works in horizontal lists.
    void ScrollPageUp();
    void ScrollPageDown();
    void ResetPosition();
    void RedrawPosition() { ResetPosition(); }
    float ScrollDistance() const;    // units from the start of the list

    void SetDragAmount(float x, float y, bool updateScrollBars) override;
    void MoveRelative(const glm::vec3& relative) override;
    void UpdateCurrentPosition() override;

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void LateFrame(float seconds) override;
    engine::Box CalculateBounds() const override;

private:
    static constexpr float SettleStrength = 13;

    bool IsHorizontal() const { return m_Movement == engine::Movement::Horizontal; }
    bool IsVertical() const { return m_Movement == engine::Movement::Vertical; }
    bool HasCells() const { return cellWidth > 0 && cellHeight > 0 && LineCount > 0; }
    float CellLength() const { return IsVertical() ? cellHeight : cellWidth; }
    float ViewLength() const;
    glm::vec2 FirstCellPosition() const;

    int MaxItems() const;
    void CreateItems();
    YxScrollViewItem& CreateItem();
    void Bind(YxScrollViewItem& item, int index);
    void SetTemplate(int count);
    int HeadIndex() const;
    void NotifyIfEndReached(bool isMovingForward);
    void HeadToTail();
    void TailToHead();
    void SetIndexHeadtoTail(int headIndex);
    void SetIndexTailtoHead(int tailIndex);
    void UpdatePosition();

    glm::vec3 PositionAt(float scrolled) const;
    void JumpTo(float scrolled);
    void SpringTo(float scrolled, float strength);
    float NextPagePosition(float scrolled) const;

    std::shared_ptr<engine::Template> m_ItemTemplate;
    ChangeIndexDelegate callbackMethod;
    int itemCount = 0;
    Items items;    // in the order of their entries
    engine::Handle<engine::SceneObject> firstTemplate;
    engine::Handle<engine::SceneObject> lastTemplate;
    glm::vec2 m_FirstCellPositionAtLayout{0};
    // Position of the unscrolled list, set by the first Init.
    std::optional<glm::vec3> firstPosition;
    float prevPosition = 0;    // ScrollDistance() at the last update
    bool bReachTop = false;
    bool bReachBottom = false;
};
}    // namespace game

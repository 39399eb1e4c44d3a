// A list of any length, shown through a few item objects: those that leave the window at one end
// come in at the other, and are filled anew. Two hidden items in the first and the last cell give
// the list its extent. YxScrollViewController is the usual way to fill one.
//
// A line is a column of a horizontal list, or a row of a vertical one. The ways to move the list
// stand in YxUIScrollViewMoves.cpp.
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
    float twistValue = 0;           // slant: units across for each unit along
    float twistValueHorizon = 0;    // of a horizontal list: each row lies this much further right
    int LineCount = 1;              // cells in a line
    int ShowCount = 0;              // item objects; a window of unusual shape may need more
    int MinShowCount = 1;           // a shorter list is filled up

    // Of a vertical list, told once when it is pulled beyond that end.
    ChangeIndexDelegate onReachTop;
    ChangeIndexDelegate onReachBottom;

    // The callback fills an item whenever it gets another entry.
    void Init(int count, ChangeIndexDelegate callback, std::shared_ptr<engine::Template> pfObject,
              bool bInitSpring);
    void ResetScrollView();    // no items, callbacks or template, and back at its start
    void Refresh();            // lets all items draw their entries again

    int ItemCount() const { return itemCount; }
    const Items& GetItemList() const { return items; }
    YxScrollViewItem* headItem() const { return items.empty() ? nullptr : items.front().get(); }
    YxScrollViewItem* tailItem() const { return items.empty() ? nullptr : items.back().get(); }
    int maxCol() const { return IsVertical() ? LineCount : ShowCount; }
    int maxRow() const { return IsHorizontal() ? LineCount : ShowCount; }

    // --- entries; the owner changes his data first ---
    void AddItem();    // at the end
    void RemoveItem(YxScrollViewItem* item);
    void RemoveAll();    // the item objects
    void RemoveAllNoImmediate();

    // --- moving; the index counts lines ---
    void MoveToItemPos(int itemIndex);                      // its beginning to the middle
    void MoveToItemPos2(int itemIndex);                     // a vertical list stays within its ends
    void ScrollToItemPos(int itemIndex, float strength);    // to the middle
    void ScrollToItemPos2(int itemIndex, float strength);    // to the window's beginning
    void ScrollPageUp();                                     // horizontal lists only
    void ScrollPageDown();
    void ResetPosition();
    void RedrawPosition() { ResetPosition(); }
    float Scrolled() const;    // units from its start toward its end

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
    glm::vec2 FirstCell() const;

    int MostItems() const;
    void CreateItems();
    YxScrollViewItem& CreateItem();
    void Bind(YxScrollViewItem& item, int index);
    void SetTemplate(int count);
    int HeadIndex() const;
    void TellEnds(bool isMovingOn);
    void HeadToTail();
    void TailToHead();
    void SetIndexHeadtoTail(int headIndex);
    void SetIndexTailtoHead(int tailIndex);
    void UpdatePosition();

    glm::vec3 PositionAt(float scrolled) const;
    void JumpTo(float scrolled);
    void SpringTo(float scrolled, float strength);
    float PageFrom(float scrolled) const;

    std::shared_ptr<engine::Template> m_ItemTemplate;
    ChangeIndexDelegate callbackMethod;
    int itemCount = 0;
    Items items;    // the head first
    engine::Handle<engine::SceneObject> firstTemplate;
    engine::Handle<engine::SceneObject> lastTemplate;
    glm::vec2 m_LaidOutFrom{0};                // the first cell, as the window was then
    std::optional<glm::vec3> firstPosition;    // the list's start, from its first Init on
    float prevPosition = 0;                    // scrolled, at the last look
    bool bReachTop = false;
    bool bReachBottom = false;
};
}    // namespace game

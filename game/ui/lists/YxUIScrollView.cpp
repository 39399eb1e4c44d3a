/*
 * Shows a long list through a small deque of reusable items. Init creates the items and the two
 * hidden markers that span the extent. After that, scrolling leads to UpdateCurrentPosition, which
 * reports a reached end, rotates the deque when the first visible line changes, binds items whose
 * entry changed and places them all. itemCount is the length of the whole list, padding cells
 * included, while items.size() is only the number of objects that show it.
 */
#include "game/ui/lists/YxUIScrollView.h"

#include "engine/object/Template.h"
#include "engine/widget/Panel.h"

namespace game
{
using engine::SceneObject;

DESCRIBE(YxUIScrollView, cellOffset, cellWidth, cellHeight, twistValue, twistValueHorizon,
         LineCount, ShowCount, MinShowCount)

void YxUIScrollView::CheckContent(engine::FieldReader& file) const
{
    Super::CheckContent(file);
    for (const auto& [name, value] : {std::pair{"cellWidth", cellWidth},
                                      {"cellHeight", cellHeight},
                                      {"LineCount", float(LineCount)},
                                      {"ShowCount", float(ShowCount)}})
        if (value <= 0)
            file.ReportProblem(std::string(name) + " is 0, the list stays empty");
}

// --- filling ---

void YxUIScrollView::Init(int count, ChangeIndexDelegate callback,
                          std::shared_ptr<engine::Template> pfObject, bool bInitSpring)
{
    callbackMethod = std::move(callback);
    // Items made from another template can't be reused. With the same template they are kept and
    // refilled below.
    if (m_ItemTemplate != pfObject)
        RemoveAll();
    // The code below divides by the cell size and LineCount, so both must be positive. A null
    // template also tells AddItem and LateFrame that there is nothing to lay out.
    m_ItemTemplate = HasCells() ? std::move(pfObject) : nullptr;
    if (!m_ItemTemplate)
        return;

    GetPanel().SetClipping(engine::Clipping::Soft);
    GetPanel().FollowAnchors();
    // Taken only once, because at a later Init the list may already be scrolled.
    if (!firstPosition)
        firstPosition = Object().LocalPosition();
    // With MinShowCount 6, 4 records give 6 cells. The callback then also gets indexes 4 and 5 and
    // must treat them as padding.
    itemCount = std::max(count, MinShowCount);
    SetTemplate(itemCount);

    // Destroys the items that a shorter list or smaller window no longer needs: with 8 items and 5
    // entries, the last three go.
    for (; std::ssize(items) > std::min(MaxItems(), itemCount); items.pop_back())
        if (items.back()->Target())
            items.back()->Target()->DestroyNow();
    // Makes Bind refill the items, even those that keep their index.
    for (const auto& item : items)
        item->AssignCell(item->Index());
    CreateItems();
    SetIndexHeadtoTail(HeadIndex());
    // Otherwise the update below would compare with a position from before the refill and could
    // see a movement that didn't happen.
    prevPosition = ScrollDistance();
    UpdateCurrentPosition();
    if (bInitSpring)
        SpringTo(ScrollDistance(), SettleStrength);
}

// Enough items to fill the window, plus one line, since a line can be partly visible at each end.
int YxUIScrollView::MaxItems() const
{
    // A view of 500 with cells of 120 gives ceil(4.17) + 1 = 6 lines, so 12 items if LineCount is
    // 2 and ShowCount isn't larger.
    const int lines = int(std::ceil(ViewLength() / CellLength())) + 1;
    return std::max(ShowCount, lines * LineCount);
}

void YxUIScrollView::CreateItems()
{
    while (std::ssize(items) < std::min(MaxItems(), itemCount))
        CreateItem();
}

YxScrollViewItem& YxUIScrollView::CreateItem()
{
    // Needs m_ItemTemplate, which callers of CreateItems check first. The new item starts
    // unfilled, so its first Bind runs the callback.
    SceneObject& object = *Instantiate(m_ItemTemplate, &Object());
    object.SetActive(true);
    engine::DragForwarder::AddInsideScrollView(object);
    return *items.emplace_back(std::make_unique<YxScrollViewItem>(object));
}

void YxUIScrollView::Bind(YxScrollViewItem& item, int index)
{
    if (item.SetIndex(index))
        callbackMethod(item, index);
}

void YxUIScrollView::Refresh()
{
    // Bypasses callbackMethod: a YxScrollViewItemContentsOf shows its stored copy of the record
    // again, so changes in the source data don't appear until the item is bound anew.
    for (const auto& item : items)
        if (auto* const contents =
                item->Target() ? item->Target()->Get<YxScrollViewItemContents>() : nullptr)
            contents->Refresh();
}

void YxUIScrollView::AddItem()
{
    if (!m_ItemTemplate)
        return;
    // Keeping the same head leaves the filled items as they are; only an item without an entry
    // gets the new one.
    const int head = items.empty() ? 0 : headItem()->Index();
    SetTemplate(++itemCount);
    CreateItems();
    SetIndexHeadtoTail(head);
    UpdatePosition();
}

void YxUIScrollView::RemoveItem(YxScrollViewItem* item)
{
    itemCount = std::max(itemCount - 1, 0);
    const auto found = std::ranges::find(items, item, &std::unique_ptr<YxScrollViewItem>::get);
    if (found == items.end())
        return;
    // Read before the erase, since the removed item may be the head itself.
    const int head = headItem()->Index();
    const int removedIndex = item->Index();
    // The indexes stay the same but the data behind them has moved: once entry 3 is gone, cell 3
    // shows the former entry 4. Without this, SetIndex would take the cell as already filled.
    for (const auto& each : items)
        if (each->Index() >= removedIndex)    // other entries move up into these cells
            each->AssignCell(each->Index());
    std::unique_ptr<YxScrollViewItem> removed = std::move(*found);
    items.erase(found);

    // With fewer entries than the window can hold, the item is surplus and is destroyed. Otherwise
    // it is reused at the tail.
    if (itemCount < MaxItems())
    {
        if (removed->Target())
            removed->Target()->DestroyNow();
        SetIndexHeadtoTail(std::min(head, itemCount - 1));
        SpringTo(0, SettleStrength);
    }
    else
    {
        items.push_back(std::move(removed));
        // With head 10, 8 items and 15 entries left, tail is min(18, 15) - 1 = 14, so the items
        // take entries 7 to 14 instead of running past the end.
        const int tail = std::min(head + int(items.size()), itemCount) - 1;
        SetIndexTailtoHead(tail);
        if (tail == itemCount - 1)
            SpringTo(ScrollDistance() - (headItem()->Index() == 0 ? 0 : CellLength()),
                     SettleStrength);
    }
    SetTemplate(itemCount);
    UpdatePosition();
}

void YxUIScrollView::RemoveAll()
{
    // The list is emptied before the objects are destroyed, so code that runs during the
    // destruction finds no half-cleared list.
    for (const auto& item : std::exchange(items, {}))
        if (item->Target())
            item->Target()->DestroyNow();
}

void YxUIScrollView::RemoveAllNoImmediate()
{
    for (const auto& item : std::exchange(items, {}))
        if (item->Target())
            item->Target()->Destroy();
}

void YxUIScrollView::ResetScrollView()
{
    // Items go first: with none left, UpdateCurrentPosition returns at once, so moving the list
    // can't trigger a callback through it.
    RemoveAll();
    ResetPosition();
    m_ItemTemplate = nullptr;
    // The end callbacks are cleared too, so they must be set again after each reset, including the
    // one in YxScrollViewController::SetScrollView.
    callbackMethod = onReachTop = onReachBottom = {};
    bReachTop = bReachBottom = false;
}

// --- extent ---

// The centre of the top left cell, just inside the panel's soft border.
glm::vec2 YxUIScrollView::FirstCellPosition() const
{
    const engine::Panel& panel = GetPanel();
    // With a clip size of 400, a cell width of 100 and a softness of 10, room.x is 280. The cell's
    // centre is then 140 left of the panel's centre and its left edge 190, which is 10 inside the
    // border.
    const glm::vec2 room =
        panel.ClipSize() - glm::vec2(cellWidth, cellHeight) - 2.0f * panel.ClipSoftness();
    return panel.ClipCentre() + room * glm::vec2(-0.5f, 0.5f);
}

void YxUIScrollView::SetTemplate(int count)
{
    // The markers are created once and afterwards only moved. They stay inactive, which is why
    // CalculateBounds has to search with WithInactive.
    for (const auto& [marker, name] :
         {std::pair{&firstTemplate, "first rect"}, {&lastTemplate, "last rect"}})
        if (!*marker && (*marker = Instantiate(m_ItemTemplate, &Object())))
        {
            (*marker)->SetActive(false);
            (*marker)->SetName(name);
        }
    InvalidateBounds();
    m_FirstCellPositionAtLayout = FirstCellPosition();
    if (!firstTemplate || !(IsHorizontal() || IsVertical()))
        return;

    // Integer division comes before the cast: 10 entries with LineCount 3 give (10 - 1) / 3 = 3,
    // the fourth line.
    const float lastLine = float(std::max(count - 1, 0) / LineCount);
    const float lastIndexInLine = float(LineCount - 1);
    // The last marker takes the final place in its line even if that line is only partly filled,
    // so the extent covers full lines. Y points up, hence the negative heights.
    const glm::vec2 fromFirstToLast =
        IsHorizontal()
            ? glm::vec2(cellWidth * lastLine + cellOffset.x +
                            std::abs(twistValueHorizon) * lastIndexInLine,
                        -cellHeight * lastIndexInLine)
            : glm::vec2(cellWidth * lastIndexInLine, -cellHeight * lastLine - cellOffset.y);
    firstTemplate->SetLocalPosition({m_FirstCellPositionAtLayout, 0});
    lastTemplate->SetLocalPosition({m_FirstCellPositionAtLayout + fromFirstToLast, 0});
}

engine::Box YxUIScrollView::CalculateBounds() const
{
    constexpr auto WithInactive = engine::Search::WithInactive;
    if (!firstTemplate || !lastTemplate ||
        !firstTemplate->GetInSubtree<engine::Widget>(WithInactive))
        return {glm::vec3(0), glm::vec3(0)};
    // Two opposite corner cells are enough for the whole extent, so it doesn't depend on where the
    // recycled items are.
    engine::Box bounds = engine::WidgetBounds(*firstTemplate, Object(), WithInactive);
    bounds.Grow(engine::WidgetBounds(*lastTemplate, Object(), WithInactive));
    return bounds;
}

// Lays out the cells again if the window was resized.
void YxUIScrollView::LateFrame(float seconds)
{
    GetPanel().FollowAnchors();
    if (m_ItemTemplate && glm::distance(FirstCellPosition(), m_FirstCellPositionAtLayout) > 0.25f)
    {
        SetTemplate(itemCount);
        // A larger window may need more items. After a shrink, the surplus ones stay until the
        // next Init.
        CreateItems();
        SetIndexHeadtoTail(HeadIndex());
        UpdateCurrentPosition();
    }
    Super::LateFrame(seconds);
}

// --- recycling ---

void YxUIScrollView::SetDragAmount(float x, float y, bool updateScrollBars)
{
    // The base class moves the list first, so that the update sees the new ScrollDistance().
    Super::SetDragAmount(x, y, updateScrollBars);
    UpdateCurrentPosition();
}

void YxUIScrollView::MoveRelative(const glm::vec3& relative)
{
    Super::MoveRelative(relative);
    UpdateCurrentPosition();
}

void YxUIScrollView::UpdateCurrentPosition()
{
    if (items.empty() || !(IsHorizontal() || IsVertical()))
        return;
    // Stores the current distance for the next update and yields the previous one, which gives the
    // direction.
    const float before = std::exchange(prevPosition, ScrollDistance());
    if (IsVertical())
        NotifyIfEndReached(ScrollDistance() >= before);
    if (items.empty())    // the callback has emptied the list
        return;
    if (const int head = HeadIndex(); head != headItem()->Index())
    {
        // After a step of one line, rotating lets the remaining items keep their entries: 0 to 5
        // becomes 1, 2, 3, 4, 5, 0, and only the last is bound anew, to 6. After a longer jump
        // more items are bound, but the result is still right.
        head > headItem()->Index() ? HeadToTail() : TailToHead();
        SetIndexHeadtoTail(head);
    }
    // Needed even if the head is unchanged, because the slant depends on the scroll distance.
    UpdatePosition();
}

// Returns the index of the first entry in the first line that can be visible. The result stays
// within the list, even while the list is dragged past an end.
int YxUIScrollView::HeadIndex() const
{
    const glm::vec2& softness = GetPanel().ClipSoftness();
    const float lead = IsVertical() ? softness.y - cellOffset.y : softness.x + cellOffset.x;
    const float lastLine = float(std::max(itemCount - 2, 0) / LineCount);
    return int(std::clamp((ScrollDistance() - lead) / CellLength(), 0.0f, lastLine)) * LineCount;
}

void YxUIScrollView::NotifyIfEndReached(bool isMovingForward)
{
    // Negative if the list is dragged at least one cell past its start.
    const int top = int(ScrollDistance() / cellHeight) * LineCount;
    // With 30 entries, LineCount 1 and MaxItems() 8, tops 1 to 21 allow new calls, and the bottom
    // is reported from top 24 on. The gap keeps small movements near the end from repeating the
    // call.
    if (top > 0 && top + MaxItems() < itemCount)
        bReachTop = bReachBottom = false;
    if (isMovingForward && itemCount + 1 < top + MaxItems() && onReachBottom && !bReachBottom)
    {
        // Set before the call, so that scrolling done by the callback doesn't report the same end
        // again.
        bReachBottom = true;
        // Calls a copy, because the callback may reset the list, which clears onReachBottom.
        ChangeIndexDelegate{onReachBottom}(*tailItem(), itemCount - 1);
        engine::Log("UpdateCurrentPosition Bottom " + std::to_string(top));
    }
    else if (!isMovingForward && top < -1 && onReachTop && !bReachTop)
    {
        bReachTop = true;
        ChangeIndexDelegate{onReachTop}(*headItem(), 0);
        engine::Log("UpdateCurrentPosition Top " + std::to_string(top));
    }
}

// Moves the first line's items to the end, so that they are reused for the next entries.
void YxUIScrollView::HeadToTail()
{
    // The remainder keeps the rotation within the deque when a line has more cells than there are
    // items. The deque must not be empty, which UpdateCurrentPosition has checked.
    std::rotate(items.begin(), items.begin() + LineCount % std::ssize(items), items.end());
}

void YxUIScrollView::TailToHead()
{
    std::rotate(items.begin(), items.end() - LineCount % std::ssize(items), items.end());
}

// Fills the items in order, starting with the entry `headIndex`. When the entries run out, the
// remaining items move to the first cells, which are out of view by then.
void YxUIScrollView::SetIndexHeadtoTail(int headIndex)
{
    for (int offset = 0; offset < std::ssize(items); ++offset)
    {
        // With 10 entries, head 6 and 6 items, the first four get entries 6 to 9 and the other two
        // move to cells 0 and 1, marked as unfilled.
        const int index = headIndex + offset;
        if (index < itemCount)
            Bind(*items[offset], index);
        else
            items[offset]->AssignCell(index - itemCount);
    }
}

// Reactivates the items that change, which restarts their widgets.
void YxUIScrollView::SetIndexTailtoHead(int tailIndex)
{
    for (int offset = 0; offset < std::ssize(items); ++offset)
    {
        YxScrollViewItem& item = *items[items.size() - 1 - offset];
        if (!item.SetIndex(tailIndex - offset))
            continue;
        if (SceneObject* const object = item.Target())
        {
            // Done between SetIndex, which runs the contents' Init, and the callback, so the
            // record is set on widgets that have already restarted. Bind has no room for this
            // step.
            object->SetActive(false);
            object->SetActive(true);
        }
        callbackMethod(item, item.Index());
    }
}

void YxUIScrollView::UpdatePosition()
{
    if (!IsHorizontal() && !IsVertical())
        return;
    const glm::vec2 first = FirstCellPosition();
    const float scrolled = ScrollDistance();
    for (const auto& item : items)
    {
        const float line = float(item->Index() / LineCount);
        const float indexInLine = float(item->Index() % LineCount);
        glm::vec3 position(0);
        if (IsHorizontal())
        {
            // A negative twist counts from the last row, so no row shifts left: with -20 and
            // LineCount 3, the rows shift by 40, 20 and 0.
            const float stagger =
                twistValueHorizon >= 0 ? indexInLine : indexInLine - float(LineCount - 1);
            position.x = first.x + cellOffset.x + stagger * twistValueHorizon + line * cellWidth;
            position.y = first.y - cellOffset.y - indexInLine * cellHeight -
                         (scrolled - position.x) * twistValue;
        }
        else
        {
            // Y comes first because the slant in x uses it. With twistValue 0.5, a distance of 200
            // and y at -300, the cell shifts right by 50.
            position.y = first.y + cellOffset.y - line * cellHeight;
            position.x = first.x + cellOffset.x + indexInLine * cellWidth -
                         (scrolled + position.y) * twistValue;
        }
        if (SceneObject* const object = item->Target();
            object && object->LocalPosition() != position)
            object->SetLocalPosition(position);
    }
}
}    // namespace game

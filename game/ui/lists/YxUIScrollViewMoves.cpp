// The functions of YxUIScrollView that scroll to a position, an item or a page.
#include "game/ui/lists/YxUIScrollView.h"

#include "engine/widget/Panel.h"
#include "engine/widget/layout/PanelSpring.h"

namespace game
{
// Grows as the content moves towards +y in a vertical view, or towards -x in a horizontal one,
// hence the minus: from firstPosition.x 0 to x -100 the distance is 100. It is 0 until
// firstPosition is set.
float YxUIScrollView::ScrollDistance() const
{
    const glm::vec3& position = Object().LocalPosition();
    const glm::vec3 moved = position - firstPosition.value_or(position);
    return IsVertical() ? moved.y : -moved.x;
}

float YxUIScrollView::ViewLength() const
{
    return GetPanel().ClipSize()[IsVertical() ? 1 : 0];
}

// Adds just the missing distance along the scroll axis: at distance 100, a target of 250 shifts a
// horizontal view by -150 in x.
glm::vec3 YxUIScrollView::PositionAt(float scrolled) const
{
    const glm::vec3 onward = IsVertical() ? glm::vec3(0, 1, 0) : glm::vec3(-1, 0, 0);
    return Object().LocalPosition() + onward * (scrolled - ScrollDistance());
}

void YxUIScrollView::JumpTo(float scrolled)
{
    StopMoving();
    MoveRelative(PositionAt(scrolled) - Object().LocalPosition());
}

void YxUIScrollView::SpringTo(float scrolled, float strength)
{
    // Without a scroll axis the target is the current position, so the spring moves nothing.
    const bool hasAxis = IsHorizontal() || IsVertical();
    engine::PanelSpring::Begin(Object(), PositionAt(hasAxis ? scrolled : ScrollDistance()),
                               strength);
}

void YxUIScrollView::ResetPosition()
{
    if (IsHorizontal() || IsVertical())
        JumpTo(0);
}

void YxUIScrollView::MoveToItemPos(int itemIndex)
{
    // The item's leading edge lands mid-view, unclamped: with cells of 100 and a view of 400, item
    // 5 gives 300 and item 0 gives -200.
    JumpTo(float(itemIndex) * CellLength() - ViewLength() / 2);
}

void YxUIScrollView::MoveToItemPos2(int itemIndex)
{
    if (!IsVertical() || !HasCells())
        return MoveToItemPos(itemIndex);
    const float visibleLines = ViewLength() / cellHeight;
    const float last = std::max(float(itemCount) - visibleLines, 0.0f);
    // With 20 cells of 100 and a view of 400, last is 16: item 10 is centred at 850, item 2 sits
    // at the top at 200, and item 18 is clamped to the end, 1600.
    const bool isCentred = int(visibleLines) <= itemIndex && itemIndex <= int(last);
    JumpTo(std::clamp(float(itemIndex), 0.0f, last) * cellHeight -
           (isCentred ? (ViewLength() - cellHeight) / 2 : 0));
}

void YxUIScrollView::ScrollToItemPos(int itemIndex, float strength)
{
    const float centred = float(itemIndex) * CellLength() - (ViewLength() - CellLength()) / 2;
    const bool staysAtStart = itemIndex <= MinShowCount && centred <= 0 && !Centring();
    SpringTo(staysAtStart ? 0 : centred, strength);
}

void YxUIScrollView::ScrollToItemPos2(int itemIndex, float strength)
{
    const float end = float(itemCount) * CellLength() - ViewLength();
    SpringTo(itemIndex < 0 ? 0 : std::min(float(itemIndex) * CellLength(), end), strength);
}

// The scroll position one page after `scrolled`, in whole cells. A cell counts as passed once a
// fifth of it is hidden.
float YxUIScrollView::NextPagePosition(float scrolled) const
{
    // With cells of 100 and a view of 450, 130 gives 100 * (4 + 2) = 600, but 110 gives 500.
    return cellWidth * (std::trunc(ViewLength() / cellWidth) +
                        std::trunc((0.8f * cellWidth + scrolled) / cellWidth));
}

void YxUIScrollView::ScrollPageDown()
{
    if (!IsHorizontal() || !HasCells())
        return;
    const float end = float(itemCount) * cellWidth - ViewLength();
    const float page = NextPagePosition(ScrollDistance());
    JumpTo(std::min(page, end));
    if (page > end)
        SpringTo(ScrollDistance(), SettleStrength);
}

void YxUIScrollView::ScrollPageUp()
{
    if (!IsHorizontal() || !HasCells())
        return;
    const float end = float(itemCount) * cellWidth - ViewLength();
    // Counts pages back from the end: with cells of 100, a view of 400 and end 1600, distance 1000
    // leaves 600, whose next page is 1000, so the view goes to 600.
    const float page = end - NextPagePosition(end - ScrollDistance());
    JumpTo(std::max(page, 0.0f));
    if (page < 0)
        SpringTo(ScrollDistance(), SettleStrength);
}
}    // namespace game

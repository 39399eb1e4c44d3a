#include "engine/widget/Panel.h"
#include "game/ui/lists/YxScrollViewController.h"
#include "tests/game/ui/InterfaceTest.h"

#include <numeric>
#include <random>

using namespace engine;
using namespace game;

namespace
{
class NumberCell : public YxScrollViewItemContentsOf<int>
{
    COMPONENT(NumberCell, YxScrollViewItemContentsOf)
};
DESCRIBE(NumberCell)

class NumberList : public YxScrollViewController<NumberCell>
{
    COMPONENT(NumberList, YxScrollViewController)

public:
    std::vector<int>& Entries() { return m_ScrollListData; }
    int count = 0;

protected:
    std::vector<int> GetScrollListData() override
    {
        std::vector<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), 1000);
        return numbers;
    }
};
DESCRIBE(NumberList)

// Cells of 100 x 100 in a window that shows five and a half rows.
class ListsTest : public InterfaceTest
{
protected:
    YxUIScrollView& Fill(int count, bool isVertical = true, int cellsPerLine = 1, int lines = 7)
    {
        if (m_List)
            m_List->Object().DestroyNow();
        const int across = cellsPerLine * 100;
        m_View = Make<YxUIScrollView>(Format(
            R"({{ "name": "View", "position": [30, -20], "type": "Panel", "m_ClipSize": [{0}, {1}],
                  "components": [{{ "type": "YxUIScrollView", "m_Movement": "{2}", "cellWidth": 100,
                                    "cellHeight": 100, "LineCount": {3}, "ShowCount": {4} }}] }})",
            isVertical ? across : 550, isVertical ? 550 : across,
            isVertical ? "Vertical" : "Horizontal", cellsPerLine, cellsPerLine * lines));
        m_List = m_View->Object().Add<NumberList>();
        m_List->scrollView = m_View;
        m_List->itemTemplate = Template::FromText(
            R"({ "type": "NumberCell", "components": [{ "type": "Widget", "m_Size": [100, 100] }] })",
            "cell");
        m_List->count = count;
        m_List->SetScrollView();
        return *m_View;
    }

    // Takes each cell's index from its actual position, not from the list.
    testing::AssertionResult EveryVisibleCellShowsItsEntry()
    {
        const bool isVertical = m_View->GetMovement() == Movement::Vertical;
        const glm::vec2 first = (m_View->GetPanel().ClipSize() - 100.0f) * glm::vec2(-0.5f, 0.5f);
        const int cellsPerLine = m_View->LineCount;
        std::map<int, std::optional<int>> shown;
        for (const NumberCell* const cell : m_View->Object().GetAllInSubtree<NumberCell>())
        {
            const glm::ivec2 at(
                glm::round((glm::vec2(cell->Object().LocalPosition()) - first) / 100.0f));
            const int index = isVertical ? -at.y * cellsPerLine + at.x : at.x * cellsPerLine - at.y;
            if (!shown.emplace(index, cell->Info()).second)
                return testing::AssertionFailure() << "two items are in cell " << index;
        }
        const Rect window = m_View->GetPanel().LocalRect();
        const float from =
            isVertical ? first.y + 50 - window.y - window.height : window.x - first.x + 50;
        const int begin = std::max(0, int(std::floor((from + 1) / 100)) * cellsPerLine);
        const int end = int(std::ceil((from + 549) / 100)) * cellsPerLine;
        for (int index = begin; index < std::min<int>(end, m_List->Entries().size()); ++index)
            if (shown[index] != m_List->Entries()[index])
                return testing::AssertionFailure() << "cell " << index << " at " << from
                                                   << " shows " << shown[index].value_or(-1);
        return testing::AssertionSuccess();
    }

    Handle<YxUIScrollView> m_View;
    Handle<NumberList> m_List;
};
}    // namespace

TEST_F(ListsTest, EveryVisibleCellShowsItsOwnEntryHoweverTheListIsMoved)
{
    std::mt19937 dice(7);
    const auto roll = [&](int low, int high)
    { return low + int(dice() % unsigned(high - low + 1)); };
    for (const auto& [count, isVertical, cellsPerLine] : {std::tuple{10'000, true, 1},
                                                          {10'000, false, 2},
                                                          {31, true, 3},
                                                          {8, true, 1},
                                                          {7, false, 1},
                                                          {3, true, 2}})
    {
        SCOPED_TRACE(Format("{0} entries, {1} in a line", count, cellsPerLine));
        YxUIScrollView& view = Fill(count, isVertical, cellsPerLine);
        float furthestDistance = 0;
        for (int move = 0; move < 300; ++move)
        {
            const int line = roll(0, count / cellsPerLine);
            glm::vec2 finger(670, 340);
            const int kind = roll(0, 7);
            m_Input.MovePointer(finger);
            if (kind <= 1)
                m_Input.BeginTouch(0, finger);
            else if (kind == 2)
                m_Input.TurnMouseWheel({0, roll(-6, 6)});
            else if (kind == 3)
                view.MoveToItemPos(line);
            else if (kind == 4)
                view.MoveToItemPos2(roll(0, 1) * line);
            else if (kind == 5)
                view.ScrollToItemPos(line, 13);
            else if (kind == 6)
                view.ScrollToItemPos2(line, 30);
            else
                roll(0, 1) ? view.ScrollPageDown() : view.ScrollPageUp();

            const glm::vec2 speed(roll(-90, 90), roll(-90, 90));
            for (int frame = roll(1, 12); frame >= 0; --frame)
            {
                if (kind <= 1)
                    frame > 0 ? m_Input.MoveTouch(0, finger += speed) : m_Input.EndTouch(0);
                Frame();
                ASSERT_TRUE(EveryVisibleCellShowsItsEntry())
                    << "move " << move << ", kind " << kind;
                furthestDistance = std::max(furthestDistance, view.ScrollDistance());
            }
        }
        EXPECT_GT(furthestDistance, float(count / cellsPerLine) * 50);
        EXPECT_EQ(std::ssize(view.GetItemList()), std::min(count, view.ShowCount));
    }
}

TEST_F(ListsTest, JumpsAndPagesScrollToTheRightPosition)
{
    YxUIScrollView& ranking = Fill(20);
    for (const auto& [index, scrolled] :
         {std::pair{0, 0}, {4, 400}, {5, 275}, {14, 1175}, {15, 1450}, {99, 1450}})
    {
        ranking.MoveToItemPos2(index);
        EXPECT_FLOAT_EQ(ranking.ScrollDistance(), float(scrolled)) << index;
    }
    ranking.ScrollToItemPos(0, 13);
    Wait(2);
    EXPECT_EQ(ranking.Object().LocalPosition(), glm::vec3(30, -20, 0));

    YxUIScrollView& shelf = Fill(12, false);
    for (const float scrolled : {500, 650, 650})
    {
        shelf.ScrollPageDown();
        EXPECT_FLOAT_EQ(shelf.ScrollDistance(), scrolled);
    }
    for (const float scrolled : {150, 0})
    {
        shelf.ScrollPageUp();
        EXPECT_FLOAT_EQ(shelf.ScrollDistance(), scrolled);
    }
}

TEST_F(ListsTest, RefillingAListUpdatesItsScrollLimits)
{
    YxUIScrollView& view = Fill(0);
    ASSERT_EQ(view.GetItemList().size(), 1u);
    EXPECT_FALSE(view.headItem()->Target()->Get<NumberCell>()->Info());
    view.Bounds();
    m_List->count = 50;
    m_List->SetScrollView(true);
    view.ScrollToItemPos2(30, 13);
    Wait(2);
    EXPECT_FLOAT_EQ(view.ScrollDistance(), 3000);
}

TEST_F(ListsTest, EntriesCanBeAddedAndRemovedAtAnyScrollPosition)
{
    YxUIScrollView& view = Fill(12);
    view.MoveToItemPos2(11);
    while (view.ItemCount() > 1)
    {
        YxScrollViewItem& item = *view.GetItemList()[view.ItemCount() % 2];
        m_List->Entries().erase(m_List->Entries().begin() + item.Index());
        view.RemoveItem(&item);
        Wait(0.3);
        ASSERT_TRUE(EveryVisibleCellShowsItsEntry()) << view.ItemCount();
        EXPECT_EQ(std::ssize(view.GetItemList()), std::min(view.ItemCount(), 7));
    }
    for (int entry = 1; entry < 12; ++entry)
    {
        m_List->Entries().push_back(entry);
        view.AddItem();
        ASSERT_TRUE(EveryVisibleCellShowsItsEntry()) << entry;
        view.MoveToItemPos2(entry);
        ASSERT_TRUE(EveryVisibleCellShowsItsEntry()) << entry;
    }
}

TEST_F(ListsTest, ReachingAnEndIsReportedOnceUntilTheListScrollsAway)
{
    const LogCapture log;
    YxUIScrollView& view = Fill(30);
    std::string reachedEnds;
    view.onReachTop = [&](YxScrollViewItem&, int index)
    { reachedEnds += Format("top {0}, ", index); };
    view.onReachBottom = [&](YxScrollViewItem&, int index)
    { reachedEnds += Format("end {0}, ", index); };
    for (const float by : {-150, -100, -100, 350, -300, 800, -800, 2900, 100})
        view.MoveRelative({0, by, 0});
    EXPECT_EQ(reachedEnds, "top 0, top 0, end 29, ");
}

TEST_F(ListsTest, AWindowTallerThanItsShowCountIsFilledToTheLastLine)
{
    YxUIScrollView& view = Fill(30, true, 1, 3);
    bool isAtEnd = false;
    view.onReachBottom = [&](YxScrollViewItem&, int) { isAtEnd = true; };
    EXPECT_TRUE(EveryVisibleCellShowsItsEntry());
    view.MoveRelative({0, 1000, 0});
    EXPECT_TRUE(EveryVisibleCellShowsItsEntry());
    EXPECT_FALSE(isAtEnd);
    view.MoveRelative({0, 1600, 0});
    EXPECT_TRUE(isAtEnd);
}

TEST_F(ListsTest, RowsAreStaggeredAndSlantByTheirPlaceInTheWindow)
{
    YxUIScrollView& list = Fill(20, false, 2);
    list.twistValue = 0.1f;
    list.twistValueHorizon = -8;
    list.MoveRelative({-30, 0, 0});
    const auto placeOf = [&](int item)
    { return list.GetItemList()[item]->Target()->LocalPosition(); };
    EXPECT_EQ(placeOf(0).x, -217);
    EXPECT_EQ(placeOf(1).x, -225);
    EXPECT_FLOAT_EQ(placeOf(1).y, -50 - 25.5f);
    EXPECT_FLOAT_EQ(placeOf(3).y, -50 - 15.5f);
}

/*
 * Checks where anchors, grids and tables put widgets, and how widgets and panels treat sizes,
 * pivots and depths. Each test shows a small tree of nodes given as JSON, changes something such
 * as the window, a width or a cell, and compares edges or positions. Anchors are given a frame to
 * follow a change, while grids and tables are read straight after the call that lays them out.
 * Several tests also require an empty log.
 */
#include "engine/widget/Panel.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/Table.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "tests/engine/widget/InterfaceTest.h"

using namespace engine;
using Sides = glm::ivec4;
using LayoutTest = InterfaceTest;

TEST_F(LayoutTest, DesignAreaStaysFullyVisibleAndAnchorsFollowTheWindow)
{
    Show(R"({ "name": "Back", "type": "Widget", "m_Anchors": "Fill" },
            { "name": "Play", "type": "Widget", "m_Size": [200, 100],
              "m_Anchors": { "stick": "BottomRight", "by": [24, 16] } })");
    struct Case
    {
        int width, height, halfWidth, halfHeight;
    };
    // The UI is at least 1280 by 720 units and grows along one axis to match the window's shape.
    // 1024 x 768 keeps the width, and 1280 * 768 / 1024 = 960 gives a half height of 480. 2560 x
    // 1080 keeps the height, and 720 * 2560 / 1080 = 1706.7 gives a half width of 853.3, expected
    // as 854 so that no strip stays uncovered.
    for (const auto [width, height, x, y] : {Case{1280, 720, 640, 360},
                                             {1024, 768, 640, 480},
                                             {2560, 1080, 854, 360},
                                             {1, 1, 640, 640}})
    {
        Screen::SetSize(width, height);
        Frames(1);
        EXPECT_EQ(SidesOf("Back"), Sides(-x, -y, x, y));
        // Play is 200 by 100 and sits 24 from the right edge and 16 from the bottom. At 1280 x 720
        // its sides are 416, -344, 616 and -244.
        EXPECT_EQ(SidesOf("Play"), Sides(x - 224, 16 - y, x - 24, 116 - y));
        const Rect pixels = ScreenRectOf(Node("Back")).value();
        EXPECT_GE(pixels.width, float(width) - 0.01f);
        EXPECT_GE(pixels.height, float(height) - 0.01f);
    }
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(LayoutTest, EveryKindOfAnchorPlacesItsWidget)
{
    // Box has its pivot at the bottom left, so its corner is at 0, 0 and the expected sides can be
    // read as distances within it. Beside is listed before Top, to which it is anchored, and Strip
    // reaches Box through Group, which is no widget.
    Show(
        R"({ "name": "Box", "type": "Widget", "m_Size": [400, 200], "m_Pivot": "BottomLeft", "children": [
        { "name": "Beside", "type": "Widget", "m_Size": [10, 10],
          "m_Anchors": { "left": [1, 8], "top": 0, "to": "Top" } },
        { "name": "Margins", "type": "Widget", "m_Anchors": { "fill": [1, 2, 3, 4] } },
        { "name": "Top", "type": "Widget", "m_Size": [100, 20], "m_Anchors": "Top" },
        { "name": "Group", "children": [ { "name": "Strip", "type": "Widget", "m_Size": [0, 30],
          "m_Pivot": "TopRight", "m_Anchors": { "left": 10, "right": [0.5, 0], "bottom": 5 } } ] },
        { "name": "Window", "type": "Panel", "m_Clipping": "Soft", "m_Anchors": { "fill": 50 } },
        { "name": "Hidden", "active": false, "type": "Widget", "m_Anchors": "Fill" },
        { "name": "Note", "type": "Label", "m_Text": "one two three four five six", "m_FontSize": 20,
          "m_Anchors": { "left": 0, "right": 240, "bottom": 0 } } ] })");
    // The four fill margins are left, top, right and bottom: 400 - 3 = 397 and 200 - 2 = 198.
    EXPECT_EQ(SidesOf("Margins"), Sides(1, 4, 397, 198));
    EXPECT_EQ(SidesOf("Top"), Sides(150, 180, 250, 200));
    // [1, 8] means the target's full width plus 8. Top spans 150 to 250, so Beside starts at 258.
    EXPECT_EQ(SidesOf("Beside"), Sides(258, 190, 268, 200));
    // The right side is at half of Box's width, 0.5 * 400 = 200. The size's 0 is replaced by the
    // distance between both anchors.
    EXPECT_EQ(SidesOf("Strip"), Sides(10, 5, 200, 35));
    EXPECT_EQ(SidesOf("Hidden"), Sides(0, 0, 400, 200));
    // A plain number for the right side counts inwards from that edge: 400 - 240 = 160. The text
    // wraps to two lines there, which makes the label 45 high.
    EXPECT_EQ(SidesOf("Note"), Sides(0, 0, 160, 45));

    The<Panel>("Window").Scroll({0, 30});
    The<Widget>("Box").SetWidth(600);
    Frames(1);
    // Scrolling moves the panel's node, yet the clip window has to stay 50 inside Box, now 600
    // wide.
    EXPECT_EQ(SidesOf("Window"), Sides(50, 50, 550, 150));
    // Top is centred at 300 and ends at 350, so Beside moves to 358.
    EXPECT_EQ(SidesOf("Beside").x, 358);
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(LayoutTest, AnchoredWidgetMayBeMovedUntilItsTargetChanges)
{
    // A and B are anchored to each other, and the frames must still finish.
    Show(R"({ "name": "Group", "type": "Widget", "m_Size": [100, 100], "m_Anchors": "Left" },
            { "name": "A", "type": "Widget", "m_Anchors": { "fill": 0, "to": "B" } },
            { "name": "B", "type": "Widget", "m_Anchors": { "fill": 0, "to": "A" } })");
    Node("Group").SetLocalPosition({0, 0, 0});
    Frames(2);
    // Moved to the centre by hand, the 100 wide group keeps its place because nothing it is
    // anchored to has changed. The wider window then pulls it back to the left edge at -800.
    EXPECT_EQ(SidesOf("Group").x, -50);
    Screen::SetSize(1600, 720);
    Frames(1);
    EXPECT_EQ(SidesOf("Group").x, -800);
}

TEST_F(LayoutTest, SizesAreIntegersPivotsDontMoveWidgetsAndSpritesSizeThemselves)
{
    Show(R"({ "name": "Plain", "type": "Widget" },
            { "name": "Icon", "type": "Sprite", "m_Sprite": "Icon_Gold" },
            { "name": "Half", "type": "Sprite", "m_Sprite": "Icon_Gold", "m_Size": [48, 0] })");
    Widget& plain = The<Widget>("Plain");
    plain.SetSize({100.9f, 50.5f});
    plain.SetPivot(Pivot::TopLeft);
    // The fractions are dropped, which leaves 100 by 50. The new pivot changes the position that
    // is stored, not the edges.
    EXPECT_EQ(SidesOf("Plain"), Sides(-50, -25, 50, 25));
    EXPECT_EQ(The<Sprite>("Icon").Size(), glm::vec2(64));
    // A side of 0 is filled in from the picture's proportions, which are square: 48 wide makes 48
    // high.
    EXPECT_EQ(The<Sprite>("Half").Size(), glm::vec2(48));
}

TEST_F(LayoutTest, PanelRemembersItsInitialDepth_ButItsCopyDoesNot)
{
    Show(R"({ "name": "Inner", "active": false, "type": "Panel", "m_Depth": 5 })");
    Panel& panel = The<Panel>("Inner");
    // InitialDepth() is read before the depth changes, so this sets 5 + 101 = 106. The copy takes
    // that 106 as its own initial depth.
    panel.SetDepth(panel.InitialDepth() + 101);
    EXPECT_EQ(panel.InitialDepth(), 5);
    EXPECT_EQ(Instantiate(&panel.Object())->Get<Panel>()->InitialDepth(), 106);
}

TEST_F(LayoutTest, GridSkipsHiddenCellsSortsAndClosesGaps)
{
    Show(
        R"({ "name": "Grid", "type": "Grid", "m_CellSize": [100, 50], "m_MostPerLine": 2, "children": [
        { "name": "C" }, { "name": "Hidden", "active": false }, { "name": "B" }, { "name": "A" } ] })");
    Grid& grid = The<Grid>("Grid");
    // Hidden takes up no cell, so B is second in the first line and A starts the next.
    EXPECT_EQ(Node("B").LocalPosition(), glm::vec3(100, 0, 0));
    EXPECT_EQ(Node("A").LocalPosition(), glm::vec3(0, -50, 0));

    grid.SetComparison([](const SceneObject& a, const SceneObject& b)
                       { return a.Name() < b.Name(); });
    grid.m_Origin = Pivot::Centre;
    // RemoveCell lays the grid out at once, now sorted by name and centred: A and C, 100 apart,
    // land at -50 and 50. With two cells left, index 2 is past the end.
    EXPECT_TRUE(grid.RemoveCell(Node("B")));
    EXPECT_EQ(Node("A").LocalPosition(), glm::vec3(-50, 0, 0));
    EXPECT_EQ(Node("C").LocalPosition(), glm::vec3(50, 0, 0));
    EXPECT_EQ(grid.Cell(2), nullptr);
}

TEST_F(LayoutTest, TableStacksWidgetsOfDifferentSizes)
{
    Show(R"({ "name": "Table", "type": "Table", "m_Gap": [0, 10], "children": [
        { "name": "A", "type": "Widget", "m_Size": [100, 40] },
        { "name": "B", "type": "Widget", "m_Size": [60, 80], "m_Pivot": "BottomRight" },
        { "name": "C", "type": "Widget", "m_Size": [100, 20] } ] })");
    // A takes 0 to -40, and after a gap of 10 B runs from -50 to -130. B is aligned by its edges,
    // whatever its pivot.
    EXPECT_EQ(SidesOf("B"), Sides(0, -130, 60, -50));
    EXPECT_EQ(SidesOf("C"), Sides(0, -160, 100, -140));
    Node("B").SetActive(false);
    // With B hidden, C moves up to -40 - 10 = -50. No frame runs here, so the table is laid out by
    // hand.
    The<Table>("Table").LayOut();
    EXPECT_EQ(SidesOf("C"), Sides(0, -70, 100, -50));
}

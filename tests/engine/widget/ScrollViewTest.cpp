/*
 * Scrolls a list by finger, fling, wheel, bar, spring and centring, and checks where it comes to
 * rest. Input goes through simulated touches or directly to the view, then frames run until the
 * motion has died down. The distance is read from the List node, which moves while its clip window
 * stays put. Counters for clicks and stops show whether a touch was taken as a tap or as
 * scrolling.
 */
#include "engine/widget/layout/ScrollView.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/layout/CentreOnChild.h"
#include "engine/widget/layout/PanelSpring.h"
#include "engine/widget/touch/Triggers.h"
#include "tests/engine/widget/InterfaceTest.h"

using namespace engine;

// Twenty buttons, each 100 units high, in a window of 300 units: the list scrolls from 0 to 1700.
class ScrollViewTest : public InterfaceTest
{
protected:
    // The grid begins at y = 100, so Cell0 touches the window's top edge at 150 and Cell1 lies at
    // the centre, where Drag and most taps land.
    ScrollViewTest()
    {
        std::string cells;
        for (int i = 0; i < 20; ++i)
            cells +=
                std::string(i ? "," : "") + R"({ "name": "Cell)" + std::to_string(i) +
                R"(", "type": "Widget", "m_Size": [200, 100], "components": [ { "type": "Button" } ] })";
        Show(R"({ "name": "Bar", "type": "Widget", "m_Size": [20, 300], "position": [200, 0],
                  "components": [ { "type": "ScrollBar", "m_Direction": "Downward" } ] },
                { "name": "List", "type": "Panel", "m_Clipping": "Soft", "m_ClipSize": [300, 300],
                  "components": [ { "type": "ScrollView", "m_VerticalBar": "Bar" } ], "children": [
                  { "name": "Cells", "type": "Grid", "m_Arrangement": "Vertical", "m_CellSize": [200, 100],
                    "position": [0, 100], "children": [)" +
             cells + "] } ] }");
        for (Button* button : m_Root.GetAllInSubtree<Button>())
            button->m_OnClick.Add([this] { ++m_ClickCount; });
        View().Stopped.Add([this] { ++m_StopCount; });
    }

    ScrollView& View() { return The<ScrollView>("List"); }
    float ScrolledDistance() { return Node("List").LocalPosition().y; }
    // Moves the finger in equal steps, one each frame. `framesAtRest` holds it still before it
    // lifts, so the list has lost its speed; with 0 the list glides on.
    void Drag(float distance, int frames, int framesAtRest = 0)
    {
        Press({0, 0});
        for (int i = 1; i <= frames; ++i)
            Slide({0, distance * float(i) / float(frames)});
        Frames(framesAtRest);
        Lift();
    }

    int m_ClickCount = 0;
    int m_StopCount = 0;
};

TEST_F(ScrollViewTest, DragOnACellMovesTheList_NotItsWindow_AndIsNoClick)
{
    Drag(40, 2, 90);
    EXPECT_NEAR(ScrolledDistance(), 40, 0.1f);
    // The node has moved by 40, but the window's edges on screen are the same.
    EXPECT_EQ(SidesOf("List"), glm::ivec4(-150, -150, 150, 150));
    EXPECT_EQ(m_ClickCount, 0);
    Tap({0, 0});
    EXPECT_EQ(m_ClickCount, 1);
}

TEST_F(ScrollViewTest, FlingGlidesAlikeAtAnyFrameRate_AndATapOnlyStopsIt)
{
    // With game time stopped, the list must glide by real time.
    m_World.Time().SetTimeScale(0);
    for (const int rate : {30, 144})
    {
        View().ResetPosition();
        // Both rates run for three seconds. A start of 2000 units per second has to end near 500
        // in either case, with one Stopped call for each glide.
        View().SetVelocity({0, 2000});
        for (int i = 0; i < 3 * rate; ++i)
            m_World.RunFrame(1.0 / rate);
        EXPECT_NEAR(ScrolledDistance(), 500, 1);
    }
    EXPECT_EQ(m_StopCount, 2);

    Drag(200, 6);
    Frames(5);
    // The list was at 500 and the finger took it to about 700, so passing 780 needs a glide. The
    // tap that follows ends this glide and must not reach the button.
    EXPECT_GT(ScrolledDistance(), 780);
    Tap({0, 0});
    const float stopped = ScrolledDistance();
    Frames(30);
    EXPECT_EQ(ScrolledDistance(), stopped);
    EXPECT_EQ(m_ClickCount, 0);
}

TEST_F(ScrollViewTest, SpringsBackFromBothEnds_HoweverItGotThere)
{
    Press({0, 0});
    Slide({0, -100});
    // Beyond an end the list follows at half the finger's distance: -100 gives -50.
    EXPECT_NEAR(ScrolledDistance(), -50, 0.1f);
    // The touch began on this cell, and the list must spring back even though the cell is gone
    // when the finger lifts.
    Node("Cell1").DestroyNow();    // the cell under the finger
    Lift();
    Frames(120);
    EXPECT_NEAR(ScrolledDistance(), 0, 0.3f);

    View().SetVelocity({0, 20000});
    Frames(180);
    EXPECT_NEAR(ScrolledDistance(), 1700, 0.3f);
    // The spring aims 900 units before the start of the list, and the view has to bring it back to
    // 0.
    PanelSpring::Begin(Node("List"), {0, -900, 0}, 13);
    Frames(180);
    EXPECT_NEAR(ScrolledDistance(), 0, 0.3f);
    EXPECT_FALSE(View().IsMoving());
}

TEST_F(ScrollViewTest, WheelAndBarMoveIt_AndTheBarFollows)
{
    // The cells reach to x = 100 and the window to 150, so 130 is inside the list but on no cell.
    m_Input.MovePointer(Pixel({130, 0}));    // the wheel also works beside the cells
    m_Input.TurnMouseWheel({0, -2});
    Frames(180);
    EXPECT_NEAR(ScrolledDistance(), 230, 20);
    ScrollBar& bar = The<ScrollBar>("Bar");
    EXPECT_NEAR(bar.Value(), ScrolledDistance() / 1700, 0.001f);
    // The handle shows the visible share of the list: 300 / 2000 = 0.15.
    EXPECT_NEAR(bar.HandleSize(), 0.15f, 0.001f);
    // The bar's middle stands for half of the range: 1700 / 2 = 850.
    Tap({200, 0});
    EXPECT_NEAR(ScrolledDistance(), 850, 1);
}

TEST_F(ScrollViewTest, CentringEndsWithACellInTheMiddle)
{
    auto& centring = Node("Cells").Add<CentreOnChild>();
    Frames(2);
    EXPECT_EQ(centring.CentredObject(), &Node("Cell1"));
    Drag(170, 3, 60);
    Frames(120);
    // Cell1 is centred at 0 and each further cell needs 100 more. From 170 the nearest stop is
    // 200, which centres Cell3, and one wheel step then leads to Cell4.
    EXPECT_NEAR(ScrolledDistance(), 200, 0.1f);
    m_Input.MovePointer(Pixel({0, 0}));
    m_Input.TurnMouseWheel({0, -1});
    Frames(120);
    EXPECT_EQ(centring.CentredObject(), &Node("Cell4"));
    Drag(150, 5);
    Frames(180);
    EXPECT_GT(ScrolledDistance(), 550);
    // std::remainder measures to the nearest multiple, so 599.95 counts as -0.05 and not as 99.95.
    EXPECT_NEAR(std::remainder(ScrolledDistance(), 100), 0, 0.1f);
    EXPECT_FALSE(View().IsMoving());
}

TEST_F(ScrollViewTest, EnlargingTheViewLeavesNoGapAfterTheLastCell)
{
    View().SetDragAmount(0, 1, true);
    Frames(1);
    View().GetPanel().SetClipRegion({0, 0}, {300, 500});
    Frames(1);
    // At 1700 the last cell ends at -150. The window now reaches down to -250, so the list has to
    // go back by 100.
    EXPECT_NEAR(ScrolledDistance(), 1600, 0.5);
}

TEST_F(ScrollViewTest, TriggersPassDragsOn)
{
    // The icon covers the point where Drag begins, so the list must move although the finger
    // starts on the icon's trigger.
    SceneObject& icon = SceneObject::Create("Icon", &Node("List"));
    icon.Add<Widget>().SetSize({80, 80});
    CallbackTrigger::On(icon);
    Frames(2);
    Drag(40, 2, 90);
    EXPECT_NEAR(ScrolledDistance(), 40, 1);
}

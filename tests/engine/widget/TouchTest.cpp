/*
 * Checks which widget or box gets a touch, wheel turn or key, and in which order its events
 * arrive. Recorders on the targets append each event to one shared string, which TakeEvents
 * returns and empties, so every comparison covers what happened since the last. HitAt asks the
 * router directly, without a touch. Other tests switch parts of the UI off during a press or
 * between key changes.
 */
#include "engine/widget/Panel.h"
#include "engine/widget/touch/Shortcut.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"
#include "tests/engine/widget/InterfaceTest.h"

using namespace engine;

namespace
{
// Shared by all recorders, so that the order between widgets shows too. It outlives a test, which
// is why the fixture clears it.
std::string s_Events;

// Writes each event as the object's name, a colon, the event and a space, such as "L:press ".
// Distances and wheel amounts are left out.
class TouchRecorder : public Component, public TouchListener
{
    COMPONENT(TouchRecorder, Component)

    void Record(const char* what) { s_Events += Object().Name() + what + " "; }
    void OnPress(bool isPressed) override { Record(isPressed ? ":press" : ":release"); }
    void OnDrag(const glm::vec2&) override { Record(":drag"); }
    void OnDragEnd() override { Record(":end"); }
    void OnClick() override { Record(":click"); }
    void OnDragOver() override { Record(":over"); }
    void OnDragOut() override { Record(":out"); }
    void OnWheel(float) override { Record(":wheel"); }
};
DESCRIBE(TouchRecorder)

class TouchTest : public InterfaceTest
{
protected:
    // The centres of two widgets that meet at x = 0: L covers -200 to 0 and R covers 0 to 200,
    // both from -50 to 50 in height.
    static constexpr glm::vec2 L{-100, 0}, R{100, 0};

    TouchTest()
    {
        Show(R"({ "name": "L", "type": "Widget", "position": [-100, 0], "m_Size": [200, 100],
                  "components": [ { "type": "TouchArea" }, { "type": "TouchRecorder" } ] },
                { "name": "R", "type": "Widget", "position": [100, 0], "m_Size": [200, 100],
                  "components": [ { "type": "TouchArea" }, { "type": "TouchRecorder" } ] })");
        s_Events.clear();
    }
    static std::string TakeEvents() { return std::exchange(s_Events, {}); }
    std::string HitAt(const glm::vec2& position)
    {
        const SceneObject* const hit = TouchRouter::HitAt(Pixel(position));
        return hit ? hit->Name() : "";
    }
};
}    // namespace

TEST_F(TouchTest, DragEndsBeforeTheRelease_AndTheClickComesLast)
{
    Press(L);
    // Three units are too few to begin a drag, so the press is still the only event.
    Slide(L + glm::vec2(3, 0));
    EXPECT_EQ(TakeEvents(), "L:press ");
    Slide(L + glm::vec2(40, 0));
    Lift();
    // The finger is at -60 and thus still on L, so the click follows in spite of the drag.
    EXPECT_EQ(TakeEvents(), "L:drag L:end L:release L:click ");

    Press(L);
    // A cancelled touch gives a release but no click.
    m_Input.EndTouch(1, true);
    Frames(1);
    m_Input.MovePointer(Pixel(R));
    m_Input.TurnMouseWheel({0, 1});
    Frames(1);
    // The wheel goes to the widget under the pointer, not to the one touched last.
    EXPECT_EQ(TakeEvents(), "L:press L:release R:wheel ");
}

TEST_F(TouchTest, FingersSlideOnAndOffWidgetsIndependently)
{
    Press(L);
    Slide(R);
    // The drag stays with L, where the press began, while out and over tell which widget the
    // finger is on.
    EXPECT_EQ(TakeEvents(), "L:press L:drag L:out R:over ");
    // A second finger presses and clicks R while the first is still down, and neither disturbs the
    // other.
    Press(R, 2);
    Lift(2);
    EXPECT_EQ(TakeEvents(), "R:press R:release R:click ");
    Slide(L);
    EXPECT_EQ(TakeEvents(), "L:drag R:out L:over ");
    Slide(R);
    TakeEvents();
    Lift();
    // Lifted over R, the finger gives L its release but nobody a click.
    EXPECT_EQ(TakeEvents(), "L:end R:out L:release ");
}

TEST_F(TouchTest, PressGetsItsRelease_WhateverWasSwitchedOff)
{
    // Each switch finds its node anew when called. SetAlpha receives the bool as 0 or 1, so a
    // fully transparent panel counts as switched off.
    const std::function<void(bool)> switches[] = {
        [&](bool on) { m_Camera->SetTakesInput(on); }, [&](bool on) { Node("L").SetActive(on); },
        [&](bool on) { The<TouchArea>("L").SetEnabled(on); },
        [&](bool on) { The<Panel>("Screen").SetAlpha(on); }};
    for (const auto& setOn : switches)
    {
        Press(L);
        setOn(false);
        Lift();
        // With the switch still off, a whole new tap must add no event.
        Tap(L);
        EXPECT_EQ(TakeEvents(), "L:press L:release ");
        setOn(true);
    }
    Press(L);
    Node("L").DestroyNow();
    Lift();
    // A destroyed widget can't be told of the release, and the lift must pass without a log line.
    EXPECT_EQ(TakeEvents(), "L:press ");
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(TouchTest, TouchesHitTheTopmostWidgetWithinItsClipRegion)
{
    Show(
        R"({ "name": "Popup", "type": "Panel", "m_Depth": 2, "components": [ { "type": "TouchArea" } ], "children": [
        { "name": "Above", "type": "Widget", "m_Size": [100, 100], "m_Depth": 1, "position": [0, 0, 900],
          "components": [ { "type": "TouchArea" } ] },
        { "name": "List", "type": "Panel", "m_Depth": 3, "m_Clipping": "Soft", "m_ClipSize": [20, 20], "children": [
          { "name": "Cell", "type": "Widget", "m_Size": [300, 300], "m_Depth": -5, "components": [ { "type": "TouchArea" } ] } ] },
        { "name": "Below", "type": "Widget", "m_Size": [150, 150], "components": [ { "type": "TouchArea" } ] } ] })");
    // A widget's depth counts within its own panel, so even 1000 doesn't lift R above the Popup
    // panel.
    The<Widget>("R").SetDepth(1000);
    // The List panel has the higher depth, 3 against 2, so Cell wins despite its own -5. The clip
    // region ends 10 from the centre, so at 30 Cell is out of reach although it is 300 wide.
    EXPECT_EQ(HitAt({0, 0}), "Cell");
    EXPECT_EQ(HitAt({30, 0}), "Above");
    // Above ends at 50 and Below at 75, so 60 is on Below alone.
    EXPECT_EQ(HitAt({60, 0}), "Below");
    // At 100 none of the popup's widgets is left, and the popup's own area takes the touch before
    // R. Once R belongs to the popup, its depth of 1000 puts it in front.
    EXPECT_EQ(HitAt(R), "Popup");
    Node("R").SetParent(&Node("Popup"));
    EXPECT_EQ(HitAt(R), "R");
}

TEST_F(TouchTest, SmallAreasGrow_ButNotOverTheirNeighbours)
{
    Show(
        R"({ "name": "Upper", "type": "Widget", "position": [100, 10], "m_Size": [20, 20], "components": [ { "type": "TouchArea" } ] },
            { "name": "Lower", "type": "Widget", "position": [100, -10], "m_Size": [20, 20], "components": [ { "type": "TouchArea" } ] })");
    EXPECT_EQ(HitAt({100, 10}), "Upper");
    // This is 20 beyond Upper's top edge. At 10, Upper also wins inside its own bounds, though
    // Lower ends only 10 below.
    EXPECT_EQ(HitAt({100, 40}), "Upper");
    EXPECT_EQ(HitAt({130, -40}), "Lower");
    // Both small areas end at x = 110, and 30 beyond that is too far, so the touch falls to R
    // behind them.
    EXPECT_EQ(HitAt({140, 0}), "R");
}

TEST_F(TouchTest, WidgetsAreHitBeforeTouchBoxesInTheScene)
{
    SceneObject::Create("Eye").Add<Camera>();
    for (const float z : {9.0f, 5.0f})
    {
        SceneObject& box = SceneObject::Create(z == 5 ? "Near" : "Far");
        box.SetPosition({0, 0, z});
        // The far box is 8.1 wide at distance 9 and the near one 2.5 at distance 5. Seen from the
        // camera, 0.9 against 0.5, the far box shows all round the near one, so some points hit it
        // alone.
        box.Add<TouchBox>().size = {z * z / 10, z * z / 10, 1};
        box.Add<TouchRecorder>();
    }
    EXPECT_EQ(HitAt({10, 0}), "R");
    EXPECT_EQ(HitAt({0, 250}), "Far");
    EXPECT_EQ(HitAt({600, 250}), "");
    // At y = 100 the touch is above L and R, which end at 50. Both boxes lie there, and the nearer
    // one gets it.
    Tap({0, 100});
    EXPECT_EQ(TakeEvents(), "Near:press Near:release Near:click ");
    m_Camera->SetTakesInput(false);
    // Switching off the UI camera's input also stops touches from reaching the boxes.
    EXPECT_EQ(HitAt({0, 100}), "");
}

TEST_F(TouchTest, KeyPressesTheFirstReachableShortcut)
{
    for (const char* name : {"L", "R"})
        Node(name).Add<Shortcut>().m_Keys = {Key::Space};
    // Applies all changes before a single frame runs, so one call can hold a whole tap or a
    // release and new press.
    const auto set = [&](std::initializer_list<bool> changes)
    {
        for (const bool isDown : changes)
            m_Input.SetKey(Key::Space, isDown);
        Frames(1);
        return TakeEvents();
    };
    // Both shortcuts want the same key, and L comes first.
    EXPECT_EQ(set({true}), "L:press ");
    EXPECT_EQ(set({false, true}), "L:release L:click L:press ");
    Node("L").SetActive(false);
    // L was switched off while its key was down, so it gets a release without a click.
    EXPECT_EQ(set({false}), "L:release ");
    EXPECT_EQ(set({true, false}), "R:press ") << "a quick tap lasts until the next frame";
    // The tap before left R pressed although the key was already up. This frame first finishes
    // that tap and then begins the next.
    EXPECT_EQ(set({true}), "R:release R:click R:press ") << "the second press of a double tap";
    EXPECT_EQ(set({false}), "R:release R:click ");

    m_Camera->takesKeys = false;
    EXPECT_EQ(set({true, false}), "");
    m_Camera->takesKeys = true;
    // The cover's touch area lies over both widgets, so their shortcuts can't be reached by key
    // either.
    Show(R"({ "name": "Cover", "type": "TouchArea" })");
    EXPECT_EQ(set({true, false}), "");
}

TEST_F(TouchTest, HeldKeyPressesItsShortcutOnceItBecomesReachable)
{
    for (const char* name : {"L", "R"})
        Node(name).Add<Shortcut>().m_Keys = {Key::Left};
    // L has the same key but not this flag, so a key that was already down when keys were switched
    // on presses R alone.
    The<Shortcut>("R").m_ActsWhileHeld = true;
    m_Camera->takesKeys = false;
    m_Input.SetKey(Key::Left, true);
    Frames(2);
    EXPECT_EQ(TakeEvents(), "");
    m_Camera->takesKeys = true;
    Frames(2);
    // Two frames pass with the key held, yet there is one press.
    EXPECT_EQ(TakeEvents(), "R:press ");
    m_Input.SetKey(Key::Left, false);
    Frames(2);
    EXPECT_EQ(TakeEvents(), "R:release R:click ");
}

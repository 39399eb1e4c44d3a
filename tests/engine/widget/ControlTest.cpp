/*
 * Drives buttons, toggles, sliders, text fields, pick lists and tooltips with simulated touches
 * and keys, and checks their state and what they draw. Each test describes a small scene as JSON,
 * finds its parts by name and runs frames so that input and animations take effect. Positions are
 * in interface units with the origin at the centre of a 1280 by 720 screen. ShowField, Strike and
 * Type are shared by the text field tests.
 */
#include "engine/widget/control/Button.h"
#include "engine/widget/control/PickList.h"
#include "engine/widget/control/Slider.h"
#include "engine/widget/control/TextInput.h"
#include "engine/widget/control/Toggle.h"
#include "engine/widget/text/Tooltip.h"
#include "engine/widget/touch/Triggers.h"
#include "tests/engine/widget/InterfaceTest.h"

using namespace engine;

namespace
{
// Stands in for game code: a button in the scene text names Count as its click handler.
class ClickCounter : public Component
{
    COMPONENT(ClickCounter, Component)

public:
    void Count() { ++clicks; }
    int clicks = 0;
};
DESCRIBE(ClickCounter, Count)

class ControlTest : public InterfaceTest
{
protected:
    TextInput& ShowField()
    {
        Show(R"({ "name": "Field", "type": "Widget", "m_Size": [240, 60],
                  "components": [ { "type": "TextInput", "m_Label": "Text" } ], "children": [
            { "name": "Text", "type": "Label", "m_Text": "Name", "m_Pivot": "Left", "m_Anchors": { "fill": 10 } } ] })");
        return The<TextInput>("Field");
    }
    // The modifier is held around all the keys and released before the single frame runs.
    void Strike(std::initializer_list<Key> keys, std::optional<Key> modifier = {})
    {
        if (modifier)
            m_Input.SetKey(*modifier, true);
        for (const Key key : keys)
            m_Input.ReportKeyByLabel(key);
        if (modifier)
            m_Input.SetKey(*modifier, false);
        Frames(1);
    }
    void Type(const std::string& text)
    {
        m_Input.Type(text);
        Frames(1);
    }
};
}    // namespace

TEST_F(ControlTest, ButtonShrinksWhilePressedClicksAndCanBeDisabled)
{
    Show(R"({ "name": "Menu", "type": "ClickCounter", "children": [
        { "name": "Ok", "type": "Sprite", "m_Sprite": "Button_Primary", "m_Size": [200, 80], "components": [
          { "type": "Button", "m_OnClick": "Count", "m_UnusableSprite": "Button_Disabled", "m_Sound": "Sounds/UI_SMALL" } ] } ] })");
    int sounds = 0;
    // The switch is shared by all buttons and captures a local, so it has to be cleared before the
    // test ends. It returns a number above zero, which lets the sound play and counts it.
    Button::SetSoundSwitch([&] { return ++sounds; });
    // The press animation has to run even while game time stands still.
    m_World.Time().SetTimeScale(0);
    Button& button = The<Button>("Ok");
    Sprite& sprite = The<Sprite>("Ok");
    // The button is 200 wide, so 99 is just inside its edge at 100. Shrunk to 0.93, its edge is at
    // 93 and the finger is outside.
    Press({99, 0});
    Frames(6);
    EXPECT_FLOAT_EQ(sprite.DrawnScale(), 0.93f);
    Lift();    // still a click, although the button has shrunk away from the finger
    Frames(15);
    EXPECT_EQ(sprite.DrawnScale(), 1);
    EXPECT_EQ(The<ClickCounter>("Menu").clicks, 1);

    button.SetUsable(false);
    Tap({0, 0});
    EXPECT_EQ(sprite.SpriteName(), "Button_Disabled");
    button.SetUsable(true);
    EXPECT_EQ(sprite.SpriteName(), "Button_Primary");
    EXPECT_EQ(The<ClickCounter>("Menu").clicks, 1);
    EXPECT_EQ(sounds, 1);
    Button::SetSoundSwitch({});

    // The handler destroys the menu, and with it the button whose click is still being handled.
    button.m_OnClick.Set([&] { Button::Current()->Object().Parent()->DestroyNow(); });
    Tap({0, 0});
    EXPECT_EQ(m_Root.FindBelow("Menu"), nullptr);
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(ControlTest, OnlyOneToggleOfAGroupIsOn)
{
    // The tabs start inactive so that the listeners are in place before the toggles report their
    // first state.
    Show(R"({ "name": "Tabs", "active": false, "children": [
        { "name": "A", "type": "Widget", "m_Size": [100, 100], "position": [-100, 0], "children": [ { "name": "Mark" } ],
          "components": [ { "type": "Toggle", "m_Group": 5, "m_IsOn": true, "m_CheckMark": "Mark" } ] },
        { "name": "B", "type": "Widget", "m_Size": [100, 100], "components": [ { "type": "Toggle", "m_Group": 5 } ] } ] })");
    std::string changes;
    for (const char* name : {"A", "B"})
        The<Toggle>(name).m_OnChange.Add(
            [&] {
                changes +=
                    Toggle::Current()->Object().Name() + (Toggle::Current()->IsOn() ? "+" : "-");
            });
    Node("Tabs").SetActive(true);
    Frames(1);
    EXPECT_EQ(std::exchange(changes, {}), "A+B-");
    Tap({0, 0});
    // Tapping the toggle that is already on changes nothing, so the group keeps one on. The one
    // going off reports before the one going on.
    Tap({0, 0});
    EXPECT_EQ(std::exchange(changes, {}), "A-B+");
    EXPECT_FALSE(Node("Mark").IsActive());
    The<Toggle>("A").SetOn(true);
    EXPECT_EQ(changes, "B-A+");
    EXPECT_EQ(Toggle::ActiveOf(5), &The<Toggle>("A"));
}

TEST_F(ControlTest, SliderFollowsTheFinger_InSteps)
{
    Show(R"({ "name": "Volume", "type": "Widget", "m_Size": [400, 40],
              "components": [ { "type": "Slider", "m_Front": "Front", "m_Thumb": "Thumb", "m_Steps": 5 } ],
              "children": [ { "name": "Front", "type": "Widget", "m_Anchors": "Fill" }, { "name": "Thumb" } ] })");
    // On a width of 400, -90 lies at (200 - 90) / 400 = 0.275. Five steps allow 0, 0.25, 0.5, 0.75
    // and 1, so the value becomes 0.25 and the thumb sits at -200 + 100 = -100.
    Press({-90, 0});
    EXPECT_EQ(The<Slider>("Volume").Value(), 0.25f);
    EXPECT_EQ(The<Widget>("Front").DrawRegion().z, 0.25f);
    EXPECT_NEAR(Node("Thumb").LocalPosition().x, -100, 0.01f);
    // The finger has left the slider on both axes; it still drags, and the value stops at 1.
    Slide({500, 300});
    EXPECT_EQ(The<Slider>("Volume").Value(), 1);
}

TEST_F(ControlTest, TextInputEdits_WithinItsLimit)
{
    TextInput& field = ShowField();
    int changes = 0, submits = 0;
    field.m_OnChange.Add([&] { ++changes; });
    field.m_OnSubmit.Add([&] { ++submits; });
    field.SetMaxCharacters(6);
    // The field has no focus yet, so this text is ignored and the label keeps its hint.
    Type("unheard");
    EXPECT_EQ(The<Label>("Text").Text(), "Name");

    Tap({0, 0});
    Type("가나[-]");
    EXPECT_EQ(The<Label>("Text").Layout().Letters().size(), 5u);    // not parsed as markup
    // Delete removes the second letter after the caret has moved past the first; Backspace then
    // removes the "]".
    Strike({Key::Home, Key::Right, Key::Delete, Key::End, Key::Backspace});
    EXPECT_EQ(field.Text(), "가[-");
    Strike({Key::Left, Key::Left}, Key::LeftShift);
    m_Input.SetClipboard("a\nbcdefgh");
    // The paste replaces the two selected characters. The line break is dropped, and of the eight
    // letters left, five fit beside the one that remains under the limit of 6. Typing, Delete,
    // Backspace and this paste make four changes.
    Strike({Key::V}, Key::LeftControl);
    EXPECT_EQ(field.Text(), "가abcde");
    EXPECT_EQ(changes, 4);

    Strike({Key::Return});
    EXPECT_EQ(submits, 1);
    EXPECT_FALSE(m_Input.IsTakingText());
}

TEST_F(ControlTest, ComposedTextShowsAtOnce_AndIsKeptWhenTheFocusGoes)
{
    TextInput& field = ShowField();
    Tap({0, 0});
    // Text still being composed appears in the label but is not yet part of the field's value.
    m_Input.Compose("하");
    Frames(1);
    EXPECT_EQ(The<Label>("Text").Text(), "하");
    EXPECT_EQ(field.Text(), "");
    m_Input.Type("한");
    m_Input.Compose("글");
    Frames(1);
    // A tap outside the field takes the focus away, which has to commit the unfinished letter.
    Tap({500, 300});
    EXPECT_EQ(field.Text(), "한글");
    EXPECT_EQ(TextInput::Focused(), nullptr);
}

TEST_F(ControlTest, PasswordIsNeitherShownNorCopied_AndLongTextScrollsToTheCaret)
{
    TextInput& field = ShowField();
    field.SetFocus(true);
    Type("abcdefghijklmnopqrstuvwxyz0123456789");
    EXPECT_TRUE(The<Label>("Text").Text().ends_with("789"));
    // Text too long for the field has to scroll; its font must not shrink to fit.
    EXPECT_EQ(The<Label>("Text").PrintedFontSize(), 22);
    Strike({Key::Home});
    EXPECT_TRUE(The<Label>("Text").Text().starts_with("abc"));

    field.SetMasked(true);
    field.SetText("abc");
    Strike({Key::A, Key::C}, Key::LeftControl);
    const std::vector<TextLayout::Letter>& shown = The<Label>("Text").Layout().Letters();
    ASSERT_EQ(shown.size(), 3u);
    // The first and third letters differ in the text, so equal characters show that both are
    // masked.
    EXPECT_EQ(shown[0].character, shown[2].character);
    EXPECT_NE(shown[0].glyph, 0u);    // not the missing-glyph box
    EXPECT_EQ(m_Input.Clipboard(), "");
}

TEST_F(ControlTest, PickListOpensOnTheScreen_Picks_AndClosesByATapElsewhere)
{
    Show(R"({ "name": "Pick", "type": "Label", "m_Size": [200, 60], "position": [0, -300],
              "components": [ { "type": "PickList", "m_Items": ["One", "Two", "Three"], "m_Label": "Pick" } ] })");
    PickList& list = The<PickList>("Pick");
    int changes = 0;
    list.m_OnChange.Add([&] { ++changes; });
    Tap({0, -300});
    // The box spans -330 to -270 and the screen ends at -360, so there is no room below and the
    // list has to open upwards. Item2 is the third item, as they count from zero.
    EXPECT_GE(SidesOf("Item2").y, -270);
    Tap(Node("Item2").LocalPosition());
    EXPECT_EQ(The<Label>("Pick").Text(), "Three");
    Tap({0, -300});
    EXPECT_TRUE(list.IsOpen());
    // Closing by a tap elsewhere picks nothing, so the change count stays at 1.
    Tap({500, 300});
    EXPECT_FALSE(list.IsOpen());
    EXPECT_EQ(changes, 1);
}

TEST_F(ControlTest, TooltipStaysOnTheScreen)
{
    Screen::SetSize(1920, 1080);
    Show(
        R"({ "name": "Icon", "type": "Widget", "m_Anchors": "Fill", "components": [ { "type": "CallbackTrigger" } ] },
            { "name": "Tip", "type": "Label", "m_Pivot": "TopLeft", "components": [ { "type": "Tooltip", "m_Label": "Tip" } ] })");
    The<CallbackTrigger>("Icon").Pressed.Add(
        [](SceneObject&, bool) { Tooltip::Instance()->SetText("Freezes the kart ahead"); });
    // Hanging down and right from here, the tip would cross the corner of the screen at (640,
    // -360). It has to be pushed back until its sides touch both edges.
    Press({630, -355});
    Frames(10);
    EXPECT_NEAR(SidesOf("Tip").z, 640, 1);
    EXPECT_NEAR(SidesOf("Tip").y, -360, 1);
}

/*
 * Checks steering and drifting through touches, keys and direct calls, in the different key pads
 * and layouts, and that the buttons can be hit where they are drawn. Most tests start a race, hold
 * or slide fingers with the fixture, and read the car's steering, where -1 is left, 0 straight on
 * and 1 right. Fingers and keys can hold buttons at the same time, so many tests let go of one and
 * check what the others still do. Options are saved by some tests and reset by the fixture's
 * destructor.
 */
#include "engine/object/Template.h"
#include "engine/widget/touch/Shortcut.h"
#include "engine/widget/touch/TouchRouter.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxCSVDataPool.h"
#include "game/hud/YxIngameUI.h"
#include "game/hud/pad/PadButton.h"
#include "game/hud/pad/YxIngameUIControl.h"
#include "game/hud/pad/YxIngameUIDrift.h"
#include "game/hud/pad/YxIngameUISkill.h"
#include "tests/game/hud/pad/PadFixture.h"

using namespace engine;
using namespace game;

namespace
{
constexpr KeyPad KeyPads[] = {KeyPad::Type1, KeyPad::Type2, KeyPad::Type3};
}

TEST_F(PadTest, ThreeFingersSteerDriftAndBoostAtOnce)
{
    Race();
    Car().m_DriftGauge.SetLevel(1);
    Hold("SteerRight", 1);
    Hold("Drift", 2);
    Hold("Nitro", 3);
    Frames(4);
    EXPECT_EQ(Steer(), 1);
    EXPECT_TRUE(Car().m_Drift->m_OnDriftState);
    EXPECT_TRUE(Car().m_Boosts.CheckBooster(BOOST::GAUGE));
    EXPECT_TRUE(IsShown("Drift/Drifting") && IsShown("DriftingCaption"));

    Lift(2);
    EXPECT_TRUE(Car().m_Drift->m_OnDriftState) << "letting go doesn't end a drift";
    // Two more taps end the drift, although finger 1 goes on steering.
    Tap("Drift");
    Tap("Drift");
    EXPECT_FALSE(Car().m_Drift->m_OnDriftState);
    EXPECT_FALSE(IsShown("Drift/Drifting") || IsShown("DriftingCaption"));
}

TEST_F(PadTest, AThumbSlidesFromLeftToRight_AndNothingStaysHeld)
{
    Race();
    Hold("SteerLeft");
    EXPECT_EQ(Steer(), -1);
    // The finger moves without being lifted, so the left button must let go because the finger has
    // left it, not because the touch has ended.
    Slide(PixelOf("SteerRight"));
    EXPECT_EQ(Steer(), 1);
    EXPECT_TRUE(IsShown("SteerRight/Held") && !IsShown("SteerLeft/Held"));
    Lift();
    EXPECT_EQ(Steer(), 0);
    EXPECT_FALSE(IsShown("SteerRight/Held"));

    Hold("SteerRight");
    // There is no button at this point. The finger stays down, and can still press the next button
    // that it slides onto.
    Slide({640, 400});
    EXPECT_EQ(Steer(), 0);
    Slide(PixelOf("SteerLeft"));
    // Calls m_Input directly, because Lift doesn't pass on the second argument. A touch that ends
    // in this way must release its button too.
    m_Input.EndTouch(1, true);
    Frames(2);
    EXPECT_EQ(Steer(), 0);
}

TEST_F(PadTest, AButtonIsHeldUntilBothFingerAndKeyHaveLeftIt)
{
    Race();
    SetKey(Key::Left, true);
    Tap("SteerLeft");
    EXPECT_EQ(Steer(), -1);
    SetKey(Key::Left, false);
    EXPECT_EQ(Steer(), 0);
}

TEST_F(PadTest, TheArrowThatIsStillHeldSteersAgainAfterTheOtherOne)
{
    Race();
    SetKey(Key::Left, true);
    SetKey(Key::Right, true);
    // While both arrows are down, the one pressed last decides.
    EXPECT_EQ(Steer(), 1);
    SetKey(Key::Right, false);
    EXPECT_EQ(Steer(), -1);
    SetKey(Key::Left, false);
    EXPECT_EQ(Steer(), 0);
}

TEST_F(PadTest, AnArrowKeyHeldInTheOptionsSteersOnceTheyAreClosed)
{
    Race();
    TapKey(Key::O);
    SetKey(Key::Right, true);
    EXPECT_EQ(Steer(), 0);
    TapKey(Key::Return);
    m_World.RunSeconds(0.5);
    // The key went down while the options were open and isn't pressed again, so the pad has to
    // notice that it is still held.
    EXPECT_EQ(Steer(), 1);
    SetKey(Key::Right, false);
    EXPECT_EQ(Steer(), 0);
}

TEST_F(PadTest, EveryScreenButtonHasAGamePadControl)
{
    Begin();
    // The arrow keys count as covered from the start, whether or not GamePadKeys lists them.
    std::set<Key> gamePadKeys{Key::Left, Key::Right};
    for (const auto& [part, key] : RacePad::GamePadKeys())
        gamePadKeys.insert(key);
    // Includes inactive buttons, because some belong to another mode or key pad than the one just
    // started. One matching key is enough for a button.
    for (const PadButton* button : Pad().Object().GetAllInSubtree<PadButton>(Search::WithInactive))
        EXPECT_TRUE(std::ranges::any_of(button->Get<Shortcut>()->m_Keys,
                                        [&](Key key) { return gamePadKeys.contains(key); }))
            << button->Object().Name();
}

TEST_F(PadTest, KeysDriveAlikeWithEveryKeyPad)
{
    for (const KeyPad keyPad : KeyPads)
        for (const Key drift : {Key::LeftShift, Key::RightShift, Key::C})
        {
            SCOPED_TRACE(EnumName(keyPad) + " " + EnumName(drift));
            // Saved before the race starts, so the new pad begins with this layout. Tests that
            // change the layout during a race use SetKeyPadType, by a call or an event.
            Options().KeypadOption.Save(keyPad);
            Race();
            SetKey(Key::Right, true);
            EXPECT_TRUE(IsShown("SteerRight/Held"));
            TapKey(drift);
            Frames(4);
            EXPECT_TRUE(Car().m_Drift->m_OnDriftState);
            EXPECT_EQ(Steer(), 1);
            SetKey(Key::Right, false);
            EXPECT_EQ(Steer(), 0);
        }
}

TEST_F(PadTest, TheDriftButtonsOfTheSecondKeyPadSteerToo)
{
    Options().KeypadOption.Save(KeyPad::Type2);
    Race();
    Hold("SteerLeft", 1);
    Hold("SteerDriftRight", 2);
    // Both directions are held now, and the button pressed last wins, as with the arrow keys.
    Frames(4);
    EXPECT_EQ(Steer(), 1);
    EXPECT_TRUE(Car().m_Drift->m_OnDriftState);
    EXPECT_TRUE(IsShown("SteerDriftRight/Drifting") && !IsShown("SteerDriftLeft/Drifting"));
    Lift(2);
    EXPECT_EQ(Steer(), -1) << "the thumb is still on the arrow";
    Lift(1);
    EXPECT_EQ(Steer(), 0);
    EXPECT_FALSE(IsShown("SteerDriftRight/Drifting"));

    Hold("SteerLeft", 1);
    // Two buttons for the same direction are held for a moment. Letting go of one must not
    // straighten the wheel while the other is down, and the lines below check this in the opposite
    // order as well.
    Tap("SteerDriftLeft");
    EXPECT_EQ(Steer(), -1) << "the thumb is still on the arrow";
    Hold("SteerDriftLeft", 2);
    Lift(1);
    EXPECT_EQ(Steer(), -1) << "the other thumb is still on its button";
    Lift(2);
    EXPECT_EQ(Steer(), 0);

    SetKey(Key::Comma, true);
    EXPECT_EQ(Steer(), -1);
    // The Comma key stays down during the change. The steering must not stay at -1, because no
    // later release would reach a button that the new layout lacks.
    Options().KeypadOption.Save(KeyPad::Type1);
    Pad().m_UIControl->SetKeyPadType(KeyPad::Type1);
    Frames(2);
    EXPECT_EQ(Steer(), 0) << "the new layout has no button under the finger";
}

TEST_F(PadTest, WithControlTypeChinaReleasingTheSteeringEndsTheDrift)
{
    Race();
    Options().ControlTypeOption.Save(ControlType::China);
    Hold("SteerRight");
    Tap("Drift");
    Frames(4);
    // A further tap of Drift leaves the car drifting, as the ASSERT confirms, so it is the release
    // of the arrow that ends the drift.
    Tap("Drift");
    ASSERT_TRUE(Car().m_Drift->m_OnDriftState);
    Lift();
    EXPECT_FALSE(Car().m_Drift->m_OnDriftState);
}

TEST_F(PadTest, BothSteeringButtonsDriftOnlyIfPressedAtOnce)
{
    // The limit lies between 8 and 10 frames, about 0.13 and 0.17 seconds. Within it the second
    // button starts a drift and the car keeps steering to the first side; after it, the second
    // button simply takes over.
    for (const auto& [frames, drifts] : {std::pair(8, true), std::pair(10, false)})
    {
        Race();
        YxIngameUIControl& control = *Pad().m_UIControl;
        // Calls the handlers directly, because Hold and Slide would each add two frames to the
        // time being measured.
        control.PressBtn_ControlNDrift(Part("SteerLeft"), true);
        Frames(frames);
        control.DragOver_ControlNDrift(Part("SteerRight"));
        Frames(4);
        EXPECT_EQ(Car().m_Drift->m_OnDriftState, drifts);
        EXPECT_EQ(Steer(), drifts ? -1 : 1);
    }
}

TEST_F(PadTest, ButtonCallbacksRunForKeysAndSurviveAKeyPadChange)
{
    Race();
    int presses = 0;
    // Adding the flag counts presses but not releases, so three taps make 3.
    for (const char* button : {"SteerLeft", "Nitro", "Moment"})
        Part(button).Get<CallbackTrigger>()->Pressed.Add([&](SceneObject&, bool isPressed)
                                                         { presses += isPressed; });
    YxEventManager::Init().Broadcast("SetKeyPadType", Arguments(KeyPad::Type3));
    EXPECT_TRUE(IsShown("DriftLeft") && !IsShown("Drift"));
    for (const Key key : {Key::Left, Key::Space, Key::V})
        TapKey(key);
    EXPECT_EQ(presses, 3);
}

// In every layout, each button responds over most of its image, the left buttons are left of the
// right ones, and neighbours leave no gap between them.
TEST_F(PadTest, ButtonsCanBePressedInEveryLayout)
{
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::ITEMTEAM})
    {
        Race(mode);
        // Fills the four skill slots, so that their buttons take part in the checks as well.
        for (int slot = 0; slot < 4; ++slot)
            Pad().m_UISkill->SetArrCharSkill(slot, YxCSVDataPool::Init().IfSkill.GetSkillTag(5));
        // With two modes, three sizes, two layouts and three key pads, this checks 36
        // arrangements.
        for (const glm::ivec2 size : {glm::ivec2(1280, 720), {1024, 768}, {2560, 1080}})
            for (const LayoutType layout : {LayoutType::Left, LayoutType::Right})
                for (const KeyPad keyPad : KeyPads)
                {
                    SCOPED_TRACE(Format("{0} {1} {2}", size.x, EnumName(layout), EnumName(keyPad)));
                    Screen::SetSize(size.x, size.y);
                    Pad().SetUILayout(layout);
                    YxEventManager::Init().Broadcast("SetKeyPadType", Arguments(keyPad));
                    Frames(2);
                    EXPECT_LT(PixelOf("SteerLeft").x, PixelOf("SteerRight").x);
                    EXPECT_LT(PixelOf("DriftLeft").x, PixelOf("DriftRight").x);
                    EXPECT_LT(PixelOf("SteerDriftLeft").x, PixelOf("SteerDriftRight").x);
                    EXPECT_EQ(PixelOf("Moment").x < size.x / 2, layout == LayoutType::Left);

                    // Without Search::WithInactive this leaves out inactive buttons, which can't
                    // be hit.
                    const auto buttons = Pad().Object().GetAllInSubtree<PadButton>();
                    for (const PadButton* const button : buttons)
                    {
                        const std::string& name = button->Object().Name();
                        // Half the width would be the edge of the image. A face 100 pixels wide is
                        // tested 36 pixels from its centre.
                        const float reach = ScreenRectOf(Part(name + "/Face"))->width * 0.36f;
                        // Steps by about an eighth of a turn: 0, 0.785 and so on up to 5.495,
                        // which makes eight directions.
                        for (float angle = 0; angle < 6.2f; angle += 0.785f)
                            EXPECT_EQ(TouchRouter::HitAt(PixelOf(name) +
                                                         reach * glm::vec2(cos(angle), sin(angle))),
                                      &button->Object())
                                << name << " at " << angle;
                        for (const PadButton* const other : buttons)
                        {
                            const glm::vec2 offset =
                                PixelOf(other->Object().Name()) - PixelOf(name);
                            // Neighbours are less than 0.36 * 3.6 = 1.296 widths apart, or about
                            // 130 pixels for a face of 100. Ten points from 0 to 0.9 of the way
                            // must hit something, no matter which button. A button compared with
                            // itself passes, since its offset is zero.
                            const bool isNeighbour = glm::length(offset) < reach * 3.6f;
                            for (float fraction = 0; isNeighbour && fraction < 1; fraction += 0.1f)
                                EXPECT_TRUE(TouchRouter::HitAt(PixelOf(name) + offset * fraction))
                                    << name << " to " << other->Object().Name();
                        }
                    }
                }
    }
}

TEST_F(PadTest, AKeyPadWithInvalidButtonPositionsIsIgnored)
{
    // Builds the steering part from its usual template with one property replaced, without needing
    // a race.
    const auto steering = [&](const std::string& change)
    {
        const std::string text =
            R"({ "template": "UI_Prefabs/Hud/Pad/PadSteering", )" + change + "}";
        return Instantiate(Template::FromText(text, "steering"));
    };
    const LogCapture log;
    // The first list has two entries, and the second has three but names Left3 twice.
    for (const char* buttonPositions : {R"(["Left1", "Left2"])", R"(["Left3", "Left2", "Left3"])"})
    {
        SceneObject* const pad =
            steering(std::string(R"("LeftInterfaceData": )") + buttonPositions);
        pad->Get<YxIngameUIControl>()->SetKeyPadType(KeyPad::Type1);
        pad->Get<YxIngameUIControl>()->SetKeyPadType(KeyPad(3));
        // No callbacks means that the rejected layout wasn't connected to the button.
        EXPECT_TRUE(pad->FindBelow("SteerLeft")->Get<CallbackTrigger>()->Pressed.IsEmpty());
    }
    // Two pads and four calls together may add one line to the log, so the complaint isn't
    // repeated.
    EXPECT_EQ(std::ranges::count(log.Text(), '\n'), 1);
}

TEST_F(PadTest, TheDriftIconIsMirroredForKeyPad3WithControlTypeChina)
{
    Begin();
    Pad().m_UIDrift->SetDrift(true, false);
    Options().KeypadOption.Save(KeyPad::Type3);
    Options().ControlTypeOption.Save(ControlType::China);
    // Repeats the call made before the options changed, so the icon must follow the options even
    // when the arguments are the same.
    Pad().m_UIDrift->SetDrift(true, false);
    EXPECT_EQ(SpriteAt("Drift/Face").SpriteName(), "Pad_Drift");
    Pad().m_UIDrift->SetDrift(true, true);
    EXPECT_EQ(SpriteAt("Drift/Face").SpriteName(), "Pad_DriftRight");
    // A forward direction with a negative z means that the image is turned round and seen from
    // behind, which mirrors it.
    EXPECT_LT(Part("Drift/Face").ForwardDirection().z, 0);
}

TEST_F(PadTest, AnEventButtonSendsItsEvent)
{
    Race();
    YxEventManager::Init().AddListener(*YxIngameUI::Get(), "OnClickBooster");
    Car().m_DriftGauge.SetLevel(1);
    const auto tapSenderOf = [&](const std::string& event)
    {
        // The event's name is spliced into the template's text between two raw strings, so it must
        // not contain quotes.
        SceneObject& sender = *Instantiate(
            Template::FromText(R"({ "name": "Sender", "style": "Secondary", "m_OnClick": "Click",
            "components": [ { "type": "YxIngameUIButtonAction", "m_EventName": ")" +
                                   event + R"(" } ] })",
                               "button"),
            &Pad().Object());
        EXPECT_TRUE(Play(R"([ { "tap": "Sender" } ])"));
        // Removes the button at once, so that the next tap on "Sender" can't find the old one.
        sender.DestroyNow();
    };
    tapSenderOf("OnClickBooster");
    EXPECT_TRUE(Car().m_Boosts.CheckBooster(BOOST::GAUGE));
    const LogCapture log;
    // Keep this misspelt name: the test needs an event to which nobody listens.
    tapSenderOf("OnClikBooster");
    EXPECT_TRUE(log.Has("Sender: there is no listener for the event OnClikBooster"));
}

/*
 * Feeds SDL events to a WindowInput, as a real window would, and checks what Input reports. Events
 * are collected between frames, so tests send them, call Frame() and then look. Pressed, released
 * and wheel states last one frame, while held keys and resting fingers stay until an event ends
 * them. The helper methods zero the whole event and fill in the fields that the test needs.
 */
#include "engine/input/Input.h"

#include "engine/input/WindowInput.h"
#include "engine/render/Screen.h"
#include "tests/engine/object/WorldFixture.h"

#include <SDL.h>

using namespace engine;

class InputTest : public WorldTest
{
protected:
    // Finger positions arrive as fractions of the window and are scaled by this size, so the
    // expected positions below depend on it.
    InputTest() { Screen::SetSize(1280, 720); }

    // Without a printed letter the key is known by its place alone, which is enough for all tests
    // but the one for keyboard layouts.
    void PressKey(SDL_Scancode code, bool isDown, SDL_Keycode printed = 0)
    {
        SDL_Event event{};
        event.type = isDown ? SDL_KEYDOWN : SDL_KEYUP;
        event.key.keysym.scancode = code;
        event.key.keysym.sym = printed;
        m_Window.HandleEvent(event);
    }
    // The values run from -32768 to 32767, with 0 at the centre. For a trigger, 0 means released.
    void PushStick(int value, int pad = 0, int axis = SDL_CONTROLLER_AXIS_LEFTX)
    {
        SDL_Event event{};
        event.type = SDL_CONTROLLERAXISMOTION;
        event.caxis.which = pad;
        event.caxis.axis = Uint8(axis);
        event.caxis.value = Sint16(value);
        m_Window.HandleEvent(event);
    }
    void Unplug(int pad)
    {
        SDL_Event event{};
        event.type = SDL_CONTROLLERDEVICEREMOVED;
        event.cdevice.which = pad;
        m_Window.HandleEvent(event);
    }
    void MoveFinger(Uint32 type, SDL_FingerID finger, float x, float y)
    {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = finger;
        event.tfinger.x = x;
        event.tfinger.y = y;
        m_Window.HandleEvent(event);
    }

    // Must be declared before m_Window, which is built with a reference to it or its address and
    // is destroyed first.
    Input m_Input{m_World};
    WindowInput m_Window{m_Input};
};

TEST_F(InputTest, AKeyGoesDownIsHeldAndIsReleased)
{
    PressKey(SDL_SCANCODE_LEFT, true);
    PressKey(SDL_SCANCODE_7, true);
    EXPECT_FALSE(Input::Get().IsHeld(Key::Left)) << "the change is only visible in the next frame";
    Frame();
    EXPECT_TRUE(Input::Get().WasPressed(Key::Left));
    EXPECT_TRUE(m_Input.IsHeld(Key::Digit7));
    PressKey(SDL_SCANCODE_LEFT, true);    // key repeat
    Frame();
    EXPECT_FALSE(m_Input.WasPressed(Key::Left));
    EXPECT_TRUE(m_Input.IsHeld(Key::Left));
    PressKey(SDL_SCANCODE_LEFT, false);
    Frame();
    EXPECT_TRUE(m_Input.WasReleased(Key::Left));
    EXPECT_FALSE(m_Input.IsHeld(Key::Left));

    PressKey(SDL_SCANCODE_ESCAPE, true);
    // Down and up within one frame must both be reported, or a quick tap on a key would be lost.
    PressKey(SDL_SCANCODE_ESCAPE, false);
    Frame();
    EXPECT_TRUE(m_Input.WasPressed(Key::Escape));
    EXPECT_TRUE(m_Input.WasReleased(Key::Escape));
}

TEST_F(InputTest, GamepadsPressTheSameKeysAsTheKeyboard)
{
    PushStick(-30000);
    PressKey(SDL_SCANCODE_LEFT, true);
    Frame();
    EXPECT_TRUE(m_Input.WasPressed(Key::Left));
    // So close to the centre the stick lets go, but a key stays held until everything that holds
    // it has let go.
    PushStick(-300);
    Frame();
    EXPECT_TRUE(m_Input.IsHeld(Key::Left)) << "the keyboard still holds it";
    // The stick now holds Right. Left was last held by the keyboard, which releases it in the next
    // line.
    PushStick(20000);
    PressKey(SDL_SCANCODE_LEFT, false);
    Frame();
    EXPECT_FALSE(m_Input.IsHeld(Key::Left));
    EXPECT_TRUE(m_Input.IsHeld(Key::Right));
}

TEST_F(InputTest, NoisyTriggersAndSticksPressOnce)
{
    // The trigger has to be mapped first; the stick's directions press the arrow keys without
    // that.
    m_Window.MapPad("righttrigger", Key::C);
    for (const auto& [axis, key] : {std::pair(SDL_CONTROLLER_AXIS_TRIGGERRIGHT, Key::C),
                                    std::pair(SDL_CONTROLLER_AXIS_LEFTX, Key::Right)})
    {
        int presses = 0;
        // A drop to 11500 or 9000 must not release the key, or the next 12500 would count as
        // another press. The 7000 sent after the loop must release it.
        for (const int value : {11000, 12500, 11500, 12500, 9000, 12500})
        {
            PushStick(value, 0, axis);
            Frame();
            presses += m_Input.WasPressed(key);
        }
        EXPECT_EQ(presses, 1);
        PushStick(7000, 0, axis);
        Frame();
        EXPECT_FALSE(m_Input.IsHeld(key));
    }
}

TEST_F(InputTest, APadReleasesOnlyWhatItHolds)
{
    PushStick(-30000, 1);
    // Pad 2 is nearly centred and holds nothing, so neither its movement nor its removal may
    // release what pad 1 holds.
    PushStick(-300, 2);
    Frame();
    EXPECT_TRUE(m_Input.IsHeld(Key::Left));
    Unplug(2);
    Frame();
    EXPECT_TRUE(m_Input.IsHeld(Key::Left));
    // No event centres the stick before the pad disappears, so the removal itself has to release
    // the key.
    Unplug(1);
    Frame();
    EXPECT_FALSE(m_Input.IsHeld(Key::Left));
}

TEST_F(InputTest, LettersAAndZFollowTheKeyboardLayout)
{
    constexpr SDL_Keycode CyrillicKey = 0x43d;
    // A key presses A or Z if either its place or its printed letter says so; the others here go
    // by place. On a German keyboard both the Y place and the Z place therefore press Z, while the
    // Dvorak key that prints "o" stays S.
    constexpr struct
    {
        SDL_Scancode place;
        SDL_Keycode printed;
        Key pressed;
    } Cases[] = {{SDL_SCANCODE_Y, SDLK_z, Key::Z},    // German keyboard
                 {SDL_SCANCODE_Z, SDLK_y, Key::Z},    // German keyboard
                 {SDL_SCANCODE_W, SDLK_z, Key::Z},    // French keyboard
                 {SDL_SCANCODE_Q, SDLK_a, Key::A},    // French keyboard
                 {SDL_SCANCODE_A, SDLK_q, Key::A},    // French keyboard
                 {SDL_SCANCODE_Q, SDLK_q, Key::Q},    // US keyboard
                 {SDL_SCANCODE_S, SDLK_o, Key::S},    // Dvorak keyboard
                 {SDL_SCANCODE_Y, CyrillicKey, Key::Y}};
    for (const auto& [place, printed, pressed] : Cases)
    {
        PressKey(place, true, printed);
        Frame();
        EXPECT_TRUE(m_Input.WasPressed(pressed)) << "place " << place << ", letter " << printed;
        // Several cases press the same key, so each must release it, or the next one would find it
        // held and see no new press.
        PressKey(place, false, printed);
        Frame();
        EXPECT_FALSE(m_Input.IsHeld(pressed));
    }
}

TEST_F(InputTest, FingersKeepTheirNumbersAndPassThroughAllPhases)
{
    MoveFinger(SDL_FINGERDOWN, 901, 0.5f, 0.25f);
    MoveFinger(SDL_FINGERDOWN, 902, 0, 0);
    MoveFinger(SDL_FINGERMOTION, 902, 0.5f, 0);
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 2u);
    // SDL counts y from the top and Input from the bottom: 0.5 * 1280 = 640 and (1 - 0.25) * 720 =
    // 540.
    EXPECT_EQ(m_Input.Touches()[0].position, glm::vec2(640, 540));
    EXPECT_EQ(m_Input.PointerPosition(), glm::vec2(640, 540));
    EXPECT_TRUE(m_Input.PointerWasPressed());
    // The finger also moved in this frame, but its first frame is reported as Began.
    EXPECT_EQ(m_Input.Touches()[1].phase, TouchPhase::Began);

    MoveFinger(SDL_FINGERUP, 901, 0.5f, 0.25f);
    MoveFinger(SDL_FINGERDOWN, 903, 1, 1);    // a quick tap, which reuses the lifted finger's id
    MoveFinger(SDL_FINGERUP, 903, 1, 1);
    MoveFinger(SDL_FINGERMOTION, 902, 0.75f, 0);
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 3u);
    EXPECT_EQ(m_Input.Touches()[0].phase, TouchPhase::Ended);
    EXPECT_EQ(m_Input.Touches()[1].phase, TouchPhase::Moved);
    // (0.75 - 0.5) * 1280 = 320.
    EXPECT_EQ(m_Input.Touches()[1].moved, glm::vec2(320, 0));
    EXPECT_EQ(m_Input.Touches()[2].id, m_Input.Touches()[0].id);
    // The tap began and ended within one frame. It is reported as Began now and as Ended in the
    // next frame, so that neither phase is missed. Until then the list holds two touches with the
    // same id.
    EXPECT_EQ(m_Input.Touches()[2].phase, TouchPhase::Began);
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 2u);
    EXPECT_EQ(m_Input.Touches()[0].phase, TouchPhase::Stationary);
    EXPECT_EQ(m_Input.Touches()[1].phase, TouchPhase::Ended);
}

TEST_F(InputTest, AFingerThatFollowsATapInTheSameFrameBeginsAfterIt)
{
    MoveFinger(SDL_FINGERDOWN, 901, 0, 1);
    MoveFinger(SDL_FINGERUP, 901, 0, 1);
    MoveFinger(SDL_FINGERDOWN, 902, 0.5f, 1);
    Frame();
    // The second finger came down after the first was lifted. Its start waits for the next frame,
    // since both would otherwise seem to touch at the same time.
    ASSERT_EQ(m_Input.Touches().size(), 1u);
    EXPECT_EQ(m_Input.Touches()[0].position, glm::vec2(0));
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 2u);
    EXPECT_EQ(m_Input.Touches()[0].phase, TouchPhase::Ended);
    EXPECT_EQ(m_Input.Touches()[1].phase, TouchPhase::Began);
    EXPECT_EQ(m_Input.Touches()[1].position, glm::vec2(640, 0));
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 1u);
    EXPECT_EQ(m_Input.Touches()[0].phase, TouchPhase::Stationary);
}

TEST_F(InputTest, MouseWheelMovementAddsUpWithinAFrame)
{
    SDL_Event event{};
    event.type = SDL_MOUSEWHEEL;
    // The whole-number field stays 0, so the movement must be read from this one, which can hold
    // fractions.
    event.wheel.preciseY = -1.5f;
    m_Window.HandleEvent(event);
    m_Window.HandleEvent(event);
    Frame();
    EXPECT_EQ(m_Input.Wheel(), glm::vec2(0, -3));
    // The wheel reports movement, not a state, so it returns to 0 without another event.
    Frame();
    EXPECT_EQ(m_Input.Wheel(), glm::vec2(0));
}

TEST_F(InputTest, TextEditsArriveInOrderAndOnlyDuringTextInput)
{
    using enum EditKind;
    const auto write = [this](Uint32 type, const char* text)
    {
        SDL_Event event{};
        event.type = type;
        // Both texts are small fixed arrays inside the event, so tests must pass short strings.
        std::strcpy(type == SDL_TEXTINPUT ? event.text.text : event.edit.text, text);
        m_Window.HandleEvent(event);
    };
    const auto nextEdits = [this]
    {
        Frame();
        std::vector<std::tuple<EditKind, std::string, bool>> edits;
        for (const TextEdit& edit : m_Input.Edits())
            edits.emplace_back(edit.kind, edit.text, edit.selects);
        return edits;
    };
    using Edits = decltype(nextEdits());

    // No text input has begun, so these edits are dropped and don't turn up later either.
    write(SDL_TEXTINPUT, "w");
    PressKey(SDL_SCANCODE_DELETE, true);
    EXPECT_EQ(nextEdits(), Edits());

    m_Input.UseTextSystem(nullptr);    // keeps this test away from the real clipboard
    m_Input.BeginTextInput({});
    write(SDL_TEXTEDITING, "하");
    PressKey(SDL_SCANCODE_BACKSPACE, true);
    EXPECT_EQ(nextEdits(), (Edits{{Compose, "하", false}}))
        << "the input method has handled that key";
    EXPECT_EQ(m_Input.Composition(), "하");

    // Finished text ends the composition, so the Backspace after it is an edit again.
    write(SDL_TEXTINPUT, "한");
    PressKey(SDL_SCANCODE_BACKSPACE, true);    // key repeat
    // V alone gives no edit, because its letter would arrive as a separate text event. With
    // Control held it pastes.
    PressKey(SDL_SCANCODE_V, true);
    m_Input.SetClipboard("Fox");
    PressKey(SDL_SCANCODE_LCTRL, true);
    PressKey(SDL_SCANCODE_V, true);
    PressKey(SDL_SCANCODE_RSHIFT, true);
    // With Shift held, moving the cursor selects, which is the last value of the expected edit.
    PressKey(SDL_SCANCODE_HOME, true);
    EXPECT_EQ(
        nextEdits(),
        (Edits{
            {Type, "한", false}, {Backspace, "", false}, {Paste, "Fox", false}, {Home, "", true}}));
    EXPECT_EQ(m_Input.Composition(), "");
    EXPECT_EQ(nextEdits(), Edits());
}

// Uses no fixture, because that would create an Input. Without one, Input::Get() must still return
// something that can be asked.
TEST(NoInput, NothingIsPressedWithoutAnInputObject)
{
    EXPECT_FALSE(Input::Get().IsHeld(Key::Up));
    EXPECT_TRUE(Input::Get().Touches().empty());
}

TEST_F(InputTest, NothingStaysHeldWhenTheWindowLosesTheFocus)
{
    PressKey(SDL_SCANCODE_LEFT, true);
    PushStick(30000);
    SDL_Event event{};
    event.type = SDL_FINGERDOWN;
    m_Window.HandleEvent(event);
    Frame();

    // The keys are not released by events of their own, so losing the focus has to do it. The
    // finger becomes Cancelled and not Ended, which keeps it distinct from a lifted one.
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    m_Window.HandleEvent(event);
    Frame();
    EXPECT_FALSE(m_Input.IsHeld(Key::Left));
    EXPECT_FALSE(m_Input.IsHeld(Key::Right));
    ASSERT_EQ(m_Input.Touches().size(), 1u);
    EXPECT_EQ(m_Input.Touches()[0].phase, TouchPhase::Cancelled);
}

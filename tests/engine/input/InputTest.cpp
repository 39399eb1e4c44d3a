#include "engine/input/Input.h"

#include "engine/input/WindowInput.h"
#include "engine/render/Screen.h"
#include "tests/engine/object/WorldFixture.h"

#include <SDL.h>

using namespace engine;

class InputTest : public WorldTest
{
protected:
    InputTest() { Screen::SetSize(1280, 720); }

    void PressKey(SDL_Scancode code, bool isDown)
    {
        SDL_Event event{};
        event.type = isDown ? SDL_KEYDOWN : SDL_KEYUP;
        event.key.keysym.scancode = code;
        m_Window.Take(event);
    }
    void PushStick(int value)
    {
        SDL_Event event{};
        event.type = SDL_CONTROLLERAXISMOTION;
        event.caxis.axis = SDL_CONTROLLER_AXIS_LEFTX;
        event.caxis.value = Sint16(value);
        m_Window.Take(event);
    }
    void MoveFinger(Uint32 type, SDL_FingerID finger, float x, float y)
    {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = finger;
        event.tfinger.x = x;
        event.tfinger.y = y;
        m_Window.Take(event);
    }

    Input m_Input{m_World};
    WindowInput m_Window{m_Input};
};

TEST_F(InputTest, AKeyGoesDownIsHeldAndIsReleased)
{
    PressKey(SDL_SCANCODE_LEFT, true);
    PressKey(SDL_SCANCODE_7, true);
    EXPECT_FALSE(Input::Get().IsHeld(Key::Left)) << "it shows in the next frame";
    Frame();
    EXPECT_TRUE(Input::Get().WentDown(Key::Left));
    EXPECT_TRUE(m_Input.IsHeld(Key::Digit7));
    PressKey(SDL_SCANCODE_LEFT, true);    // repeated by the keyboard
    Frame();
    EXPECT_FALSE(m_Input.WentDown(Key::Left));
    EXPECT_TRUE(m_Input.IsHeld(Key::Left));
    PressKey(SDL_SCANCODE_LEFT, false);
    Frame();
    EXPECT_TRUE(m_Input.WasReleased(Key::Left));
    EXPECT_FALSE(m_Input.IsHeld(Key::Left));

    PressKey(SDL_SCANCODE_ESCAPE, true);
    PressKey(SDL_SCANCODE_ESCAPE, false);
    Frame();
    EXPECT_TRUE(m_Input.WentDown(Key::Escape));
    EXPECT_TRUE(m_Input.WasReleased(Key::Escape));
}

TEST_F(InputTest, PadsPressTheSameKeys)
{
    PushStick(-30000);
    PressKey(SDL_SCANCODE_LEFT, true);
    Frame();
    EXPECT_TRUE(m_Input.WentDown(Key::Left));
    PushStick(-300);
    Frame();
    EXPECT_TRUE(m_Input.IsHeld(Key::Left)) << "the keyboard still holds it";
    PushStick(20000);
    PressKey(SDL_SCANCODE_LEFT, false);
    Frame();
    EXPECT_FALSE(m_Input.IsHeld(Key::Left));
    EXPECT_TRUE(m_Input.IsHeld(Key::Right));
}

TEST_F(InputTest, FingersKeepTheirNumbersAndPassThroughAllPhases)
{
    MoveFinger(SDL_FINGERDOWN, 901, 0.5f, 0.25f);
    MoveFinger(SDL_FINGERDOWN, 902, 0, 0);
    MoveFinger(SDL_FINGERMOTION, 902, 0.5f, 0);
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 2u);
    EXPECT_EQ(m_Input.Touches()[0].position, glm::vec2(640, 540));
    EXPECT_EQ(m_Input.PointerPosition(), glm::vec2(640, 540));
    EXPECT_TRUE(m_Input.PointerWentDown());
    EXPECT_EQ(m_Input.Touches()[1].phase, TouchPhase::Began);

    MoveFinger(SDL_FINGERUP, 901, 0.5f, 0.25f);
    MoveFinger(SDL_FINGERDOWN, 903, 1, 1);    // a quick tap takes the free number
    MoveFinger(SDL_FINGERUP, 903, 1, 1);
    MoveFinger(SDL_FINGERMOTION, 902, 0.75f, 0);
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 3u);
    EXPECT_EQ(m_Input.Touches()[0].phase, TouchPhase::Ended);
    EXPECT_EQ(m_Input.Touches()[1].phase, TouchPhase::Moved);
    EXPECT_EQ(m_Input.Touches()[1].moved, glm::vec2(320, 0));
    EXPECT_EQ(m_Input.Touches()[2].id, m_Input.Touches()[0].id);
    EXPECT_EQ(m_Input.Touches()[2].phase, TouchPhase::Began);
    Frame();
    ASSERT_EQ(m_Input.Touches().size(), 2u);
    EXPECT_EQ(m_Input.Touches()[0].phase, TouchPhase::Stationary);
    EXPECT_EQ(m_Input.Touches()[1].phase, TouchPhase::Ended);
}

TEST_F(InputTest, ARecordRepeatsWhatWasPressed)
{
    m_Input.Play(InputRecord().Press(Key::Up, 0, 1).Press(Key::Right, 0.5f, 0.25f));
    m_Input.StartRecord();
    std::string first, second;
    const auto drive = [&](std::string& story)
    {
        for (int frame = 0; frame < 70; ++frame)
        {
            Frame();
            story += m_Input.IsHeld(Key::Up) ? (m_Input.IsHeld(Key::Right) ? 'R' : 'U') : '.';
        }
    };
    drive(first);
    EXPECT_EQ(first, std::string(30, 'U') + std::string(15, 'R') + std::string(15, 'U') +
                         std::string(10, '.'));
    const std::string text = WriteRecord(m_Input.TakeRecord());
    m_Input.Play(*ReadRecord<InputRecord>(text, "test"));
    drive(second);
    EXPECT_EQ(second, first);
    EXPECT_FALSE(m_Input.IsPlaying());
}

TEST(NoInput, NobodyPressesAnything)
{
    EXPECT_FALSE(Input::Get().IsHeld(Key::Up));
    EXPECT_TRUE(Input::Get().Touches().empty());
}

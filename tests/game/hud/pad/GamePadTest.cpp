// Tests the path from a game pad's events to the buttons on the screen.
#include "engine/input/WindowInput.h"
#include "game/data/YxCSVDataPool.h"
#include "game/hud/pad/PadButton.h"
#include "tests/game/hud/pad/PadFixture.h"

#include <SDL.h>

using namespace engine;
using namespace game;

namespace
{
// Pairs a control of the game pad with the screen button that it should press. SDL numbers buttons
// and axes separately, both from 0, so part alone doesn't tell which of them is meant; a tilt
// other than 0 marks an axis.
struct GamePadControl
{
    const char* buttonName;
    int part;
    Sint16 tilt = 0;    // for an axis; 0 for buttons

    SDL_Event Event(bool isDown) const
    {
        SDL_Event event{};
        if (tilt != 0)
        {
            event.type = SDL_CONTROLLERAXISMOTION;
            event.caxis.axis = Uint8(part);
            // SDL has no release event for an axis, so going back to 0 stands for letting go.
            event.caxis.value = isDown ? tilt : 0;
            return event;
        }
        event.type = isDown ? SDL_CONTROLLERBUTTONDOWN : SDL_CONTROLLERBUTTONUP;
        event.cbutton.button = Uint8(part);
        return event;
    }
};
}    // namespace

TEST_F(PadTest, AnArrowTappedBetweenTwoFramesTurnsTheKart)
{
    WindowInput window(m_Input);
    window.MapPad("a", Key::Space);
    Race();
    window.HandleEvent(GamePadControl{"Nitro", SDL_CONTROLLER_BUTTON_A}.Event(true));
    const glm::vec3 ahead = Car().Object().ForwardDirection();
    // Goes straight to m_Input, because the fixture's SetKey would run two frames between the
    // press and the release.
    m_Input.SetKey(Key::Right, true);
    m_Input.SetKey(Key::Right, false);
    // The tap must steer for exactly one frame, although the key is already up when that frame
    // begins.
    for (const int steer : {1, 0, 0})
    {
        m_World.RunFrame(1.0 / 20);
        EXPECT_EQ(Steer(), steer);
        EXPECT_TRUE(Part("Nitro").Get<PadButton>()->IsHeld()) << "only the arrow was released";
    }
    EXPECT_GT(SignedAngle(ahead, Car().Object().ForwardDirection(), Up), 1);
}

TEST_F(PadTest, EachGamePadControlPressesItsScreenButton)
{
    WindowInput window(m_Input);
    for (const auto& [part, key] : RacePad::GamePadKeys())
        window.MapPad(part, key);
    const auto press = [&](std::initializer_list<GamePadControl> parts)
    {
        // Checks the button after the press and again after the release, so a control that leaves
        // its button held fails too.
        for (const GamePadControl& part : parts)
            for (const bool isDown : {true, false})
            {
                window.HandleEvent(part.Event(isDown));
                Frames(2);
                EXPECT_EQ(Part(part.buttonName).Get<PadButton>()->IsHeld(), isDown)
                    << part.buttonName;
            }
    };

    Race();
    press({{"SteerLeft", SDL_CONTROLLER_BUTTON_DPAD_LEFT},
           {"SteerRight", SDL_CONTROLLER_AXIS_LEFTX, 30000},
           {"Drift", SDL_CONTROLLER_AXIS_TRIGGERLEFT, 30000},
           {"Drift", SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 30000},
           {"Nitro", SDL_CONTROLLER_BUTTON_A},
           {"Moment", SDL_CONTROLLER_BUTTON_B},
           {"Reset", SDL_CONTROLLER_BUTTON_Y}});

    Race(eGameMode::ITEMTEAM);
    // Fills the slots behind Skill2 to Skill4. Slot 0 needs no help, because Skill1 is shown in
    // this mode from the start.
    for (int slot = 1; slot < 4; ++slot)
        YxGameGlobals::Hud().SetArrCharSkill(slot, YxCSVDataPool::Init().IfSkill.GetSkillTag(5));
    Frames(2);
    // One axis of the right stick serves both Skill2 and Skill4, told apart by the sign of its
    // tilt. Option comes last, because it brings up Continue, which the steps below need.
    press({{"Item1", SDL_CONTROLLER_BUTTON_LEFTSHOULDER},
           {"Item2", SDL_CONTROLLER_BUTTON_RIGHTSHOULDER},
           {"Skill1", SDL_CONTROLLER_BUTTON_X},
           {"Skill2", SDL_CONTROLLER_AXIS_RIGHTY, -30000},
           {"Skill3", SDL_CONTROLLER_AXIS_RIGHTX, 30000},
           {"Skill4", SDL_CONTROLLER_AXIS_RIGHTY, 30000},
           {"Option", SDL_CONTROLLER_BUTTON_BACK}});
    ASSERT_TRUE(Play(R"([ { "shown": "Continue" }, { "wait": 0.4 } ])"));
    for (const bool isDown : {true, false})
    {
        // The A button, which pressed Nitro in the first race, must now press Continue.
        window.HandleEvent(GamePadControl{"Continue", SDL_CONTROLLER_BUTTON_A}.Event(isDown));
        Frames(2);
    }
    EXPECT_TRUE(Play(R"([ { "gone": "Continue" } ])"));
}

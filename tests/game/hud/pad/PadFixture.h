// A race without rivals, with functions that touch the on-screen controls and press keys.
#pragma once

#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/pad/RacePad.h"
#include "game/race/IngameScene.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "tests/game/script/ScriptFixture.h"

class PadTest : public ScriptedTest
{
protected:
    // Loads the options afresh, so that a test starts from the stored values and not from what is
    // in memory.
    PadTest()
    {
        engine::Content::SetFolder("content");
        Options().LoadOptions();
    }
    ~PadTest() override    // resets the options, which outlive the world
    {
        // The file must go before the options are loaded again, or the values saved by this test
        // would come back and reach the next one.
        game::YxSaveGame::DeleteFile(game::s_OptionSaveFile);
        Options().LoadOptions();
    }

    // Can be called several times in a test. Each call replaces the race, so fetch the car, the
    // pad and its parts again afterwards instead of keeping references. The fixed seed keeps runs
    // repeatable.
    void Begin(game::eGameMode mode = game::eGameMode::SPEED)
    {
        game::StartOfflineRace(m_World,
                               {.mode = mode, .drivers = {}, .showsStartFilm = false, .seed = 1});
        Frames(3);
    }
    // Starts a race, and drives until the car is fast enough to drift.
    void Race(game::eGameMode mode = game::eGameMode::SPEED)
    {
        Begin(mode);
        m_World.RunSeconds(6);
    }

    // Counts in sixtieths of a second, so 30 frames are half a second.
    void Frames(int count) { m_World.RunSeconds(count / 60.0); }
    void SetKey(engine::Key key, bool isDown)
    {
        m_Input.SetKey(key, isDown);
        Frames(2);
    }
    void TapKey(engine::Key key)
    {
        SetKey(key, true);
        SetKey(key, false);
    }
    // Aims at the middle of the button's Face, so the named part must have one.
    glm::vec2 PixelOf(const std::string& name) const
    {
        return engine::CentreOf(*engine::ScreenRectOf(Part(name + "/Face")));
    }
    // The finger stays down until Lift is called with the same number. Buttons held at the same
    // time need different fingers.
    void Hold(const std::string& button, int finger = 1)
    {
        m_Input.BeginTouch(finger, PixelOf(button));
        Frames(2);
    }
    void Slide(const glm::vec2& pixel, int finger = 1)
    {
        m_Input.MoveTouch(finger, pixel);
        Frames(2);
    }
    void Lift(int finger = 1)
    {
        m_Input.EndTouch(finger);
        Frames(2);
    }
    // Uses finger 7, so that a tap doesn't disturb buttons held with the default finger or other
    // low numbers.
    void Tap(const std::string& button)
    {
        Hold(button, 7);
        Lift(7);
    }

    static game::YxOptions& Options() { return game::YxOptions::Get(); }
    static game::YxVehicleRemoteController& Car() { return *game::LocalCar(); }
    static float Steer() { return Car().m_Drive->m_CurrentSteer; }
    game::RacePad& Pad() const { return *engine::Handle(m_World.FindComponent<game::RacePad>()); }

    // Finds a node by its path, in which levels may be left out.
    engine::SceneObject& Part(const std::string& path) const
    {
        // Starts at the pad's own object and searches below the last match for each name, so
        // "Item1/Icon" can't find the icon of another slot.
        engine::Handle<engine::SceneObject> node = Pad().Object();
        for (const std::string_view name : engine::Split(path, '/'))
            node = node->FindBelow(name);
        return *node;
    }
    bool IsShown(const std::string& path) const { return engine::ReasonHidden(Part(path)).empty(); }
    engine::Sprite& SpriteAt(const std::string& path) const
    {
        return *engine::Handle(Part(path).Get<engine::Sprite>());
    }
    std::string TextOf(const std::string& path) const
    {
        return Part(path).Get<engine::Label>()->Text();
    }
};

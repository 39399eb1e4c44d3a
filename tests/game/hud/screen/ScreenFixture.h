// A race of six cars with its screen.
#pragma once

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/context/RaceSound.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxCSVDataPool.h"
#include "game/hud/YxIngameUI.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "tests/game/script/ScriptFixture.h"

#include <set>

// Replaces the race's sound controller and records the sounds, for as long as this object lives.
struct HeardSounds : game::RaceSound
{
    HeardSounds() { game::YxGameGlobals::Use(this); }
    ~HeardSounds() override { game::YxGameGlobals::Use(&before); }

    void PlaySoundFxCheck(game::SOUND_FX sound) override { playing.insert(sound); }
    void StopSoundFx(game::SOUND_FX sound) override { playing.erase(sound); }
    void PlayCountdown(int count) override { counts.push_back(count); }

    game::RaceSound& before = game::YxGameGlobals::Sound();
    std::set<game::SOUND_FX> playing;
    std::vector<int> counts;
};

class RaceScreenTest : public ScriptedTest
{
protected:
    static constexpr int Missile = 7;    // a row of the skill table

    RaceScreenTest() { engine::Content::SetFolder("content"); }

    // Loads the race and its cars. The screen's elements haven't started yet.
    void Load(game::eGameMode mode = game::eGameMode::SPEED)
    {
        m_Settings.mode = mode;
        game::StartOfflineRace(m_World, m_Settings);
        Frames(1);
    }
    // Loads the race and runs it for 0.5 s. The screen fades in meanwhile, unless a film is shown.
    void Begin(game::eGameMode mode = game::eGameMode::SPEED)
    {
        Load(mode);
        m_World.RunSeconds(0.5);
    }
    void Frames(int count)
    {
        while (count-- > 0)
            m_World.RunFrame(1.0 / 60);
    }

    static game::YxIngameUI& Hud() { return *engine::Handle(game::YxIngameUI::Get()); }
    static game::YxGameMaster& Master()
    {
        return static_cast<game::YxGameMaster&>(*game::YxGameGlobals::m_ScriptGM);
    }
    static game::YxVehicleBase& Own() { return *game::YxGameGlobals::m_ScriptVL; }
    static game::YxVehicleBase& Car(size_t index) { return *Master().Vehicles().at(index); }
    static const game::TagSkill& Skill(int code)
    {
        return *game::YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
    }

    // Finds a node by its path, in which levels may be left out.
    static engine::SceneObject& Part(const std::string& path, engine::SceneObject* below = nullptr)
    {
        engine::Handle<engine::SceneObject> node = below ? *below : Hud().Object();
        for (const std::string_view name : engine::Split(path, '/'))
            node = node->FindBelow(name);
        return *node;
    }
    static bool IsShown(const std::string& path, engine::SceneObject* below = nullptr)
    {
        return engine::ReasonHidden(Part(path, below)).empty();
    }
    static std::string TextOf(const std::string& path, engine::SceneObject* below = nullptr)
    {
        return Part(path, below).Get<engine::Label>()->Text();
    }
    static std::string SpriteOf(const std::string& path, engine::SceneObject* below = nullptr)
    {
        return Part(path, below).Get<engine::Sprite>()->SpriteName();
    }

    game::RaceSettings m_Settings{.slot = 0, .showsStartFilm = false, .seed = 1};
};

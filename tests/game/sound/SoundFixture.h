/*
 * Lets sound tests change the sound settings and ask by name what is playing after simulated time.
 */
#pragma once

#include "tests/game/render/SceneFixture.h"

#include "engine/audio/AudioSource.h"
#include "game/settings/HbSettingManager.h"

class SoundFixture : public SceneFixture
{
protected:
    // The settings object is shared by all tests, so both switches are turned on again even if a
    // test fails halfway.
    ~SoundFixture() override
    {
        m_Settings.EFFECT.Set(true);
        m_Settings.BGM.Set(true);
    }

    // The names of all sounds now playing, in the order of their sources.
    std::string Playing() const
    {
        std::string names;
        for (const engine::AudioSource* source : m_World.FindComponents<engine::AudioSource>())
            if (source->IsPlaying())
                names += (names.empty() ? "" : " ") + source->GetSound()->Name();
        return names;
    }

    game::HbSettingManager& m_Settings = game::HbSettingManager::Get();
};

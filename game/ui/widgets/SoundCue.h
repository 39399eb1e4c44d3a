// Sounds whenever its object appears, unless the player has switched the effects off.
#pragma once

#include "engine/audio/AudioSource.h"

namespace game
{
class SoundCue : public engine::AudioSource
{
    COMPONENT(SoundCue, engine::AudioSource)

protected:
    void OnEnable() override { m_IsDue = true; }
    void LateFrame(float seconds) override;

private:
    bool m_IsDue = false;    // what a screen hides as soon as it is loaded stays silent
};
}    // namespace game

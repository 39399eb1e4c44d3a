// Plays its sound whenever the object appears, unless sound effects are switched off.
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
    // The sound waits for the end of the frame, so that objects hidden right after loading stay
    // silent.
    bool m_IsDue = false;
};
}    // namespace game

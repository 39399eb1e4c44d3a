/*
 * Plays the assigned audio source, or nothing if none is set.
 */
#include "game/render/effects/YxAnimationSound.h"

namespace game
{
DESCRIBE(YxAnimationSound, PlayAudioSource, PlaySound)

void YxAnimationSound::PlaySound()
{
    if (PlayAudioSource)
        PlayAudioSource->Play();
}
}    // namespace game

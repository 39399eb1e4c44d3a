/*
 * Updates the volume in each frame from the distance between this object and the audio listener.
 */
#include "game/sound/YxDistanceSoundVolume.h"

#include "game/sound/SoundParts.h"

namespace game
{
DESCRIBE(YxDistanceSoundVolume, _min, _max, _testPlay)

void YxDistanceSoundVolume::Frame(float seconds)
{
    if (!_audioSource)
        return;
    // Clears the flag while reading it, so that setting it plays the clip once.
    if (std::exchange(_testPlay, false))
        _audioSource->PlayOnce(_audioSource->GetSound());
    if (const engine::SceneObject* const camera = _audioListener ? nullptr : RaceCameraObject())
        _audioListener = camera->Get<engine::AudioListener>();
    if (!_audioListener)
        return;
    Distances = engine::Distance(Object().Position(), _audioListener->Object().Position());
    // With _min 10 and _max 50, the volume is 1 at 10 metres, 0.6 at 20 and 0 at 60.
    _audioSource->SetVolume(Distances > _max ? 0 : Distances <= _min ? 1 : 1 - Distances / _max);
}
}    // namespace game

/*
 * Adds audio sources to objects and hangs an object on the race camera, so that its sounds move
 * with the listener.
 */
#include "game/sound/SoundParts.h"

#include "game/context/YxGameGlobals.h"

namespace game
{
engine::AudioSource& AddAudioSource(engine::SceneObject& object,
                                    std::shared_ptr<engine::Sound> clip, float volume)
{
    auto& source = object.Add<engine::AudioSource>();
    source.SetSound(std::move(clip));
    source.SetVolume(volume);
    return source;
}

engine::SceneObject* RaceCameraObject()
{
    const engine::Component* const camera = YxGameGlobals::Camera().AsComponent();
    return camera ? &camera->Object() : nullptr;
}

void AttachToRaceCamera(engine::SceneObject& object)
{
    engine::SceneObject* const camera = RaceCameraObject();
    // Without a race camera, the object keeps its parent and position.
    if (!camera)
        return;
    object.SetParent(camera);
    // Cleared after SetParent, because these values are relative to the parent and place the
    // object exactly at the camera.
    object.SetLocalPosition(glm::vec3(0));
    object.SetLocalRotation(engine::NoRotation);
    object.SetStatic(false);
}
}    // namespace game

// Functions shared by the elements of the pad.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/settings/YxOptions.h"

namespace engine
{
class ParticleSystem;
}

namespace game
{
class YxVehicleRemoteController;

template <class T> using Handles = std::vector<engine::Handle<T>>;

// The player's car, or null until the cars exist.
YxVehicleRemoteController* LocalCar();

// Makes the button a child of the object in `parentsByKeyPad` for the given key pad. Does nothing
// if `parentsByKeyPad` has none.
void AttachForKeyPad(engine::SceneObject& button,
                     const Handles<engine::SceneObject>& parentsByKeyPad, KeyPad keyPad);

void ShowAll(const Handles<engine::SceneObject>& objects, bool areShown);
void Replay(engine::ParticleSystem& effect);
// Fades a widget or panel, slowly at first. Replaces any earlier fade.
void EaseAlpha(engine::SceneObject& object, float from, float to, float seconds);

// Makes sure that a trigger's list contains the handler exactly once, or not at all if `isBound` is
// false. Other handlers, such as the tutorial's, are kept.
template <class... Arguments>
void Bind(engine::CallbackList<Arguments...>& list,
          const std::type_identity_t<engine::Callback<Arguments...>>& handler, bool isBound)
{
    list.Remove(handler);
    if (isBound)
        list.Add(handler);
}
}    // namespace game

// What the elements of the pad share.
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

// The player's car; none until the cars stand on the grid.
YxVehicleRemoteController* LocalController();

// Moves a button under the key pad's entry of `places`. Without such an entry it stays.
void MoveToPlace(engine::SceneObject& button, const Handles<engine::SceneObject>& places,
                 KeyPad keyPad);

void ShowAll(const Handles<engine::SceneObject>& objects, bool areShown);
void Replay(engine::ParticleSystem& effect);
// Fades a widget or panel, slowly at first, in place of the fade before.
void EaseAlpha(engine::SceneObject& object, float from, float to, float seconds);

// Has a handler in a trigger's list once, or not at all. Those of others, such as the tutorial's,
// stay where they are.
template <class... Arguments>
void Bind(engine::CallbackList<Arguments...>& list,
          const std::type_identity_t<engine::Callback<Arguments...>>& handler, bool isBound)
{
    list.Remove(handler);
    if (isBound)
        list.Add(handler);
}
}    // namespace game

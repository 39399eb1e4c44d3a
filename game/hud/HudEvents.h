// Events that parts of the race screen listen to.
#pragma once

#include "game/core/Event.h"
#include "game/settings/YxOptions.h"

namespace game
{
inline constexpr Event<KeyPad> KeyPadChosen{"SetKeyPadType"};
inline constexpr Event<BoosterType> BoosterTypeChosen{"SetMomentBoosterType"};
inline constexpr Event<engine::SceneObject*> MarkerTarget{"Event_NavUISetTarget"};
}    // namespace game

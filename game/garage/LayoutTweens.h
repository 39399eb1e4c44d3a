// Helpers that play the animations in a screen's layout.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

namespace game
{
// For two opposite animations of an object: stops `fromId` and plays `toId` from the current pose.
// Returns the last tween started, or null.
engine::Tween SwitchTweens(const engine::SceneObject& object, std::string_view fromId,
                           std::string_view toId);

// Activates an object and restarts all YxTweenAnimations in its active subtree. Their `autoKill`
// must be false, or they only play once.
void ShowWithTweens(engine::SceneObject& object);
}    // namespace game

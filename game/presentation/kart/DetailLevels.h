// Levels of detail: an object may have a second mesh renderer, with a coarser mesh that is
// shown at a distance.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Shows the object's first mesh up to a distance of `metres`, and its coarser mesh, if any, beyond.
void ShowFinestLevelUpTo(const engine::SceneObject& object, float metres);
}    // namespace game

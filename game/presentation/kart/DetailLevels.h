// A mesh may have a coarser level beside it, for the distance: a second renderer on its object.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Shows the object's first mesh up to this distance. From there on its coarser level is seen, or
// nothing if it has none.
void ShowFinestLevelUpTo(const engine::SceneObject& object, float metres);
}    // namespace game

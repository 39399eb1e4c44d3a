// Switches the colliders on an object and below it.
#pragma once

#include "engine/physics/Collider.h"

namespace game
{
// Says which those were. None is fine.
std::vector<engine::Collider*> SetEnableChildsCollider(engine::SceneObject* object, bool enabled,
                                                       engine::Search search);

// Both leave inactive objects alone.
inline void EnableAllColliders(engine::SceneObject& object)
{
    SetEnableChildsCollider(&object, true, engine::Search::ActiveOnly);
}
// Those on objects with one of the names stay as they are; the result has the object of each.
std::vector<engine::SceneObject*> DisableAllCollidersExcept(engine::SceneObject& object,
                                                            const std::vector<std::string>& names);
}    // namespace game

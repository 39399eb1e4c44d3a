// Enables and disables the colliders on and below an object.
#pragma once

#include "engine/physics/Collider.h"

namespace game
{
// Returns the affected colliders. Null is allowed.
std::vector<engine::Collider*> SetEnableChildsCollider(engine::SceneObject* object, bool enabled,
                                                       engine::Search search);

// Both ignore inactive objects.
inline void EnableAllColliders(engine::SceneObject& object)
{
    SetEnableChildsCollider(&object, true, engine::Search::ActiveOnly);
}
// Colliders on objects with one of these names stay unchanged. Returns the object of each collider.
std::vector<engine::SceneObject*> DisableAllCollidersExcept(engine::SceneObject& object,
                                                            const std::vector<std::string>& names);
}    // namespace game

// Enables and disables the colliders in an object's subtree.
#pragma once

#include "engine/physics/Collider.h"

namespace game
{
// Returns all colliders found. `object` may be null.
std::vector<engine::Collider*> SetEnableChildsCollider(engine::SceneObject* object, bool enabled,
                                                       engine::Search search);

// EnableAllColliders and DisableAllCollidersExcept ignore inactive objects.
inline void EnableAllColliders(engine::SceneObject& object)
{
    SetEnableChildsCollider(&object, true, engine::Search::ActiveOnly);
}
// Disables the colliders in the object's subtree, except on objects with one of `names`. Returns
// the exceptions.
std::vector<engine::SceneObject*> DisableAllCollidersExcept(engine::SceneObject& object,
                                                            const std::vector<std::string>& names);
}    // namespace game

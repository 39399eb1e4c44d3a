// Finds and copies components in ways that SceneObject's own functions don't support.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class Camera;
}

namespace game
{
// Finds a camera that draws the object's layer. Checks only the first camera below each ancestor,
// from the grandparent up. Null if there is none.
engine::Camera* FindSameLayerCameraInParentsInChildren(const engine::SceneObject* object);

// Appends each object's first component of the named class to `found`, unless it is there already.
// Includes inactive objects.
void FindComponentRecursive(engine::SceneObject& target, std::string_view className,
                            std::vector<engine::Component*>& found);

// Logs the topmost objects below the target that have both a collider and a clip player.
void FindColliderWithAnimationRecursive(const engine::SceneObject& target);

// Copies the fields listed in DESCRIBE to `destination`. If `destination` is null, copies to the
// clone's component of the same class, which is added if necessary. Returns null if `destination`
// has a different class.
engine::Component* CopyComponent(const engine::Component& source, engine::SceneObject& clone,
                                 engine::Component* destination = nullptr);
template <std::derived_from<engine::Component> T>
T* CopyComponent(const T& source, engine::SceneObject& clone,
                 std::type_identity_t<T*> destination = nullptr)
{
    const engine::Component& plain = source;
    return static_cast<T*>(CopyComponent(plain, clone, destination));
}
}    // namespace game

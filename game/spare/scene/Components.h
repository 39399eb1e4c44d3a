// Finds and copies components, where SceneObject's own searches don't serve.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class Camera;
}

namespace game
{
// Asks the first camera under each ancestor, from the grandparent upward, whether it draws the
// object's layer. None if none does.
engine::Camera* FindSameLayerCameraInParentsInChildren(const engine::SceneObject* object);

// Appends the first component of the named class of each object, inactive ones included, unless the
// list has it.
void FindComponentRecursive(engine::SceneObject& target, std::string_view className,
                            std::vector<engine::Component*>& found);

// Names the topmost objects below the target whose collider a clip may move, in the log.
void FindColliderWithAnimationRecursive(const engine::SceneObject& target);

// Copies the listed fields into the destination; without one, into the clone's component of that
// class, which is added if need be. None for a destination of another class.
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

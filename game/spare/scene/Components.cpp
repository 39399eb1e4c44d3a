/*
 * Searches up or down the object tree for components, and copies a component's fields onto another
 * object. The searches read the tree without changing it, while CopyComponent may add a component
 * to the clone.
 */
#include "game/spare/scene/Components.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/object/Copy.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "game/core/logs/YxLog.h"

namespace game
{
engine::Camera* FindSameLayerCameraInParentsInChildren(const engine::SceneObject* object)
{
    if (!object || !object->Parent())
        return nullptr;
    // One bit per layer, to compare with the camera's mask: layer 5 gives 32. The `& 31` keeps the
    // shift within the 32 bits.
    const uint32_t layer = 1u << (object->Layer() & 31);
    for (const engine::SceneObject* above = object->Parent()->Parent(); above;
         above = above->Parent())
    {
        // If this camera doesn't draw the layer, the search moves on to the next ancestor.
        engine::Camera* const camera = above->GetInSubtree<engine::Camera>();
        if (camera && (camera->Layers() & layer))
            return camera;
    }
    return nullptr;
}

void FindComponentRecursive(engine::SceneObject& target, std::string_view className,
                            std::vector<engine::Component*>& found)
{
    const engine::ClassInfo* const kind = engine::ClassInfo::Find(className);
    // An unknown class name leaves `found` as it was.
    if (!kind)
        return;
    for (const engine::SceneObject* object : target.Subtree())
    {
        engine::Component* const component = object->Get(*kind);
        // Checks the whole list, so one list can be passed to several calls with overlapping
        // targets.
        if (component && std::ranges::count(found, component) == 0)
            found.push_back(component);
    }
}

void FindColliderWithAnimationRecursive(const engine::SceneObject& target)
{
    for (const engine::SceneObject* child : target.Children())
    {
        const engine::Collider* const collider = child->Get<engine::Collider>();
        // A match ends the search of its branch. Other children are searched recursively, whether
        // they have one of the two components or neither.
        if (collider && child->Get<engine::ClipPlayer>())
            YxLog::Nor(child->Name(), " : ", *collider);
        else
            FindColliderWithAnimationRecursive(*child);
    }
}

engine::Component* CopyComponent(const engine::Component& source, engine::SceneObject& clone,
                                 engine::Component* destination)
{
    const engine::ClassInfo& kind = source.Class();
    // The classes must be identical. A destination of a derived class is rejected as well.
    if (destination && &destination->Class() != &kind)
        return nullptr;
    if (!destination)
        destination = clone.Get(kind);
    if (!destination)
        destination = &clone.Add(kind);
    // The two are the same if `clone` is the source's own object and its component was found
    // above.
    if (destination != &source)
        engine::CopyFields(source, *destination);
    return destination;
}
}    // namespace game

/*
 * Switches and destroys objects through the tree. Switch and SetActiveChildren call each other,
 * which carries an activation downwards until it meets an object with an active child or no
 * children.
 */
#include "game/spare/scene/Hierarchy.h"

namespace game
{
namespace
{
void Switch(engine::SceneObject& object, bool active)
{
    object.SetActive(active);
    // Also true for an object without children, where the call below does nothing and the
    // recursion ends.
    if (active && std::ranges::none_of(object.Children(), &engine::SceneObject::IsActive))
        SetActiveChildren(&object, true);
}
}    // namespace

void SetActive(engine::SceneObject* object, bool active)
{
    if (object && object->IsActiveInTree() != active)
        Switch(*object, active);
}

void SetActiveChildren(engine::SceneObject* object, bool active)
{
    if (!object)
        return;
    // Calls Switch directly, without SetActive's check, so each child's own state is set even
    // under an inactive parent.
    for (engine::SceneObject* child : object->Children())
        Switch(*child, active);
}

std::vector<engine::SceneObject*> GetObjectsInChildren(engine::SceneObject& object)
{
    std::vector<engine::SceneObject*> objects = object.Subtree(engine::Search::ActiveOnly);
    // Subtree includes the object itself.
    std::erase(objects, &object);
    return objects;
}

void DestroyAllChildren(engine::SceneObject& parent)
{
    for (engine::SceneObject* child : parent.Children())
        child->Destroy();
}

void DestoryObjectsForChildren(engine::SceneObject* parent)
{
    if (!parent)
        return;
    // The list can hold both an object and its descendants. Destruction waits until the end of the
    // frame, so the later pointers remain valid here.
    for (engine::SceneObject* object : GetObjectsInChildren(*parent))
        object->Destroy();
}
}    // namespace game

// Activates, deactivates and destroys an object's children.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Unlike SceneObject::SetActive, both functions also activate an object's children if all of the
// children are inactive, and so on down the tree. game::SetActive does nothing if IsActiveInTree
// already returns `active`. Null is allowed.
void SetActive(engine::SceneObject* object, bool active);
void SetActiveChildren(engine::SceneObject* object, bool active);

// All active objects at any depth below this one.
std::vector<engine::SceneObject*> GetObjectsInChildren(engine::SceneObject& object);

// Both functions take effect at the end of the frame. DestoryObjectsForChildren keeps inactive
// children.
void DestroyAllChildren(engine::SceneObject& parent);
void DestoryObjectsForChildren(engine::SceneObject* parent);
}    // namespace game

// Activates, deactivates and destroys an object's children.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Both functions accept null. When they activate an object whose children are all inactive, they
// also activate the children, and so on down the tree. game::SetActive does nothing if the object's
// IsActiveInTree already equals `active`.
void SetActive(engine::SceneObject* object, bool active);
void SetActiveChildren(engine::SceneObject* object, bool active);

// All active objects at any depth below this one.
std::vector<engine::SceneObject*> GetObjectsInChildren(engine::SceneObject& object);

// Both functions take effect at the end of the frame. DestoryObjectsForChildren keeps inactive
// children.
void DestroyAllChildren(engine::SceneObject& parent);
void DestoryObjectsForChildren(engine::SceneObject* parent);
}    // namespace game

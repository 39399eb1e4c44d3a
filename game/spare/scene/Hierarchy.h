// Switches and destroys what hangs under an object.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Unlike the object's own SetActive, this brings children along of which all were off, and so on
// downward. An object that is already as wanted in the tree stays as it is. None is fine.
void SetActive(engine::SceneObject* object, bool active);
void SetActiveChildren(engine::SceneObject* object, bool active);

// All active ones at any depth, without the object itself.
std::vector<engine::SceneObject*> GetObjectsInChildren(engine::SceneObject& object);

// Both at the end of the frame. The second one spares inactive children.
void DestroyAllChildren(engine::SceneObject& parent);
void DestoryObjectsForChildren(engine::SceneObject* parent);
}    // namespace game

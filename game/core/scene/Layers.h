// Moves the active objects of a subtree to another layer.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Objects that rays ignore (layer 2) keep their layer.
void ChangeLayer(engine::SceneObject& object, int layer);

struct LayerBackup
{
    engine::Handle<engine::SceneObject> object;
    int layer;
};

// Moves all objects, and returns their previous layers.
std::vector<LayerBackup> ChangeLayerWithBackupAll(engine::SceneObject& object, int layer);
// Like ChangeLayerWithBackupAll, but objects with a collider keep their layer.
std::vector<LayerBackup> ChangeLayerWithBackup(engine::SceneObject& object, int layer);
void RestoreLayerWithBackup(const std::vector<LayerBackup>& backup);
}    // namespace game

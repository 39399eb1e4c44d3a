// Moves what is seen of an object and all below it to another layer. What is switched off stays
// where it is.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Objects that rays shall pass (layer 2) keep their layer.
void ChangeLayer(engine::SceneObject& object, int layer);

struct LayerBackup
{
    engine::Handle<engine::SceneObject> object;
    int layer;
};

// Moves them all, and says where they were.
std::vector<LayerBackup> ChangeLayerWithBackupAll(engine::SceneObject& object, int layer);
// The same, but objects with a collider stay.
std::vector<LayerBackup> ChangeLayerWithBackup(engine::SceneObject& object, int layer);
void RestoreLayerWithBackup(const std::vector<LayerBackup>& backup);
}    // namespace game

/*
 * Changes the layers of a subtree's active objects, either for good or with a backup. The backup
 * functions choose the objects and leave the move to MoveToLayer, whose result the caller keeps
 * and later passes to RestoreLayerWithBackup.
 */
#include "game/core/scene/Layers.h"

#include "engine/physics/Collider.h"

namespace game
{
namespace
{
std::vector<LayerBackup> MoveToLayer(const std::vector<engine::SceneObject*>& objects, int layer)
{
    std::vector<LayerBackup> backup;
    for (engine::SceneObject* each : objects)
    {
        // The old layer must be stored before SetLayer overwrites it.
        backup.push_back({each, each->Layer()});
        each->SetLayer(layer);
    }
    return backup;
}
}    // namespace

void ChangeLayer(engine::SceneObject& object, int layer)
{
    constexpr int ignoreRaysLayer = 2;
    for (engine::SceneObject* each : object.Subtree(engine::Search::ActiveOnly))
        if (each->Layer() != ignoreRaysLayer)
            each->SetLayer(layer);
}

std::vector<LayerBackup> ChangeLayerWithBackupAll(engine::SceneObject& object, int layer)
{
    return MoveToLayer(object.Subtree(engine::Search::ActiveOnly), layer);
}

std::vector<LayerBackup> ChangeLayerWithBackup(engine::SceneObject& object, int layer)
{
    std::vector<engine::SceneObject*> objects = object.Subtree(engine::Search::ActiveOnly);
    // Only a collider exempts an object here. Unlike in ChangeLayer, those on layer 2 are moved
    // too.
    std::erase_if(objects, [](engine::SceneObject* each) { return each->Get<engine::Collider>(); });
    return MoveToLayer(objects, layer);
}

void RestoreLayerWithBackup(const std::vector<LayerBackup>& backup)
{
    // Objects may be destroyed between backup and restore, so the handle is resolved first.
    for (const LayerBackup& each : backup)
        if (engine::SceneObject* const object = each.object.Get())
            object->SetLayer(each.layer);
}
}    // namespace game

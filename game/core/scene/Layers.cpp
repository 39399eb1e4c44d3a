#include "game/core/scene/Layers.h"

namespace game
{
void ChangeLayer(engine::SceneObject& object, int layer)
{
    constexpr int ignoresRays = 2;
    for (engine::SceneObject* each : object.Subtree(engine::Search::ActiveOnly))
        if (each->Layer() != ignoresRays)
            each->SetLayer(layer);
}

std::vector<LayerBackup> ChangeLayerWithBackupAll(engine::SceneObject& object, int layer)
{
    std::vector<LayerBackup> backup;
    for (engine::SceneObject* each : object.Subtree(engine::Search::ActiveOnly))
    {
        backup.push_back({each, each->Layer()});
        each->SetLayer(layer);
    }
    return backup;
}

void RestoreLayerWithBackup(const std::vector<LayerBackup>& backup)
{
    for (const LayerBackup& each : backup)
        if (engine::SceneObject* const object = each.object.Get())
            object->SetLayer(each.layer);
}
}    // namespace game

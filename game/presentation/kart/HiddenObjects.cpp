#include "game/presentation/kart/HiddenObjects.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Wheel.h"
#include "game/context/RaceLayers.h"

namespace game
{
void HiddenObjects::Hide(engine::SceneObject& object, const engine::SceneObject* left)
{
    if (m_Backup.empty())
        for (engine::SceneObject* each : object.Subtree(engine::Search::ActiveOnly))
        {
            const bool isPhysical = each->Get<engine::Collider>() || each->Get<engine::Wheel>();
            if (!isPhysical && !(left && each->IsBelow(*left)))
                m_Backup.push_back({each, each->Layer()});
        }
    for (const LayerBackup& each : m_Backup)
        if (each.object)
            each.object->SetLayer(m_LayerHide);
}
}    // namespace game

#include "game/presentation/kart/HiddenObjects.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Wheel.h"
#include "game/context/RaceLayers.h"

namespace game
{
void HiddenObjects::Hide(engine::SceneObject& object, const engine::SceneObject* left)
{
    if (IsHidden())
        return;
    for (engine::SceneObject* each : object.Subtree(engine::Search::ActiveOnly))
    {
        const bool isPhysical = each->Get<engine::Collider>() || each->Get<engine::Wheel>();
        if (isPhysical || (left && each->IsBelow(*left)))
            continue;
        m_Backup.push_back({each, each->Layer()});
        each->SetLayer(m_LayerHide);
    }
}

void HiddenObjects::Show()
{
    RestoreLayerWithBackup(m_Backup);
    m_Backup.clear();
}
}    // namespace game

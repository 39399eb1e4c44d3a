/*
 * Moves the objects of a subtree to m_LayerHide and remembers each one's former layer, which Show
 * gives back. The list is made once and kept, so later calls hide the same objects.
 */
#include "game/presentation/kart/HiddenObjects.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Wheel.h"
#include "game/context/RaceLayers.h"
#include "game/presentation/kart/animation/YxVehicleTransferPartsAnimation.h"
#include "game/presentation/kart/effects/YxNewEffect.h"

namespace game
{
// Inactive effects and parts of a transforming body count as visible, because they may be activated
// at any moment.
static bool MayBeSeen(const engine::SceneObject& object)
{
    return object.IsActiveInTree() || object.GetAtOrAbove<YxNewEffect>() ||
           object.GetAtOrAbove<YxVehicleTransferPartsAnimation>();
}

// Objects in the list are not read again, so a second Hide in a row cannot record m_LayerHide as
// the layer to restore.
void HiddenObjects::Hide(engine::SceneObject& object, const engine::SceneObject* excluded)
{
    // While nothing has qualified the list stays empty, and the next call searches the subtree
    // again.
    if (m_Backup.empty())
        for (engine::SceneObject* each : object.Subtree())
        {
            const bool isPhysical = each->Get<engine::Collider>() || each->Get<engine::Wheel>();
            if (MayBeSeen(*each) && !isPhysical && !(excluded && each->IsBelow(*excluded)))
                m_Backup.push_back({each, each->Layer()});
        }
    for (const LayerBackup& each : m_Backup)
        if (each.object)
            each.object->SetLayer(m_LayerHide);
}
}    // namespace game

/*
 * Both functions collect the colliders below an object first and then switch them in one pass,
 * handing back a list of what they found or spared.
 */
#include "game/spare/scene/Colliders.h"

namespace game
{
std::vector<engine::Collider*> SetEnableChildsCollider(engine::SceneObject* object, bool enabled,
                                                       engine::Search search)
{
    if (!object)
        return {};
    const auto colliders = object->GetAllInSubtree<engine::Collider>(search);
    for (engine::Collider* collider : colliders)
        collider->SetEnabled(enabled);
    // Includes colliders that were already in the requested state.
    return colliders;
}

std::vector<engine::SceneObject*> DisableAllCollidersExcept(engine::SceneObject& object,
                                                            const std::vector<std::string>& names)
{
    std::vector<engine::SceneObject*> kept;
    for (engine::Collider* collider : object.GetAllInSubtree<engine::Collider>())
    {
        // Names must match exactly. Spared colliders aren't enabled, only left as they are. An
        // object is added once for each of its colliders found, so it can be listed twice.
        if (std::ranges::count(names, collider->Object().Name()) > 0)
            kept.push_back(&collider->Object());
        else
            collider->SetEnabled(false);
    }
    return kept;
}
}    // namespace game

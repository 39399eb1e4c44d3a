/*
 * Divides an object's mesh renderers at one distance: with 30, the one that Get returns is drawn
 * from 0 to 30 m, and the others from there on.
 */
#include "game/presentation/kart/DetailLevels.h"

#include "engine/render/Renderer.h"

namespace game
{
void ShowFinestLevelUpTo(const engine::SceneObject& object, float metres)
{
    const engine::MeshRenderer* const finestLevel = object.Get<engine::MeshRenderer>();
    for (engine::Component* component : object.Components())
        if (auto* const level = dynamic_cast<engine::MeshRenderer*>(component))
            level == finestLevel ? level->SetDrawDistances(0, metres)
                                 : level->SetDrawDistances(metres, engine::Infinity);
}
}    // namespace game

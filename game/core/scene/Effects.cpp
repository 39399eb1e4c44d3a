/*
 * Switches renderers, trails and particle systems on or off, either for a whole subtree or for a
 * list of handles. The subtree functions search for the components again on each call, so objects
 * added since the last call are included. The particle functions share PlayOrStop.
 */
#include "game/core/scene/Effects.h"

#include "engine/particles/Trail.h"

namespace game
{
namespace
{
void PlayOrStop(engine::ParticleSystem& system, bool plays)
{
    plays ? system.Play() : system.Stop();
}
}    // namespace

void EnableRendererRecursive(engine::SceneObject& object, bool visible)
{
    for (engine::Renderer* renderer : object.GetAllInSubtree<engine::Renderer>())
        renderer->SetEnabled(visible);
}

void MeshRendererVisible(engine::SceneObject& object, bool visible)
{
    // Skinned renderers are told apart by their class at run time, because the search alone
    // doesn't exclude them.
    for (engine::MeshRenderer* renderer : object.GetAllInSubtree<engine::MeshRenderer>())
        if (!renderer->Class().IsKindOf(engine::SkinnedRenderer::StaticClass()))
            renderer->SetEnabled(visible);
}

void PlayTrailRenderer(engine::SceneObject& object, bool visible)
{
    for (engine::Trail* trail : object.GetAllInSubtree<engine::Trail>())
        trail->SetEnabled(visible);
}

void PlayStopPSChildren(engine::SceneObject& object, bool plays)
{
    for (engine::ParticleSystem* system : object.GetAllInSubtree<engine::ParticleSystem>())
        PlayOrStop(*system, plays);
}

void ClearPlayPSChildren(engine::SceneObject& object)
{
    // Clears all systems in a pass of its own, so none of them plays before the last one is empty.
    for (engine::ParticleSystem* system : object.GetAllInSubtree<engine::ParticleSystem>())
        system->Clear();
    PSChildren(object);
}

void PSParticleArray(std::span<const engine::Handle<engine::ParticleSystem>> systems, bool plays)
{
    // A handle is tested before use, so one destroyed object doesn't keep the rest of the list
    // from being handled.
    for (const auto& system : systems)
        if (system)
            PlayOrStop(*system, plays);
}

void PSObjectActive(std::span<const engine::Handle<engine::SceneObject>> objects, bool active)
{
    for (const auto& object : objects)
        if (object)
            object->SetActive(active);
}
}    // namespace game

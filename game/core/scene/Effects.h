// Shows, hides and plays the renderers and particle systems of the active objects in a subtree.
#pragma once

#include "engine/particles/ParticleSystem.h"

namespace game
{
void EnableRendererRecursive(engine::SceneObject& object, bool visible);
// Doesn't affect skinned meshes.
void MeshRendererVisible(engine::SceneObject& object, bool visible);
void PlayTrailRenderer(engine::SceneObject& object, bool visible);

// Plays all particle systems, or stops them from emitting. Existing particles live on.
void PlayStopPSChildren(engine::SceneObject& object, bool plays);
inline void PSChildren(engine::SceneObject& object)
{
    PlayStopPSChildren(object, true);
}
void ClearPlayPSChildren(engine::SceneObject& object);    // removes existing particles first

// Play or stop particle systems, or set whether objects are active. Destroyed ones are skipped.
void PSParticleArray(std::span<const engine::Handle<engine::ParticleSystem>> systems, bool plays);
inline void PSOneshotParticleArray(std::span<const engine::Handle<engine::ParticleSystem>> systems)
{
    PSParticleArray(systems, true);
}
void PSObjectActive(std::span<const engine::Handle<engine::SceneObject>> objects, bool active);
}    // namespace game

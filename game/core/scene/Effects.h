// Shows, hides and plays what stands on an object and below it. What is switched off is left alone.
#pragma once

#include "engine/particles/ParticleSystem.h"

namespace game
{
void EnableRendererRecursive(engine::SceneObject& object, bool visible);
void MeshRendererVisible(engine::SceneObject& object, bool visible);    // not those with bones
void PlayTrailRenderer(engine::SceneObject& object, bool visible);

// Plays all particle systems, or lets them run out.
void PlayStopPSChildren(engine::SceneObject& object, bool plays);
inline void PSChildren(engine::SceneObject& object)
{
    PlayStopPSChildren(object, true);
}
void ClearPlayPSChildren(engine::SceneObject& object);    // without the particles that still live

// The same for a list. What no longer exists is passed over.
void PSParticleArray(std::span<const engine::Handle<engine::ParticleSystem>> systems, bool plays);
inline void PSOneshotParticleArray(std::span<const engine::Handle<engine::ParticleSystem>> systems)
{
    PSParticleArray(systems, true);
}
void PSObjectActive(std::span<const engine::Handle<engine::SceneObject>> objects, bool active);
}    // namespace game

// Hides what stands on an object and below it, without switching it off: it is moved to the layer
// that no camera shows. What carries a collider or a wheel stays where it is, so the physics goes
// on.
#pragma once

#include "game/core/scene/Layers.h"

namespace game
{
class HiddenObjects
{
public:
    // The first time decides what is hidden, now and later: what is hung onto the object
    // afterwards, such as the dragon that takes a car's place, stays in sight. So does `left`, with
    // all below it.
    void Hide(engine::SceneObject& object, const engine::SceneObject* left = nullptr);
    void Show() const { RestoreLayerWithBackup(m_Backup); }

private:
    std::vector<LayerBackup> m_Backup;
};
}    // namespace game

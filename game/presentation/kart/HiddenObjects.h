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
    // Nothing happens to `left` and what is below it.
    void Hide(engine::SceneObject& object, const engine::SceneObject* left = nullptr);
    void Show();
    bool IsHidden() const { return !m_Backup.empty(); }

private:
    std::vector<LayerBackup> m_Backup;
};
}    // namespace game

// Hides an object's subtree without deactivating it: the objects move to the layer that no camera
// draws. Objects with a collider or a wheel keep their layer, so that physics continues.
#pragma once

#include "game/core/scene/Layers.h"

namespace game
{
class HiddenObjects
{
public:
    // The first call decides which objects this and later calls hide. Objects attached after that,
    // such as the dragon that replaces a car, stay visible, and so does everything in `excluded`.
    void Hide(engine::SceneObject& object, const engine::SceneObject* excluded = nullptr);
    void Show() const { RestoreLayerWithBackup(m_Backup); }

private:
    std::vector<LayerBackup> m_Backup;
};
}    // namespace game

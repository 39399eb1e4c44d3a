#pragma once

#include "engine/render/Renderer.h"

namespace game
{
// The renderer's material, copied so that changes affect only this object. May be null.
inline std::shared_ptr<engine::Material> OwnMaterialOf(const engine::SceneObject& object)
{
    auto* const renderer = object.Get<engine::Renderer>();
    return renderer ? renderer->OwnMaterial() : nullptr;
}
}    // namespace game

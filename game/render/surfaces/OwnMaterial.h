#pragma once

#include "engine/render/Renderer.h"

namespace game
{
// What the object's renderer shows, to be changed for this object alone. May be none.
inline std::shared_ptr<engine::Material> OwnMaterialOf(const engine::SceneObject& object)
{
    auto* const renderer = object.Get<engine::Renderer>();
    return renderer ? renderer->OwnMaterial() : nullptr;
}
}    // namespace game

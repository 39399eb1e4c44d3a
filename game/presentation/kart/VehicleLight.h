// A car's light. Its mesh comes with an unlit and a lit material, and shows one at a time.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class VehicleLight
{
public:
    void SetMesh(engine::MeshRenderer* renderer);    // also switches the light off
    void Enable(bool lit);
    void Save();    // despite its name, restores both materials of the mesh

private:
    engine::Handle<engine::MeshRenderer> m_Renderer;
    std::shared_ptr<engine::Material> m_UnlitMaterial;
    std::shared_ptr<engine::Material> m_LitMaterial;
};
}    // namespace game

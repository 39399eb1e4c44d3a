/*
 * Switches a mesh between copies of its materials in slots 0 and 1; until SetMesh has been given a
 * mesh, the other calls do nothing.
 */
#include "game/presentation/kart/VehicleLight.h"

namespace game
{
void VehicleLight::SetMesh(engine::MeshRenderer* renderer)
{
    m_Renderer = renderer;
    if (!renderer)
        return;
    // A mesh with too few slots yields null for the missing material.
    const auto copy = [renderer](size_t slot)
    { return slot < renderer->MaterialCount() ? renderer->SharedMaterial(slot)->Copy() : nullptr; };
    m_UnlitMaterial = copy(0);
    m_LitMaterial = copy(1);
    // Must follow both copies, because it leaves the mesh with a single material.
    Enable(false);
}

void VehicleLight::Enable(bool lit)
{
    if (m_Renderer)
        m_Renderer->SetMaterials({lit ? m_LitMaterial : m_UnlitMaterial});
}

void VehicleLight::Save()
{
    if (m_Renderer)
        m_Renderer->SetMaterials({m_UnlitMaterial, m_LitMaterial});
}
}    // namespace game

#include "game/presentation/kart/VehicleLight.h"

namespace game
{
void VehicleLight::SetMesh(engine::MeshRenderer* renderer)
{
    m_Renderer = renderer;
    if (!renderer)
        return;
    const auto copy = [renderer](size_t slot)
    { return slot < renderer->MaterialCount() ? renderer->SharedMaterial(slot)->Copy() : nullptr; };
    m_CopyOff = copy(0);
    m_CopyOn = copy(1);
    Enable(false);
}

void VehicleLight::Enable(bool lit)
{
    if (m_Renderer)
        m_Renderer->SetMaterials({lit ? m_CopyOn : m_CopyOff});
}

void VehicleLight::Save()
{
    if (m_Renderer)
        m_Renderer->SetMaterials({m_CopyOff, m_CopyOn});
}
}    // namespace game

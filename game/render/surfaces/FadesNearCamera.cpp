#include "game/render/surfaces/FadesNearCamera.h"

#include "engine/render/Camera.h"

namespace game
{
DESCRIBE(FadesNearCamera, m_GoneAt, m_WholeAt)

void FadesNearCamera::OnStart()
{
    for (engine::Renderer* const renderer : Object().GetAllInSubtree<engine::Renderer>())
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (const auto material = renderer->OwnMaterial(slot))
            {
                material->SetShader(material->Shader() + "/Fade");
                m_Materials.push_back(material);
            }
}

void FadesNearCamera::LateFrame(float seconds)
{
    const engine::Camera* const camera = engine::Camera::Main();
    if (!camera)
        return;
    const float away = engine::Distance(camera->Object().Position(), Object().Position());
    const float alpha = engine::InverseLerp(m_GoneAt, m_WholeAt, away);
    for (const auto& material : m_Materials)
    {
        const engine::Colour colour = material->GetColour();
        material->SetColour({colour.r, colour.g, colour.b, alpha});
    }
}
}    // namespace game

#include "game/render/surfaces/FadesNearCamera.h"

#include "engine/render/Camera.h"

namespace game
{
DESCRIBE(FadesNearCamera, m_GoneAt, m_WholeAt)

void FadesNearCamera::OnCreate()
{
    for (engine::Renderer* const renderer : Object().GetAllInSubtree<engine::Renderer>())
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (const auto material = renderer->OwnMaterial(slot))
                m_Parts.push_back({material, material->Shader()});
    Fade(0);    // the first LateFrame may come after the object has been drawn
}

void FadesNearCamera::LateFrame(float seconds)
{
    const engine::Camera* const camera = engine::Camera::Main();
    if (!camera)
        return;
    const float distance = engine::Distance(camera->Object().Position(), Object().Position());
    Fade(engine::InverseLerp(m_GoneAt, m_WholeAt, distance));
}

void FadesNearCamera::Fade(float alpha)
{
    if (std::exchange(m_Alpha, alpha) == alpha)
        return;
    for (const auto& [material, shader] : m_Parts)
    {
        // Opaque objects use the plain shader, because objects with a /Fade shader are drawn among
        // the transparent ones and could cover smoke.
        material->SetShader(alpha < 1 ? shader + "/Fade" : shader);
        const engine::Colour colour = material->GetColour();
        material->SetColour({colour.r, colour.g, colour.b, alpha});
    }
}
}    // namespace game

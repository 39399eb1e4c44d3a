/*
 * Keeps a short trail of road points and turns it into a mesh that stands upright on the road.
 * AddDriftEffect adds or moves the newest point; LateFrame then rebuilds the mesh, ages the points
 * and drops those that reach LifeTime. When no more points are added, the ribbon therefore shrinks
 * from its old end until it is gone.
 */
#include "game/presentation/kart/effects/YxDriftEffect.h"

#include "engine/render/Camera.h"
#include "game/settings/YxInGameOption.h"

namespace game
{
DESCRIBE(YxDriftEffect, EffectMaterials, markMaxWidth, markMinWidth)

void YxDriftEffect::OnCreate()
{
    // Replaces the default value: a multiplier of 2 gives 0.24 seconds.
    LifeTime = YxInGameOption::Get().m_DriftEffectMultiply * 0.12f;
    m_Mesh = Object().Add<engine::DynamicMesh>();
    // Don't repeat the texture, or its bottom edge also shows as a line along the top.
    for (const auto& material : EffectMaterials)
        if (const auto texture = material ? material->GetTexture("_MainTex") : nullptr)
            texture->SetRepeats(false);
}

void YxDriftEffect::AddDriftEffect(const glm::vec3& foot, const glm::vec3& normal, int driftLevel)
{
    constexpr float SecondsPerSection = 0.05f;
    constexpr float groundOffset = 0.01f;
    if (!EffectMaterials.empty())
    {
        // Levels beyond the list use its last material: with four materials, level 5 uses index 3.
        // The material applies to the whole ribbon, including its older sections.
        const int last = static_cast<int>(EffectMaterials.size()) - 1;
        m_Mesh->SetMaterial(EffectMaterials[engine::Clamp(driftLevel, 0, last)]);
    }
    const markSection section{foot + normal * groundOffset, normal};
    const size_t count = drifteffects.size();
    // The last section follows the wheel, and replacing it resets its age to 0. Once the section
    // before it is 0.05 seconds old, the last one stays where it is and a new one is added, so the
    // number of sections doesn't depend on the frame rate alone.
    if (count < 2 || drifteffects[count - 2].age >= SecondsPerSection)
        drifteffects.push_back(section);
    else
        drifteffects.back() = section;
}

void YxDriftEffect::Clear()
{
    if (drifteffects.empty())
        return;
    drifteffects.clear();
    m_Mesh->Clear();
}

void YxDriftEffect::LateFrame(float seconds)
{
    if (drifteffects.empty())
        return;
    // Runs before the sections age, so the section added in this frame is drawn with age 0 and
    // full height.
    Rebuild();
    for (markSection& section : drifteffects)
        section.age += seconds;
    std::erase_if(drifteffects,
                  [this](const markSection& section) { return section.age >= LifeTime; });
    // Later frames return early for an empty ribbon, so the last mesh must be removed here.
    if (drifteffects.empty())
        m_Mesh->Clear();
}

// Fades a ribbon that is seen edge-on, which would look like a hard line in the air.
float YxDriftEffect::AlphaOf(size_t index) const
{
    // Sines of the angle between the ribbon's surface and the line of sight.
    constexpr float InvisibleAngleSine = 0.04f;
    // The two sines are angles of about 2 and 9 degrees. A sine of 0.10 lies halfway, (0.10 -
    // 0.04) / 0.12, and gives an alpha of 0.5.
    constexpr float OpaqueAngleSine = 0.16f;
    const markSection& section = drifteffects[index];
    // The first section uses the second's direction.
    const size_t end = std::max<size_t>(index, 1);
    const engine::Camera* const camera = engine::Camera::Main();
    if (!camera || end >= drifteffects.size())
        return 1;
    const glm::vec3 direction = drifteffects[end].pos - drifteffects[end - 1].pos;
    // The ribbon's surface contains both the direction and the road's normal, so their cross
    // product is perpendicular to it.
    const glm::vec3 across = engine::Normalise(glm::cross(direction, section.normal));
    const glm::vec3 sight = engine::Normalise(section.pos - camera->Object().Position());
    return engine::InverseLerp(InvisibleAngleSine, OpaqueAngleSine,
                               std::abs(glm::dot(across, sight)));
}

void YxDriftEffect::Rebuild()
{
    engine::MeshData ribbon;
    for (size_t i = 0; i < drifteffects.size(); ++i)
    {
        const markSection& section = drifteffects[i];
        ribbon.colours.resize(ribbon.colours.size() + 2, engine::Pack({1, 1, 1, AlphaOf(i)}));
        const float fraction = section.age / LifeTime;
        // With the default widths, a section at half its life is 0.55 high.
        const float height = engine::Lerp(markMaxWidth, markMinWidth, fraction);
        ribbon.positions.push_back(section.pos);
        ribbon.positions.push_back(section.pos + section.normal * height);
        ribbon.uvs.push_back({fraction, 0});
        ribbon.uvs.push_back({fraction, 1});
        const auto vertexCount = static_cast<uint32_t>(ribbon.positions.size());
        // Each section adds a bottom and a top vertex. The first has no earlier pair to join, so n
        // sections give n - 1 quads.
        if (vertexCount < 4)
            continue;
        ribbon.AddTriangle(vertexCount - 4, vertexCount - 3, vertexCount - 2);
        ribbon.AddTriangle(vertexCount - 2, vertexCount - 3, vertexCount - 1);
    }
    m_Mesh->SetData(std::move(ribbon));
}
}    // namespace game

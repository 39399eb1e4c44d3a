/*
 * Offers two ways to fade a model. SetAlphaBlend records each material's colour and shader, and
 * RestoreAlphaBlend later looks the same materials up in that record.
 * SetTransparentObjectWithChildren keeps no record, so its change can't be undone from here.
 */
#include "game/spare/scene/Transparency.h"

namespace game
{
namespace
{
std::vector<std::shared_ptr<engine::Material>> ColouredMaterials(engine::SceneObject& object)
{
    std::vector<std::shared_ptr<engine::Material>> materials;
    // Uses the renderers' own materials, because the backup is keyed by material pointer and both
    // callers must get the same ones.
    for (engine::Renderer* renderer : object.GetAllInSubtree<engine::Renderer>())
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (auto material = renderer->OwnMaterial(slot); material && material->Has("_Color"))
                materials.push_back(std::move(material));
    return materials;
}
}    // namespace

AlphaBackup SetAlphaBlend(engine::SceneObject& object, float alpha)
{
    AlphaBackup backup;
    for (const auto& material : ColouredMaterials(object))
    {
        const engine::Colour colour = material->GetColour();
        // Must come before the changes below. A second call without a restore in between would
        // record the transparent state.
        backup[material] = {colour, material->Shader()};
        material->SetShader("Transparent/Diffuse");
        // Only alpha changes; red, green and blue are kept.
        material->SetColour({colour.r, colour.g, colour.b, alpha});
    }
    return backup;
}

void RestoreAlphaBlend(engine::SceneObject& object, const AlphaBackup& backup)
{
    // Restores only materials that are both found on the object now and present in the backup.
    for (const auto& material : ColouredMaterials(object))
        if (const auto before = backup.find(material); before != backup.end())
        {
            material->SetShader(before->second.m_Shader);
            material->SetColour(before->second.m_Color);
        }
}

void SetTransparentObjectWithChildren(engine::SceneObject& object, float alpha)
{
    for (engine::SceneObject* child : object.Children())
    {
        engine::Renderer* const renderer = child->Get<engine::Renderer>();
        // A child without a renderer or material is skipped, but its own children are still
        // visited below.
        if (const auto material = renderer ? renderer->OwnMaterial() : nullptr)
        {
            // Replaces the old colour completely: an alpha of 0.5 gives (0.5, 0.5, 0.5, 0.5).
            material->SetColour({alpha, alpha, alpha, alpha});
            material->SetShader("QS/QS_Diffuse");
        }
        SetTransparentObjectWithChildren(*child, alpha);
    }
}
}    // namespace game

// Makes models transparent. Changes only the renderers' own copies of materials.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
struct MaterialBackupForAlpha
{
    engine::Colour m_Color;
    std::string m_Shader;
};
using AlphaBackup = std::map<std::shared_ptr<engine::Material>, MaterialBackupForAlpha>;

// Sets the alpha of all materials on the object and its active descendants, except materials
// without a colour. Returns the previous state, for RestoreAlphaBlend.
AlphaBackup SetAlphaBlend(engine::SceneObject& object, float alpha);
void RestoreAlphaBlend(engine::SceneObject& object, const AlphaBackup& backup);

// Affects the object's descendants, including inactive ones, but not the object itself. The first
// material of each descendant gets a plain shader, with all four colour channels set to `alpha`.
void SetTransparentObjectWithChildren(engine::SceneObject& object, float alpha);
}    // namespace game

// Lets models be seen through. Only their renderers' own copies of the materials change.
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

// Of all that is active on the object and below it. Says how the materials were.
AlphaBackup SetAlphaBlend(engine::SceneObject& object, float alpha);
void RestoreAlphaBlend(engine::SceneObject& object, const AlphaBackup& backup);

// Below the object only, inactive ones included: each first material becomes plain, with this value
// in all four channels of its colour.
void SetTransparentObjectWithChildren(engine::SceneObject& object, float alpha);
}    // namespace game

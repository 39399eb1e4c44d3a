// The factory's older way to load models for menus. It uses full template paths and doesn't choose
// between packages; missing parts are skipped. Menus use DisplayModelLoader.
#pragma once

#include "engine/object/SceneObject.h"

#include <span>

namespace game
{
// Whether to use the display templates or those for races.
DESCRIBED_ENUM(ModelDisplayType, Detailed, Simple)
}    // namespace game

namespace game::BuiltInDisplayModels
{
// Parts in YxFactory's order; if empty, the first of each type.
engine::SceneObject* LoadDisplayVehicle(std::span<const int> partIds, ModelDisplayType type);
engine::SceneObject* LoadVehicle(int body, int spoiler, int wheel, int paint,
                                 ModelDisplayType type);
engine::SceneObject* LoadDisplayCharacter(std::span<const int> partIds, ModelDisplayType type);
// In a standing pose.
engine::SceneObject* LoadDisplayCharacter(int characterId, ModelDisplayType type);

std::shared_ptr<engine::Template> LoadVehicleBone(int boneId, ModelDisplayType type);
std::shared_ptr<engine::Template> LoadCharacterBone(int boneId, ModelDisplayType type);
}    // namespace game::BuiltInDisplayModels

// Loads display models by the full paths of their templates, and skips missing parts. The game
// doesn't use these functions: its menus call DisplayModelLoader.
#pragma once

#include "engine/object/SceneObject.h"

#include <span>

namespace game
{
// Detailed loads the templates for menus, Simple those for races.
DESCRIBED_ENUM(ModelDisplayType, Detailed, Simple)
}    // namespace game

namespace game::BuiltInDisplayModels
{
// `partIds` has the same order as in YxFactory. An empty list selects default parts.
engine::SceneObject* LoadDisplayVehicle(std::span<const int> partIds, ModelDisplayType type);
engine::SceneObject* LoadVehicle(int body, int spoiler, int wheel, int paint,
                                 ModelDisplayType type);
engine::SceneObject* LoadDisplayCharacter(std::span<const int> partIds, ModelDisplayType type);
// The driver is in a standing pose.
engine::SceneObject* LoadDisplayCharacter(int characterId, ModelDisplayType type);

std::shared_ptr<engine::Template> LoadVehicleBone(int boneId, ModelDisplayType type);
std::shared_ptr<engine::Template> LoadCharacterBone(int characterId, ModelDisplayType type);
}    // namespace game::BuiltInDisplayModels

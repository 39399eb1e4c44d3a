// The factory's older way to a model for menus. It asks for templates by their whole path and
// chooses among no packages; a part that is missing is left out. Menus use DisplayModelLoader.
#pragma once

#include "engine/object/SceneObject.h"

#include <span>

namespace game
{
// From the display templates, or from those of the race.
DESCRIBED_ENUM(ModelDisplayType, Detailed, Simple)
}    // namespace game

namespace game::BuiltInDisplayModels
{
// Parts as YxFactory takes them; without any, the first of each kind.
engine::SceneObject* LoadDisplayVehicle(std::span<const int> partIds, ModelDisplayType type);
engine::SceneObject* LoadVehicle(int body, int spoiler, int wheel, int paint,
                                 ModelDisplayType type);
engine::SceneObject* LoadDisplayCharacter(std::span<const int> partIds, ModelDisplayType type);
engine::SceneObject* LoadDisplayCharacter(int characterId, ModelDisplayType type);    // he stands

std::shared_ptr<engine::Template> LoadVehicleBone(int boneId, ModelDisplayType type);
std::shared_ptr<engine::Template> LoadCharacterBone(int boneId, ModelDisplayType type);
}    // namespace game::BuiltInDisplayModels

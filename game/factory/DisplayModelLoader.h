// Karts and drivers for menus: only their models, without anything needed for racing. The caller
// owns them. Failures return null, are logged, and leave nothing behind.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/data/tables/YxCSVCarParts.h"
#include "game/player/VehicleParts.h"

namespace game::DisplayModelLoader
{
// An unknown id gives the first part of its type, or the first driver. Paint isn't applied.
engine::SceneObject* LoadDisplayVehicle(const VehicleParts& parts, engine::SceneObject* parent);
engine::SceneObject* LoadDisplayVehicle(int body, int spoiler, int wheel, int paint,
                                        engine::SceneObject* parent);
engine::SceneObject* LoadDisplayCharacter(int characterIndex, engine::SceneObject* parent);

// The steps of the functions above.
engine::SceneObject* LoadVehicleBone(int boneIndex);
engine::SceneObject* LoadVehiclePart(eVehicleParts part, int index, engine::SceneObject* parent);
engine::SceneObject* LoadCharacterBone(int characterIndex, engine::SceneObject* parent);
}    // namespace game::DisplayModelLoader

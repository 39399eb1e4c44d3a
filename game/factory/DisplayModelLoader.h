// Karts and drivers for menus: their models alone, without anything that races. They belong to the
// caller. A failure gives none, after a line in the log, and leaves nothing behind.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/data/tables/YxCSVCarParts.h"
#include "game/player/VehicleParts.h"

namespace game::DisplayModelLoader
{
// An id without a row gives the first part of its kind, or the first driver. The paint isn't put
// on.
engine::SceneObject* LoadDisplayVehicle(const VehicleParts& parts, engine::SceneObject* parent);
engine::SceneObject* LoadDisplayVehicle(int body, int spoiler, int wheel, int paint,
                                        engine::SceneObject* parent);
engine::SceneObject* LoadDisplayCharacter(int characterIndex, engine::SceneObject* parent);

// Their steps.
engine::SceneObject* LoadVehicleBone(int boneIndex);
engine::SceneObject* LoadVehiclePart(eVehicleParts part, int index, engine::SceneObject* parent);
engine::SceneObject* LoadCharacterBone(int characterIndex, engine::SceneObject* parent);
}    // namespace game::DisplayModelLoader

// Karts and drivers for menus: only their models, without anything needed for racing. The caller
// owns them. If a driver or a kart's skeleton, body or spoiler can't be loaded, this is logged and
// the result is null; wheels that can't be loaded are skipped.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/data/tables/YxCSVCarParts.h"
#include "game/player/VehicleParts.h"

namespace game::DisplayModelLoader
{
// An unknown id selects a default part or driver. Paint isn't applied.
engine::SceneObject* LoadDisplayVehicle(const VehicleParts& parts, engine::SceneObject* parent);
engine::SceneObject* LoadDisplayVehicle(int body, int spoiler, int wheel, int paint,
                                        engine::SceneObject* parent);
engine::SceneObject* LoadDisplayCharacter(int characterIndex, engine::SceneObject* parent);

// Used by LoadDisplayVehicle and LoadDisplayCharacter.
engine::SceneObject* LoadVehicleBone(int boneIndex);
engine::SceneObject* LoadVehiclePart(eVehicleParts part, int index, engine::SceneObject* parent);
engine::SceneObject* LoadCharacterBone(int characterIndex, engine::SceneObject* parent);
}    // namespace game::DisplayModelLoader

// Creates the models of karts and drivers for menus, without the components for racing. They are
// destroyed with their parent; the caller may destroy them earlier. LoadDisplayVehicle and
// LoadDisplayCharacter log an error and return null if the driver or the kart's skeleton, body or
// spoiler can't be loaded. Wheels that can't be loaded are skipped.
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

engine::SceneObject* LoadVehicleBone(int boneIndex);
engine::SceneObject* LoadVehiclePart(eVehicleParts part, int index, engine::SceneObject* parent);
engine::SceneObject* LoadCharacterBone(int characterIndex, engine::SceneObject* parent);
}    // namespace game::DisplayModelLoader

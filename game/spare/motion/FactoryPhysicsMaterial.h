// A physics material for colliders to share.
#pragma once

#include "engine/physics/PhysicsMaterial.h"

namespace game::FactoryPhysicsMaterial
{
// A slippery material that doesn't bounce. Always returns the same object.
const std::shared_ptr<engine::PhysicsMaterial>& CreatePMaterialVehicle();
}    // namespace game::FactoryPhysicsMaterial

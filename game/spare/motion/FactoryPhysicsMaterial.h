// Physics materials shared by many colliders.
#pragma once

#include "engine/physics/PhysicsMaterial.h"

namespace game::FactoryPhysicsMaterial
{
// A slippery material that doesn't bounce. Always returns the same object.
const std::shared_ptr<engine::PhysicsMaterial>& CreatePMaterialVehicle();
}    // namespace game::FactoryPhysicsMaterial

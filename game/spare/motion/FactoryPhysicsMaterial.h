// Physics materials shared by many colliders.
#pragma once

#include "engine/physics/PhysicsMaterial.h"

namespace game::FactoryPhysicsMaterial
{
// Slides easily and doesn't bounce. Always returns the same object.
const std::shared_ptr<engine::PhysicsMaterial>& CreatePMaterialVehicle();
}    // namespace game::FactoryPhysicsMaterial

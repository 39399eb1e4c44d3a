// Surfaces that many colliders share.
#pragma once

#include "engine/physics/PhysicsMaterial.h"

namespace game::FactoryPhysicsMaterial
{
// Slides easily and doesn't bounce. Always the same one.
const std::shared_ptr<engine::PhysicsMaterial>& CreatePMaterialVehicle();
}    // namespace game::FactoryPhysicsMaterial

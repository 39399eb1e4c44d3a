/*
 * Creates the vehicle material on the first call and keeps it in a static pointer.
 */
#include "game/spare/motion/FactoryPhysicsMaterial.h"

namespace game::FactoryPhysicsMaterial
{
const std::shared_ptr<engine::PhysicsMaterial>& CreatePMaterialVehicle()
{
    static std::shared_ptr<engine::PhysicsMaterial> material;
    if (!material)
    {
        material = std::make_shared<engine::PhysicsMaterial>();
        material->SetName("Vehicle");
        material->friction = 0.1f;
        material->bounce = 0;
    }
    // Since the material is shared, changing its values affects every collider that uses it.
    return material;
}
}    // namespace game::FactoryPhysicsMaterial

/*
 * Finds a car's brake-disc nodes for a caller, by node name or by wheel number, and empties the
 * stored handles. The two lookups differ in reach: the name search covers eight discs, the index
 * search only the first four.
 */
#include "game/vehicle/YxVehicleBoneObjectContainer.h"

namespace game
{
DESCRIBE(YxVehicleBoneObjectContainer, MainRoot, KeyRoot, BodyRoot, BodyKeyRoot, Collision,
         DiscBrakeFL, DiscBrakeFR, DiscBrakeRL, DiscBrakeRR, DiscBrakeFFL, DiscBrakeFFR,
         DiscBrakeRRL, DiscBrakeRRR)

engine::SceneObject* YxVehicleBoneObjectContainer::GetWheelParent(std::string_view key) const
{
    const std::pair<std::string_view, const engine::Handle<engine::SceneObject>*> nodes[] = {
        {"DiscBrakeFL", &DiscBrakeFL},   {"DiscBrakeFR", &DiscBrakeFR},
        {"DiscBrakeRL", &DiscBrakeRL},   {"DiscBrakeRR", &DiscBrakeRR},
        {"DiscBrakeFFL", &DiscBrakeFFL}, {"DiscBrakeFFR", &DiscBrakeFFR},
        {"DiscBrakeRRL", &DiscBrakeRRL}, {"DiscBrakeRRR", &DiscBrakeRRR}};
    for (const auto& [name, node] : nodes)
        if (name == key)
            return node->Get();
    // The comparison is exact and case-sensitive, so "discBrakeFL" ends here with null.
    return nullptr;
}

engine::SceneObject* YxVehicleBoneObjectContainer::GetWheelParentByIndex(int index) const
{
    const engine::Handle<engine::SceneObject> nodes[] = {DiscBrakeFL, DiscBrakeFR, DiscBrakeRL,
                                                         DiscBrakeRR};
    // The range is checked before the array is read, so -1 or 4 gives null, while 2 gives the node
    // in DiscBrakeRL.
    return index >= 0 && index < 4 ? nodes[index].Get() : nullptr;
}

void YxVehicleBoneObjectContainer::Clear()
{
    MainRoot = KeyRoot = BodyRoot = BodyKeyRoot = Collision = nullptr;
    DiscBrakeFL = DiscBrakeFR = DiscBrakeRL = DiscBrakeRR = nullptr;
}
}    // namespace game

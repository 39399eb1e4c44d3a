// Stores the named nodes of a kart's skeleton. The component is on the skeleton's root.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxVehicleBoneObjectContainer : public engine::Component
{
    COMPONENT(YxVehicleBoneObjectContainer, engine::Component)

public:
    // Finds a brake disc by its node's name, or by index: front left, front right, rear left, rear
    // right.
    engine::SceneObject* GetWheelParent(std::string_view key) const;
    engine::SceneObject* GetWheelParentByIndex(int index) const;
    void Clear();    // doesn't clear DiscBrakeFFL to DiscBrakeRRR

    // Ordered from top to bottom in the hierarchy.
    engine::Handle<engine::SceneObject> MainRoot, KeyRoot, BodyRoot, BodyKeyRoot;

    engine::Handle<engine::SceneObject> Collision;
    engine::Handle<engine::SceneObject> DiscBrakeFL, DiscBrakeFR, DiscBrakeRL, DiscBrakeRR;

    // A second front and rear pair, for karts with more than four wheels.
    engine::Handle<engine::SceneObject> DiscBrakeFFL, DiscBrakeFFR, DiscBrakeRRL, DiscBrakeRRR;
};
}    // namespace game

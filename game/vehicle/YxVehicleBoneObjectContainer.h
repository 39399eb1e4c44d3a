// On the root of a kart's skeleton: its nodes by name.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxVehicleBoneObjectContainer : public engine::Component
{
    COMPONENT(YxVehicleBoneObjectContainer, engine::Component)

public:
    // By the node's name, or 0 to 3: front left, front right, rear left, rear right.
    engine::SceneObject* GetWheelParent(std::string_view key) const;
    engine::SceneObject* GetWheelParentByIndex(int index) const;
    void Clear();    // the second pairs of wheels stay

    // Each below the one before.
    engine::Handle<engine::SceneObject> MainRoot, KeyRoot, BodyRoot, BodyKeyRoot;

    engine::Handle<engine::SceneObject> Collision;
    engine::Handle<engine::SceneObject> DiscBrakeFL, DiscBrakeFR, DiscBrakeRL, DiscBrakeRR;

    // A second front and rear pair, for karts with more than four wheels.
    engine::Handle<engine::SceneObject> DiscBrakeFFL, DiscBrakeFFR, DiscBrakeRRL, DiscBrakeRRR;
};
}    // namespace game

// On the root of a body: the nodes that other parts and effects are hung onto.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxVehicleItemObjectContainer : public engine::Component
{
    COMPONENT(YxVehicleItemObjectContainer, engine::Component)

public:
    // The key contains a code; the first that fits counts, in the order in which the codes stand
    // here. So the names of all brake discs lead to a wheel of their side.
    engine::SceneObject* GetWheelPositionObj(std::string_view key) const;    // FL FR RL RR
    engine::SceneObject* GetMufflerParent(std::string_view key) const;       // R1 Z1 L1
    engine::SceneObject* GetSuspensionParent(std::string_view key) const;    // FLU FRU RLU RRU
    engine::SceneObject* GetSuspensionBaseLinkParent(std::string_view key) const;    // FLT FRT ...

    // 0 to 3, in the same order.
    engine::SceneObject* GetWheelPositionObjByIndex(int index) const;

    void Clear();    // all but the cockpit

    engine::Handle<engine::SceneObject> HandleRoot, ChairRoot, SpoilerRoot;
    engine::Handle<engine::SceneObject> WFL, WFR, WRL, WRR;                 // wheels
    engine::Handle<engine::SceneObject> MufflerR1, MufflerZ1, MufflerL1;    // right, middle, left
    engine::Handle<engine::SceneObject> SuspensionFLU, SuspensionFRU, SuspensionRLU, SuspensionRRU;
    engine::Handle<engine::SceneObject> SuspensionFLT, SuspensionFRT, SuspensionRLT, SuspensionRRT;
    engine::Handle<engine::SceneObject> Cockpit;
};
}    // namespace game

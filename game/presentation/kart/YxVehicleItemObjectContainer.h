// Lists the objects that other parts and effects are attached to. Sits on the root of a car's body.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxVehicleItemObjectContainer : public engine::Component
{
    COMPONENT(YxVehicleItemObjectContainer, engine::Component)

public:
    // Each function looks for a code in `key`, and returns the code's object or null. For example,
    // "DiscBrakeFFL" contains the code "FL".
    //
    //     wheels         FL, FR, RL, RR
    //     mufflers       R1, Z1, L1
    //     suspensions    FLU, FRU, RLU, RRU
    //     base links     FLT, FRT, RLT, RRT
    engine::SceneObject* GetWheelPositionObj(std::string_view key) const;
    engine::SceneObject* GetMufflerParent(std::string_view key) const;
    engine::SceneObject* GetSuspensionParent(std::string_view key) const;
    engine::SceneObject* GetSuspensionBaseLinkParent(std::string_view key) const;

    // Indices 0 to 3 are the wheels FL, FR, RL and RR.
    engine::SceneObject* GetWheelPositionObjByIndex(int index) const;

    void Clear();    // clears all fields except Cockpit

    engine::Handle<engine::SceneObject> HandleRoot, ChairRoot, SpoilerRoot;
    engine::Handle<engine::SceneObject> WFL, WFR, WRL, WRR;                 // wheels
    engine::Handle<engine::SceneObject> MufflerR1, MufflerZ1, MufflerL1;    // right, middle, left
    engine::Handle<engine::SceneObject> SuspensionFLU, SuspensionFRU, SuspensionRLU, SuspensionRRU;
    engine::Handle<engine::SceneObject> SuspensionFLT, SuspensionFRT, SuspensionRLT, SuspensionRRT;
    engine::Handle<engine::SceneObject> Cockpit;
};
}    // namespace game

// Attaches parts to the nodes of a kart's skeleton. Skips parts that are missing or have no node.
#pragma once

#include "engine/object/Template.h"

namespace game
{
class VehicleVisuals;
class YxVehicleBoneObjectContainer;
class YxVehicleItemObjectContainer;

class VehicleAssembly
{
public:
    using Part = std::shared_ptr<engine::Template>;

    explicit VehicleAssembly(engine::SceneObject& bone);

    // The body's YxVehicleItemObjectContainer determines where spoiler and wheels go. Without one,
    // their nodes are found by name.
    void AddBody(const Part& body);
    void ForgetBodyContainer() { m_BodyNodes = nullptr; }
    void AddSpoiler(const Part& spoiler);
    void AddWheels(const Part& wheel, const glm::vec3& scale, bool defersTyreRemoval);

    // Disable the effects that are included in the models of the parts. Call SwitchOffBodyEffects
    // before AddSpoiler, so that the spoiler keeps its effects.
    void SwitchOffBodyEffects() const;
    void SwitchOffWheelEffects() const;

    // Animates the spoiler and, if `animatesBody` is true, the body.
    void AddPartAnimators(bool animatesBody) const;

    // Call these only after the car component has been added to the skeleton.
    VehicleVisuals& AddVisuals() const;
    void AddEffects(VehicleVisuals& visuals) const;    // for body and exhausts

private:
    void AddExhausts(VehicleVisuals& visuals) const;

    engine::SceneObject& m_Bone;
    const YxVehicleBoneObjectContainer* m_BoneNodes;
    engine::SceneObject* m_Body = nullptr;
    // The painted object of m_Body. Spoilers have painted objects, too, but they aren't stored
    // here.
    engine::SceneObject* m_Bodywork = nullptr;
    engine::SceneObject* m_Spoiler = nullptr;
    YxVehicleItemObjectContainer* m_BodyNodes = nullptr;
    std::vector<engine::SceneObject*> m_Discs;    // brake discs that have a wheel
};
}    // namespace game

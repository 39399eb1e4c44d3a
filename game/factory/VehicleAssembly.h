// One kart while its parts are hung onto its skeleton. A part that is missing, or whose node is, is
// left out.
#pragma once

#include "engine/object/Template.h"

namespace game
{
class VehiclePicture;
class YxVehicleBoneObjectContainer;
class YxVehicleItemObjectContainer;

class VehicleAssembly
{
public:
    using Part = std::shared_ptr<engine::Template>;

    explicit VehicleAssembly(engine::SceneObject& bone);

    // Spoiler and wheels go where the body's container says; without one, to the nodes of their
    // names.
    void AddBody(const Part& body);
    void ForgetBodyContainer() { m_BodyNodes = nullptr; }
    void AddSpoiler(const Part& spoiler);
    void AddWheels(const Part& wheel, const glm::vec3& scale, bool dropsSpareTyresLater);

    // The effects that came with the parts. Call the first before the spoiler is on: it keeps its
    // own.
    void SwitchOffBodyEffects() const;
    void SwitchOffWheelEffects() const;

    // Of a kart on display only the spoiler moves.
    void AddPartAnimators(bool isPlayModel) const;

    // Once the car itself is on the skeleton.
    VehiclePicture& AddPicture() const;
    void AddEffects(VehiclePicture& picture) const;    // of body and exhausts

private:
    void AddExhausts(VehiclePicture& picture) const;

    engine::SceneObject& m_Bone;
    const YxVehicleBoneObjectContainer* m_BoneNodes;
    engine::SceneObject* m_Body = nullptr;
    engine::SceneObject* m_Bodywork = nullptr;    // the body's own: a spoiler has some, too
    engine::SceneObject* m_Spoiler = nullptr;
    YxVehicleItemObjectContainer* m_BodyNodes = nullptr;
    std::vector<engine::SceneObject*> m_Discs;    // that have a wheel
};
}    // namespace game

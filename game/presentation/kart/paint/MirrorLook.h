// Turns a kart that reflects an attack into a mirror for a moment.
#pragma once

#include "engine/render/Material.h"
#include "engine/routine/Routine.h"

namespace game
{
class VehicleVisuals;

class MirrorLook
{
public:
    explicit MirrorLook(VehicleVisuals& visuals) : m_Visuals(visuals) {}

    void LoadMaterial();
    void StartReflectShader();       // starts again if the kart is already a mirror
    void ReChangeReflectShader();    // restores the paint at once

private:
    struct MirroredMaterial
    {
        std::shared_ptr<engine::Material> current;
        std::shared_ptr<engine::Material> origin;    // a copy of the material before the change
    };

    engine::Routine Show();
    engine::Routine Blend(bool toMirror, float seconds);
    void SwitchActingEffect(bool isOn) const;

    VehicleVisuals& m_Visuals;
    std::shared_ptr<engine::Material> m_TestReflectMat;
    std::vector<MirroredMaterial> m_MirroredMaterials;    // filled while the kart is a mirror
    engine::RoutineHandle m_MirrorRoutine;
};
}    // namespace game

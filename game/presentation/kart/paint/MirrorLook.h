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
    explicit MirrorLook(VehicleVisuals& picture) : m_Picture(picture) {}

    void LoadMaterial();
    void StartReflectShader();       // starts again if the kart is a mirror already
    void ReChangeReflectShader();    // restores the paint at once

private:
    struct Bodywork
    {
        std::shared_ptr<engine::Material> worn;
        std::shared_ptr<engine::Material> origin;    // a copy from before the change
    };

    engine::Routine Show();
    engine::Routine Blend(bool toMirror, float seconds);
    void ShowActing(bool isOn) const;

    VehicleVisuals& m_Picture;
    std::shared_ptr<engine::Material> m_TestReflectMat;
    std::vector<Bodywork> m_Bodywork;    // filled while the kart is a mirror
    engine::RoutineHandle m_Show;
};
}    // namespace game

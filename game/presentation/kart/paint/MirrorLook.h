// A kart that throws an attack back turns into a mirror for a moment.
#pragma once

#include "engine/render/Material.h"
#include "engine/routine/Routine.h"

namespace game
{
class VehiclePicture;

class MirrorLook
{
public:
    explicit MirrorLook(VehiclePicture& picture) : m_Picture(picture) {}

    void LoadMaterial();
    void StartReflectShader();       // from the paint, also if it is a mirror already
    void ReChangeReflectShader();    // back to the paint at once

private:
    struct Bodywork
    {
        std::shared_ptr<engine::Material> worn;
        std::shared_ptr<engine::Material> origin;    // a copy of how it was
    };

    engine::Routine Show();
    engine::Routine Blend(bool toMirror, float seconds);
    void ShowActing(bool isOn) const;

    VehiclePicture& m_Picture;
    std::shared_ptr<engine::Material> m_TestReflectMat;
    std::vector<Bodywork> m_Bodywork;    // while it isn't as it was
    engine::RoutineHandle m_Show;
};
}    // namespace game

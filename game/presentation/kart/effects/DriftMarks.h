// What a drifting car leaves on the road: skid marks and, from drift level 1 on, ribbons of light.
#pragma once

#include "game/presentation/kart/effects/YxDriftEffect.h"
#include "game/presentation/kart/effects/YxSkidMark.h"

#include <array>

namespace game
{
class YxVehicleBase;

class DriftMarks
{
public:
    void Create();
    void Destroy();

    void LeaveMarks(const YxVehicleBase& car);    // call each frame, after the wheels have moved
    void End();                                   // ends the current marks and removes the ribbons

private:
    static bool IsSliding(const YxVehicleBase& car);
    static void PlaySkid(const YxVehicleBase& car);

    engine::Handle<YxSkidMark> m_SkidMark;
    std::array<engine::Handle<YxDriftEffect>, 2> m_DriftEffects;    // left and right

    glm::vec3 m_LastMarkPosition{0};
    std::array<int, 2> m_LastSkidmark{YxSkidMark::NewMark, YxSkidMark::NewMark};
};
}    // namespace game

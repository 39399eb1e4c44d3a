// What the followed car is in the midst of, as far as the camera looks at it differently; and the
// vibration that comes with each state.
#pragma once

#include "game/context/RaceCamera.h"
#include "game/presentation/camera/CameraTopic.h"

#include <array>
#include <vector>

namespace game
{
class CameraStates : public CameraTopic
{
    GROUP(CameraStates)

public:
    using CameraTopic::CameraTopic;

    void SetVehicleState(eVehicleState state);
    void ReleaseVehicleState(eVehicleState state);    // END leaves nothing but NORMAL
    bool IsContainsVehicleState(eVehicleState state) const;

    void SetCameraOption();    // reads the vibrations from their table
    void Vibration(eVehicleState state);
    void StopVibration();

    glm::vec3 m_vVibrationAddPosition{0};    // metres by which the camera looks beside its target

private:
    struct CameraOption
    {
        glm::vec3 least{0};
        glm::vec3 most{0};
        float duration = 0;    // seconds; 0 lasts as long as the state
        float rate = 0;        // seconds of one swing; 0 is none
    };
    const CameraOption& OptionOf(eVehicleState state) const
    {
        return m_dicCameraOption[static_cast<size_t>(state)];
    }
    engine::Routine Vibrate(CameraOption option);

    std::vector<eVehicleState> m_vehicleStateList;
    std::array<CameraOption, static_cast<size_t>(eVehicleState::END) + 1> m_dicCameraOption;
};
}    // namespace game

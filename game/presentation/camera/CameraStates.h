// What the followed car is in the midst of, as far as the camera looks at it differently; and the
// vibration that comes with each state.
#pragma once

#include "game/presentation/camera/CameraOption.h"
#include "game/presentation/camera/CameraTopic.h"

#include <map>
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

    // Reads the options of all states, if the race uses any. Without `bRefresh` it begins at
    // NORMAL.
    void SetCameraOption(bool bRefresh);
    CameraOption* GetCameraOption(eVehicleState state);    // none unless they were read

    void Vibration(eVehicleState state);    // as its option has it
    // Swings of `rate` seconds toward offsets drawn between two. A duration of 0 has no end.
    void Vibration(float rate, float duration, const glm::vec3& least, const glm::vec3& most);
    void StopVibration();

    // Metres by which the camera looks beside its target when the race is over; the chase is calm.
    glm::vec3 m_vVibrationAddPosition{0};

private:
    void Leave(eVehicleState state);
    void LeaveAll();
    engine::Routine Vibrate(float rate, float duration, glm::vec3 least, glm::vec3 most);

    std::vector<eVehicleState> m_vehicleStateList;
    bool m_bUseCameraOption = false;
    std::map<eVehicleState, CameraOption> m_dicCameraOption;
};
}    // namespace game

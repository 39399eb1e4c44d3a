// The states of the followed car that change how the camera films it, and the vibration of each
// state.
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
    void ReleaseVehicleState(eVehicleState state);    // END replaces all states with NORMAL
    bool IsContainsVehicleState(eVehicleState state) const;

    // If the race uses camera options, reads them for all states, and resets the state to NORMAL
    // unless `bRefresh` is set.
    void SetCameraOption(bool bRefresh);
    CameraOption* GetCameraOption(eVehicleState state);    // null unless the options were read

    void Vibration(eVehicleState state);    // vibrates as set in the state's option
    // Swings toward random offsets between `min` and `max`, each for `rate` seconds. If
    // `duration` is 0, the vibration never ends.
    void Vibration(float rate, float duration, const glm::vec3& min, const glm::vec3& max);
    void StopVibration();

    // Metres by which a vibration moves the point that the camera looks at. Not visible in races,
    // because only SetCameraPosWhenRaceOver uses this, and nothing calls that function.
    glm::vec3 m_vVibrationAddPosition{0};

private:
    void Leave(eVehicleState state);
    void LeaveAll();
    engine::Routine Vibrate(float rate, float duration, glm::vec3 min, glm::vec3 max);

    std::vector<eVehicleState> m_vehicleStateList;
    bool m_bUseCameraOption = false;
    std::map<eVehicleState, CameraOption> m_dicCameraOption;
};
}    // namespace game

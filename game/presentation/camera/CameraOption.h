// The camera's settings for one state of the car, from the table c_VehicleCameraOption, and the
// timing of the change to that state. So far, none of them has a visible effect in races.
#pragma once

#include "game/context/RaceCamera.h"

#include <array>

namespace game
{
DESCRIBED_ENUM(C_VEHICLECAMERAOPTION, i_Index, s_VehicleState, f_PositionMinX, f_PositionMinY,
               f_PositionMinZ, f_PositionMaxX, f_PositionMaxY, f_PositionMaxZ, f_MoveSensitivityX,
               f_MoveSensitivityY, f_MoveSensitivityZ, f_AngleX, f_AngleY, f_AngleZ, f_AngleMaxX,
               f_AngleMaxY, f_AngleMaxZ, f_TransformDuration, f_TransformDelay, f_VibrationMinX,
               f_VibrationMinY, f_VibrationMinZ, f_VibrationMaxX, f_VibrationMaxY, f_VibrationMaxZ,
               f_VibrationDuration, f_VibrationRate, END)

class CameraOption
{
public:
    explicit CameraOption(eVehicleState state) { SetOptionValue(state); }

    // Loads the state's table row, which depends on the player's choice of controls.
    void SetOptionValue(eVehicleState state);
    float GetOptionValue(C_VEHICLECAMERAOPTION column) const;    // 0 if the cell isn't a number
    bool VibratesWithoutEnd() const;

    void Start();    // call this when the car enters the state
    void UpdateElapsedTime();
    void ResetElapsedTime() { fElapsedTime = 0; }
    bool IsPossibleTransform();        // true once the state's delay is over
    float GetTransformRate() const;    // rises from 0 to 1 while the camera changes

private:
    std::array<float, static_cast<size_t>(C_VEHICLECAMERAOPTION::END) + 1> dicOptionValue{};
    bool bPossibleTransform = false;
    float fTransformStartTime = 0;
    float fElapsedTime = 0;
};
}    // namespace game

// The race camera's field of view, which widens with speed, in drifts and in boosts, and its
// distance in boosts.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace game
{
enum class eBoostType : int32_t;

class CameraZoom : public CameraTopic
{
    GROUP(CameraZoom)

public:
    using CameraTopic::CameraTopic;

    void BeginStep(float seconds);
    // Brings the field of view closer to its target. Call this after BeginStep.
    void SetCameraFov(float seconds);
    void HoldCameraFOV(float degrees);
    // Resets the field of view to its value at low speed. If `smoothly` is set, the drawn field of
    // view changes gradually.
    void Reset(bool smoothly);
    float DrawnFieldOfView(float stepFraction) const;

    // Returns the largest camera distance among the active boosts, as a negative number.
    float GetCameraDistanceForBooster() const;
    // Returns how many seconds the camera takes to change its field of view or distance during a
    // boost.
    float GetBoostCameraActionDuration(float current, float target) const;

    int GetBoostTier() const;    // 1 in a rush, 1 to 3 in gauge and item boosts, otherwise 0

    void Start3rdBoostCameraAction();    // changes the view in two steps

private:
    float GetTargetCameraFOV();
    float GetCameraFOVForNormalDrive() const;
    float GetCameraActionDuration(float current, float target) const;
    float FieldOfViewFor(eBoostType boost) const;
    float DistanceFor(eBoostType boost) const;
    engine::Routine ZoomInAndOut();

    float m_PrevFOV = 60;
    float m_ExtraFOV = 0;        // degrees by which the drawn view is still wider than m_PrevFOV
    float m_LastStepFOV = 60;    // the field of view drawn one physics step earlier
    // The field of view to reach during boosts, without the part added in a drift.
    float final_booster_fov = 0;

    // Camera settings during the strongest boost. ZoomInAndOut first sets them to the table's
    // ZoomIn values, and later to its ZoomOut values.
    float boost3_fov = 0;
    float boost3_distance = 0;
    float boost3_duration = 0;
};
}    // namespace game

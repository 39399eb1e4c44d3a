// The camera's field of view: wider with speed, in drifts and in boosts. And how boosts change the
// distance.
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
    void SetCameraFov(float seconds);    // after it, in the steps in which the view may change
    void HoldCameraFOV(float degrees);
    // To the view of a slow car. Gently, the picture takes a moment to follow.
    void Reset(bool gently);
    float Drawn(float shareOfStep) const;

    // The farthest of the running boosts; negative, as all distances.
    float GetCameraDistanceForBooster() const;
    // Seconds that a change of view or distance takes in a boost.
    float GetBoostCameraActionDuration(float current, float target) const;

    int GetBoostTier() const;    // 1 to 3 in boosts of the gauge and of items, else 0

    void Start3rdBoostCameraAction();    // comes near, then backs off

private:
    float GetTargetCameraFOV();
    float GetCameraFOVForNormalDrive() const;
    float GetCameraActionDuration(float current, float target) const;
    float FieldOfViewIn(eBoostType boost) const;
    float DistanceIn(eBoostType boost) const;
    engine::Routine ZoomInAndOut();

    float m_PrevFOV = 60;
    float m_Surplus = 0;            // degrees by which the picture is still wider than that
    float m_FOVBefore = 60;         // of the picture, a physics step earlier
    float final_booster_fov = 0;    // the widest of the present boost

    // What the strongest boost asks for now.
    float boost3_fov = 0;
    float boost3_distance = 0;
    float boost3_duration = 0;
};
}    // namespace game

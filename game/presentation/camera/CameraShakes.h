// Shakes the view after hits and bumps, in some trigger volumes and during the strongest boost: the
// camera looks past its target, but its path stays the same.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace game
{
class CameraShakes : public CameraTopic
{
    GROUP(CameraShakes)

public:
    using CameraTopic::CameraTopic;

    // Swings the view in the direction of `offset` for at most `seconds`, or m_MaxShakeTime if
    // `seconds` is 0.
    void Shake(float strength, const glm::vec3& offset, float seconds);
    void ShakeAfter(float delay, float strength, const glm::vec3& offset);
    void StopShake();

    // Shakes for `seconds`, but only during the strongest boost, GAUGE_3.
    void ShakeNew(float strength, float seconds);
    void StopShakeNew();
    void ShakeNewTrigger(float power, bool active);    // shakes until called with `active` false
    // If `active` is set, shakes the view until the strongest boost ends, more weakly after a
    // moment. Otherwise, stops this shaking.
    void ActiveShakeBoost3(bool active);

    glm::vec3 m_TargetAddPosition{0};    // metres by which the camera looks past its target

private:
    engine::Routine Swing(glm::vec3 direction, float seconds);
    engine::Routine Wait(float delay, float strength, glm::vec3 offset);
    engine::Routine TrembleForSeconds(float strength, float seconds);
    engine::Routine TrembleInZone(float power);
    engine::Routine TrembleInBoost();

    engine::RoutineHandle CameraShake_New;

    // The spring that moves the view in Shake.
    float m_SpringK = 2000;
    float m_DampingK = 7;
    float m_SpringVelocity = 250;
    float m_SpringPostionStart = 0;
    float m_SpringPositionTarget = 0;
    float m_MaxShakeTime = 2.5f;    // seconds; the default duration of Shake
};
}    // namespace game

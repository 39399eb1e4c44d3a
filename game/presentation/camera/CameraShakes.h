// Hits, bumps and the strongest boost shake the picture: the camera looks beside its target while
// it keeps its own way.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace game
{
class CameraShakes : public CameraTopic
{
    GROUP(CameraShakes)

public:
    using CameraTopic::CameraTopic;

    // One swing along an offset that dies away, at the latest after some seconds: 0 are the usual.
    void Shake(float strength, const glm::vec3& offset, float seconds);
    void ShakeAfter(float delay, float strength, const glm::vec3& offset);
    void StopShake();

    void ShakeNew(float strength, float seconds);    // ends early with the strongest boost
    void StopShakeNew();
    void ShakeNewTrigger(float power, bool active);    // as long as the car is in a volume
    void ActiveShakeBoost3(bool active);    // while the boost lasts, weaker after a moment

    glm::vec3 m_TargetAddPosition{0};    // metres

private:
    engine::Routine Swing(glm::vec3 direction, float seconds);
    engine::Routine Wait(float delay, float strength, glm::vec3 offset);
    engine::Routine TrembleWithGauge(float strength, float seconds);
    engine::Routine TrembleInVolume(float power);
    engine::Routine TrembleInBoost();

    engine::RoutineHandle CameraShake_New;

    // Of the spring that swings.
    float m_SpringK = 2000;
    float m_DampingK = 7;
    float m_SpringVelocity = 250;
    float m_SpringPostionStart = 0;
    float m_SpringPositionTarget = 0;
    float m_MaxShakeTime = 2.5f;
};
}    // namespace game

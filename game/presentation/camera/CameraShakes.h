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

    // One swing that dies away, in a direction drawn between two.
    void Shake(float strength, const glm::vec3& least, const glm::vec3& most);
    void ShakeAfter(float seconds, float strength, const glm::vec3& least, const glm::vec3& most);
    void StopShake();

    void ShakeNewTrigger(float power, bool active);    // as long as the car is in a volume
    void ActiveShakeBoost3(bool active);    // while the boost lasts, weaker after a moment

    glm::vec3 m_TargetAddPosition{0};    // metres

private:
    engine::Routine Swing(glm::vec3 direction);
    engine::Routine Wait(float seconds, float strength, glm::vec3 direction);
    engine::Routine TrembleInVolume(float power);
    engine::Routine TrembleInBoost();

    // Of the spring that swings.
    float m_SpringK = 2000;
    float m_DampingK = 7;
    float m_SpringVelocity = 250;
    float m_MaxShakeTime = 2.5f;
};
}    // namespace game

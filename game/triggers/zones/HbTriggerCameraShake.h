// A strip that jolts the camera once when the player drives over it.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbTriggerCameraShake : public engine::Component
{
    COMPONENT(HbTriggerCameraShake, engine::Component)

protected:
    void OnTriggerEnter(engine::Collider& other) override;

private:
    glm::vec3 m_ShakeDir{0, 1, 0};
    float m_ShakeStr = 2;
};
}    // namespace game

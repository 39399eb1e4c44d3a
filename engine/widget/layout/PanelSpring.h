// Eases a panel's content toward a position while its window stands still, on unscaled time. It is
// enabled while it runs.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class PanelSpring : public Component
{
    COMPONENT(PanelSpring, Component)

public:
    // Toward a local position of the panel's object, in place of the run before.
    static PanelSpring& Begin(SceneObject& panel, const glm::vec3& target, float strength);
    static bool IsRunningOn(const SceneObject& panel);
    static void StopOn(const SceneObject& panel);

    const glm::vec3& Target() const { return m_Target; }

protected:
    void Frame(float seconds) override;

private:
    glm::vec3 m_Target{0};
    float m_Strength = 10;
};
}    // namespace engine

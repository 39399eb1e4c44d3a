// Eases a panel's content towards a position while its window stays in place, in unscaled time.
// Enabled while it runs.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class PanelSpring : public Component
{
    COMPONENT(PanelSpring, Component)

public:
    // Starts towards a local position of the panel's object, replacing any current run.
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

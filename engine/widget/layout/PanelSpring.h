// Eases a panel's content towards a position, in unscaled time, while the panel's window stays in
// place. The component is enabled as long as it moves the content.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class PanelSpring : public Component
{
    COMPONENT(PanelSpring, Component)

public:
    // Starts moving the panel's object to a local position. Replaces any earlier target.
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

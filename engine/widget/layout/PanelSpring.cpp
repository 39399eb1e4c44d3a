/*
 * Moves a panel's object by a fraction of the remaining way in each frame until it is close to the
 * target, then disables itself. Begin reuses a spring that the panel already has. The enabled
 * state is what IsRunningOn reports and what StopOn ends.
 */
#include "engine/widget/layout/PanelSpring.h"

#include "engine/object/World.h"
#include "engine/widget/layout/ScrollView.h"

namespace engine
{
DESCRIBE(PanelSpring, m_Target, m_Strength)

PanelSpring& PanelSpring::Begin(SceneObject& panel, const glm::vec3& target, float strength)
{
    PanelSpring& spring =
        panel.Get<PanelSpring>() ? *panel.Get<PanelSpring>() : panel.Add<PanelSpring>();
    spring.m_Target = target;
    spring.m_Strength = strength;
    spring.SetEnabled(true);
    // Keeps the view's MoveByMomentum running, so that it notices the end of the spring and calls
    // Stopped.
    if (ScrollView* view = panel.Get<ScrollView>())
        view->m_IsMoving = true;
    return spring;
}

bool PanelSpring::IsRunningOn(const SceneObject& panel)
{
    const PanelSpring* const spring = panel.Get<PanelSpring>();
    return spring && spring->IsEnabled();
}

void PanelSpring::StopOn(const SceneObject& panel)
{
    if (PanelSpring* spring = panel.Get<PanelSpring>())
        spring->SetEnabled(false);
}

void PanelSpring::Frame(float seconds)
{
    const glm::vec2 from = Object().LocalPosition();
    // The exponential makes the movement independent of the frame rate: at strength 10, 0.1 s
    // leaves about 37% of the way, whether in one frame or in six. At a frame time of 0 the
    // fraction is 1, and standing still then doesn't count as arrival.
    const float remainingFraction = std::exp(-m_Strength * World::Get().Time().UnscaledFrameTime());
    const glm::vec2 left = (glm::vec2(m_Target) - from) * remainingFraction;
    glm::vec2 to = glm::vec2(m_Target) - left;
    // Also jumps to the target if the panel no longer moves: far down a long list, floats are too
    // coarse for the last small steps.
    if (glm::dot(left, left) < 0.01f || (to == from && remainingFraction < 1))
    {
        to = m_Target;
        SetEnabled(false);
    }
    Object().SetLocalPosition({to, Object().LocalPosition().z});
    if (Panel* panel = Get<Panel>())
        panel->SetClipOffset(panel->ClipOffset() - (to - from));
    if (ScrollView* view = Get<ScrollView>())
        view->UpdateCurrentPosition();
}
}    // namespace engine

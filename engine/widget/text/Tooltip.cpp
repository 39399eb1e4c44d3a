/*
 * Sizes the tooltip around its text and places it near the last touch. The order matters: the
 * label's new text determines the background's size, and the larger of the two sizes decides how
 * far the corner must move to stay on the screen.
 */
#include "engine/widget/text/Tooltip.h"

#include "engine/render/Screen.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(Tooltip, m_Camera, m_Label, m_Background)

static Handle<Tooltip> s_Instance;

Tooltip* Tooltip::Instance()
{
    return s_Instance.Get();
}

void Tooltip::OnCreate()
{
    s_Instance = this;
}

void Tooltip::SetText(const std::string& text, const glm::vec2& offset)
{
    if (!m_Label || text.empty())
        return;
    m_Label->SetText(text);
    glm::vec2 size = m_Label->PrintedSize() * glm::vec2(m_Label->Object().LocalScale());
    if (m_Background)
    {
        FitBackground();
        size = glm::max(size, m_Background->Size());
    }
    PlaceAtTouch(size, offset);
}

void Tooltip::FitBackground()
{
    const SceneObject& label = m_Label->Object();
    // The label's distance from the tooltip's origin serves as the margin on both sides. A label
    // at (10, -8) that prints 100 by 20 at scale 1 gets a background of 120 by 36.
    const glm::vec2 margin = glm::abs(glm::vec2(label.LocalPosition()));
    m_Background->SetSize(
        glm::round(m_Label->PrintedSize() * glm::vec2(label.LocalScale()) + 2.0f * margin));
}

void Tooltip::PlaceAtTouch(const glm::vec2& size, const glm::vec2& offset)
{
    if (const InterfaceCamera* camera = InterfaceCamera::Showing(Object()); camera && !m_Camera)
        m_Camera = camera->GetCamera();
    const glm::vec2 screen(Screen::Width(), Screen::Height());
    const float parentScale = Object().Parent() ? Object().Parent()->WorldScale().y : 1;
    // HalfHeight covers half the screen. With 720 pixels, a half height of 1 and a parent scale of
    // 1/360, a unit is one pixel.
    const float pixelsPerUnit = m_Camera ? screen.y / 2 * parentScale / m_Camera->HalfHeight() : 1;
    glm::vec2 corner = glm::clamp(TouchRouter::Get().LastTouchPosition() + offset * pixelsPerUnit,
                                  glm::vec2(0), screen);
    corner.x = std::min(corner.x, screen.x - size.x * pixelsPerUnit);
    // The corner is the upper left one and y is up, so the tooltip extends down from it and has to
    // be raised at the lower edge.
    corner.y = std::max(corner.y, size.y * pixelsPerUnit);

    glm::vec2 localPosition = corner - screen / 2.0f;
    if (m_Camera)
    {
        Object().SetPosition(m_Camera->ScreenToWorld({corner, 0}));
        // Rounded after the conversion to local space, so that the tooltip sits on whole units of
        // its parent.
        localPosition = {std::nearbyint(Object().LocalPosition().x),
                         std::nearbyint(Object().LocalPosition().y)};
    }
    Object().SetLocalPosition({localPosition, 0});
}
}    // namespace engine

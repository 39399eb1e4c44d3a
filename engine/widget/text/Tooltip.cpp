#include "engine/widget/text/Tooltip.h"

#include "engine/render/Screen.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(Tooltip, m_Camera, m_Label, m_Background, m_AppearSpeed)

static Handle<Tooltip> s_Instance;

Tooltip* Tooltip::Instance()
{
    return s_Instance.Get();
}

void Tooltip::Show(const std::string& text)
{
    if (s_Instance)
        s_Instance->SetText(text);
}

void Tooltip::OnCreate()
{
    s_Instance = this;
}

void Tooltip::OnStart()
{
    ShowAlpha(0);
}

void Tooltip::Frame(float seconds)
{
    if (m_TooltipObject.Id() != 0 && !(m_TooltipObject && m_TooltipObject->IsActiveInTree()))
        SetText({});
    const float step = m_AppearSpeed * World::Get().Time().UnscaledFrameTime();
    if (m_Alpha != m_TargetAlpha)
        ShowAlpha(MoveTowards(m_Alpha, m_TargetAlpha, step));
}

void Tooltip::ShowAlpha(float alpha)
{
    m_Alpha = alpha;
    if (Anchored* whole = Anchored::Of(Object()))
        whole->SetAlpha(alpha);
    else
        for (Widget* widget : Object().GetAllInSubtree<Widget>())
            widget->SetAlpha(alpha);
}

void Tooltip::SetText(const std::string& text)
{
    const bool isShown = m_Label && !text.empty();
    m_TargetAlpha = isShown ? 1 : 0;
    m_TooltipObject = isShown ? TouchRouter::Get().Selected() : nullptr;
    if (!isShown)
        return;
    m_Label->SetText(text);
    glm::vec2 size = m_Label->PrintedSize() * glm::vec2(m_Label->Object().LocalScale());
    if (m_Background)    // with the margin that the label has at its upper left
    {
        size += 2.0f * glm::abs(glm::vec2(m_Label->Object().LocalPosition()));
        m_Background->SetSize(glm::round(size));
    }
    PlaceAtTouch(size);
}

void Tooltip::PlaceAtTouch(const glm::vec2& size, const glm::vec2& offset)
{
    if (const InterfaceCamera* camera = InterfaceCamera::Showing(Object()); camera && !m_Camera)
        m_Camera = camera->GetCamera();
    const glm::vec2 screen(Screen::Width(), Screen::Height());
    const float parentScale = Object().Parent() ? Object().Parent()->WorldScale().y : 1;
    const float pixelsAUnit = m_Camera ? screen.y / 2 * parentScale / m_Camera->HalfHeight() : 1;
    glm::vec2 corner = glm::clamp(TouchRouter::Get().LastTouchPosition() + offset * pixelsAUnit,
                                  glm::vec2(0), screen);
    corner.x = std::min(corner.x, screen.x - size.x * pixelsAUnit);
    corner.y = std::max(corner.y, size.y * pixelsAUnit);

    glm::vec2 place = corner - screen / 2.0f;
    if (m_Camera)
    {
        Object().SetPosition(m_Camera->ScreenToWorld({corner, 0}));
        place = {std::nearbyint(Object().LocalPosition().x),
                 std::nearbyint(Object().LocalPosition().y)};
    }
    Object().SetLocalPosition({place, 0});
}
}    // namespace engine

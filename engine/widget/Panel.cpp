/*
 * Keeps a panel's window apart from its object's position, so that content can scroll behind a
 * fixed window. In the parent's space, the window's middle is position + m_ClipCentre +
 * m_ClipOffset.
 */
#include "engine/widget/Panel.h"

#include "engine/widget/Widget.h"

namespace engine
{
DESCRIBE(Panel, m_Depth, m_Alpha, m_Clipping, m_ClipCentre, m_ClipSize, m_ClipOffset,
         m_ClipSoftness)

int Panel::InitialDepth()
{
    if (m_InitialDepth == NoInitialDepth)
        m_InitialDepth = m_Depth;
    return m_InitialDepth;
}

void Panel::SetClipRegion(const glm::vec2& centre, const glm::vec2& size)
{
    m_ClipCentre = centre;
    m_ClipSize = size;
}

void Panel::Scroll(const glm::vec2& by)
{
    if (by == glm::vec2(0))
        return;
    Object().SetLocalPosition(Object().LocalPosition() + glm::vec3(by, 0));
    // Cancels the move for the window: scrolling by 30 takes the position from 0 to 30 and the
    // offset from 0 to -30.
    m_ClipOffset -= by;
}

Rect Panel::LocalRect() const
{
    if (HasWindow())
        return RectAround(m_ClipCentre + m_ClipOffset, m_ClipSize);
    const Widget* const widget = Get<Widget>();
    return widget ? widget->LocalRect() : ParentRect(Object());
}

Rect Panel::RectInParent() const
{
    return RectAround(glm::vec2(Object().LocalPosition()) + m_ClipCentre + m_ClipOffset,
                      m_ClipSize);
}

void Panel::PlaceAt(const Rect& rectInParent)
{
    // Solves RectInParent for the centre, so position and scroll offset stay as they are.
    SetClipRegion(CentreOf(rectInParent) - glm::vec2(Object().LocalPosition()) - m_ClipOffset,
                  SizeOf(rectInParent));
}
}    // namespace engine

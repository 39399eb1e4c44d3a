/*
 * Derives a widget's rectangle from its size and pivot, and builds its triangles only when they
 * are needed. Size and Shape call Refresh first, so pending changes of a subclass are included.
 * SetSize and SetPivot go through Change, which marks the shape stale for the next call of Shape.
 */
#include "engine/widget/Widget.h"

#include "engine/widget/Panel.h"

namespace engine
{
DESCRIBE(Widget, m_Size, m_Pivot, m_Colour, m_Depth, m_IsGrey, m_DrawRegion)

glm::vec2 Widget::Size() const
{
    if (Object().GetScene())    // templates keep the size from their file
        const_cast<Widget*>(this)->Refresh();
    return glm::trunc(m_Size);
}

void Widget::SetSize(const glm::vec2& size)
{
    Change(m_Size, glm::vec2(std::max(ToInt(size.x), 0), std::max(ToInt(size.y), 0)));
}

void Widget::MakePixelPerfect()
{
    Object().SetLocalPosition(glm::round(Object().LocalPosition()));
    // Keeps mirroring: -1.2 becomes -1.
    Object().SetLocalScale(glm::sign(Object().LocalScale()));
}

void Widget::SetPivot(Pivot pivot)
{
    // Needs the old pivot, so it comes before Change. From Centre to TopLeft, a 100 x 40 widget
    // gets (-0.5, 0.5) * size = (-50, 20).
    const glm::vec3 shift((RelativePositionOf(pivot) - RelativePositionOf(m_Pivot)) * Size(), 0);
    SceneObject& object = Object();
    if (Change(m_Pivot, pivot))
        object.SetLocalPosition(object.LocalPosition() +
                                object.LocalRotation() * (shift * object.LocalScale()));
}

Rect Widget::LocalRect() const
{
    const glm::vec2 size = Size();
    const glm::vec2 low = -RelativePositionOf(m_Pivot) * size;
    return {low.x, low.y, size.x, size.y};
}

Rect Widget::RectInParent() const
{
    Rect rect = LocalRect();
    rect.x += Object().LocalPosition().x;
    rect.y += Object().LocalPosition().y;
    return rect;
}

void Widget::PlaceAt(const Rect& rectInParent)
{
    SetSize(glm::round(SizeOf(rectInParent)));
    Object().SetLocalPosition(
        {PointOf(rectInParent, RelativePositionOf(m_Pivot)), Object().LocalPosition().z});
}

Panel* Widget::GetPanel() const
{
    return Object().GetAtOrAbove<Panel>();
}

// --- triangles ---

const WidgetShape& Widget::Shape()
{
    Refresh();
    // Reset before filling, so a MarkChanged during Fill or a callback causes another rebuild next
    // time.
    if (std::exchange(m_IsShapeStale, false))
    {
        m_Shape.Clear();
        Fill(m_Shape);
        OnShapeFilled(*this, m_Shape);
        m_Shape.Measure();
    }
    return m_Shape;
}

void Widget::Draw(Canvas& canvas, const WidgetPlacing& placing)
{
    Shape().Draw(canvas, placing);
}
}    // namespace engine

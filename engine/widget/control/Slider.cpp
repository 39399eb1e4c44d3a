/*
 * Keeps a value from 0 to 1 in step with a bar, a thumb and the player's finger. A touch goes
 * through TouchedFraction and ValueAt to SetValue, which rounds it, updates the widgets and raises
 * m_OnChange. ScrollBar reuses this path and overrides the conversions, so that its value
 * describes the handle's travel and not a bar that grows from the start.
 */
#include "engine/widget/control/Slider.h"

#include "engine/widget/picture/PictureWidget.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(Slider, m_OnChange, m_Value, m_Steps, m_Direction, m_Front, m_Thumb)
DESCRIBE(ScrollBar, m_HandleSize, m_MinHandleSize)

static int AxisOf(BarDirection direction)
{
    // The result is used as an index into a vector: 0 is x, 1 is y.
    return direction == BarDirection::Upward || direction == BarDirection::Downward;
}

static bool IsBackward(BarDirection direction)
{
    return direction == BarDirection::Leftward || direction == BarDirection::Downward;
}

void Slider::OnCreate()
{
    if (m_Thumb)
        TouchArea::Ensure(Object());
    UpdateWidgets();    // the slider may be drawn before OnStart
}

void Slider::OnStart()
{
    UpdateWidgets();
    Raise(m_OnChange);
}

void Slider::LateFrame(float seconds)
{
    UpdateWidgets();    // the bar's size may have changed
}

void Slider::SetValue(float value)
{
    // NaN is unequal even to itself, so it would count as a change on each call.
    value = std::isnan(value) ? 0 : Clamp(value, 0.0f, 1.0f);
    // With 5 steps, 0.6 becomes round(2.4) / 4 = 0.5. A single step would divide by zero, so it is
    // treated like 0.
    if (m_Steps > 1)
        value = std::round(value * float(m_Steps - 1)) / float(m_Steps - 1);
    // Compared after rounding, so a drag within one step raises nothing.
    if (std::exchange(m_Value, value) == value)
        return;
    UpdateWidgets();
    Raise(m_OnChange);
}

void Slider::SetFront(Widget* front)
{
    m_Front = front;
    UpdateWidgets();
}

float Slider::Alpha() const
{
    const Widget* const whole = Get<Widget>() ? Get<Widget>() : m_Front.Get();
    return whole ? whole->Alpha() : 1;
}

void Slider::SetAlpha(float alpha)
{
    if (Widget* whole = Get<Widget>() ? Get<Widget>() : m_Front.Get())
        whole->SetAlpha(alpha);
}

Widget* Slider::Track() const
{
    return m_Front ? m_Front.Get() : Get<Widget>();
}

void Slider::UpdateWidgets()
{
    const int axis = AxisOf(m_Direction);
    const bool isBackward = IsBackward(m_Direction);
    const glm::vec2 forward = ShownRange();
    // Mirrors the range and swaps its ends to keep them in ascending order: 0 to 0.3 becomes 0.7
    // to 1.
    const glm::vec2 range = isBackward ? 1.0f - glm::vec2(forward.y, forward.x) : forward;
    auto* const picture = dynamic_cast<PictureWidget*>(m_Front.Get());
    if (picture && picture->Type() == PictureType::Filled)
    {
        if (picture->GetFillDirection() != FillDirection::Radial)
            picture->SetFillDirection(axis ? FillDirection::Vertical : FillDirection::Horizontal,
                                      isBackward);
        picture->SetFillAmount(m_Value);
    }
    else if (m_Front)
        m_Front->SetDrawRegion(axis ? glm::vec4(0, range.x, 1, range.y)
                                    : glm::vec4(range.x, 0, range.y, 1));

    if (const Widget* track = Track(); track && m_Thumb)
    {
        // The slider's thumb sits at the end of the shown range, the scroll bar's in its middle.
        // Across the bar, the thumb stays centred.
        const float along = glm::mix(forward.x, forward.y, ThumbFraction());
        glm::vec2 fraction(0.5f);
        fraction[axis] = isBackward ? 1 - along : along;
        m_Thumb->SetPosition(
            track->Object().PointToWorld({PointOf(track->LocalRect(), fraction), 0}));
    }
}

// --- touches ---

// The touched position along the bar, from 0 at its start to 1 at its end. Touches beyond the ends
// give values outside this range.
float Slider::TouchedFraction() const
{
    const Widget* const track = Track();
    if (!track)
        return m_Value;
    const int axis = AxisOf(m_Direction);
    const Rect rect = track->LocalRect();
    const glm::vec2 point =
        TouchRouter::Get().TouchPositionIn(track->Object()) - PointOf(rect, {0, 0});
    // The point is measured from the rectangle's lower left corner. The minimum of 1 avoids a
    // division by zero for a bar without length.
    const float fraction = point[axis] / std::max(SizeOf(rect)[axis], 1.0f);
    return IsBackward(m_Direction) ? 1 - fraction : fraction;
}

void Slider::OnPress(bool isPressed)
{
    if (isPressed)
        SetValue(ValueAt(TouchedFraction()));
}

void Slider::OnDrag(const glm::vec2& pixels)
{
    SetValue(ValueAt(TouchedFraction()));
}

// --- scroll bar ---

void ScrollBar::OnCreate()
{
    // With the usual minimum size, the scroll bar would take taps from the list next to it.
    if (!Get<TouchArea>())
        TouchArea::On(Object()).SetMinSize({32, 32});
}

void ScrollBar::SetHandleSize(float fraction)
{
    // The value stays the same, so m_OnChange doesn't run, although the handle may move.
    m_HandleSize = Clamp(fraction, m_MinHandleSize, 1.0f);
    UpdateWidgets();
}

glm::vec2 ScrollBar::ShownRange() const
{
    // The handle travels over what its own length leaves free. With value 0.5 and size 0.2 it
    // covers 0.4 to 0.6, and with value 1 it ends exactly at 1.
    const float start = Value() * (1 - m_HandleSize);
    return {start, start + m_HandleSize};
}

float ScrollBar::ValueAt(float fraction) const
{
    // The inverse of ShownRange. For a finger at 0.6, no offset and size 0.2, (0.6 - 0.1) / 0.8 =
    // 0.625, which puts the middle at 0.6. A handle that fills the bar can't move, so the value is
    // 0.
    return m_HandleSize < 1 ? (fraction - m_GrabOffset - m_HandleSize / 2) / (1 - m_HandleSize) : 0;
}

// A touch on the handle doesn't move it. A touch elsewhere moves the handle's middle to the finger.
void ScrollBar::OnPress(bool isPressed)
{
    const glm::vec2 handle = ShownRange();
    const float offsetFromMiddle = TouchedFraction() - (handle.x + handle.y) / 2;
    // For a handle from 0.4 to 0.6, a touch at 0.45 stores -0.05, and ValueAt gives the old value
    // of 0.5. This has to be set before Slider::OnPress uses it, and later drags keep the same
    // offset.
    m_GrabOffset = std::abs(offsetFromMiddle) <= m_HandleSize / 2 ? offsetFromMiddle : 0;
    Slider::OnPress(isPressed);
}
}    // namespace engine

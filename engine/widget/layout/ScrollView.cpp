/*
 * Scrolls a panel's content by finger, wheel, scroll bar, momentum or code, and brings it back
 * when it leaves its bounds. Touch events move the content or feed the momentum, and LateFrame
 * then applies resizes, bar changes and momentum in turn and writes the result to the bars.
 * Positions are judged by cached bounds, which have to be invalidated when the content changes.
 * PanelSpring makes the eased moves, and a CentreOnChild, if one is running, takes over where the
 * content comes to rest. DragForwarder passes touches on cells to the view.
 */
#include "engine/widget/layout/ScrollView.h"

#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/layout/CentreOnChild.h"
#include "engine/widget/layout/PanelSpring.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(ScrollView, m_Movement, m_CustomMovement, m_StaysWithinPanel, m_DampenStrength,
         m_WheelFactor, m_HorizontalBar, m_VerticalBar, m_ShowBars)
DESCRIBE(DragForwarder, m_ScrollView)

namespace
{
// A momentum of 1 moves the content by half the design height in 1/60 s.
constexpr float SpeedPerMomentum = 360 * 60;
constexpr float MinMomentum = 0.0001f;
// The rate at which momentum fades under a finger. OnDrag multiplies its gain by the same rate, so
// the two balance at a fixed ratio to the finger's speed.
constexpr float HeldDampening = 9;
constexpr float WheelPush = 0.05f;    // momentum gained in 1/60 s, as a fraction of m_WheelImpulse
constexpr float WheelDampening = 20;
constexpr float OutsideDampening = 30;
constexpr float SpringStrength = 13;

int CurrentFinger()
{
    const TouchRouter::Finger* const finger = TouchRouter::Get().CurrentTouch();
    return finger ? finger->id : 0;
}
}    // namespace

void ScrollView::OnCreate()
{
    if (!Get<Panel>())
        Object().Add<Panel>().SetClipping(Clipping::Soft);
    TouchArea::Ensure(Object());
}

void ScrollView::OnStart()
{
    InvalidateBounds();
    // The bars start out invisible, and FadeBars brings them in when they are wanted.
    if (m_ShowBars != ShowCondition::Always)
        for (ScrollBar* bar : {m_HorizontalBar.Get(), m_VerticalBar.Get()})
            if (bar)
                bar->SetAlpha(0);
}

void ScrollView::OnDisable()
{
    // Forgets the drag without calling Release, so no spring or centring begins on a disabled
    // view.
    m_DragId = NoDrag;
}

void ScrollView::LateFrame(float seconds)
{
    // Ends the drag here as well, because a cell that was destroyed while touched doesn't forward
    // the release.
    if (IsDragged() && !TouchRouter::Get().IsDown(m_DragId))
        Release();
    // The order matters: ScrollToBarValues has to read a bar that was moved from outside before
    // UpdateScrollBars overwrites its value.
    AdjustToResize();
    ScrollToBarValues();
    MoveByMomentum(World::Get().Time().UnscaledFrameTime());
    UpdateScrollBars();
}

Panel& ScrollView::GetPanel() const
{
    return *Handle(Get<Panel>());
}

CentreOnChild* ScrollView::Centring() const
{
    // Looks at the view's own object first and then at its direct children, no deeper. A component
    // that isn't running counts as absent.
    CentreOnChild* centring = Get<CentreOnChild>();
    for (size_t i = 0; !centring && i < Object().ChildCount(); ++i)
        centring = Object().Child(i).Get<CentreOnChild>();
    return centring && centring->IsRunning() ? centring : nullptr;
}

glm::vec2 ScrollView::ScrollAxes() const
{
    if (m_Movement == Movement::Custom)
        return m_CustomMovement;
    // The comparisons become 0 or 1: Horizontal gives (1, 0) and Vertical (0, 1).
    return {m_Movement != Movement::Vertical, m_Movement != Movement::Horizontal};
}

// --- bounds ---

Box ScrollView::CalculateBounds() const
{
    return WidgetBounds(Object(), Object());
}

const Box& ScrollView::Bounds()
{
    if (!std::exchange(m_AreBoundsValid, true))
    {
        m_Bounds = CalculateBounds();
        // Without content, the bounds become a point at the origin, so that sizes and the scroll
        // range are 0.
        if (m_Bounds.IsEmpty())
            m_Bounds.Grow(glm::vec3(0));
    }
    return m_Bounds;
}

// The panel's window without its soft border.
Rect ScrollView::InnerWindow() const
{
    const Rect window = GetPanel().LocalRect();
    // The border is taken off on both sides: a window 400 wide with a softness of 10 leaves 380.
    return RectAround(CentreOf(window), SizeOf(window) - 2.0f * GetPanel().ClipSoftness());
}

glm::vec2 ScrollView::ScrollRange()
{
    // Content that is smaller than the window gives 0 rather than a negative range.
    return glm::max(glm::vec2(Bounds().Size()) - SizeOf(InnerWindow()), 0.0f);
}

// How far the content is scrolled from its start, to the right and down.
glm::vec2 ScrollView::ScrollOffset()
{
    // The window's top left corner, with y pointing up. If the content's top is at y = 0 and the
    // corner at y = -150, the view is scrolled down by 150.
    const glm::vec2 corner = PointOf(InnerWindow(), {0, 1});
    return {corner.x - Bounds().low.x, Bounds().high.y - corner.y};
}

// The move that scrolls to `scrolled`, along the enabled axes.
glm::vec2 ScrollView::OffsetTo(const glm::vec2& scrolled)
{
    // Scrolling right moves the content left, hence the -1 for x, while scrolling down moves it
    // up. The sign turns a custom axis of 0.5 into 1, so that the target is reached in full.
    return (scrolled - ScrollOffset()) * glm::vec2(-1, 1) * glm::abs(glm::sign(ScrollAxes()));
}

glm::vec2 ScrollView::OffsetIntoBounds(const glm::vec2& move)
{
    constexpr float Slack = 0.25f;    // floats are coarse far down a long list
    // Computes the correction that is still needed after `move`. At the start of a vertical list,
    // a move of -50 in y gives a scroll offset of -50, which is clamped to 0, and the result is
    // +50.
    const glm::vec2 scrolled = ScrollOffset() + move * glm::vec2(-1, 1);
    const glm::vec2 offset = OffsetTo(glm::clamp(scrolled, glm::vec2(0), ScrollRange())) - move;
    return glm::length(offset) < Slack ? glm::vec2(0) : offset;
}

bool ScrollView::RestrictWithinBounds(bool atOnce)
{
    const glm::vec3 offset(OffsetIntoBounds(), 0);
    if (offset == glm::vec3(0))
        return false;
    // A spring that is already heading for a place within the bounds is left alone. One whose
    // target lies outside is redirected. The return value tells whether the content was outside
    // when called.
    const glm::vec3& position = Object().LocalPosition();
    if (atOnce)
    {
        StopMoving();
        MoveRelative(offset);
    }
    else if (!PanelSpring::IsRunningOn(Object()) ||
             OffsetIntoBounds(Get<PanelSpring>()->Target() - position) != glm::vec2(0))
        PanelSpring::Begin(Object(), position + offset, SpringStrength);
    return true;
}

// After a resize, keeps the content within its bounds, or the centred child in the middle.
void ScrollView::AdjustToResize()
{
    const glm::vec2 size = GetPanel().ClipSize();
    // On the first call there is no earlier size, so the current one stands in and nothing counts
    // as a resize.
    const glm::vec2 before = std::exchange(m_WindowSize, size).value_or(size);
    if (glm::distance(size, before) < 0.5f || IsDragged() || !m_StaysWithinPanel)
        return;
    InvalidateBounds();
    CentreOnChild* const centring = Centring();
    if (centring && centring->CentredObject())
        centring->CentreOn(*centring->CentredObject());
    else if (!centring)
        RestrictWithinBounds(true);
}

// --- moving ---

void ScrollView::MoveRelative(const glm::vec3& relative)
{
    GetPanel().Scroll(relative);
}

void ScrollView::SetDragAmount(float x, float y, bool updateScrollBars)
{
    StopMoving();
    // x and y are fractions of the range. With a range of 600 and an offset of 100, y = 0.5 means
    // an offset of 300, so the content moves up by 200.
    GetPanel().Scroll(OffsetTo(glm::vec2(x, y) * ScrollRange()));
    if (updateScrollBars)
        UpdateScrollBars();
}

void ScrollView::ResetPosition()
{
    GetPanel().UpdateAnchors();
    InvalidateBounds();
    SetDragAmount(0, 0, true);
}

void ScrollView::StopMoving()
{
    // m_IsMoving is left as it is, so that a view that was moving still gets its call of Stopped
    // from MoveByMomentum.
    m_Momentum = {0, 0};
    m_WheelImpulse = 0;
    PanelSpring::StopOn(Object());
}

glm::vec2 ScrollView::Velocity() const
{
    return m_Momentum * SpeedPerMomentum;
}

void ScrollView::SetVelocity(const glm::vec2& velocity)
{
    m_Momentum = velocity * ScrollAxes() / SpeedPerMomentum;
    // Without this flag, MoveByMomentum would return before it uses the momentum.
    m_IsMoving = true;
}

glm::vec2 ScrollView::Glide() const
{
    // The distance left to travel under exponential damping is speed divided by damping: 900 units
    // per second at a strength of 9 glide 100 units. The minimum avoids a division by zero.
    return Velocity() / std::max(m_DampenStrength, 0.01f);
}

void ScrollView::MoveByMomentum(float seconds)
{
    FadeBars(seconds);
    if (!m_IsMoving)
        return;
    if (IsDragged())
    {
        // OnDrag moves the content during a drag. The momentum fades here meanwhile, so a finger
        // that rests before it lifts doesn't fling the content.
        m_WheelImpulse = 0;
        m_Momentum *= std::exp(-HeldDampening * seconds);
        return;
    }
    const bool hasMomentum = glm::length(m_Momentum) > MinMomentum || m_WheelImpulse != 0;
    if (!hasMomentum)
        m_Momentum = {0, 0};
    // A running spring counts as movement, so Stopped waits until it has ended too.
    if (!hasMomentum && !PanelSpring::IsRunningOn(Object()))
    {
        m_IsMoving = false;
        Stopped();
        return;
    }

    // The wheel's impulse flows into the momentum over several frames instead of at once, which
    // smooths the notches.
    m_Momentum -= ScrollAxes() * m_WheelImpulse * WheelPush * seconds * 60.0f;
    m_WheelImpulse = std::abs(m_WheelImpulse) < MinMomentum
                         ? 0
                         : m_WheelImpulse * std::exp(-WheelDampening * seconds);
    // Moves by what the glide loses in this frame. If 100 units were left and damping leaves 80,
    // the content moves 20. The steps add up to the same distance at any frame rate.
    const glm::vec2 glide = Glide();
    m_Momentum *= std::exp(-std::max(m_DampenStrength, 0.01f) * seconds);
    MoveRelative({glide - Glide(), 0});
    ReturnIntoBounds(hasMomentum, seconds);
    MovedWithoutDrag();
}

// Brings the content back within its bounds. If the view has a CentreOnChild, centres a child
// instead.
void ScrollView::ReturnIntoBounds(bool hadMomentum, float seconds)
{
    if (!m_StaysWithinPanel || GetPanel().GetClipping() == Clipping::None)
        return;
    if (CentreOnChild* centring = Centring())
    {
        // Centring a child clears the momentum, so the next frames skip this and let the spring
        // finish.
        if (hadMomentum)
            centring->Recentre();
    }
    else if (RestrictWithinBounds(false))
    {
        // On each axis, momentum that leads further out is damped hard. If it leads back and its
        // glide exceeds the gap, the spring is stopped: with a gap of 50, a glide of 80 is enough
        // (4000 > 2500), but one of 30 isn't.
        const glm::vec2 offset = OffsetIntoBounds();
        for (int axis = 0; axis < 2; ++axis)
            if (offset[axis] * m_Momentum[axis] < 0)
                m_Momentum[axis] *= std::exp(-OutsideDampening * seconds);
            else if (offset[axis] * Glide()[axis] > offset[axis] * offset[axis])
                // No spring is needed: the momentum brings the content back within its bounds.
                PanelSpring::StopOn(Object());
    }
}

// --- touches ---

void ScrollView::OnPress(bool isPressed)
{
    if (isPressed && !IsDragged() && IsRunning())
    {
        constexpr float FastScrollSpeed = 200;            // units per second
        // The speed has to be read before StopMoving clears it.
        if (glm::length(Velocity()) > FastScrollSpeed)    // the tap only stops the movement
            TouchRouter::Get().CancelClick();
        // Remembers the finger, so that presses, drags and releases of other fingers are ignored
        // until this one lets go.
        m_DragId = CurrentFinger();
        m_DragDistance = {0, 0};
        m_IsMoving = true;
        StopMoving();
        InvalidateBounds();
    }
    else if (!isPressed && m_DragId == CurrentFinger())
        Release();
}

void ScrollView::Release()
{
    m_DragId = NoDrag;
    // Without a CentreOnChild, the 0 seconds mean no damping here: the momentum of the drag lives
    // on, and a spring starts if the content is outside.
    if (CentreOnChild* centring = Centring())
        centring->Recentre(m_DragDistance);
    else
        ReturnIntoBounds(false, 0);
}

void ScrollView::OnDrag(const glm::vec2& pixels)
{
    const InterfaceCamera* const camera = InterfaceCamera::Showing(Object());
    const auto toLocal = camera ? camera->ToPixels(Object()).Inverse() : std::nullopt;
    if (m_DragId != CurrentFinger() || !toLocal)
        return;
    TouchRouter::Get().CancelClick();
    // Uses the matrix's x and y columns without its translation, because `pixels` is a distance
    // and not a point.
    glm::vec2 offset = (toLocal->x * pixels.x + toLocal->y * pixels.y) * ScrollAxes();
    // Adds up the movement before it is slowed below. If the content is 30 too far out, pulling it
    // 20 further changes the correction from -30 to -50. Half of that difference, -10, is added,
    // so the content moves 10.
    m_DragDistance += offset;
    // Beyond its ends, the content moves at half the finger's speed.
    if (m_StaysWithinPanel && !Centring())
        offset += (OffsetIntoBounds(offset) - OffsetIntoBounds()) / 2.0f;
    // While a finger moves steadily, the momentum settles at 1.2 times its speed.
    m_Momentum += offset * (1.2f * HeldDampening / SpeedPerMomentum);
    MoveRelative({offset, 0});
}

void ScrollView::OnWheel(float notches)
{
    if (IsDragged() || !IsRunning())
        return;
    // Turning the wheel towards the player scrolls towards the end. In horizontal lists, that takes
    // the opposite sign.
    if (m_Movement == Movement::Horizontal)
        notches = -notches;
    if (CentreOnChild* centring = Centring())
    {
        // MoveToNext normalizes the direction, so one wheel event moves on by one child, however
        // many notches it reports.
        centring->MoveToNext(-notches * ScrollAxes());
        return;
    }
    // Measures the content once when a turn of the wheel begins, not again for notches that follow
    // while the impulse lasts.
    if (m_WheelImpulse == 0)
        InvalidateBounds();
    m_WheelImpulse += notches * m_WheelFactor;
    m_IsMoving = true;
    PanelSpring::StopOn(Object());
}

// --- scroll bars ---

glm::vec2 ScrollView::BarValues() const
{
    return {m_HorizontalBar ? m_HorizontalBar->Value() : 0,
            m_VerticalBar ? m_VerticalBar->Value() : 0};
}

void ScrollView::ScrollToBarValues()
{
    // m_BarValues holds what UpdateScrollBars last left in the bars, so a difference means that
    // something else has moved one since. Before the first update there is nothing to compare.
    if (!m_BarValues || *m_BarValues == BarValues())
        return;
    // An axis without a bar keeps its present position. The minimum of 1 avoids a division by zero
    // when the content fits the window.
    const glm::vec2 now = ScrollOffset() / glm::max(ScrollRange(), 1.0f);
    SetDragAmount(m_HorizontalBar ? BarValues().x : now.x, m_VerticalBar ? BarValues().y : now.y,
                  false);
}

void ScrollView::UpdateScrollBars(bool recalculateBounds)
{
    if (recalculateBounds)
        InvalidateBounds();
    const std::array bars{m_HorizontalBar.Get(), m_VerticalBar.Get()};
    for (int axis = 0; axis < 2; ++axis)
        if (ScrollBar* bar = bars[size_t(axis)])
        {
            const float scrollRange = ScrollRange()[axis];
            // Content 1000 high in a window of 400 has a range of 600 and gives a handle of 0.4.
            // An offset of 150 then gives a value of 0.25.
            bar->SetHandleSize(1 - scrollRange / std::max(Bounds().Size()[axis], 1.0f));
            bar->SetValue(scrollRange > 0 ? ScrollOffset()[axis] / scrollRange : 0);
        }
    // Reads the values back from the bars, so that a bar that adjusts what it is given isn't
    // mistaken for one that was moved.
    m_BarValues = BarValues();
}

void ScrollView::FadeBars(float seconds)
{
    if (m_ShowBars == ShowCondition::Always)
        return;
    const bool isInMotion = IsDragged() || glm::length(m_Momentum) > 0.01f;
    const std::array bars{m_HorizontalBar.Get(), m_VerticalBar.Get()};
    for (int axis = 0; axis < 2; ++axis)
        if (ScrollBar* bar = bars[size_t(axis)])
        {
            const bool isWanted = ScrollRange()[axis] > 1 &&
                                  (isInMotion || m_ShowBars == ShowCondition::OnlyIfNeeded);
            // Fades in within 1/6 s and out within 1/3 s.
            bar->SetAlpha(Clamp(bar->Alpha() + seconds * (isWanted ? 6 : -3), 0.0f, 1.0f));
        }
}

// --- cells ---

void DragForwarder::AddInsideScrollView(SceneObject& object)
{
    // Leaves out objects that already forward, that are scroll views themselves or that aren't
    // inside one.
    if (!object.Get<DragForwarder>() && !object.Get<ScrollView>() &&
        object.GetAtOrAbove<ScrollView>())
        object.Add<DragForwarder>();
}

void DragForwarder::OnCreate()
{
    // An object without a widget gets no touch area, because the area could cover other cells.
    if (Get<Widget>())
        TouchArea::Ensure(Object());
}

ScrollView* DragForwarder::Target() const
{
    // An assigned view takes precedence. Otherwise the search runs for each event, so a cell that
    // moves to another view forwards to that one.
    return m_ScrollView ? m_ScrollView.Get() : Object().GetAtOrAbove<ScrollView>();
}

void DragForwarder::OnPress(bool isPressed)
{
    // The view asks TouchRouter for the finger, so a forwarded press starts a drag just like one
    // on the view itself.
    if (ScrollView* view = Target())
        view->OnPress(isPressed);
}

void DragForwarder::OnDrag(const glm::vec2& pixels)
{
    if (ScrollView* view = Target())
        view->OnDrag(pixels);
}

void DragForwarder::OnWheel(float notches)
{
    if (ScrollView* view = Target())
        view->OnWheel(notches);
}
}    // namespace engine

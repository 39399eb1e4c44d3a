/*
 * Turns the touches, keys and wheel of a frame into calls of TouchListener methods. Update takes
 * each touch through Press, Move and Release, then treats keys as fingers with negative ids, and
 * sends the wheel last. A Finger stays in m_Fingers from its press to its release and keeps the
 * listeners that got the press, so that the same ones get its end. While a finger is handled,
 * m_Current points to it, which lets handlers inspect it or cancel its click.
 */
#include "engine/widget/touch/TouchRouter.h"

#include "engine/input/ImmediateUi.h"
#include "engine/render/Screen.h"
#include "engine/widget/DrawingOrder.h"
#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/touch/Shortcut.h"
#include "engine/widget/touch/TouchArea.h"

namespace engine
{
namespace
{
using Listeners = std::vector<Handle<Component>>;

// All enabled listeners, even if their object has been hidden.
Listeners ListenersOn(const SceneObject* object)
{
    Listeners listeners;
    if (object)
        for (Component* component : object->Components())
            if (component->IsEnabled() && dynamic_cast<TouchListener*>(component))
                listeners.push_back(component);
    return listeners;
}

// Also notifies listeners on hidden objects: for events that no listener may miss, such as the
// start and end of a press.
template <class Event, class... Arguments>
void NotifyAll(const Listeners& listeners, Event event, const Arguments&... arguments)
{
    // The handlers called so far may have destroyed a later listener, so each handle is tested
    // just before its call.
    for (const Handle<Component>& listener : listeners)
        if (listener)
            CallGuarded(listener->Object().Name(),
                        [&] { (dynamic_cast<TouchListener&>(*listener).*event)(arguments...); });
}

template <class Event, class... Arguments>
void NotifyIfActive(const SceneObject* object, Event event, const Arguments&... arguments)
{
    if (object && object->IsActiveInTree())
        NotifyAll(ListenersOn(object), event, arguments...);
}

// Pixels that a touch must move to count as a drag, as fingers are never completely still.
float DragThreshold(int finger)
{
    // The mouse needs half the distance of a finger or key. The units scale with the screen: at
    // twice the standard height, the mouse must move more than 12 pixels.
    const float units = finger == 0 ? 6 : 12;
    return units * float(Screen::Height()) / InterfaceRoot::StandardSize.y;
}
}    // namespace

TouchRouter& TouchRouter::Get()
{
    // A weak pointer, so that the router goes away with the callback that owns it and the next
    // world gets a new one. A shared pointer would carry fingers and selection over.
    static std::weak_ptr<TouchRouter> present;
    if (present.expired())
    {
        // The world's frame callback owns the router.
        const auto router = std::make_shared<TouchRouter>();
        World::Get().AddPhaseCallback(Phase::Input, [router] { router->Update(); });
        present = router;
    }
    return *present.lock();
}

SceneObject* TouchRouter::HitAt(const glm::vec2& pixel, int finger)
{
    const auto takes = [&](const InterfaceCamera* camera)
    {
        return finger < 0    ? camera->takesKeys
               : finger == 0 ? camera->takesMouse
                             : camera->takesTouches;
    };
    const std::vector<InterfaceCamera*> cameras = InterfaceCamera::FrontToBack();
    // If the frontmost camera ignores this kind of input, it blocks those behind it.
    if (!cameras.empty() && !takes(cameras.front()))
        return nullptr;
    // Cameras further back that ignore this input are skipped and don't block. Boxes among models
    // come last, so any interface object that is hit hides them.
    for (const InterfaceCamera* camera : cameras)
        if (SceneObject* hit = takes(camera) ? DrawingOrder(*camera).TouchedAt(pixel) : nullptr)
            return hit;
    const TouchBox* const box = TouchBox::At(pixel);
    return box ? &box->Object() : nullptr;
}

// --- for handlers ---

bool TouchRouter::IsDown(int finger) const
{
    return std::ranges::find(m_Fingers, finger, &Finger::id) != m_Fingers.end();
}

void TouchRouter::CancelClick()
{
    // Does nothing outside handlers, where no touch is current.
    if (m_Current)
        m_Current->mayClick = false;
}

glm::vec2 TouchRouter::TouchPositionIn(const SceneObject& object) const
{
    const InterfaceCamera* const camera = InterfaceCamera::Showing(object);
    // Gives (0, 0) if no interface camera shows the object or its transform can't be inverted.
    const auto toLocal = camera ? camera->ToPixels(object).Inverse() : std::nullopt;
    return toLocal ? (*toLocal)(m_LastPosition) : glm::vec2(0);
}

void TouchRouter::Select(SceneObject* object)
{
    if (m_Selected == object)
        return;
    // The selection changes before anyone is told, so handlers that ask for it already see the new
    // object. The old one is notified even if it has been hidden since, the new one only if it is
    // active.
    const Handle<SceneObject> before = std::exchange(m_Selected, object);
    NotifyAll(ListenersOn(before.Get()), &TouchListener::OnSelect, false);
    NotifyIfActive(m_Selected.Get(), &TouchListener::OnSelect, true);
}

// --- one frame ---

// If several fingers are lifted in the same frame, only the first one clicks. Otherwise, a second
// button could be clicked after the first one has started to close the screen.
void TouchRouter::Update()
{
    bool isFingerLifted = false;
    for (const Touch& touch : Input::Get().Touches())
    {
        auto finger = std::ranges::find(m_Fingers, touch.id, &Finger::id);
        const bool isNew = finger == m_Fingers.end();
        // A finger is only accepted when it begins. One that began on an immediate-mode button is
        // therefore ignored until it is lifted, as its later phases don't count as a beginning.
        if (isNew && (touch.phase != TouchPhase::Began || ImmediateUi::HadButtonAt(touch.position)))
            continue;
        if (isNew)
            finger = m_Fingers.emplace(m_Fingers.end());
        // Points into the vector, where adding or erasing a finger can move the others, so it is
        // set anew for each touch and cleared after it.
        m_Current = &*finger;
        // A resting finger doesn't overwrite the position of another one that moved.
        if (isNew || touch.phase != TouchPhase::Stationary)
            m_LastPosition = touch.position;
        if (isNew)
        {
            finger->id = touch.id;
            finger->start = finger->position = touch.position;
            Press(*finger);
        }
        // Also runs in the frame of the release, so that the last bit of movement arrives before
        // the drag ends.
        Move(*finger, touch.position);
        if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled)
        {
            // The exchange returns false for the first finger lifted, which keeps its click, and
            // true for those after it. A cancelled touch counts as lifted, too.
            finger->mayClick &= !std::exchange(isFingerLifted, true);
            Release(*finger, touch.phase == TouchPhase::Cancelled);
            m_Fingers.erase(finger);
        }
        m_Current = nullptr;
    }
    PressKeys();
    SendWheel();
}

void TouchRouter::Press(Finger& finger)
{
    // The object counts as hovered from the start, so it gets no OnDragOver for the press itself.
    finger.hovered = finger.pressed = HitAt(finger.position, finger.id);
    // A press on nothing clears the selection.
    Select(finger.pressed.Get());
    // Stored before the first call, so that a listener that disables itself in OnPress(true) still
    // gets OnPress(false).
    finger.listeners = ListenersOn(finger.pressed.Get());
    NotifyAll(finger.listeners, &TouchListener::OnPress, true);
}

void TouchRouter::Move(Finger& finger, const glm::vec2& position)
{
    if (position == finger.position)
        return;
    glm::vec2 moved = position - std::exchange(finger.position, position);
    if (!finger.isDragging && glm::distance(position, finger.start) > DragThreshold(finger.id))
    {
        finger.isDragging = true;
        // The first drag covers the whole way from the start, so that the drags add up to the full
        // movement. With a threshold of 12 pixels, a finger that moves by 8 and then by 7 sends
        // nothing at first, then 15.
        moved = position - finger.start;
        NotifyIfActive(finger.pressed.Get(), &TouchListener::OnDragStart);
    }
    if (finger.isDragging)
        NotifyIfActive(finger.pressed.Get(), &TouchListener::OnDrag, moved);
    Hover(finger, HitAt(position, finger.id));
}

void TouchRouter::Hover(Finger& finger, SceneObject* object)
{
    if (finger.hovered == object)
        return;
    const Handle<SceneObject> before = std::exchange(finger.hovered, object);
    finger.hasHoverChanged = true;
    NotifyAll(ListenersOn(before.Get()), &TouchListener::OnDragOut);
    NotifyIfActive(finger.hovered.Get(), &TouchListener::OnDragOver);
}

void TouchRouter::Release(Finger& finger, bool isCancelled)
{
    // Looked up before any handler runs, because handlers may hide or move what is under the
    // finger.
    const Handle<SceneObject> hitObject = isCancelled ? nullptr : HitAt(finger.position, finger.id);
    if (finger.isDragging)
        NotifyAll(finger.listeners, &TouchListener::OnDragEnd);
    // A finger that never left its object ends without OnDragOut.
    if (finger.hasHoverChanged)
        Hover(finger, nullptr);
    NotifyAll(finger.listeners, &TouchListener::OnPress, false);
    NotifyIfActive(hitObject.Get(), &TouchListener::OnReleasedOver);
    // Dragging alone doesn't prevent a click: a handler has to call CancelClick. If both are null,
    // nobody is notified.
    if (finger.mayClick && hitObject == finger.pressed)
        NotifyIfActive(hitObject.Get(), &TouchListener::OnClick);
}

// Notices each press, even if the key was also released since the last frame. Such a key stays down
// for one frame, so that buttons that act while they are held have time to act.
void TouchRouter::PressKeys()
{
    const Input& input = Input::Get();
    for (size_t index = 0; index < KeyCount; ++index)
    {
        const Key key = Key(index);
        const bool wentDown = input.WasPressed(key);
        // A key that was released and pressed again between two frames must be lifted first, or
        // PressKey would find it still down. Lifting also comes before the check for text input,
        // so a held key can't get stuck when typing starts.
        if (wentDown || !input.IsHeld(key))
            LiftKey(key);
        if (!(wentDown || input.IsHeld(key)) || input.IsTakingText())
            continue;
        // Running returns a copy, so handlers may enable or disable shortcuts during the loop.
        for (const Handle<Shortcut>& shortcut : Shortcut::Running())
            if (shortcut && (wentDown || shortcut->m_ActsWhileHeld) &&
                std::ranges::count(shortcut->m_Keys, key) > 0)
                PressKey(key, shortcut->Object());
    }
}

void TouchRouter::PressKey(Key key, const SceneObject& object)
{
    const int id = Shortcut::FingerIdOf(key);
    const std::optional<Rect> screenRect = ScreenRectOf(object);
    // As the key is down after the first successful press, later shortcuts with the same key do
    // nothing, and a held key doesn't press again in each frame.
    if (IsDown(id) || !screenRect || HitAt(CentreOf(*screenRect), id) != &object)
        return;
    m_Current = &m_Fingers.emplace_back();
    m_Current->id = id;
    m_LastPosition = m_Current->start = m_Current->position = CentreOf(*screenRect);
    Press(*m_Current);
    m_Current = nullptr;
}

void TouchRouter::LiftKey(Key key)
{
    const auto finger = std::ranges::find(m_Fingers, Shortcut::FingerIdOf(key), &Finger::id);
    if (finger == m_Fingers.end())
        return;
    m_Current = &*finger;
    // Clicks only if the object can still be hit at the position where the key pressed it.
    Release(*finger, false);
    m_Fingers.erase(finger);
    m_Current = nullptr;
}

void TouchRouter::SendWheel()
{
    const glm::vec2 wheel = Input::Get().Wheel();
    // Sideways movement counts only if there is no vertical movement. The hit test uses finger 0,
    // so the wheel reaches what the mouse would.
    if (wheel != glm::vec2(0))
        NotifyIfActive(HitAt(Input::Get().PointerPosition()), &TouchListener::OnWheel,
                       wheel.y != 0 ? wheel.y : -wheel.x);
}
}    // namespace engine

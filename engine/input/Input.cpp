/*
 * Gathers input reports as they arrive and shows them to the game one frame at a time. Reports
 * change only the m_Next members and m_Fingers; Update, called in the world's input phase, moves
 * them to the members that the getters read, so these stay the same for a whole frame. Touches are
 * queued as fingers, because each must show a beginning and an end even if both arrive between two
 * frames. Edits are dropped unless text input is active.
 */
#include "engine/input/Input.h"

#include <algorithm>

namespace engine
{
static Input* s_CurrentInput = nullptr;

Input::Input(World& world)
{
    s_CurrentInput = this;
    // The callback compares the pointer before it uses the object, so an input that a newer one
    // has replaced is no longer updated.
    world.AddPhaseCallback(Phase::Input,
                           [this]
                           {
                               if (s_CurrentInput == this)
                                   Update();
                           });
}

Input::~Input()
{
    if (s_CurrentInput == this)
        s_CurrentInput = nullptr;
}

Input& Input::Get()
{
    // Not registered with a world, so it is never updated and reports made to it never show.
    static Input none;
    return s_CurrentInput ? *s_CurrentInput : none;
}

bool Input::PointerWasPressed() const
{
    return !m_Touches.empty() && m_Touches.front().phase == TouchPhase::Began;
}

bool Input::IsPointerHeld() const
{
    return !m_Touches.empty() && m_Touches.front().phase < TouchPhase::Ended;
}

// --- reports ---

void Input::SetKey(Key key, bool isDown)
{
    const auto bit = size_t(key);
    if (m_NextHeld[bit] == isDown)
        return;    // ignores key repeats
    // Presses and releases are noted separately, so a tap between two frames sets both bits
    // although the key is up again.
    m_NextHeld[bit] = isDown;
    (isDown ? m_NextPressed : m_NextReleased)[bit] = true;
}

// An id may belong to a lifted finger that is still to be reported and also to a new one, so
// lifted fingers are passed over.
Input::Finger* Input::FindPressedFinger(int id)
{
    const auto found = std::ranges::find_if(m_Fingers, [id](const Finger& finger)
                                            { return finger.touch.id == id && !finger.isUp; });
    return found == m_Fingers.end() ? nullptr : &*found;
}

void Input::BeginTouch(int id, const glm::vec2& position)
{
    // Cancels a finger that is still down with this id, so that at most one pressed finger has it.
    EndTouch(id, true);
    Finger finger;
    finger.touch.id = id;
    finger.touch.position = position;
    finger.position = position;
    m_Fingers.push_back(finger);
}

void Input::MoveTouch(int id, const glm::vec2& position)
{
    if (Finger* const finger = FindPressedFinger(id))
        finger->position = position;
}

void Input::EndTouch(int id, bool isCancelled)
{
    if (Finger* const finger = FindPressedFinger(id))
    {
        finger->isUp = true;
        finger->isCancelled = isCancelled;
    }
}

// --- text ---

void Input::BeginTextInput(const Rect& caret)
{
    m_IsTakingText = true;
    m_TextSystem->BeginTextInput(caret);
}

void Input::EndTextInput()
{
    m_IsTakingText = false;
    m_NextEdits.clear();
    m_Composition.clear();
    m_NextComposition.clear();
    m_TextSystem->EndTextInput();
}

void Input::Type(std::string text)
{
    m_NextComposition.clear();
    if (m_IsTakingText)
        m_NextEdits.push_back({EditKind::Type, std::move(text)});
}

void Input::Compose(std::string text)
{
    if (!m_IsTakingText)
        return;
    m_NextComposition = text;
    m_NextEdits.push_back({EditKind::Compose, std::move(text)});
}

void Input::ReportKeyByLabel(Key key)
{
    using enum EditKind;
    static const std::map<Key, EditKind> editsWithoutControl{
        {Key::Backspace, Backspace}, {Key::Delete, Delete}, {Key::Left, Left},
        {Key::Right, Right},         {Key::Home, Home},     {Key::End, End},
        {Key::Return, Submit}};
    static const std::map<Key, EditKind> editsWithControl{
        {Key::A, SelectAll}, {Key::C, Copy}, {Key::X, Cut}, {Key::V, Paste}};

    if (!m_IsTakingText || !m_NextComposition.empty())
        return;    // during a composition, keys belong to the input method
    const auto isHeld = [this](Key left, Key right)
    { return m_NextHeld[size_t(left)] || m_NextHeld[size_t(right)]; };
    // On some keyboards, Control and Alt together act as AltGr, which types characters.
    const bool isShortcut = isHeld(Key::LeftControl, Key::RightControl) &&
                            !isHeld(Key::LeftAlt, Key::RightAlt) && editsWithControl.contains(key);
    // Control+Left falls back to Left. A plain A matches nothing, as letters arrive through Type.
    const auto& edits = isShortcut ? editsWithControl : editsWithoutControl;
    if (const auto edit = edits.find(key); edit != edits.end())
        m_NextEdits.push_back({edit->second, edit->second == Paste ? Clipboard() : "",
                               isHeld(Key::LeftShift, Key::RightShift)});
}

// --- each frame ---

void Input::Update()
{
    m_Pressed = std::exchange(m_NextPressed, {});
    m_Released = std::exchange(m_NextReleased, {});
    // Copied, not cleared, because a key stays held over many frames, while a press or release
    // shows in one.
    m_Held = m_NextHeld;
    m_WheelNotches = std::exchange(m_NextWheelNotches, glm::vec2(0));
    m_Tilt = m_NextTilt;
    m_Edits = std::exchange(m_NextEdits, {});
    m_Composition = m_NextComposition;
    UpdateTouches();
}

// Reports each finger's next phase. Two clicks within one frame take three: the first begins, then
// it ends while the second begins, then the second ends.
void Input::UpdateTouches()
{
    m_Touches.clear();
    for (Finger& finger : m_Fingers)
    {
        Touch& touch = finger.touch;
        // A quick tap's id may be reused by another touch in the same frame.
        const auto hasSameId = [&](const Touch& other)
        { return other.id == touch.id && other.phase < TouchPhase::Ended; };
        if (finger.isNew && std::ranges::any_of(m_Touches, hasSameId))
            continue;    // the new touch begins in the next frame

        touch.moved = finger.position - touch.position;
        touch.position = finger.position;
        if (finger.isNew)
            touch.phase = TouchPhase::Began;    // a quick tap ends in the next frame
        else if (finger.isUp)
            touch.phase = finger.isCancelled ? TouchPhase::Cancelled : TouchPhase::Ended;
        else
            touch.phase = touch.moved == glm::vec2(0) ? TouchPhase::Stationary : TouchPhase::Moved;
        finger.isNew = false;
        m_Touches.push_back(touch);
    }
    // Goes by the reported phase, not by isUp, so that a quick tap stays until its end has been
    // shown.
    std::erase_if(m_Fingers,
                  [](const Finger& finger) { return finger.touch.phase >= TouchPhase::Ended; });
    m_Pointer = m_Touches.empty() ? m_NextPointer : m_Touches.front().position;
}
}    // namespace engine

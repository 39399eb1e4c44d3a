// The state of keys, touches, pointer, wheel and typed text in this frame.
//
// The mouse is touch 0. Buttons and sticks of game pads act as keys, so most code doesn't need to
// know about pads.
#pragma once

#include "engine/input/Key.h"
#include "engine/input/TextEdit.h"
#include "engine/object/World.h"

#include <bitset>
#include <vector>

namespace engine
{
enum class TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Cancelled    // interrupted, for example because the window lost focus; not a click
};

struct Touch
{
    int id = 0;    // 0 is the mouse; a finger keeps its id until it is lifted
    TouchPhase phase = TouchPhase::Began;
    glm::vec2 position{0};    // pixels from the lower left corner
    glm::vec2 moved{0};       // since the last frame
};

class Input
{
public:
    // Registers the new input with the world, which updates it every frame. From now on, Get
    // returns it.
    explicit Input(World& world);
    ~Input();
    Input(const Input&) = delete;
    Input& operator=(const Input&) = delete;

    // The current input. If there is none, returns one on which nothing is ever pressed.
    static Input& Get();

    // If a key is pressed and released between two frames, WasPressed and WasReleased are both true
    // in the next frame.
    bool WasPressed(Key key) const { return m_Pressed[size_t(key)]; }
    bool IsHeld(Key key) const { return m_Held[size_t(key)]; }
    bool WasReleased(Key key) const { return m_Released[size_t(key)]; }

    // Oldest first. Touches that end in this frame are still included.
    const std::vector<Touch>& Touches() const { return m_Touches; }

    // The mouse or the first finger, in pixels from the lower left corner.
    const glm::vec2& PointerPosition() const { return m_Pointer; }
    bool PointerWasPressed() const;
    bool IsPointerHeld() const;

    // How far the wheel was turned in this frame, in notches. y is positive away from the player, x
    // to the right.
    const glm::vec2& Wheel() const { return m_WheelNotches; }

    // The direction of gravity in g, along the phone's axes: x to its right, y to its top, z out of
    // the screen. Zero without a sensor.
    const glm::vec3& Tilt() const { return m_Tilt; }

    // --- text ---
    // Edits are only received between BeginTextInput and EndTextInput. Meanwhile, phones show their
    // keyboard, and the input method places its suggestions next to `caret`, in pixels from the
    // lower left corner. Call BeginTextInput again when the caret moves.
    void BeginTextInput(const Rect& caret);
    void EndTextInput();
    bool IsTakingText() const { return m_IsTakingText; }
    // This frame's edits, in order. Held keys repeat.
    const std::vector<TextEdit>& Edits() const { return m_Edits; }
    // The text that the input method is composing. Show it at the caret, although it isn't part of
    // the text yet.
    const std::string& Composition() const { return m_Composition; }
    std::string Clipboard() const { return m_TextSystem->Clipboard(); }
    void SetClipboard(const std::string& text) { m_TextSystem->SetClipboard(text); }

    // --- reports from the window, a script or a test; they show in the next frame ---
    void SetKey(Key key, bool isDown);
    void BeginTouch(int id, const glm::vec2& position);
    void MoveTouch(int id, const glm::vec2& position);
    void EndTouch(int id, bool isCancelled = false);
    void MovePointer(const glm::vec2& position) { m_NextPointer = position; }
    void TurnMouseWheel(const glm::vec2& notches) { m_NextWheelNotches += notches; }
    void SetTilt(const glm::vec3& tilt) { m_NextTilt = tilt; }
    void Type(std::string text);
    void Compose(std::string text);
    // Reports a key press by the letter printed on the key, including repeats. Only used for
    // editing text, for example with Backspace or Control+V.
    void ReportKeyByLabel(Key key);
    // Null restores the internal text system.
    void UseTextSystem(TextSystem* system) { m_TextSystem = system ? system : &m_OwnTextSystem; }

private:
    Input() = default;
    void Update();
    void UpdateTouches();

    struct Finger
    {
        Touch touch;
        glm::vec2 position;
        bool isNew = true;
        bool isUp = false;
        bool isCancelled = false;
    };
    Finger* FindPressedFinger(int id);

    std::bitset<KeyCount> m_Pressed, m_Held, m_Released;
    std::bitset<KeyCount> m_NextPressed, m_NextHeld, m_NextReleased;
    std::vector<Touch> m_Touches;
    std::vector<Finger> m_Fingers;
    glm::vec2 m_Pointer{0};
    glm::vec2 m_NextPointer{0};
    glm::vec2 m_WheelNotches{0};
    glm::vec2 m_NextWheelNotches{0};
    glm::vec3 m_Tilt{0};
    glm::vec3 m_NextTilt{0};

    TextSystem m_OwnTextSystem;
    TextSystem* m_TextSystem = &m_OwnTextSystem;
    bool m_IsTakingText = false;
    std::vector<TextEdit> m_Edits, m_NextEdits;
    std::string m_Composition, m_NextComposition;
};
}    // namespace engine

// Keys, touches, the pointer, the wheel and typed text, as they are in this frame.
//
// The mouse is touch 0. Buttons and sticks of game pads press keys, so that whoever asks for a key
// needn't know about pads.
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
    Cancelled    // the system took the finger away: no click
};

struct Touch
{
    int id = 0;    // 0 is the mouse; a finger keeps its number until it is lifted
    TouchPhase phase = TouchPhase::Began;
    glm::vec2 position{0};    // pixels from the lower left corner
    glm::vec2 moved{0};       // since the last frame
};

class Input
{
public:
    // Takes its place in the world's frame and is the one that Get returns.
    explicit Input(World& world);
    ~Input();
    Input(const Input&) = delete;
    Input& operator=(const Input&) = delete;

    // Without one, nobody presses anything.
    static Input& Get();

    // A key that is pressed and released between two frames did both in the next one.
    bool WentDown(Key key) const { return m_WentDown[size_t(key)]; }
    bool IsHeld(Key key) const { return m_Held[size_t(key)]; }
    bool WasReleased(Key key) const { return m_Released[size_t(key)]; }

    // In the order in which they began; those that end in this frame are still among them.
    const std::vector<Touch>& Touches() const { return m_Touches; }

    // The mouse or the first finger, in pixels from the lower left corner.
    const glm::vec2& PointerPosition() const { return m_Pointer; }
    bool PointerWentDown() const;
    bool IsPointerHeld() const;

    // Notches in this frame; y is positive away from the player, x to the right.
    const glm::vec2& Wheel() const { return m_Wheel; }

    // Where gravity pulls, in g, along a phone's own axes: x to the right, y to its top, z out of
    // its screen. Zero on a desktop.
    const glm::vec3& Tilt() const { return m_Tilt; }

    // --- text ---
    // Edits come only between these two; a phone shows its keyboard meanwhile. The input method's
    // list opens beside `caret`, in pixels from the lower left corner: call again when that moves.
    void BeginTextInput(const Rect& caret);
    void EndTextInput();
    bool IsTakingText() const { return m_IsTakingText; }
    // Of this frame, in order. A held key repeats.
    const std::vector<TextEdit>& Edits() const { return m_Edits; }
    // What is being composed: show it at the caret, though it is no part of the text yet.
    const std::string& Composition() const { return m_Composition; }
    std::string Clipboard() const { return m_TextSystem->Clipboard(); }
    void SetClipboard(const std::string& text) { m_TextSystem->SetClipboard(text); }

    // --- what the window, a script or a test reports; it shows in the next frame ---
    void SetKey(Key key, bool isDown);
    void BeginTouch(int id, const glm::vec2& position);
    void MoveTouch(int id, const glm::vec2& position);
    void EndTouch(int id, bool isCancelled = false);
    void MovePointer(const glm::vec2& position) { m_NextPointer = position; }
    void TurnWheel(const glm::vec2& notches) { m_NextWheel += notches; }
    void SetTilt(const glm::vec3& tilt) { m_NextTilt = tilt; }
    void Type(std::string text);
    void Compose(std::string text);
    // A key by what is printed on it, also when it repeats: with Shift and Control it may edit.
    void StrikeKey(Key key);
    // None: the program's own again.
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
    Finger* FindDown(int id);

    std::bitset<KeyCount> m_WentDown, m_Held, m_Released;
    std::bitset<KeyCount> m_NextWentDown, m_NextHeld, m_NextReleased;
    std::vector<Touch> m_Touches;
    std::vector<Finger> m_Fingers;
    glm::vec2 m_Pointer{0};
    glm::vec2 m_NextPointer{0};
    glm::vec2 m_Wheel{0};
    glm::vec2 m_NextWheel{0};
    glm::vec3 m_Tilt{0};
    glm::vec3 m_NextTilt{0};

    TextSystem m_OwnTextSystem;
    TextSystem* m_TextSystem = &m_OwnTextSystem;
    bool m_IsTakingText = false;
    std::vector<TextEdit> m_Edits, m_NextEdits;
    std::string m_Composition, m_NextComposition;
};
}    // namespace engine

// Keys, touches and the pointer, as they are in this frame.
//
// The mouse is touch 0. Buttons and sticks of game pads press keys, so that whoever asks for a key
// needn't know about pads.
#pragma once

#include "engine/input/Key.h"
#include "engine/math/Math.h"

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
    Cancelled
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
    static Input& Get();

    bool WentDown(Key key) const { return m_WentDown[size_t(key)]; }
    bool IsHeld(Key key) const { return m_Held[size_t(key)]; }
    bool WasReleased(Key key) const { return m_Released[size_t(key)]; }

    // Those that end in this frame are still among them.
    const std::vector<Touch>& Touches() const { return m_Touches; }

    glm::vec2 PointerPosition() const { return m_Pointer; }    // pixels from the lower left corner
    glm::vec2 ScreenSize() const { return m_ScreenSize; }      // pixels

private:
    std::bitset<KeyCount> m_WentDown;
    std::bitset<KeyCount> m_Held;
    std::bitset<KeyCount> m_Released;
    std::vector<Touch> m_Touches;
    glm::vec2 m_Pointer{0};
    glm::vec2 m_ScreenSize{1280, 720};
};
}    // namespace engine

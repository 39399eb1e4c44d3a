// Sends touches, the mouse and the wheel to the objects under them, and keys to their shortcuts,
// right after input was read. Positions are in pixels from the lower left corner.
#pragma once

#include "engine/input/Input.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class TouchRouter
{
public:
    struct Finger
    {
        int id = 0;    // 0 is the mouse; keys have negative ids
        glm::vec2 position{0};
        glm::vec2 start{0};
        Handle<SceneObject> pressed;
        Handle<SceneObject> hovered;
        bool isDragging = false;
        bool mayClick = true;
        bool hasHoverChanged = false;
        std::vector<Handle<Component>> listeners;    // components that received the press
    };

    static TouchRouter& Get();    // the current world's router, created on first use

    // The object that a press at this pixel would reach. Null if there is none, or if the frontmost
    // UI camera ignores this kind of input.
    static SceneObject* HitAt(const glm::vec2& pixel, int finger = 0);

    // --- for handlers ---
    const Finger* CurrentTouch() const { return m_Current; }    // null outside handlers
    const glm::vec2& LastTouchPosition() const { return m_LastPosition; }
    bool IsDown(int finger) const;
    void CancelClick();    // for the current touch
    glm::vec2 TouchPositionIn(const SceneObject& object) const;

    SceneObject* Selected() const { return m_Selected.Get(); }
    void Select(SceneObject* object);

private:
    void Update();
    void Press(Finger& finger);
    void Move(Finger& finger, const glm::vec2& position);
    void Hover(Finger& finger, SceneObject* object);
    void Release(Finger& finger, bool isCancelled);
    void PressKeys();
    void PressKey(Key key, const SceneObject& object);
    void LiftKey(Key key);
    void SendWheel();

    std::vector<Finger> m_Fingers;
    Finger* m_Current = nullptr;
    glm::vec2 m_LastPosition{0};
    Handle<SceneObject> m_Selected;
};
}    // namespace engine

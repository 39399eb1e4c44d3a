// Scrolls the content of the panel on the same object: by dragging, with momentum, by the mouse
// wheel or by scroll bars. The content springs back into its bounds.
#pragma once

#include "engine/widget/Panel.h"
#include "engine/widget/control/Slider.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
DESCRIBED_ENUM(Movement, Horizontal, Vertical, Unrestricted, Custom)
DESCRIBED_ENUM(ShowCondition, Always, OnlyIfNeeded, WhenDragging)

class CentreOnChild;

class ScrollView : public Component, public TouchListener
{
    COMPONENT(ScrollView, Component)

public:
    static constexpr int NoDrag = -10;

    CallbackList<> MovedWithoutDrag;
    CallbackList<> Stopped;

    Panel& GetPanel() const;
    Movement GetMovement() const { return m_Movement; }
    void SetMovement(Movement movement) { m_Movement = movement; }
    // 1 for each axis on which the content moves, or m_CustomMovement.
    glm::vec2 ScrollAxes() const;
    CentreOnChild* Centring() const;    // null if there is none, or if it is disabled
    bool IsDragged() const { return m_DragId != NoDrag; }
    bool IsMoving() const { return m_IsMoving; }

    // The content's bounds in panel space. Cached until the next press, wheel movement, reset or
    // resize.
    const Box& Bounds();
    void InvalidateBounds() { m_AreBoundsValid = false; }

    // 0 is the left or top end, 1 the right or bottom end.
    virtual void SetDragAmount(float x, float y, bool updateScrollBars);
    virtual void MoveRelative(const glm::vec3& relative);
    void ResetPosition();    // scrolls to the start and recalculates the bounds
    // Jumps or springs back into the bounds. Returns false if the content is already inside.
    bool RestrictWithinBounds(bool atOnce);
    void UpdateScrollBars(bool recalculateBounds = false);
    void StopMoving();    // ends movement by momentum, mouse wheel and spring

    // Called after each spring step, for lists that recycle their items.
    virtual void UpdateCurrentPosition() {}

    // The momentum in units per second. Glide is how much farther it will carry the content.
    glm::vec2 Velocity() const;
    void SetVelocity(const glm::vec2& velocity);
    glm::vec2 Glide() const;

    void OnPress(bool isPressed) override;
    void OnDrag(const glm::vec2& pixels) override;
    void OnWheel(float notches) override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override;
    void LateFrame(float seconds) override;

    virtual Box CalculateBounds() const;    // of the active widgets in its subtree
    // Moves the content by its momentum. Called every frame, with unscaled time.
    virtual void MoveByMomentum(float seconds);

    Movement m_Movement = Movement::Vertical;
    glm::vec2 m_CustomMovement{1, 0};
    bool m_StaysWithinPanel = true;
    float m_DampenStrength = 4;
    float m_WheelFactor = 0.12f;
    Handle<ScrollBar> m_HorizontalBar;
    Handle<ScrollBar> m_VerticalBar;
    ShowCondition m_ShowBars = ShowCondition::OnlyIfNeeded;

private:
    friend class PanelSpring;

    Rect InnerWindow() const;
    glm::vec2 ScrollRange();
    glm::vec2 ScrollOffset();
    glm::vec2 OffsetTo(const glm::vec2& scrolled);
    glm::vec2 OffsetIntoBounds(const glm::vec2& move = glm::vec2(0));
    glm::vec2 BarValues() const;
    void FadeBars(float seconds);
    void ReturnIntoBounds(bool hadMomentum, float seconds);
    void Release();
    void AdjustToResize();
    void ScrollToBarValues();

    std::optional<glm::vec2> m_WindowSize;    // in the previous frame
    Box m_Bounds;
    bool m_AreBoundsValid = false;
    glm::vec2 m_Momentum{0};
    float m_WheelImpulse = 0;
    bool m_IsMoving = false;
    int m_DragId = NoDrag;
    glm::vec2 m_DragDistance{0};    // since the press
    // The scroll bars' values as last set by this view. If a bar's value differs now, the player
    // has moved the bar.
    std::optional<glm::vec2> m_BarValues;
};

// Passes its object's presses, drags and wheel events on to a scroll view. For list cells.
class DragForwarder : public Component, public TouchListener
{
    COMPONENT(DragForwarder, Component)

public:
    // By default, the view is the nearest one above the object in the tree.
    void SetScrollView(ScrollView* view) { m_ScrollView = view; }

    // Adds a forwarder if the object is inside a scroll view. Does nothing if it already has one,
    // or is a scroll view itself.
    static void AddInsideScrollView(SceneObject& object);

protected:
    void OnCreate() override;
    void OnPress(bool isPressed) override;
    void OnDrag(const glm::vec2& pixels) override;
    void OnWheel(float notches) override;

private:
    ScrollView* Target() const;

    Handle<ScrollView> m_ScrollView;
};
}    // namespace engine

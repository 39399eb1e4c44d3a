// Base of panels and widgets: a rectangle whose sides can be anchored to other objects.
//
// The rectangle is only placed again when a target, an anchor or its own size has changed. In
// between, tweens can move it.
#pragma once

#include "engine/math/Rects.h"
#include "engine/math/Shapes.h"
#include "engine/widget/Anchors.h"

namespace engine
{
class Anchored : public Component
{
    COMPONENT(Anchored, Component)

public:
    // The rectangle in its object's space.
    virtual Rect LocalRect() const = 0;
    // The corners, clockwise from the lower left. Up to date even if the object is inactive.
    std::array<glm::vec3, 4> LocalCorners() const;
    std::array<glm::vec3, 4> WorldCorners() const;

    virtual float Alpha() const = 0;    // multiplies the alpha of everything below it
    virtual void SetAlpha(float alpha) = 0;

    const Anchors& GetAnchors() const { return m_Anchors; }
    void SetAnchors(const Anchors& anchors);    // moves the rectangle immediately
    bool IsAnchored() const { return m_Anchors.IsSet(); }
    void UpdateAnchors();    // moves the rectangle now, even if nothing has changed
    // Moves the rectangle if anything has changed. The InterfaceRoot calls this every frame.
    void FollowAnchors();

    // The rectangle that anchors without a target refer to: the widget or panel window of the
    // nearest ancestor that has one, or the whole screen.
    static Rect ParentRect(const SceneObject& object);
    // The object's widget, or its panel, or null.
    static Anchored* Of(const SceneObject& object);

protected:
    Anchored() = default;
    void OnCreate() override;

    virtual void PlaceAt(const Rect& rectInParent) = 0;
    virtual Rect RectInParent() const = 0;

private:
    float EdgeOf(const Anchor& anchor, int axis, const Rect& parent) const;

    Anchors m_Anchors;
    // The edges and size for which the rectangle was last placed.
    std::optional<std::array<float, 8>> m_LastMeasurements;
    bool m_IsFollowing = false;    // stops the recursion if anchors are circular
};

// The bounds of the widgets in the subtree of `content`, in the local space of the object `space`.
Box WidgetBounds(const SceneObject& content, const SceneObject& space,
                 Search search = Search::ActiveOnly);
}    // namespace engine

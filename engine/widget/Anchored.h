// What panels and widgets share: a rectangle whose sides may follow others.
//
// It is placed anew only when a target, an anchor or its own size has changed: in between, tweens
// may move it.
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
    // In its object's space. All of these are right for inactive objects, too.
    virtual Rect LocalRect() const = 0;
    // Lower left, upper left, upper right, lower right.
    std::array<glm::vec3, 4> LocalCorners() const;
    std::array<glm::vec3, 4> WorldCorners() const;

    virtual float Alpha() const = 0;    // multiplies all that is below
    virtual void SetAlpha(float alpha) = 0;

    const Anchors& GetAnchors() const { return m_Anchors; }
    void SetAnchors(const Anchors& anchors);    // moves it at once
    bool IsAnchored() const { return m_Anchors.IsSet(); }
    void UpdateAnchors();    // now, and also if nothing has changed
    void FollowAnchors();    // if something has; the root does so in each frame

    // What an anchor without target follows: the nearest widget or clipping panel above the object,
    // else the screen. Objects in between pass it on as it is, and take along what is below them.
    static Rect ParentRect(const SceneObject& object);
    // The widget of an object, else its panel; may be none.
    static Anchored* Of(const SceneObject& object);

protected:
    Anchored() = default;
    void OnCreate() override;

    virtual void PlaceAt(const Rect& inParent) = 0;
    virtual Rect PlaceInParent() const = 0;

private:
    float EdgeOf(const Anchor& anchor, int axis, const Rect& parent) const;

    Anchors m_Anchors;
    std::optional<std::array<float, 8>> m_Followed;    // the edges and size that it was placed by
    bool m_IsFollowing = false;                        // anchors may run in a circle
};

// The box around all widgets at or below `content`, in the space of `space`.
Box WidgetBounds(const SceneObject& content, const SceneObject& space,
                 Search search = Search::ActiveOnly);
}    // namespace engine

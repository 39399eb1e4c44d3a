/*
 * Computes rectangles from anchors and passes them to PlaceAt of the derived class. FollowAnchors
 * measures the edges with EdgeOf, compares them with the last measurements and places the
 * rectangle only if they differ. EdgeOf updates a target before reading it, so chains of anchors
 * are resolved in one call, whatever the order of the objects. WidgetBounds uses the resulting
 * corners to enclose a whole subtree.
 */
#include "engine/widget/Anchored.h"

#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/Panel.h"
#include "engine/widget/Widget.h"

namespace engine
{
DESCRIBE(Anchored, m_Anchors)

Anchored* Anchored::Of(const SceneObject& object)
{
    if (Widget* widget = object.Get<Widget>())
        return widget;
    return object.Get<Panel>();
}

std::array<glm::vec3, 4> Anchored::LocalCorners() const
{
    // Updates inactive objects here, because the InterfaceRoot only updates active ones.
    if (!Object().IsActiveInTree() && Object().GetScene())
        const_cast<Anchored*>(this)->FollowAnchors();
    const Rect rect = LocalRect();
    const auto at = [&](float x, float y) { return glm::vec3(PointOf(rect, {x, y}), 0); };
    return {at(0, 0), at(0, 1), at(1, 1), at(1, 0)};
}

std::array<glm::vec3, 4> Anchored::WorldCorners() const
{
    std::array<glm::vec3, 4> corners = LocalCorners();
    for (glm::vec3& corner : corners)
        corner = Object().PointToWorld(corner);
    return corners;
}

// Half the screen size is rounded up, then doubled: a height of 721 becomes 722, while 720 stays.
// Subtracting 0.001 keeps a tiny float error from adding a unit.
Rect Anchored::ParentRect(const SceneObject& object)
{
    for (const SceneObject* above = object.Parent(); above; above = above->Parent())
    {
        if (const Widget* widget = above->Get<Widget>())
            return widget->LocalRect();
        // Ignores the clip offset, so that objects anchored to a list scroll with it.
        if (const Panel* panel = above->Get<Panel>(); panel && panel->HasWindow())
            return RectAround(panel->ClipCentre(), panel->ClipSize());
    }
    // The whole screen, enlarged so that its edges are at whole units.
    return RectAround({0, 0},
                      2.0f * glm::ceil(InterfaceRoot::ScreenSizeFor(object) / 2.0f - 0.001f));
}

// --- anchors ---

void Anchored::OnCreate()
{
    FollowAnchors();
}

void Anchored::SetAnchors(const Anchors& anchors)
{
    m_Anchors = anchors;
    UpdateAnchors();
}

static void UpdateAncestors(const SceneObject* object)
{
    if (!object)
        return;
    // Goes up first, so that each ancestor is placed within a parent that is already up to date.
    UpdateAncestors(object->Parent());
    if (Anchored* anchored = Anchored::Of(*object))
        anchored->FollowAnchors();
}

void Anchored::UpdateAnchors()
{
    UpdateAncestors(Object().Parent());
    // Otherwise FollowAnchors would return early when only a tween has moved the rectangle, as its
    // position isn't among the measurements.
    m_LastMeasurements.reset();
    FollowAnchors();
}

// The position of an edge along one axis, in the parent object's space.
float Anchored::EdgeOf(const Anchor& anchor, int axis, const Rect& parent) const
{
    if (!anchor.isSet)
        return 0;
    // With a parent from -200 to 200, relative 1 and absolute -10 give 190. Only the coordinate of
    // `axis` is used in the end.
    glm::vec3 point(PointOf(parent, glm::vec2(anchor.relative)), 0);
    if (const SceneObject* target = anchor.target.Get())
    {
        // A target without a widget or panel is followed at its origin.
        point = glm::vec3(0);
        if (Anchored* followed = Of(*target))
        {
            followed->FollowAnchors();
            point = {PointOf(followed->LocalRect(), glm::vec2(anchor.relative)), 0};
        }
        const SceneObject* const space = Object().Parent();
        // The point is in the target's space, so it goes through world space to the parent's,
        // unless the target is the parent itself.
        if (space != target)
            point = target->PointToWorld(point);
        if (space && space != target)
            point = space->PointToLocal(point);
    }
    return point[axis] + float(anchor.absolute);
}

void Anchored::FollowAnchors()
{
    if (!IsAnchored() || m_IsFollowing)
        return;
    m_IsFollowing = true;
    // Lower edges, upper edges, then middles, with x before y in each pair. The parity of the
    // index is therefore the axis, and the indices `lower`, `upper` and `middle` below depend on
    // this order.
    const Anchor* const anchors[] = {&m_Anchors.left, &m_Anchors.bottom,  &m_Anchors.right,
                                     &m_Anchors.top,  &m_Anchors.middleX, &m_Anchors.middleY};
    const Rect parent = ParentRect(Object());
    const Rect now = RectInParent();
    // The size is included because an edge anchored on one side only needs a new position when the
    // size changes.
    std::array<float, 8> measures{0, 0, 0, 0, 0, 0, now.width, now.height};
    for (int i = 0; i < 6; ++i)
        measures[i] = EdgeOf(*anchors[i], i % 2, parent);
    // Must be cleared before the call at the end of this method, which would otherwise return at
    // once.
    m_IsFollowing = false;
    const auto isSame = [](float a, float b) { return std::abs(a - b) < 0.01f; };
    if (m_LastMeasurements && std::ranges::equal(measures, *m_LastMeasurements, isSame))
        return;

    // An axis without anchors keeps this position and size.
    glm::vec2 low(now.x, now.y);
    glm::vec2 size = SizeOf(now);
    for (int axis = 0; axis < 2; ++axis)
    {
        const int lower = axis, upper = 2 + axis, middle = 4 + axis;
        // Two opposite anchors determine the size. If they cross, as with left at 100 and right at
        // 80, it is 0.
        if (anchors[lower]->isSet && anchors[upper]->isSet)
            size[axis] = std::max(measures[upper] - measures[lower], 0.0f);
        // The lower edge wins over the upper, and both over the middle. With a width of 50, a
        // right edge at 190 gives 140, and a middle at 0 gives -25.
        if (anchors[lower]->isSet)
            low[axis] = measures[lower];
        else if (anchors[upper]->isSet)
            low[axis] = measures[upper] - size[axis];
        else if (anchors[middle]->isSet)
            low[axis] = measures[middle] - size[axis] / 2;
    }
    PlaceAt(RectBetween(low, low + size));

    // Read back, because the derived class may settle on another size than requested.
    const Rect rect = RectInParent();
    measures[6] = rect.width;
    measures[7] = rect.height;
    m_LastMeasurements = measures;
    // A text's height may change with its width, and then the text must be placed again.
    if (std::abs(rect.width - now.width) >= 1 && std::abs(rect.height - size.y) >= 1)
    {
        // If a text with its top at 0 grows from 20 to 40 units, its lower edge must move from -20
        // to -40. The second pass starts with the new width, so it ends here unless the width
        // changes again.
        m_LastMeasurements.reset();
        FollowAnchors();
    }
}

// --- bounds ---

// Uses local transforms, which also work while a screen is scaled to 0.
static glm::mat4 ToSpace(const SceneObject& object, const SceneObject& space)
{
    if (&object == &space)
        return glm::mat4(1);
    // Reached if `space` isn't above the object; then only world matrices can connect the two.
    if (!object.Parent())
        return glm::inverse(space.WorldMatrix()) * object.WorldMatrix();
    const glm::mat3 axes = glm::mat3_cast(object.LocalRotation());
    const glm::vec3& scale = object.LocalScale();
    return ToSpace(*object.Parent(), space) *
           glm::mat4(glm::vec4(axes[0] * scale.x, 0), glm::vec4(axes[1] * scale.y, 0),
                     glm::vec4(axes[2] * scale.z, 0), glm::vec4(object.LocalPosition(), 1));
}

Box WidgetBounds(const SceneObject& content, const SceneObject& space, Search search)
{
    Box bounds;
    const Widget* const widget = content.Get<Widget>();
    if (widget && (widget->IsEnabled() || search == Search::WithInactive))
    {
        // Must precede ToSpace: for an inactive object, this may still move it and so change the
        // matrix.
        const std::array<glm::vec3, 4> corners = widget->LocalCorners();
        const glm::mat4 toSpace = ToSpace(content, space);
        for (const glm::vec3& corner : corners)
            bounds.Grow(glm::vec3(toSpace * glm::vec4(corner, 1)));
    }
    // Children count even if this object's own widget is disabled, but an inactive child excludes
    // its whole subtree unless the search includes inactive objects.
    for (const SceneObject* child : content.Children())
        if (child->IsActive() || search == Search::WithInactive)
            if (const Box below = WidgetBounds(*child, space, search); !below.IsEmpty())
                bounds.Grow(below);
    return bounds;
}
}    // namespace engine

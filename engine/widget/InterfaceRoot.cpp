/*
 * Derives the size of a design unit from the screen, and once per frame lets the active panels and
 * widgets below the root follow their anchors. Nothing is cached, so a resized window takes effect
 * at the next LateFrame.
 */
#include "engine/widget/InterfaceRoot.h"

#include "engine/render/Screen.h"
#include "engine/widget/Panel.h"
#include "engine/widget/Widget.h"

namespace engine
{
DESCRIBE(InterfaceRoot, m_DesignSize)

namespace
{
glm::vec2 SizeInPixels()
{
    return {Screen::Width(), Screen::Height()};
}

float UnitsPerPixelFor(const glm::vec2& designSize)
{
    // The larger ratio makes both sides fit: 1280 x 720 on 1024 x 768 pixels needs 1.25 and 0.94,
    // and 1.25 shows 1280 x 960 units.
    const glm::vec2 needed = designSize / SizeInPixels();
    return std::max(needed.x, needed.y);
}

// Parents go first, as a child's anchors may refer to the parent's new rectangle.
void FollowAnchorsBelow(const SceneObject& object)
{
    if (Panel* panel = object.Get<Panel>())
        panel->FollowAnchors();
    if (Widget* widget = object.Get<Widget>())
        widget->FollowAnchors();
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (const SceneObject& child = object.Child(i); child.IsActive())
            FollowAnchorsBelow(child);
}
}    // namespace

InterfaceRoot::InterfaceRoot()
{
    constexpr int LastHookOrder = 1000;
    SetHookOrder(LastHookOrder);
}

float InterfaceRoot::UnitsPerPixel() const
{
    return UnitsPerPixelFor(m_DesignSize);
}

glm::vec2 InterfaceRoot::Size() const
{
    return SizeInPixels() * UnitsPerPixel();
}

glm::vec2 InterfaceRoot::ScreenSizeFor(const SceneObject& object)
{
    const InterfaceRoot* const root = object.GetAtOrAbove<InterfaceRoot>();
    return root ? root->Size() : SizeInPixels() * UnitsPerPixelFor(StandardSize);
}

void InterfaceRoot::LayOut()
{
    FollowAnchorsBelow(Object());
}

void InterfaceRoot::LateFrame(float seconds)
{
    LayOut();
}
}    // namespace engine

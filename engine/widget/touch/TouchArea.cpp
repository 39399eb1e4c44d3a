/*
 * Works out where an object can be touched: a rectangle with a margin for interface objects, a box
 * for models. Enabled boxes register in one list, and TouchBox::At tests a line from each camera's
 * near to its far plane against that list. Enabling a box also creates the router if the world has
 * none yet.
 */
#include "engine/widget/touch/TouchArea.h"

#include "engine/render/Camera.h"
#include "engine/widget/Anchored.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(TouchArea, m_Margin, m_LeastSize)
DESCRIBE(TouchBox, size, centre)

Rect TouchArea::LocalRect() const
{
    const Anchored* const widgetOrPanel = Anchored::Of(Object());
    const Rect rect = widgetOrPanel ? widgetOrPanel->LocalRect() : Anchored::ParentRect(Object());
    // The margin is ordered left, top, right, bottom, but y points up, so the lower corner takes x
    // and w. A rectangle from (0, 0) to (100, 50) with margin (1, 2, 3, 4) becomes (-1, -4) to
    // (103, 52).
    return RectBetween(PointOf(rect, {0, 0}) - glm::vec2(m_Margin.x, m_Margin.w),
                       PointOf(rect, {1, 1}) + glm::vec2(m_Margin.z, m_Margin.y));
}

TouchArea& TouchArea::On(SceneObject& object)
{
    TouchArea* const area = object.Get<TouchArea>();
    return area ? *area : object.Add<TouchArea>();
}

void TouchArea::Ensure(SceneObject& object)
{
    if (!object.Get<TouchBox>())
        On(object);
}

// --- boxes among models ---

static std::vector<TouchBox*> s_Boxes;

void TouchBox::OnEnable()
{
    s_Boxes.push_back(this);
    TouchRouter::Get();
}

void TouchBox::OnDisable()
{
    std::erase(s_Boxes, this);
}

// Where the line between two world points enters the box, as a fraction of the line's length. Null
// if the line misses the box.
std::optional<float> TouchBox::EntryFraction(const glm::vec3& from, const glm::vec3& to) const
{
    // In the object's own space the box is aligned to the axes, so each axis can be tested on its
    // own.
    const glm::vec3 start = Object().PointToLocal(from) - centre;
    const glm::vec3 startToEnd = Object().PointToLocal(to) - centre - start;
    float enters = 0, leaves = 1;
    for (int axis = 0; axis < 3; ++axis)
    {
        // A line parallel to these two faces divides by 0. The infinities keep the range if the
        // line runs between the faces, and empty it if not.
        const float first = (-size[axis] / 2 - start[axis]) / startToEnd[axis];
        const float second = (size[axis] / 2 - start[axis]) / startToEnd[axis];
        // Narrows the part of the line that is inside. With size 2, start -3 and length 8 on this
        // axis, the faces are met at 0.25 and 0.5. A line that starts inside the box enters at 0.
        enters = std::max(enters, std::min(first, second));
        leaves = std::min(leaves, std::max(first, second));
    }
    // A line without length would otherwise count as a hit if it lay inside the box.
    return enters <= leaves && startToEnd != glm::vec3(0) ? std::optional(enters) : std::nullopt;
}

TouchBox* TouchBox::At(const glm::vec2& pixel)
{
    const std::vector<Camera*> cameras = Camera::AllInDrawingOrder();
    // Starts with the camera that draws last. Its nearest box wins, even if another camera has a
    // nearer one.
    for (auto each = cameras.rbegin(); each != cameras.rend(); ++each)
    {
        const Camera& camera = **each;
        if (camera.Target() || !Contains(camera.PixelRect(), pixel))
            continue;
        const glm::vec3 from = camera.ScreenToWorld({pixel, camera.Near()});
        const glm::vec3 to = camera.ScreenToWorld({pixel, camera.Far()});
        TouchBox* nearest = nullptr;
        float minFraction = Infinity;
        for (TouchBox* box : s_Boxes)
        {
            const bool isShown = camera.Layers() >> box->Object().Layer() & 1;
            // Infinity stands for a miss: the strict comparison below never picks it.
            const float entryFraction =
                isShown ? box->EntryFraction(from, to).value_or(Infinity) : Infinity;
            if (entryFraction < minFraction)
            {
                minFraction = entryFraction;
                nearest = box;
            }
        }
        if (nearest)
            return nearest;
    }
    return nullptr;
}
}    // namespace engine

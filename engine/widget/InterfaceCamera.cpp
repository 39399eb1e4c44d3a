/*
 * Sets up an orthographic camera that paints the UI, and tells where objects are on the screen and
 * why they can't be seen. While enabled, each InterfaceCamera is in s_RunningCameras and has a
 * painter installed that builds a fresh DrawingOrder for every call. FrontToBack sorts that list,
 * Showing picks the camera for an object from it, and ScreenRectOf and ReasonHidden build on
 * Showing. The pixel conversions and the camera's visible height both come from HalfHeight, so
 * drawing and touches agree.
 */
#include "engine/widget/InterfaceCamera.h"

#include "engine/render/Screen.h"
#include "engine/widget/DrawingOrder.h"
#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/Panel.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(InterfaceCamera, m_IsBackground, takesTouches, takesMouse, takesKeys)

static std::vector<InterfaceCamera*> s_RunningCameras;

void InterfaceCamera::OnCreate()
{
    constexpr float Distance = 5000;    // so far away that all particles face the same way
    // Leaves room for other cameras between the background and the UI.
    constexpr float Depth = 100;

    Camera& camera = Get<Camera>() ? *Get<Camera>() : Object().Add<Camera>();
    camera.SetDepth(m_IsBackground ? -Depth : Depth);
    camera.SetLayers(1u << Layer());
    // Only the background camera fills the screen with a colour. The UI camera must leave what
    // earlier cameras have drawn.
    camera.SetBackdrop(m_IsBackground ? Backdrop::Colour : Backdrop::Nothing,
                       camera.BackgroundColour());
    camera.SetRange(0, 2 * Distance);
    camera.SetOrthographic(HalfHeight());
    Object().SetLocalPosition({glm::vec2(Object().LocalPosition()), -Distance});
    TouchRouter::Get();
}

void InterfaceCamera::OnEnable()
{
    s_RunningCameras.push_back(this);
    // The painter captures `this`, so OnDisable has to remove it again.
    GetCamera().SetPainter([this](Canvas& canvas, const View& view)
                           { DrawingOrder(*this).Paint(canvas, view); });
}

void InterfaceCamera::OnDisable()
{
    std::erase(s_RunningCameras, this);
    // The Camera may already be gone here, so this doesn't use GetCamera, which needs one.
    if (Camera* camera = Get<Camera>())
        camera->SetPainter({});
}

void InterfaceCamera::LateFrame(float seconds)
{
    // The screen's size and the root's scale can change at any time.
    GetCamera().SetOrthographic(HalfHeight());
}

Camera& InterfaceCamera::GetCamera() const
{
    return *Handle(Get<Camera>());
}

InterfaceRoot* InterfaceCamera::Root() const
{
    return Object().GetAtOrAbove<InterfaceRoot>();
}

int InterfaceCamera::Layer() const
{
    return m_IsBackground ? Camera::BackgroundLayer : Camera::InterfaceLayer;
}

float InterfaceCamera::HalfHeight() const
{
    const InterfaceRoot* const root = Root();
    // ScreenSizeFor counts in the root's units, so the root's scale converts to world units. With
    // a design size of 1280 x 720 on a 1920 x 1080 screen, the height is 720 units, and an
    // unscaled root gives 360.
    return InterfaceRoot::ScreenSizeFor(Object()).y / 2 *
           (root ? root->Object().WorldScale().y : 1);
}

Canvas::Transform InterfaceCamera::WorldToPixels() const
{
    const glm::vec2 middle = glm::vec2(Screen::Width(), Screen::Height()) / 2.0f;
    // Pixels per world unit, the same for both axes: 540 / 360 = 1.5 in the example of HalfHeight.
    // The origin is chosen so that the camera's own position lands in the middle of the screen.
    const float scale = middle.y / HalfHeight();
    return {{scale, 0}, {0, scale}, middle - glm::vec2(Object().Position()) * scale};
}

Canvas::Transform InterfaceCamera::ToPixels(const SceneObject& object) const
{
    return ObjectTransform(WorldToPixels(), object);
}

std::vector<InterfaceCamera*> InterfaceCamera::FrontToBack()
{
    // Reversed before the stable sort, so that among cameras of equal depth, the one enabled last
    // comes first.
    std::vector<InterfaceCamera*> cameras(s_RunningCameras.rbegin(), s_RunningCameras.rend());
    // An enabled InterfaceCamera can sit beside a Camera that isn't running.
    std::erase_if(cameras, [](InterfaceCamera* each) { return !each->GetCamera().IsRunning(); });
    std::ranges::stable_sort(cameras, std::greater(),
                             [](InterfaceCamera* each) { return each->GetCamera().Depth(); });
    return cameras;
}

InterfaceCamera* InterfaceCamera::Showing(const SceneObject& object)
{
    const InterfaceRoot* const root = object.GetAtOrAbove<InterfaceRoot>();
    // One background object among the ancestors is enough, as in DrawingOrder::Collect.
    bool isBackground = false;
    for (const SceneObject* above = &object; above; above = above->Parent())
        isBackground |= above->Layer() == Camera::BackgroundLayer;
    for (InterfaceCamera* camera : FrontToBack())
        if (root && camera->Root() == root && camera->m_IsBackground == isBackground)
            return camera;
    return nullptr;
}

// --- where things are ---

std::optional<Rect> ScreenRectOf(const SceneObject& object)
{
    const InterfaceCamera* const camera = InterfaceCamera::Showing(object);
    if (!camera)
        return std::nullopt;
    Rect rect;
    if (const TouchArea* area = object.Get<TouchArea>())
        rect = area->LocalRect();
    else if (const Anchored* anchored = Anchored::Of(object))
        rect = anchored->LocalRect();
    else if (const Box below = WidgetBounds(object, object); !below.IsEmpty())
        rect = RectBetween(below.low, below.high);
    return camera->ToPixels(object).BoundsOf(rect);
}

std::string ReasonHidden(const SceneObject& object)
{
    // Also has a value for inactive objects, so the tests below can go from the object upwards and
    // name the nearest cause.
    const std::optional<Rect> pixels = ScreenRectOf(object);
    for (const SceneObject* above = &object; above; above = above->Parent())
    {
        const Widget* const widget = above->Get<Widget>();
        const Panel* const panel = above->Get<Panel>();
        if (!above->IsActive())
            return above->Name() + " is inactive";
        // A disabled panel hides everything below it, a disabled widget only itself. So widgets of
        // ancestors don't count here.
        if ((panel && !panel->IsEnabled()) || (above == &object && widget && !widget->IsEnabled()))
            return above->Name() + " is disabled";
        if ((panel && panel->Alpha() <= 0) || (widget && widget->Alpha() <= 0))
            return above->Name() + " is faded out";
        if (above->LocalScale().x == 0 || above->LocalScale().y == 0)
            return above->Name() + " is scaled to 0";
        // Showing can't return null here, since `pixels` has a value only if it found a camera.
        if (pixels && panel && panel->GetClipping() != Clipping::None &&
            !Overlap(*pixels, InterfaceCamera::Showing(object)->ToPixels(*above).BoundsOf(
                                  panel->LocalRect())))
            return "it is outside the window of " + above->Name();
    }
    // Tested after the loop, so that a cause in the tree is named first.
    if (!pixels)
        return "no camera shows it";
    if (!Overlap(*pixels, {0, 0, float(Screen::Width()), float(Screen::Height())}))
        return "it is off the screen";
    return {};
}
}    // namespace engine

/*
 * Keeps the list of enabled cameras and converts points between the world and a camera's picture.
 * A camera enters the list in OnEnable and leaves it in OnDisable, and Main picks from a copy
 * sorted by depth. The viewport is stored in fractions of the target, so pixel sizes are worked
 * out from TargetSize at each call. The screen conversions go through the viewport ones and add
 * the viewport's place in the target.
 */
#include "engine/render/Camera.h"

#include "engine/render/Screen.h"

namespace engine
{
DESCRIBE(Camera, m_Depth, m_FieldOfView, m_Near, m_Far, m_Layers, m_IsParallel, m_HalfHeight,
         m_Viewport, m_Backdrop, m_BackgroundColour)

static std::vector<Camera*> s_RunningCameras;

void Camera::OnEnable()
{
    s_RunningCameras.push_back(this);
}

void Camera::OnDisable()
{
    std::erase(s_RunningCameras, this);
}

std::vector<Camera*> Camera::AllInDrawingOrder()
{
    // Sorts a copy, so callers can loop over the result while cameras are enabled or disabled. The
    // stable sort keeps cameras of equal depth in the order in which they were enabled.
    std::vector<Camera*> cameras = s_RunningCameras;
    std::ranges::stable_sort(cameras, {}, &Camera::m_Depth);
    return cameras;
}

Camera* Camera::Main()
{
    for (Camera* camera : AllInDrawingOrder())
        if (!camera->m_Target && !camera->m_IsParallel)
            return camera;
    return nullptr;
}

void Camera::SetRange(float near, float far)
{
    m_Near = near;
    m_Far = far;
}

void Camera::SetOrthographic(float halfHeight)
{
    m_IsParallel = true;
    m_HalfHeight = halfHeight;
}

void Camera::SetBackdrop(Backdrop backdrop, const Colour& colour)
{
    m_Backdrop = backdrop;
    m_BackgroundColour = colour;
}

// --- from the world to the picture and back ---

glm::vec2 Camera::TargetSize() const
{
    return m_Target ? glm::vec2(m_Target->Width(), m_Target->Height())
                    : glm::vec2(Screen::Width(), Screen::Height());
}

Rect Camera::PixelRect() const
{
    const glm::vec2 size = TargetSize();
    return {m_Viewport.x * size.x, m_Viewport.y * size.y, m_Viewport.width * size.x,
            m_Viewport.height * size.y};
}

void Camera::SetPixelRect(const Rect& pixels)
{
    const glm::vec2 size = TargetSize();
    m_Viewport = {pixels.x / size.x, pixels.y / size.y, pixels.width / size.x,
                  pixels.height / size.y};
}

float Camera::Aspect() const
{
    // The default of 0 means that the aspect follows the viewport. A viewport without height gives
    // 1, which avoids a division by zero.
    if (m_Aspect > 0)
        return m_Aspect;
    const Rect pixels = PixelRect();
    return pixels.height > 0 ? pixels.width / pixels.height : 1;
}

glm::mat4 Camera::Projection() const
{
    const float aspect = Aspect();
    return m_IsParallel ? ParallelProjection(m_HalfHeight, aspect, m_Near, m_Far)
                        : PerspectiveProjection(m_FieldOfView, aspect, m_Near, m_Far);
}

View Camera::DrawnView() const
{
    // Drawing uses the interpolated transform, while the point conversions below use WorldMatrix,
    // so the two can differ slightly.
    return View(Object().InterpolatedMatrix(), Projection(), m_Layers);
}

glm::vec3 Camera::WorldToViewport(const glm::vec3& point) const
{
    const View view(Object().WorldMatrix(), Projection(), m_Layers);
    const glm::vec4 clip = view.WorldToClip() * glm::vec4(point, 1);
    const float depth = view.DepthOf(point);
    // Dividing by w gives -1 to 1, which the halving and the added 0.5 turn into 0 to 1: x = 2 and
    // w = 4 give 0.75. A point with w = 0 can't be projected and lands in the centre.
    const float scale = clip.w != 0 ? 0.5f / clip.w : 0;
    return {clip.x * scale + 0.5f, clip.y * scale + 0.5f, depth};
}

glm::vec3 Camera::ViewportToWorld(const glm::vec3& point) const
{
    const View view(Object().WorldMatrix(), Projection(), m_Layers);
    // In perspective, the offset from the view axis grows with depth. In a parallel view it is the
    // same at any depth.
    const float depthFactor = m_IsParallel ? 1 : point.z;
    const float x = (point.x * 2 - 1) * depthFactor / view.Projection()[0][0];
    const float y = (point.y * 2 - 1) * depthFactor / view.Projection()[1][1];
    return view.Eye() + view.RightDirection() * x + view.UpDirection() * y +
           view.ForwardDirection() * point.z;
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& point) const
{
    const glm::vec3 viewportPoint = WorldToViewport(point);
    const glm::vec2 size = TargetSize();
    return {(m_Viewport.x + viewportPoint.x * m_Viewport.width) * size.x,
            (m_Viewport.y + viewportPoint.y * m_Viewport.height) * size.y, viewportPoint.z};
}

glm::vec3 Camera::ScreenToWorld(const glm::vec3& point) const
{
    const glm::vec2 size = TargetSize();
    return ViewportToWorld({(point.x / size.x - m_Viewport.x) / m_Viewport.width,
                            (point.y / size.y - m_Viewport.y) / m_Viewport.height, point.z});
}
}    // namespace engine

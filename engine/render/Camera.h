// A component that renders the world along its object's forward axis.
#pragma once

#include "engine/base/Callback.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Canvas.h"
#include "engine/render/Texture.h"
#include "engine/render/View.h"

namespace engine
{
class DrawList;

// What a camera clears its image to.
enum class Backdrop
{
    Sky,
    Colour,
    Nothing    // keeps what earlier cameras drew
};
DESCRIBE_ENUM(Backdrop, Sky, Colour, Nothing)

class Camera : public Component
{
    COMPONENT(Camera, Component)

public:
    static constexpr int InterfaceLayer = 5;     // widgets in front of the world
    static constexpr int BackgroundLayer = 6;    // widgets behind the world
    static constexpr int HiddenLayer = 24;
    // All layers except for the UI, its background and hidden objects.
    static constexpr uint32_t WorldLayers =
        ~(1u << InterfaceLayer | 1u << BackgroundLayer | 1u << HiddenLayer);

    float Depth() const { return m_Depth; }    // cameras with a lower depth draw first
    void SetDepth(float depth) { m_Depth = depth; }
    float FieldOfView() const { return m_FieldOfView; }    // vertical, in degrees
    void SetFieldOfView(float degrees) { m_FieldOfView = degrees; }
    float Near() const { return m_Near; }
    float Far() const { return m_Far; }
    void SetRange(float near, float far);
    uint32_t Layers() const { return m_Layers; }    // one bit per layer
    void SetLayers(uint32_t layers) { m_Layers = layers; }
    bool IsOrthographic() const { return m_IsParallel; }
    float HalfHeight() const { return m_HalfHeight; }    // of an orthographic view, in metres
    void SetOrthographic(float halfHeight);
    void SetPerspective() { m_IsParallel = false; }
    const Rect& Viewport() const { return m_Viewport; }    // in fractions of the target
    void SetViewport(const Rect& viewport) { m_Viewport = viewport; }
    Rect PixelRect() const;    // the viewport in pixels
    void SetPixelRect(const Rect& pixels);
    float Aspect() const;    // width / height; taken from the viewport unless set
    void SetAspect(float aspect) { m_Aspect = aspect; }
    Backdrop GetBackdrop() const { return m_Backdrop; }
    const Colour& BackgroundColour() const { return m_BackgroundColour; }
    void SetBackdrop(Backdrop backdrop, const Colour& colour = {});
    const std::shared_ptr<RenderTexture>& Target() const { return m_Target; }    // null: the screen
    void SetTarget(std::shared_ptr<RenderTexture> target) { m_Target = std::move(target); }

    // A callback that draws 2D shapes over the camera's image every frame.
    using Painter = std::function<void(Canvas&, const View&)>;
    const Painter& GetPainter() const { return m_Painter; }
    void SetPainter(Painter painter) { m_Painter = std::move(painter); }

    // Called every frame, to add what only this camera draws. To change the finished image, use an
    // ImageEffect on the same object.
    CallbackList<DrawList&> BeforeDrawing;

    // Screen points are in pixels of the target, viewport points in fractions of the viewport, both
    // from the lower left corner. z is the distance in front of the camera, negative behind it.
    glm::vec3 WorldToScreen(const glm::vec3& point) const;
    glm::vec3 WorldToViewport(const glm::vec3& point) const;
    glm::vec3 ScreenToWorld(const glm::vec3& point) const;
    glm::vec3 ViewportToWorld(const glm::vec3& point) const;

    // The view to render, from the camera's interpolated transform.
    View DrawnView() const;

    // The first perspective camera that draws to the screen, or null.
    static Camera* Main();
    // All enabled cameras, in drawing order.
    static std::vector<Camera*> AllInDrawingOrder();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    glm::vec2 TargetSize() const;
    glm::mat4 Projection() const;

    float m_Depth = 0;
    float m_FieldOfView = 60;
    float m_Near = 0.3f;
    float m_Far = 1500;
    uint32_t m_Layers = WorldLayers;
    bool m_IsParallel = false;
    float m_HalfHeight = 5;
    Rect m_Viewport{0, 0, 1, 1};
    float m_Aspect = 0;
    Backdrop m_Backdrop = Backdrop::Sky;
    Colour m_BackgroundColour{0, 0, 0, 1};
    std::shared_ptr<RenderTexture> m_Target;
    Painter m_Painter;
};
}    // namespace engine

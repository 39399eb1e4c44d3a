// Draws the widgets of the InterfaceRoot above it, and passes touches to them. It configures the
// Camera on its object, or adds one.
//
// Widgets don't need a layer: they are on Camera::InterfaceLayer, unless their own object or one of
// its ancestors is on Camera::BackgroundLayer. The InterfaceCamera for the background layer draws
// first, behind all models.
#pragma once

#include "engine/render/Camera.h"

namespace engine
{
class InterfaceRoot;

class InterfaceCamera : public Component
{
    COMPONENT(InterfaceCamera, Component)

public:
    // If one of these is false, that kind of input can't start a press, but a press already in
    // progress is still released. Game pads count as keys.
    bool takesTouches = true;
    bool takesMouse = true;
    bool takesKeys = true;
    void SetTakesInput(bool takes) { takesTouches = takesMouse = takesKeys = takes; }

    Camera& GetCamera() const;
    InterfaceRoot* Root() const;
    int Layer() const;

    // Convert to screen pixels, counted from the lower left corner. z is ignored.
    Canvas::Transform WorldToPixels() const;
    Canvas::Transform ToPixels(const SceneObject& object) const;

    static std::vector<InterfaceCamera*> FrontToBack();            // all enabled cameras
    static InterfaceCamera* Showing(const SceneObject& object);    // null if there is none

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void LateFrame(float seconds) override;

private:
    float HalfHeight() const;

    bool m_IsBackground = false;
};

// An object's rectangle on the screen, in pixels from the lower left corner: that of its touch
// area, widget or panel. If the object has none of these, the rectangle contains the widgets below
// it. Null if there is no UI camera for the object; hidden objects have a rectangle, too.
std::optional<Rect> ScreenRectOf(const SceneObject& object);

// Why the whole object is invisible, such as "Window is inactive". Empty if any part of it is
// visible.
std::string ReasonHidden(const SceneObject& object);
}    // namespace engine

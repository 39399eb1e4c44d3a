// Draws the widgets of the root above it, and lets touches through to them. It sets up the Camera
// beside it, and adds one if there is none.
//
// Widgets need no layer of their own: they are on Camera::InterfaceLayer, unless an object at or
// above them is on Camera::BackgroundLayer. The camera of that one draws before all models.
#pragma once

#include "engine/render/Camera.h"

namespace engine
{
class InterfaceRoot;

class InterfaceCamera : public Component
{
    COMPONENT(InterfaceCamera, Component)

public:
    // Off, no new press begins; one that has begun still gets its release. Game pads press keys.
    bool takesTouches = true;
    bool takesMouse = true;
    bool takesKeys = true;
    void SetTakesInput(bool takes) { takesTouches = takesMouse = takesKeys = takes; }

    Camera& GetCamera() const;
    InterfaceRoot* Root() const;
    int Layer() const;

    // To pixels from the lower left corner of the screen; z counts for nothing.
    Canvas::Transform WorldToPixels() const;
    Canvas::Transform ToPixels(const SceneObject& object) const;

    static std::vector<InterfaceCamera*> FrontFirst();             // all that draw
    static InterfaceCamera* Showing(const SceneObject& object);    // may be none

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void LateFrame(float seconds) override;

private:
    float HalfHeight() const;

    bool m_IsBackground = false;
};

// The pixels that an object's widget, panel or touch area covers, from the lower left corner of the
// screen; none if no camera shows its layer.
std::optional<Rect> ScreenRectOf(const SceneObject& object);

// Why nothing of it can be seen, such as "Window is inactive"; empty if something can.
std::string WhyUnseen(const SceneObject& object);
}    // namespace engine

// Turns the turntable when the player drags a model in the showroom, or its image in a popup. A tap
// toggles the model view of the shop or garage.
#pragma once

#include "engine/object/Component.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class Camera;
}

namespace game
{
class YxDragTarget;

class YxDragRotator : public engine::Component, public engine::TouchListener
{
    COMPONENT(YxDragRotator, engine::Component)

public:
    static constexpr float MaxDragStep = 30;    // degrees per drag step
    // The turntable coasts after a drag if the last drag step turned it by at least this many
    // degrees.
    static constexpr float MinFlickDegrees = 5;

    engine::Handle<YxDragTarget> dragTarget;
    engine::Handle<engine::Camera> modelCamera;    // can be null
    glm::vec3 modelCameraLookPos{0};               // in the local space of the camera's parent

    // In the shop's close-up, moves the camera vertically around modelCameraLookPos if the last
    // drag step turned the turntable. Nothing calls this yet.
    void RotateCamera(float pixelsUp);
    float ClampAngle(float degrees) const;
    void ResetRotator();    // resets the turntable's rotation, and disables this component

protected:
    void OnEnable() override { SetTouchBoxEnabled(true); }
    void OnDisable() override { SetTouchBoxEnabled(false); }

    void OnPress(bool isPressed) override;
    void OnDrag(const glm::vec2& pixels) override;
    void OnDragEnd() override;
    void OnClick() override;

private:
    void SetTouchBoxEnabled(bool on);

    float dragSpeed = 0.5f;    // degrees per UI unit; in RotateCamera, per pixel
    float rotationLimitMinY = 0;
    float rotationLimitMaxY = 90;

    float m_DragAmount = 0;    // the last drag step, in degrees
    int m_TouchCount = 0;
    // The current press stopped the turntable, so it doesn't count as a tap.
    bool m_IsRotationStopped = false;
    bool m_IsDragging = false;    // whether the last drag step turned the turntable

    float m_RotationY = 0;    // the camera's pitch
    float Distance = 0;       // from the camera to modelCameraLookPos
    float TempY = 0;          // height added to modelCameraLookPos
};
}    // namespace game

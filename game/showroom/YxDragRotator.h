// Where a finger takes hold of the turntable: a model's touch box, or the touch area of a popup's
// picture. A tap switches the shop's or the garage's view.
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
    static constexpr float MostStep = 30;     // degrees
    static constexpr float LeastFlick = 5;    // degrees in the last step, for the table to coast

    engine::Handle<YxDragTarget> dragTarget;
    engine::Handle<engine::Camera> modelCamera;    // may be none
    glm::vec3 modelCameraLookPos{0};               // in the space of the camera's parent

    // Up and down around the look point, during a drag in the shop's close view.
    void RotateCamera(float pixelsUp);
    float ClampAngle(float degrees) const;
    void ResetRotator();    // the table stands straight, and this is switched off

protected:
    void OnEnable() override { SwitchTouchBox(true); }
    void OnDisable() override { SwitchTouchBox(false); }

    void OnPress(bool isPressed) override;
    void OnDrag(const glm::vec2& pixels) override;
    void OnDragEnd() override;
    void OnClick() override;

private:
    void SwitchTouchBox(bool on);

    float dragSpeed = 0.5f;    // degrees for a unit of the interface
    float rotationLimitMinY = 0;
    float rotationLimitMaxY = 90;

    float m_DragAmount = 0;    // the last step, in degrees
    int m_TouchCount = 0;
    bool m_IsRotationStopped = false;    // by this press, which is therefore no tap
    bool m_IsDragging = false;           // the last step has turned the table

    float m_RotationY = 0;    // the camera's pitch
    float Distance = 0;       // of the camera from the look point
    float TempY = 0;          // the look point lies this much higher
};
}    // namespace game

// Lets the player rotate a model and its stand by dragging with the first finger. Both keep turning
// after a flick, and return to the default angle when left alone. Angles are world yaw in degrees.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"

namespace game
{
class HbObjectDoubleClick;

class HbDragRotationInUI : public engine::Component
{
    COMPONENT(HbDragRotationInUI, engine::Component)

public:
    engine::Handle<engine::Camera> m_Camera;         // the camera that shows the model
    engine::Handle<engine::SceneObject> m_Target;    // the model's stand
    engine::Handle<engine::Collider> m_Collider;     // found automatically if unset
    float m_DefaultAngle = 0;
    bool m_AutoRotationDefaultAngle = true;

    // `angle` defaults to the current angle.
    void SetAngle(std::optional<float> angle = {});
    void SetStandAngle(std::optional<float> angle = {});
    void Reset(std::optional<float> angle = {});    // `angle` defaults to the initial angle
    void OFFDrag();                                 // ends a drag without a flick

    HbObjectDoubleClick& m_GetDoubleClick();
    HbObjectDoubleClick& SetDoubleClick();

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    engine::Collider* FindCollider();
    bool IsPointerOnModel() const;
    void RotateAutomatically(float seconds);
    void RotateTo(float angle);
    void Click();
    void Drag();
    void DragEnd();

    float m_Angle = 0;    // while the player drags, the angle when the drag began
    float m_StartAngle = 0;
    float m_Inc = 0;    // degrees per frame, after a flick
    bool m_Drag = false;
    bool m_Draging = false;             // whether the player was dragging when this frame began
    bool m_bSpeedyDragStart = false;    // the pointer moves fast
    glm::vec2 m_DownPosition{0};        // pixels
    glm::vec2 m_LastPosition{0};
    double m_DragStartTime = 0;
    float m_DragDurationTime = 0;    // seconds since the last drag
    engine::Handle<HbObjectDoubleClick> m_DoubleClick;
};
}    // namespace game

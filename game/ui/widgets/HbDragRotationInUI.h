// Turns a model and its stand with the first finger. After a flick they turn on; left alone, they
// come back to their default angle. Angles are degrees of yaw in the world.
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
    engine::Handle<engine::Camera> m_Camera;         // through which the model is touched
    engine::Handle<engine::SceneObject> m_Target;    // the stand
    engine::Handle<engine::Collider> m_Collider;     // without one, it is looked for
    float m_DefaultAngle = 0;
    bool m_AutoRotationDefaultAngle = true;

    // Without an angle: the one that it has come to.
    void SetAngle(std::optional<float> angle = {});
    void SetStandAngle(std::optional<float> angle = {});
    void Reset(std::optional<float> angle = {});    // without an angle: that of its start
    void OFFDrag();                                 // ends a drag where it is, without a flick

    HbObjectDoubleClick& m_GetDoubleClick();
    HbObjectDoubleClick& SetDoubleClick();

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    engine::Collider* FindCollider();
    bool IsPointerOnModel() const;
    void TurnByItself(float seconds);
    void Show(float angle);
    void Click();
    void Drag();
    void DragEnd();

    float m_Angle = 0;    // during a drag: where that began
    float m_StartAngle = 0;
    float m_Inc = 0;    // degrees a frame, after a flick
    bool m_Drag = false;
    bool m_Draging = false;             // at the start of this frame
    bool m_bSpeedyDragStart = false;    // the pointer moves fast
    glm::vec2 m_DownPosition{0};        // pixels
    glm::vec2 m_LastPosition{0};
    double m_DragStartTime = 0;
    float m_DragDurationTime = 0;    // seconds since the last drag
    engine::Handle<HbObjectDoubleClick> m_DoubleClick;
};
}    // namespace game

// Three ways to turn a flat object's forward axis toward the camera.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Faces the main camera's position while any camera sees the object.
class BillBoardLookAt : public engine::Component
{
    COMPONENT(BillBoardLookAt, engine::Component)

protected:
    void Frame(float seconds) override;

private:
    void OnBecameVisible() { SetEnabled(true); }
    void OnBecameInvisible() { SetEnabled(false); }
};

// Stays parallel to the main camera's image plane.
class HbBillboard : public engine::Component
{
    COMPONENT(HbBillboard, engine::Component)

protected:
    void Frame(float seconds) override;
};

// Faces the race's current camera, but only turns about one world axis. With AxisY, trees stay
// upright.
class AxisBillboard : public engine::Component
{
    COMPONENT(AxisBillboard, engine::Component)

public:
    enum class eRotationAxis
    {
        AxisX,
        AxisY,
        AxisZ
    };

protected:
    void LateFrame(float seconds) override;

private:
    eRotationAxis rotationAxis = eRotationAxis::AxisX;
    // Metres from the camera; beyond this distance, the object doesn't turn.
    float m_MaxDistance = 150;
};
DESCRIBE_ENUM(AxisBillboard::eRotationAxis, AxisX, AxisY, AxisZ)
}    // namespace game

// Three ways to turn a flat thing's forward axis toward the camera.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// At the main camera's place, for as long as any camera sees it.
class BillBoardLookAt : public engine::Component
{
    COMPONENT(BillBoardLookAt, engine::Component)

protected:
    void Frame(float seconds) override;

private:
    void OnBecameVisible() { SetEnabled(true); }
    void OnBecameInvisible() { SetEnabled(false); }
};

// Flat in the main camera's picture.
class HbBillboard : public engine::Component
{
    COMPONENT(HbBillboard, engine::Component)

protected:
    void Frame(float seconds) override;
};

// At the camera that shows the race, about one axis of the world alone: trees stay upright.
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
    float m_MaxDistance = 150;    // metres; farther away it stays as it is
};
DESCRIBE_ENUM(AxisBillboard::eRotationAxis, AxisX, AxisY, AxisZ)
}    // namespace game

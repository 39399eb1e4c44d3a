// What moves in the demonstration scene: a kart on a stretch of road, and the camera around it.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"

namespace game
{
// Drives along the road of DemoStretch.glb, over and over.
class DemoKart : public engine::Component
{
    COMPONENT(DemoKart, engine::Component)

protected:
    void Frame(float seconds) override;

private:
    float m_Start = 50;    // metres along the road
    float m_End = 190;
    float m_Side = -1.5f;    // to the right of its middle
    float m_Speed = 12;      // metres a second, at the start
    float m_TopSpeed = 30;
    float m_Acceleration = 3;
    float m_WheelRadius = 0.27f;

    std::vector<engine::Handle<engine::SceneObject>> m_Wheels;
    engine::Handle<engine::ClipPlayer> m_Driver;
    engine::Handle<engine::AudioSource> m_Engine;

    float m_Driven = 0;
    float m_SpeedNow = 0;
    float m_WheelTurn = 0;
};

// Circles round what it looks at. The arrow keys turn and lift it.
class DemoCamera : public engine::Component
{
    COMPONENT(DemoCamera, engine::Component)

protected:
    void LateFrame(float seconds) override;

private:
    engine::Handle<engine::SceneObject> m_Target;
    float m_Angle = 165;    // degrees; 0 is behind the target
    float m_Height = 0.9f;
    float m_Distance = 4;
    float m_LookHeight = 0.65f;
    float m_Turn = 6;    // degrees a second while nobody steers
};
}    // namespace game

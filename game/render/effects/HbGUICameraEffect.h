// Attached to the UI's camera. Sprays paint at a point given by the caller, and moves a hand that
// demonstrates wiping the screen. Scenes can call the methods of this class by name.
#pragma once

#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"

namespace game
{
class HbGUICameraEffect : public engine::Component
{
    COMPONENT(HbGUICameraEffect, engine::Component)

public:
    enum class State
    {
        TOUCH_SCREEN,
        TOUCH_MOVE_SCREEN,
        OVER_SCREEN,
        END
    };

    void StartEffect();    // call this before the other methods
    void StartTouchTime();
    void EndTouchTime() { DrawOnffEffect(false); }
    void DrawOnffEffect(bool on);
    void DrawExplain() { MoveToFinger(); }    // call this every frame
    void MoveToFinger();
    void DrawStarEffectPos(float x, float y, float z);    // in pixels; z is ignored

    State GetState() const { return m_eState; }
    float BeginTouchTime() const { return fBeginTouchTime; }    // on the race clock

private:
    engine::Handle<engine::SceneObject> oUIPaintExplain2;    // the hand that demonstrates wiping
    engine::Handle<engine::SceneObject> m_ParticlePaint;
    // oUIPaintExplain2 takes five times this many seconds to move from StartPoint to EndPoint.
    float fDuratoin = 5;

    engine::Handle<engine::Camera> _GUICamera;
    engine::Handle<engine::ParticleSystem> ParticlePaint;
    State m_eState = State::TOUCH_SCREEN;
    float fBeginTouchTime = 0;
    glm::vec3 StartPoint{0};
    glm::vec3 EndPoint{0};
    double StartTime = 0;    // game time when oUIPaintExplain2 last started to move
};
}    // namespace game

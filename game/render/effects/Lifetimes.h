// Three ways for an effect to remove its own object.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Destroys its object m_DelayTime seconds of game time after the start.
class HbDelayedDestroy : public engine::Component
{
    COMPONENT(HbDelayedDestroy, engine::Component)

public:
    float m_DelayTime = 5;    // seconds

protected:
    void OnStart() override { Start("CoroutineDestroy", m_DelayTime); }

private:
    engine::Routine CoroutineDestroy(float seconds);
};

// Destroys its object after m_limitTime seconds of game time. Unlike HbDelayedDestroy's delay, the
// limit can still be changed after the start.
class HbEffectManager : public engine::Component
{
    COMPONENT(HbEffectManager, engine::Component)

public:
    float m_limitTime = 0;    // seconds

protected:
    void OnStart() override { Start(&HbEffectManager::Live); }

private:
    engine::Routine Live();

    float m_deltaTime = 0;    // seconds since the start
};

// Destroys its object once its particle system has emitted without a break for m_ActiveTimes
// seconds of race time.
class DestoryEffect : public engine::Component
{
    COMPONENT(DestoryEffect, engine::Component)

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    float m_ActiveTimes = 1;    // seconds
    float StartTime = 0;        // on the race clock
};
}    // namespace game

// Three ways for an effect to remove its own object.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// Some game time after its start.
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

// The same, but its first frame counts, and the limit may change while it lives.
class HbEffectManager : public engine::Component
{
    COMPONENT(HbEffectManager, engine::Component)

public:
    float m_limitTime = 0;    // seconds

protected:
    void OnStart() override { Start(&HbEffectManager::Live); }

private:
    engine::Routine Live();

    float m_deltaTime = 0;    // that it has lived
};

// Once its particle system has emitted without a break for some time of the race.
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

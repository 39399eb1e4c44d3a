/*
 * Removes effect objects after a delay, at an adjustable limit or after unbroken emission. The
 * first two wait in routines; the third compares clock readings in Frame.
 */
#include "game/render/effects/Lifetimes.h"

#include "engine/object/World.h"
#include "engine/particles/ParticleSystem.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(HbDelayedDestroy, m_DelayTime, CoroutineDestroy)
DESCRIBE(HbEffectManager, m_limitTime, Live)
DESCRIBE(DestoryEffect, m_ActiveTimes)

engine::Routine HbDelayedDestroy::CoroutineDestroy(float seconds)
{
    co_await engine::Seconds(seconds);
    Object().Destroy();
}

engine::Routine HbEffectManager::Live()
{
    co_await engine::EndOfFrame();
    // The frame's time is added before the test, so a limit of 0 destroys the object without
    // waiting for another frame.
    while ((m_deltaTime += engine::World::Get().Time().FrameTime()) < m_limitTime)
        co_await engine::NextFrame();
    Object().Destroy();
}

void DestoryEffect::OnStart()
{
    StartTime = YxGameGlobals::GetRealTime();
}

void DestoryEffect::Frame(float seconds)
{
    const auto* const AEmitter = Get<engine::ParticleSystem>();
    // While nothing is emitted, the start time moves along with the clock, so a pause begins the
    // count anew.
    if (!AEmitter || !AEmitter->IsEmitting())
        StartTime = YxGameGlobals::GetRealTime();
    else if (YxGameGlobals::GetRealTime() - StartTime > m_ActiveTimes)
        Object().DestroyNow();
}
}    // namespace game

/*
 * Runs a balloon from being tied to a car until it pops or its time is up. Begin() adds it to the
 * car's list, and ACTIVATE_STATE() then waits for the time to pass or for CheckGuard() to block a
 * hammer through Guard(). Both lead to DISAPEAR_STATE(), where m_ActiveGuard selects the ending.
 */
#include "game/patterns/balloon/YxPatternBallon.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternBallon, m_AnimStart, m_AnimIdle, m_AnimBoom, m_AnimEnd, InitLocalPos,
         m_EffectTime, m_BoomEffect)

YxPatternBallon* YxPatternBallon::Spawn(const Prefab& prefab, YxVehicleBase* car, float seconds,
                                        float chance, std::span<const float> outcomes)
{
    auto* const balloon = CreateAt<YxPatternBallon>(prefab, car);
    if (!balloon)
        return nullptr;
    YxLog::Nor("[HbPatternGuardSphere] - Spawn.InPrefab;", prefab->Root().Name());
    YxLog::Nor("[HbPatternGuardSphere] - Spawn.InFromVehicle;", car->Object().Name());
    balloon->SetFromVehicle(car);
    balloon->Info().m_ActiveDuration = seconds;
    balloon->m_BallonPercent = chance;
    balloon->SetSeed(outcomes);
    return balloon;
}

void YxPatternBallon::Begin()
{
    // Leaves before the car knows of the balloon, so there is nothing to untie.
    if (!FromVehicle() || !NeedsClip(m_AnimStart) || !NeedsClip(m_AnimIdle) ||
        !NeedsClip(m_AnimBoom) || !NeedsClip(m_AnimEnd))
        return Leave();
    m_TiedCar = FromVehicle();
    AttachFromVehicle(Object());
    Object().SetLocalPosition(InitLocalPos);
    m_TiedCar->m_Patterns.AddBallon(*this);
    m_TiedCar->m_Patterns.BallonLocRenewal();
    // Covers a pattern that ends before DISAPEAR_STATE() has untied it. After a normal ending
    // m_TiedCar is already null, and Untie() does nothing.
    OnEnd([this] { Untie(); });
    Enter(State::ACTIVATE);
}

engine::Routine YxPatternBallon::ACTIVATE_STATE()
{
    const float start = YxGameGlobals::GetRealTime();
    const float swellSeconds = PlayClip(m_AnimStart);
    for (float time = 0; !m_ActiveGuard && time <= Info().m_ActiveDuration;)
    {
        if (time >= swellSeconds)
            PlayClip(m_AnimIdle, engine::ClipPlayer::StandardFade);
        co_await engine::PhysicsStep();
        time = YxGameGlobals::GetRealTime() - start;
    }
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternBallon::DISAPEAR_STATE()
{
    co_await engine::Seconds(c_DestroyDelay);
    // The flag is read after the wait, so a hammer blocked during that wait still makes the
    // balloon pop.
    PlayClip(m_ActiveGuard ? m_AnimBoom : m_AnimEnd, 0.01f);
    SwitchEffect(m_BoomEffect, m_ActiveGuard);
    PlayIfLocal(FromVehicle(), m_ActiveGuard ? SOUND_FX::BALLON_BOOM : SOUND_FX::BALLON_END);
    // Untied before the effect has finished, so the car's other balloons can be rearranged
    // meanwhile.
    Untie();
    co_await engine::Seconds(m_EffectTime);
    Leave();
}

void YxPatternBallon::Untie()
{
    if (const auto car = std::exchange(m_TiedCar, nullptr))
    {
        car->m_Patterns.RemoveBallon(*this);
        car->m_Patterns.BallonLocRenewal();
    }
}

// Up to five balloons float side by side. If there are three, the middle one is a little lower.
void YxPatternBallon::LocationRenewal(int index, int count)
{
    constexpr float Gap = 0.4f;    // metres
    glm::vec3 position = InitLocalPos;
    // Centres the row: three balloons get offsets of -0.4, 0 and 0.4, two get -0.2 and 0.2. With
    // more than five, all stay at InitLocalPos.
    if (count <= 5)
        position.x += Gap * (float(index) - float(count - 1) / 2);
    if (count == 3 && index == 1)
        position.y -= Gap / 2;
    if (count > 0)
        Object().SetLocalPosition(position);
}

// --- blocking hammers ---

bool YxPatternBallon::CheckGuard(int roll, float destroyDelay)
{
    // Without outcomes, a chance of 0.5 blocks rolls below 50. With outcomes the roll is ignored,
    // and the count goes up after the value is read: {1, 0} blocks the first hammer, passes the
    // second and blocks the third.
    const bool blocks = m_Seed.empty() ? float(roll) < m_BallonPercent * 100 : GetCurrentSeed();
    if (!m_Seed.empty())
        ++m_SeedCount;
    if (blocks)
        Guard(destroyDelay);
    return blocks;
}

void YxPatternBallon::Guard(float destroyDelay)
{
    m_ActiveGuard = true;
    c_DestroyDelay = destroyDelay;
}

void YxPatternBallon::SetSeed(std::span<const float> outcomes)
{
    m_Seed.assign(outcomes.begin(), outcomes.end());
}

bool YxPatternBallon::GetCurrentSeed() const
{
    // The test for empty must come first, since the remainder by a size of 0 is undefined.
    return !m_Seed.empty() && m_Seed[m_SeedCount % m_Seed.size()] != 0;
}
}    // namespace game

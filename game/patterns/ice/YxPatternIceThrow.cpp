/*
 * Takes the ice ball from the throw to its landing as a chain of states. Begin picks the clips and
 * fixes the landing points, EndRide cuts the ball loose from the car, the next two states wait and
 * play the fall, and Land adds what differs between the two throws. The landing points are
 * computed once, so later driving doesn't move them. The user's car can disappear during any wait,
 * which is why the states check for it again.
 */
#include "game/patterns/ice/YxPatternIceThrow.h"

#include "engine/math/Random.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/patterns/ice/YxItemIceBall.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(IceThrow, m_AnimThrowF, m_AnimThrowB, m_AnimFallF, m_AnimFallB, m_ActiveTimesTotal)
DESCRIBE(YxPatternIceThrow, m_Distance)
DESCRIBE(YxPatternIceThrowUpgrade, m_ArrayDistance, m_PrefabExplsion)

void IceThrow::Begin()
{
    m_AnimThrow = IsForward() ? m_AnimThrowF : m_AnimThrowB;
    m_AnimFall = IsForward() ? m_AnimFallF : m_AnimFallB;
    if (!FromVehicle() || !NeedsClip(m_AnimThrow) || !NeedsClip(m_AnimFall))
        return Leave();
    m_Landings = LandingPoints();
    // ACTIVATE_BEFORE_STATE waits for this remainder. With a total of 3 s and a throw clip of 1.2
    // s, it is 1.8 s.
    Info().m_ActiveTimes = m_ActiveTimesTotal - m_Animation->Length(m_AnimThrow);
    Carrier::Begin();
}

RoadPoint IceThrow::AheadOfUser(float metres) const
{
    const engine::SceneObject& car = FromVehicle()->Object();
    if (YxGameGlobals::m_ScriptTrackM)
        return YxGameGlobals::m_ScriptTrackM->GetForwardPosition(car, metres);
    // Without a track the point lies on a straight line along the car's nose. Negative metres give
    // a point behind the car.
    return {car.Position() + car.ForwardDirection() * metres, car.UpDirection()};
}

void IceThrow::EndRide()
{
    Detach(Object());
    // The fall reads the first landing point, so an empty list must skip it.
    Enter(m_Landings.empty() ? State::DISAPEAR : State::ACTIVATE_BEFORE);
}

engine::Routine IceThrow::ACTIVATE_BEFORE_STATE()
{
    co_await engine::Seconds(Info().m_ActiveTimes);
    Enter(FromVehicle() ? State::DISAPEAR_BEFORE : State::DISAPEAR);
}

engine::Routine IceThrow::DISAPEAR_BEFORE_STATE()
{
    Object().SetPose(m_Landings.front().position, FromVehicle()->Object().Rotation());
    co_await RaceSeconds(PlayClip(m_AnimFall));
    if (FromVehicle())
        co_await Land();
    Enter(State::DISAPEAR);
}

// --- plain ---

engine::Routine YxPatternIceThrow::Land()
{
    // The cast gives null if the item is gone or is of another type. The ball then lands without a
    // field.
    if (auto* const item = dynamic_cast<YxItemIceBall*>(Info().m_YxItemBase.Get()))
        item->SpawnIceField(m_Landings.front(), false);
    PSObjectActive(m_ArrayOptionalEffect, true);
    co_await engine::Seconds(3);
}

// --- upgraded ---

std::vector<RoadPoint> YxPatternIceThrowUpgrade::LandingPoints() const
{
    constexpr float MaxScatter = 8.5f;    // metres
    std::vector<RoadPoint> points;
    for (const float distance : m_ArrayDistance)
    {
        RoadPoint& point = points.emplace_back(AheadOfUser(distance));
        // Only x and z are scattered, each by 0 to 8.5 m. Height and normal stay those of the
        // unscattered point.
        point.position.x += engine::Random::Shared().Range(0.0f, MaxScatter);
        point.position.z += engine::Random::Shared().Range(0.0f, MaxScatter);
    }
    return points;
}

engine::Routine YxPatternIceThrowUpgrade::ACTIVATE_BEFORE_STATE()
{
    // Hidden only for the wait; the next state shows the ball again before the fall.
    EnableRendererRecursive(Object(), false);
    return IceThrow::ACTIVATE_BEFORE_STATE();
}

engine::Routine YxPatternIceThrowUpgrade::DISAPEAR_BEFORE_STATE()
{
    EnableRendererRecursive(Object(), true);
    return IceThrow::DISAPEAR_BEFORE_STATE();
}

engine::Routine YxPatternIceThrowUpgrade::Land()
{
    if (!Needs(m_PrefabExplsion, "m_PrefabExplsion"))
        co_return;
    for (const RoadPoint& point : m_Landings)
    {
        // The bursts follow each other at 0.3 s, so four points take 1.2 s before the final 5 s.
        PlayEffectOnce(m_PrefabExplsion, point.position, Object().Rotation());
        co_await engine::Seconds(0.3f);
    }
    co_await engine::Seconds(5);
}
}    // namespace game

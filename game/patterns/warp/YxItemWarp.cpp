/*
 * Chooses places on the road for a pair of warp gates and spawns them, or spawns them from
 * received numbers. The thrown ring calls Spawn(), which starts _SpawnWarpGate(): this picks two
 * distances ahead of the user, turns them into poses, spawns the entrance and then the exit and,
 * in multiplayer, sends the poses. ExecuteByNetwork() uses the poses it receives without searching
 * the road itself. RoadAheadOf() dereferences the track unchecked, so the track must be tested
 * before any search.
 */
#include "game/patterns/warp/YxItemWarp.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/ItemEvents.h"
#include "game/patterns/warp/WarpGates.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbPatternWarpThrow)
DESCRIBE(YxItemWarp, m_PrefabWarpThrow, m_PrefabWarpIn, m_PrefabWarpOut, m_PrefabWarpUpgradeIn,
         m_PrefabWarpUpgradeOut, m_LatencyWarpGate)

static RoadPoint RoadAheadOf(const YxVehicleBase& car, float metres)
{
    return YxGameGlobals::m_ScriptTrackM->GetForwardPosition(car.Object(), metres);
}

static GatePose GateAheadOf(const YxVehicleBase& car, float metres)
{
    const RoadPoint point = RoadAheadOf(car, metres);
    return {point.position, engine::LookRotation(point.forward, point.normal)};
}

void HbPatternWarpThrow::EndRide()
{
    EnableRendererRecursive(Object(), false);
    YxPatternThrowBase::EndRide();
}

ThrownItem::Traits YxItemWarp::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = ThrowInterval(),
            .sound = SOUND_FX::WARP_USE,
            .playsSoundBeforeDelay = true};
}

void YxItemWarp::SpawnPatterns()
{
    HbPatternWarpThrow::Throw(m_PrefabWarpThrow, *this, FromVehicle(), m_LatencyWarpGate,
                              {this, &YxItemWarp::Spawn});
}

void YxItemWarp::Spawn(const SharedPatternInfo& info)
{
    SpawnWarpGate();
}

// Finds a position for each gate, avoiding gaps in the road. The search for the exit starts before
// the finish line, unless the user is already close to it.
std::optional<YxItemWarp::Gates> YxItemWarp::ChooseGatePositions(const YxVehicleBase& user) const
{
    const auto firstRoadFrom = [&](float metres) -> std::optional<float>
    {
        constexpr int MaxTries = 200;
        // The last try is 199 * 20 = 3980 metres beyond the first, so the search ends even if no
        // road is found.
        for (int tried = 0; tried < MaxTries; ++tried, metres += m_CalcGroundPosIncrease)
            if (RoadAheadOf(user, metres).isOnSurface)
                return metres;
        return std::nullopt;
    };

    const float nearest = m_Upgraded ? m_GateUpgradeInSpawnDistance : m_GateInSpawnDistance;
    const std::optional<float> in = firstRoadFrom(nearest);
    if (!in)
        return std::nullopt;

    // Keeps the planned spacing if the entrance had to move. With a nearest distance of 60, an
    // exit distance of 200 and an entrance found at 100, the search starts at 200 + 100 - 60 =
    // 240, still 140 metres beyond the entrance.
    float exitSearchStart =
        (m_Upgraded ? m_GateUpgradeOutSpawnDistance : m_GateOutSpawnDistance) + *in - nearest;
    // With 225 metres to the goal, `last` is 200 and a start of 240 is cut to 200. Within 25
    // metres of the goal, `last` isn't positive and there is no limit.
    if (const float last = user.m_Progress->m_DistanceToGoal - m_GoalDistanceOffset; last > 0)
        exitSearchStart = std::min(exitSearchStart, last);
    // With the entrance at 100, a start of 200 passes, as 100 < 175. A start of 120 fails, as 100
    // isn't below 95, and then no gates appear at all.
    std::optional<float> out = *in < exitSearchStart - m_GoalDistanceOffset
                                   ? firstRoadFrom(exitSearchStart)
                                   : std::nullopt;
    if (!out)
        return std::nullopt;
    // Cars need a run-up to jump across a gap. RoadAheadOf skips gaps, so if there is one within
    // the run-up, this moves the exit to the far side.
    constexpr float RunUp = 35;
    // Without a gap, the straight line between two points 35 metres apart along the road can't be
    // much longer than 35. A 20-metre gap makes it about 55, which is over 40, so an exit at 200
    // moves to 235.
    if (engine::Distance(RoadAheadOf(user, *out).position,
                         RoadAheadOf(user, *out + RunUp).position) > RunUp + 5)
        *out += RunUp;
    // Moves the exit forward by this many metres, because the position found may be at the edge of
    // a gap.
    constexpr float ExitMargin = 10;
    // The margin is dropped if it would end off the road: 235 becomes 245 or stays 235.
    return Gates{*in, *out + (RoadAheadOf(user, *out + ExitMargin).isOnSurface ? ExitMargin : 0)};
}

engine::Routine YxItemWarp::_SpawnWarpGate()
{
    YxVehicleBase* const user = InRace(FromVehicle());
    const std::optional<Gates> gates =
        user && YxGameGlobals::m_ScriptTrackM ? ChooseGatePositions(*user) : std::nullopt;
    if (!gates)
    {
        YxLog::Nor("[HbItemWarp] - Warp failed... ");
        co_return;
    }

    // Both poses are computed before the wait below, because the distances are measured from the
    // user, who keeps moving.
    const GatePose in = GateAheadOf(*user, gates->in);
    const GatePose out = GateAheadOf(*user, gates->out);
    const float metres = gates->out - gates->in;
    const float lifeTime = m_Upgraded ? m_LifeTimeWarpGateUpgrade : m_LifeTimeWarpGate;
    YxPatternWarpGateIn::Spawn(m_Upgraded ? m_PrefabWarpUpgradeIn : m_PrefabWarpIn, user, in,
                               metres, lifeTime);
    co_await engine::Seconds(0.1f);
    HbPatternWarpGateOut::Spawn(m_Upgraded ? m_PrefabWarpUpgradeOut : m_PrefabWarpOut, out,
                                lifeTime);
    if (YxGameGlobals::OnMultiPlay())
        WarpGatesOpened.Send(int32_t(m_EffectInfo->tagSkill->Code), m_Upgraded,
                             m_FromVehicleSlotNumber, in.position, in.rotation, out.position,
                             out.rotation, metres, 0.0f);
}

void YxItemWarp::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                  std::span<const float> itemParameters)
{
    // A gate takes three numbers for its position and four for its rotation. The entrance is
    // therefore at 0 to 6, the exit at 7 to 13, and the metres between them at 14.
    constexpr size_t ValuesPerGate = 7;
    const auto gateAt = [&](size_t first)
    {
        const std::span<const float> v = itemParameters.subspan(first);
        // The list holds the rotation as x, y, z, w, but this constructor takes w first.
        return GatePose{{v[0], v[1], v[2]}, glm::normalize(glm::quat(v[6], v[3], v[4], v[5]))};
    };

    // More than 14 values are needed for index 14 to exist; further values are ignored. The finite
    // check keeps NaN and infinity out of the gates' positions and the warp distance.
    if (itemParameters.size() <= 2 * ValuesPerGate ||
        !std::ranges::all_of(itemParameters, [](float value) { return std::isfinite(value); }))
        engine::Warn("a received warp needs 15 numbers, no gates are created");
    else
    {
        YxPatternWarpGateIn::Spawn(m_PrefabWarpIn, from, gateAt(0),
                                   itemParameters[2 * ValuesPerGate], m_LifeTimeWarpGate);
        HbPatternWarpGateOut::Spawn(m_PrefabWarpOut, gateAt(ValuesPerGate), m_LifeTimeWarpGate);
    }
    ClearWhenDone();
}

void YxItemWarp::CreateAllItemEffect()
{
    for (const Prefab& effect : {m_PrefabWarpIn, m_PrefabWarpOut, m_PrefabWarpThrow,
                                 m_PrefabWarpUpgradeIn, m_PrefabWarpUpgradeOut})
        Run(CoroutineCreateItemEffect(effect));
}
}    // namespace game

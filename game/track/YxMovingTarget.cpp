/*
 * Counts a car's laps from the change in its segment number between two positions. On a closed
 * road a large drop is a forward crossing of the line and a large rise a backward one, which must
 * be made good before laps count again. A lap also needs enough different main-road segments
 * passed since the last one. A distance given after a move replaces this count once.
 */
#include "game/track/YxMovingTarget.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxTrackSystem.h"

#include <cmath>
#include <numeric>

namespace game
{
const std::vector<eRoadProperty> YxMovingTarget::NoProperties;

bool YxMovingTarget::IsRightDirection() const
{
    if (!m_ScriptTarget)
        return true;
    const float forwardCosine = glm::dot(engine::Normalise(m_ScriptTarget->Velocity()),
                                         engine::Normalise(m_RoadForwardVector));
    // A cosine of 0 passes, so moving exactly sideways still counts as the right direction.
    return forwardCosine >= -std::numeric_limits<float>::denorm_min();
}

std::optional<OBB> YxMovingTarget::GetOBB() const
{
    return m_ScriptTarget ? m_ScriptTarget->GetOBB() : std::nullopt;
}

void YxMovingTarget::CountLap(int before, const YxTrackSystem& track)
{
    if (const std::optional<float> givenDistance = std::exchange(m_DistanceAfterMove, std::nullopt))
        return SetLapsFromDistance(*givenDistance, track);
    if (GetRoadNumber() != YxTrackSystem::MAINROAD_INDEX)
        return;
    const int segment = GetSegNumber();
    if (std::ranges::find(m_ListPassedSeg, segment) == m_ListPassedSeg.end())
        m_ListPassedSeg.push_back(segment);
    if (PositionCode::Road(before) != YxTrackSystem::MAINROAD_INDEX)
        return;

    const YxRoadInfo& road = *track.GetMainRoadInfo();
    // With 40 segments and a limit of 20, going from 40 to 1 gives 39, a crossing; from 1 to 40
    // gives -39, a backward one.
    const int segmentDrop = PositionCode::Segment(before) - segment;
    if (road.m_ClosedRoad && segmentDrop < -track.m_LapCountChangeDiff)
        --m_DeltaLap;    // crossed the line backwards, so the next crossing doesn't count
    const bool crossed =
        road.m_ClosedRoad ? segmentDrop > track.m_LapCountChangeDiff : segment == road.m_EndSegs;
    if (!crossed)
        return;

    if (m_DeltaLap < 0)
        ++m_DeltaLap;
    else if (static_cast<int>(m_ListPassedSeg.size()) >= track.m_MinNumOfRoadPlanesForOneLap)
    {
        m_ListPassedSeg.clear();
        // A higher count set through SetLapCount stays until the real laps overtake it.
        if (++m_RealLapCount > m_LapCount)
            SetLapCount(m_RealLapCount);
    }
}

void YxMovingTarget::SetLapsFromDistance(float distanceFromStart, const YxTrackSystem& track)
{
    // With laps of 1000 m, a given 2090 m and a position 90 m into the lap make 2 laps; -20 m and
    // 980 m make -1, a car still behind the line.
    const float laps = std::round((distanceFromStart - m_AccDistance) / track.GetLapDistance());
    m_DeltaLap = laps < 0 ? -1 : 0;
    m_RealLapCount = std::max(int(laps), 0);
    SetLapCount(m_RealLapCount);
    // The car has skipped segments of this lap, but its next crossing of the line must still count.
    m_ListPassedSeg.resize(track.m_MinNumOfRoadPlanesForOneLap);
    std::iota(m_ListPassedSeg.begin(), m_ListPassedSeg.end(), 1);
}

void YxMovingTarget::SetLapCount(int laps)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    m_LapCount = laps;
    m_LapTime = master ? master->GetRaceTime() : 0;
}
}    // namespace game

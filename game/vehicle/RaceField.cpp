/*
 * Answers questions about the cars in a race. AddVehicle fills m_dicVehicles, and the lookups by
 * slot, rank or radius walk that list in order, skipping empty handles; if no car fits, they give
 * null or an empty list. IsSameTeam and HasWon first ask whether the race has teams. Signed gaps
 * are positive when the other car is ahead, and the two comparers at the end give the order for
 * sorting.
 */
#include "game/vehicle/RaceField.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/logs/YxLog.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(RaceField)

namespace
{
// Keeps the order of `cars`. The handle is tested before `fits` runs, so a test can use its car
// without a null check.
template <class Test> std::vector<YxVehicleBase*> FilterCars(const YxGM::CarList& cars, Test fits)
{
    std::vector<YxVehicleBase*> found;
    for (const engine::Handle<YxVehicleBase>& car : cars)
        if (car && fits(*car))
            found.push_back(car.Get());
    return found;
}

// If several cars fit, the one added earliest wins, because the search stops at the first match.
template <class Test> YxVehicleBase* FindFirstCar(const YxGM::CarList& cars, Test fits)
{
    for (const engine::Handle<YxVehicleBase>& car : cars)
        if (car && fits(*car))
            return car.Get();
    return nullptr;
}
}    // namespace

void RaceField::AddVehicle(YxVehicleBase& car)
{
    // Both lists grow together, so that a car and its object id share an index. Adding a car twice
    // would list it twice, as nothing checks for duplicates.
    m_dicVehicles.push_back(car);
    m_VehicleObjectIds.push_back(car.Object().InstanceId());
}

// --- one car ---

YxVehicleBase* RaceField::GetVehicleFromPlayerSlotID(int slot) const
{
    return FindFirstCar(m_dicVehicles, [&](const auto& car) { return car.m_PlayerSlot == slot; });
}

YxVehicleBase* RaceField::GetVehicleFromCurrentRank(int rank) const
{
    return FindFirstCar(m_dicVehicles,
                        [&](const auto& car) { return car.m_Progress->m_RankCurrent == rank; });
}

// Skips cars that have finished, because they keep the last rank they had while racing.
YxVehicleBase* RaceField::GetVehicleFromOnRaceRank(int rank) const
{
    return FindFirstCar(
        m_dicVehicles, [&](const auto& car)
        { return !car.m_Progress->m_IsGoal && car.m_Progress->m_RankOnRace == rank; });
}

engine::SceneObject* RaceField::GetVehicleObjectFromSlot(int slot) const
{
    if (const YxVehicleBase* const car = GetVehicleFromPlayerSlotID(slot))
        return &car->Object();
    YxLog::Err("not found GetVehicleObjectFromSlot ID :", slot);
    return nullptr;
}

void RaceField::DeactiveVehicleFromPlayerID(int32_t objectId)
{
    // An unknown id does nothing. The car gives up its items before its object is switched off,
    // and it isn't taken out of m_dicVehicles here.
    if (YxVehicleBase* const car = GetVehicleFromPlayerID(objectId))
    {
        car->m_Slots.RacingItemClear();
        car->Object().SetActive(false);
    }
}

YxGM::CarStatus RaceField::StatusOf(const YxVehicleBase& car) const
{
    // A computer car that another device simulates has both isComputerDriven and isRemote false:
    // IsPlayerTypeAI excludes synced cars, and IsPlayerTypeRemote accepts only the type REMOTE.
    return {.object = &car.Object(),
            .isComputerDriven = car.IsPlayerTypeAI(),
            .isRemote = car.IsPlayerTypeRemote(),
            .isSimulatedHere = car.IsLocalSimulate(),
            .hasPhysics = !car.m_Stops->m_OnPhysicsDisable};
}

// --- several cars ---

std::vector<YxVehicleBase*> RaceField::GatherVehiclesLocalSimulate() const
{
    return FilterCars(m_dicVehicles, [](const auto& car) { return car.IsLocalSimulate(); });
}

int RaceField::GatRemotePlayerCount() const
{
    return static_cast<int>(std::ranges::count_if(m_dicVehicles, [](const auto& car)
                                                  { return car && car->IsPlayerTypeRemote(); }));
}

std::vector<YxVehicleBase*> RaceField::GetVehiclesInRadius(const YxVehicleBase& car,
                                                           float metres) const
{
    // Measures the straight line between the cars' positions, not the way along the road. A car
    // exactly `metres` away is left out.
    const auto isNear = [&](const YxVehicleBase& other)
    { return &other != &car && glm::distance(other.BodyPosition(), car.BodyPosition()) < metres; };
    return FilterCars(m_dicVehicles, isNear);
}

// --- teams ---

bool RaceField::IsSameTeam(const YxVehicleBase& one, const YxVehicleBase& other) const
{
    // Without teams this is false even for two cars with the same colour, such as NONE.
    return IsTeamMode() && one.m_Team == other.m_Team;
}

bool HasFinishedFirst(const YxVehicleBase& car)
{
    return car.m_Progress->m_FinalRank == 1 && !std::isinf(car.m_Progress->m_FinalRecord);
}

bool IsBot(const YxVehicleBase& car)
{
    return car.IsPlayerTypeAI() && !car.IsVehicleLocal();
}

bool RaceField::HasWon(const YxVehicleBase& car) const
{
    return IsTeamMode() ? car.m_Team == m_TeamWin : HasFinishedFirst(car);
}

DqTeamColor RaceField::GetTeamOnTop() const
{
    // Once a winning team is set, it stands. Until then the team of the first car in
    // rankedVehicles counts, skipping empty handles.
    if (m_TeamWin != DqTeamColor::NONE)
        return m_TeamWin;
    const YxVehicleBase* const leader =
        FindFirstCar(rankedVehicles, [](const auto&) { return true; });
    return leader ? leader->m_Team : DqTeamColor::NONE;
}

void RaceField::PopupHelpMessageOnTeamMode(int slot) const
{
    const YxVehicleBase* const targetCar = GetVehicleFromPlayerSlotID(slot);
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    // The null checks must come first, because IsSameTeam takes references. The player's own car
    // is excluded, since it would always count as its own team mate.
    if (!targetCar || !local || targetCar == local || !IsSameTeam(*targetCar, *local))
        return;
    YxGameGlobals::Sound().PlayAttackWarning();
    HbNotificationCenter::instance().PostNotification("DISPLAY_HELP_POPUP");
}

// --- gaps ---

float RaceField::GetDistanceByRoadDistance(bool isAbsolute, const YxVehicleBase* mine,
                                           const YxVehicleBase* other) const
{
    if (!mine || !other)
        return 0;
    // With `mine` at 500 and `other` at 530 the gap is 30; swapped, it is -30, or 30 if
    // isAbsolute.
    const float gap = other->m_Progress->m_CurrentDistance - mine->m_Progress->m_CurrentDistance;
    return isAbsolute ? std::abs(gap) : gap;
}

// The car that has driven more segments is ahead. Within the same segment, `other` is ahead if it
// lies in front of `mine`.
float RaceField::GetDistanceAtExceptionTrack(bool isAbsolute, const YxVehicleBase& mine,
                                             const YxVehicleBase& other) const
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    if (!track || track->GetDistanceFromStart(mine.Object()) <= 0)
        return 0;
    const auto segmentsDriven = [&](const YxVehicleBase& car)
    {
        // Puts laps and segments on one scale. On a road of 10 segments, lap 1 segment 3 gives 13
        // and lap 0 segment 9 gives 9, so the first car leads by 4.
        return track->GetSegmentNumber(car.Object()) +
               track->GetLapCount(car.Object()) * track->GetMainRoadInfo()->m_NumOfSegs;
    };
    const glm::vec3 toOther = other.BodyPosition() - mine.BodyPosition();
    const int lead = segmentsDriven(other) - segmentsDriven(mine);
    // Within a segment the gap is only the part of the offset that lies along `mine`'s heading.
    // Otherwise it is the full straight distance, and the lead supplies just the sign: a lead of
    // -4 at 50 metres gives -50.
    const float gap = lead == 0 ? glm::dot(mine.Object().ForwardDirection(), toOther)
                                : std::copysign(glm::length(toOther), static_cast<float>(lead));
    return isAbsolute ? std::abs(gap) : gap;
}

// --- sort orders ---

bool RankComparer(const YxVehicleBase& one, const YxVehicleBase& other)
{
    // Tuples compare from left to right, so laps matter only between equal final ranks, and
    // distance only between equal laps. Negating both puts the larger value first: lap 2 becomes
    // -2, which sorts before -1.
    const auto standing = [](const Progress& car)
    { return std::tuple(car->m_FinalRank, -car->m_CurrentLap, -car->m_CurrentDistance); };
    return standing(one.m_Progress) < standing(other.m_Progress);
}

bool MaxSpeedComparer(const YxVehicleBase& one, const YxVehicleBase& other)
{
    return one.m_Drive->m_MaxSpeedPerHourDefault > other.m_Drive->m_MaxSpeedPerHourDefault;
}
}    // namespace game

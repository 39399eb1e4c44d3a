/*
 * Answers questions about the race's mode, clock and cars from the state that YxGM holds. The mode
 * checks compare m_GameMode with fixed lists, and IsRaceOfRoom combines one of them with the
 * network's state. The race time builds on the race clock, which in turn relies on the virtual
 * GetPausedTime.
 */
#include "game/context/YxGM.h"

#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(YxGM, m_GameMode, m_TotalLaps, m_UsePowerTest, m_UseAccelTest)

bool YxGM::IsSingleMode() const
{
    return m_GameMode == eGameMode::STANDALONE || m_GameMode == eGameMode::PRACTICE ||
           m_GameMode == eGameMode::TIMEATTACK;
}

bool YxGM::IsRaceOfRoom() const
{
    return YxGameGlobals::OnMultiPlay() && !IsSingleMode() && !m_IsTutorial;
}

bool YxGM::IsDailyTrackMode() const
{
    return m_GameMode == eGameMode::DAILYTRACK_SPEED || m_GameMode == eGameMode::DAILYTRACK_ITEM;
}

bool YxGM::IsLeageMode() const
{
    return m_GameMode == eGameMode::LEAGUE_ITEM || m_GameMode == eGameMode::LEAGUE_SPEED;
}

bool YxGM::IsSpeedMode() const
{
    switch (m_GameMode)
    {
    case eGameMode::SPEED:
    case eGameMode::TIMEATTACK:
    case eGameMode::LEAGUE_SPEED:
    case eGameMode::GRANDPRIX_SPEED:
    case eGameMode::DAILYTRACK_SPEED:
        return true;
    default:
        return false;
    }
}

bool YxGM::NeedRaceItemSystem() const
{
    // Not the opposite of IsSpeedMode: DAILYTRACK_SPEED is in both lists, so it has drift gauges
    // and items.
    switch (m_GameMode)
    {
    case eGameMode::STANDALONE:
    case eGameMode::ITEM:
    case eGameMode::ITEMTEAM:
    case eGameMode::TUTORIAL:
    case eGameMode::PRACTICE:
    case eGameMode::LEAGUE_ITEM:
    case eGameMode::GRANDPRIX_ITEM:
    case eGameMode::DAILYTRACK_SPEED:
    case eGameMode::DAILYTRACK_ITEM:
        return true;
    default:
        return false;
    }
}

double YxGM::RaceClock() const
{
    return engine::World::Get().Time().RealTime() - GetPausedTime();
}

float YxGM::GetRaceTime() const
{
    // With a race clock of 90 and a start at 60, this gives 30. Before the start, m_TimeStartRace
    // is 0, so the result is the whole race clock, not 0.
    return static_cast<float>(RaceClock() - m_TimeStartRace);
}

void YxGM::SetCurrentMainCamera(engine::Camera* camera)
{
    m_MainCamera = camera;
}

YxVehicleBase* YxGM::GetVehicleFromPlayerID(int32_t objectId) const
{
    // The position of the id is also the index of the car, so both vectors must be changed
    // together and keep the same order.
    const auto found = std::ranges::find(m_VehicleObjectIds, objectId);
    return found == m_VehicleObjectIds.end()
               ? nullptr
               : m_dicVehicles[static_cast<size_t>(found - m_VehicleObjectIds.begin())].Get();
}

bool YxGM::GetStartupBoosterRatio(float, float, float& ratio) const
{
    ratio = 1;
    return true;
}
}    // namespace game

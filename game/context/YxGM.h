// The master of a race as its cars, its track and its items know it: the mode, the state, the cars
// and their order. YxGameMaster runs real races; tests derive a small one.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/GameMode.h"

#include <map>
#include <vector>

namespace game
{
class YxVehicleBase;

class YxGM : public engine::Component
{
    COMPONENT(YxGM, engine::Component)

public:
    // --- mode ---
    eGameMode GetGameMode() const { return m_GameMode; }
    void SetGameMode(eGameMode mode) { m_GameMode = mode; }
    bool IsGameMode(eGameMode mode) const { return m_GameMode == mode; }
    bool IsTeamMode() const { return m_GameMode == eGameMode::ITEMTEAM; }
    bool IsSingleMode() const;
    bool IsQuickMode() const { return m_GameMode == eGameMode::PRACTICE; }
    bool IsDailyTrackMode() const;
    bool IsSpeedMode() const;
    bool NeedDriftSystem() const { return IsSpeedMode(); }    // cars fill a gauge by drifting
    bool NeedRaceItemSystem() const;

    // --- state ---
    GameState GetGameState() const { return m_eState; }
    bool IsGameState(GameState state) const { return m_eState == state; }
    bool IsOnStart() const
    {
        return m_eState >= GameState::CAMERA_TIME && m_eState <= GameState::START_COUNT;
    }
    bool IsOnGameLocal() const
    {
        return m_eState >= GameState::CAMERA_TIME && m_eState <= GameState::ON_GAME;
    }
    bool IsOnGame() const
    {
        return m_eState >= GameState::CAMERA_TIME && m_eState <= GameState::GOAL_IN;
    }
    bool IsEngineSoundPlayCondition() const { return m_eState < GameState::GOAL_IN; }
    float GetStateElapsedTime() const { return m_StateElapsedTime; }
    bool IsPause() const { return m_IsPause; }
    // Real seconds that the race has stood still, the running pause included.
    virtual double GetPausedTime() const { return m_PausedTime; }

    // --- cars ---
    // In the order in which they joined. The key is the instance id of the car's object.
    const std::vector<engine::Handle<YxVehicleBase>>& Vehicles() const { return m_dicVehicles; }
    YxVehicleBase* GetVehicleFromPlayerID(int32_t objectId) const;
    virtual YxVehicleBase* GetVehicleFromPlayerSlotID(int slot) const { return nullptr; }
    virtual int CountVehicles() const { return 1; }
    const std::vector<engine::Handle<YxVehicleBase>>& GetCurrentRankList() const
    {
        return rankedVehicles;
    }

    // --- what cars ask and tell ---
    // Always an excellent start, with the ratio 1.
    bool GetStartupBoosterRatio(float excellentInterval, float excellentDurationMul,
                                float& ratio) const;
    bool GetUsePowerTest() const { return m_UsePowerTest; }
    bool GetUseAccelTest() const { return m_UseAccelTest; }
    virtual void GoalCeremony(bool isWinner, int rank, YxVehicleBase* car) {}
    virtual void DetermineItem() {}    // the local car drove through an item box
    virtual void DetermineItemAI(YxVehicleBase& car) {}

    int m_TotalLaps = 2;
    float m_LapDistance = -1;      // metres
    float m_TotalDistance = -1;    // metres of the whole race
    DqTeamColor m_TeamWin = DqTeamColor::NONE;

protected:
    eGameMode m_GameMode = eGameMode::ITEM;
    GameState m_eState = GameState::NONE;
    float m_StateElapsedTime = 0;
    bool m_IsPause = false;
    double m_PausedTime = 0;
    bool m_UsePowerTest = false;
    bool m_UseAccelTest = false;
    std::vector<engine::Handle<YxVehicleBase>> m_dicVehicles;
    std::vector<int32_t> m_VehicleObjectIds;    // of the same cars
    std::vector<engine::Handle<YxVehicleBase>> rankedVehicles;
};
}    // namespace game

// The master of a race as its cars, its track and its items know it: the mode, the state, the
// clock, the cars and their order. RaceField answers what has to look into a car; YxGameMaster,
// which derives from that, runs real races.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/GameMode.h"

#include <map>
#include <vector>

namespace engine
{
class Camera;
}

namespace game
{
class YxVehicleBase;

class YxGM : public engine::Component
{
    COMPONENT(YxGM, engine::Component)

public:
    using CarList = std::vector<engine::Handle<YxVehicleBase>>;

    // --- mode ---
    eGameMode GetGameMode() const { return m_GameMode; }
    void SetGameMode(eGameMode mode) { m_GameMode = mode; }
    bool IsGameMode(eGameMode mode) const { return m_GameMode == mode; }
    bool IsTeamMode() const { return m_GameMode == eGameMode::ITEMTEAM; }
    bool IsSingleMode() const;    // one that no room plays
    bool IsQuickMode() const { return m_GameMode == eGameMode::PRACTICE; }
    bool IsDailyTrackMode() const;
    bool IsLeageMode() const;
    bool IsSpeedMode() const;
    bool NeedDriftSystem() const { return IsSpeedMode(); }    // cars fill a gauge by drifting
    bool NeedRaceItemSystem() const;
    bool IsTutorial() const { return m_IsTutorial; }
    bool IsRaceOfRoom() const;    // other people race here, and the game server leads them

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
    bool IsPause() const { return m_IsPause; }

    // --- time, in seconds ---
    float GetStateElapsedTime() const { return m_StateElapsedTime; }
    // Real time that the race has stood still, the running pause included.
    virtual double GetPausedTime() const { return m_PausedTime; }
    double RaceClock() const;     // real time less all pauses
    float GetRaceTime() const;    // since the cars were let go

    // --- the camera that shows the race now: one of the start film, then the race camera ---
    engine::Camera* GetCurrentMainCamera() const { return m_MainCamera.Get(); }
    void SetCurrentMainCamera(engine::Camera* camera);

    // --- cars. A look-up gives none where no car fits; ranks count from 1 ---
    const CarList& Vehicles() const { return m_dicVehicles; }    // in the order of their joining
    const CarList& GetCurrentRankList() const { return rankedVehicles; }
    int CountVehicles() const { return static_cast<int>(m_dicVehicles.size()); }
    YxVehicleBase* GetVehicleFromPlayerID(int32_t objectId) const;    // of the car's root
    virtual YxVehicleBase* GetVehicleFromPlayerSlotID(int slot) const { return nullptr; }
    virtual YxVehicleBase* GetVehicleFromCurrentRank(int rank) const { return nullptr; }
    YxVehicleBase* GetVehicleFromRank(int rank) const { return GetVehicleFromCurrentRank(rank); }
    // Among those who still race.
    virtual YxVehicleBase* GetVehicleFromOnRaceRank(int rank) const { return nullptr; }
    virtual engine::SceneObject* GetVehicleObjectFromSlot(int slot) const { return nullptr; }
    virtual void DeactiveVehicleFromPlayerID(int32_t objectId) {}

    virtual std::vector<YxVehicleBase*> GatherVehiclesLocalSimulate() const { return {}; }
    virtual int GatRemotePlayerCount() const { return 0; }
    // All others that are nearer than that.
    virtual std::vector<YxVehicleBase*> GetVehiclesInRadius(const YxVehicleBase& car,
                                                            float metres) const
    {
        return {};
    }
    // Never outside the team mode.
    virtual bool IsSameTeam(const YxVehicleBase& one, const YxVehicleBase& other) const
    {
        return false;
    }

    // Who came home first, in a team race with all of his team.
    virtual bool HasWon(const YxVehicleBase& car) const { return false; }
    // Whose cars stand on top of the results: the winners, or whoever leads if nobody came home.
    virtual DqTeamColor GetTeamOnTop() const { return m_TeamWin; }

    // Metres by which the other car is ahead, negative if it is behind; 0 if a car is none.
    virtual float GetDistanceByRoadDistance(bool isAbsolute, const YxVehicleBase* mine,
                                            const YxVehicleBase* other) const
    {
        return 0;
    }
    // The same as the crow flies, for tracks on which the way along the road misleads. 0 until
    // `mine` is over the start line.
    virtual float GetDistanceAtExceptionTrack(bool isAbsolute, const YxVehicleBase& mine,
                                              const YxVehicleBase& other) const
    {
        return 0;
    }

    // For those who stand below the cars and know them only by name.
    struct CarFacts
    {
        engine::SceneObject* object = nullptr;
        bool isComputerDriven = false;    // on this device
        bool isRemote = false;
        bool isSimulatedHere = false;
        bool hasPhysics = false;
    };
    virtual CarFacts FactsOf(const YxVehicleBase& car) const { return {}; }

    // --- what cars and items ask and tell ---
    // Always an excellent start, with the ratio 1.
    bool GetStartupBoosterRatio(float excellentInterval, float excellentDurationMul,
                                float& ratio) const;
    bool GetUsePowerTest() const { return m_UsePowerTest; }
    bool GetUseAccelTest() const { return m_UseAccelTest; }
    virtual void GoalCeremony(YxVehicleBase& car) {}
    virtual void DetermineItem() {}    // the local car drove through an item box
    virtual void DetermineItemAI(YxVehicleBase& car) {}
    // The car of this slot is aimed at: the player is warned if it is his team mate's.
    virtual void PopupHelpMessageOnTeamMode(int slot) const {}

    int m_TotalLaps = 2;
    float m_LapDistance = -1;      // metres
    float m_TotalDistance = -1;    // metres of the whole race
    DqTeamColor m_TeamWin = DqTeamColor::NONE;
    bool m_IsTutorial = false;
    bool m_UseAutoMode = false;     // the local car is in a volume that asks for it; only noted
    bool m_IsGameFinish = false;    // the server's results have come
    std::map<int32_t, CarList> m_dicPartsFuncVehicles;    // who has which skill of a part
    double m_TimeStartRace = 0;                           // on the race clock; 0 before the start

protected:
    eGameMode m_GameMode = eGameMode::ITEM;
    GameState m_eState = GameState::NONE;
    float m_StateElapsedTime = 0;
    bool m_IsPause = false;
    double m_PausedTime = 0;
    bool m_UsePowerTest = false;
    bool m_UseAccelTest = false;
    CarList m_dicVehicles;
    std::vector<int32_t> m_VehicleObjectIds;    // of the same cars
    CarList rankedVehicles;

private:
    engine::Handle<engine::Camera> m_MainCamera;
};
}    // namespace game

// The part of the race master that cars, track and items use: mode, state, clock, and the cars and
// their order. RaceField adds everything that needs car internals, and YxGameMaster, derived from
// that, runs real races.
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
    bool IsSingleMode() const;    // played by one person: standalone, practice or time attack
    bool IsQuickMode() const { return m_GameMode == eGameMode::PRACTICE; }
    bool IsDailyTrackMode() const;
    bool IsLeageMode() const;
    bool IsSpeedMode() const;
    bool NeedDriftSystem() const { return IsSpeedMode(); }    // whether drifting fills a gauge
    bool NeedRaceItemSystem() const;
    bool IsTutorial() const { return m_IsTutorial; }
    bool IsRaceOfRoom() const;    // an online race other than a time attack or tutorial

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
    // The total real time of all pauses so far, including the current one. Pauses in the tutorial
    // don't count.
    virtual double GetPausedTime() const { return m_PausedTime; }
    double RaceClock() const;     // real time minus GetPausedTime
    float GetRaceTime() const;    // seconds since the start signal

    // --- the current camera: one of the start film, then the race camera ---
    engine::Camera* GetCurrentMainCamera() const { return m_MainCamera.Get(); }
    void SetCurrentMainCamera(engine::Camera* camera);

    // --- cars; look-ups return null if no car matches, and ranks start at 1 ---
    const CarList& Vehicles() const { return m_dicVehicles; }    // in the order they joined
    const CarList& GetCurrentRankList() const { return rankedVehicles; }
    int CountVehicles() const { return static_cast<int>(m_dicVehicles.size()); }
    YxVehicleBase* GetVehicleFromPlayerID(int32_t objectId) const;    // id of the car's root object
    virtual YxVehicleBase* GetVehicleFromPlayerSlotID(int slot) const { return nullptr; }
    virtual YxVehicleBase* GetVehicleFromCurrentRank(int rank) const { return nullptr; }
    YxVehicleBase* GetVehicleFromRank(int rank) const { return GetVehicleFromCurrentRank(rank); }
    // The car with this rank among those still racing.
    virtual YxVehicleBase* GetVehicleFromOnRaceRank(int rank) const { return nullptr; }
    virtual engine::SceneObject* GetVehicleObjectFromSlot(int slot) const { return nullptr; }
    virtual void DeactiveVehicleFromPlayerID(int32_t objectId) {}

    virtual std::vector<YxVehicleBase*> GatherVehiclesLocalSimulate() const { return {}; }
    virtual int GatRemotePlayerCount() const { return 0; }
    // All other cars within this distance.
    virtual std::vector<YxVehicleBase*> GetVehiclesInRadius(const YxVehicleBase& car,
                                                            float metres) const
    {
        return {};
    }
    // False outside team mode.
    virtual bool IsSameTeam(const YxVehicleBase& one, const YxVehicleBase& other) const
    {
        return false;
    }

    // True for the car that finished first; in a team race, for all cars of the winning team.
    virtual bool HasWon(const YxVehicleBase& car) const { return false; }
    // The team at the top of the results: the winning team or, if there is none, that of the
    // leading car.
    virtual DqTeamColor GetTeamOnTop() const { return m_TeamWin; }

    // Metres by which `other` is ahead of `mine`. Negative if `other` is behind, unless
    // `isAbsolute` is set. 0 if a car is null.
    virtual float GetDistanceByRoadDistance(bool isAbsolute, const YxVehicleBase* mine,
                                            const YxVehicleBase* other) const
    {
        return 0;
    }
    // The straight-line distance by which `other` is ahead, for tracks where the distance along the
    // road is misleading. 0 until `mine` has crossed the start line.
    virtual float GetDistanceAtExceptionTrack(bool isAbsolute, const YxVehicleBase& mine,
                                              const YxVehicleBase& other) const
    {
        return 0;
    }

    // Facts about a car for code that can't use the car's class.
    struct CarStatus
    {
        engine::SceneObject* object = nullptr;
        bool isComputerDriven = false;    // the computer drives it on this device
        bool isRemote = false;
        bool isSimulatedHere = false;
        bool hasPhysics = false;
    };
    virtual CarStatus StatusOf(const YxVehicleBase& car) const { return {}; }

    // --- queries and events from cars and items ---
    // Always reports an excellent start, with a ratio of 1.
    bool GetStartupBoosterRatio(float excellentInterval, float excellentDurationMul,
                                float& ratio) const;
    bool GetUsePowerTest() const { return m_UsePowerTest; }
    bool GetUseAccelTest() const { return m_UseAccelTest; }
    virtual void GoalCeremony(YxVehicleBase& car) {}
    virtual void DetermineItem() {}    // called when the local car drives through an item box
    virtual void DetermineItemAI(YxVehicleBase& car) {}
    // Called when a missile or hammer targets the car in this slot. Warns the player if the car
    // belongs to a teammate.
    virtual void PopupHelpMessageOnTeamMode(int slot) const {}

    int m_TotalLaps = 2;
    float m_LapDistance = -1;      // metres
    float m_TotalDistance = -1;    // length of the whole race, in metres
    DqTeamColor m_TeamWin = DqTeamColor::NONE;
    bool m_IsTutorial = false;
    // Set while the local car is in a volume that requests automatic driving; has no effect.
    bool m_UseAutoMode = false;
    // The server's results have arrived, or the player has left by switching to another app.
    bool m_IsGameFinish = false;
    // The cars with each part skill, by the skill's id. Only tests read this.
    std::map<int32_t, CarList> m_dicPartsFuncVehicles;
    double m_TimeStartRace = 0;    // by the race clock; 0 before the start

protected:
    eGameMode m_GameMode = eGameMode::ITEM;
    GameState m_eState = GameState::NONE;
    float m_StateElapsedTime = 0;
    bool m_IsPause = false;
    double m_PausedTime = 0;
    bool m_UsePowerTest = false;
    bool m_UseAccelTest = false;
    CarList m_dicVehicles;
    std::vector<int32_t> m_VehicleObjectIds;    // of the cars in m_dicVehicles
    CarList rankedVehicles;

private:
    engine::Handle<engine::Camera> m_MainCamera;
};
}    // namespace game

// Decides who races and from where: finds the track's start points and puts the cars on them.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/YxRoomPlayer.h"
#include "game/race/RaceTopic.h"

namespace game
{
struct tagCarPartsInfo;
class YxVehicleRemoteController;
class YxVehicleStats;

class StartGrid : public RaceTopic
{
    GROUP(StartGrid)

public:
    using RaceTopic::RaceTopic;

    // A track can have separate start points for career races. The unused ones are deactivated.
    void FindStartPoints();
    void FindStartPointsForCareer();

    // --- each puts a whole field on the grid ---
    void InstantiatePlayersByPlayerM();       // creates the cars of everyone in the room
    void IntantiatePlayersForStandAlone();    // creates the player's and the computer drivers' cars
    void IntantiatePlayersForTImeAttack();    // creates only the local player's car

    // Creates one car without stats; ApplyPlayerStatsForSimulate adds them.
    void InstantiatePlayer(const YxRoomPlayer& player);
    void ApplyPlayerStatsForSimulate(const YxRoomPlayer& player);

    // --- who races offline. A signed-in player brings their own kart and driver ---
    int m_LocalSlotID = 0;                    // negative: only computer drivers race
    bool m_IsPlayerComputerDriven = false;    // the computer drives the player's car, even online
    int m_BODY_ID = 6;
    int m_SPOILER_ID = 6;
    int m_WHEEL_ID = 6;
    int m_LOCAL_PAINT = 0;
    int m_Character_ID = 3;
    // The computer drivers, by their rows in the item database.
    std::vector<int> m_AI_ID{1, 2, 3, 4, 5};
    DqTeamColor m_TeamNum = DqTeamColor::NONE;

    // Custom stats for all cars but the local one, indexed by slot - 1. They replace the body's
    // stats.
    bool m_UseCustomStatsAI = false;
    std::vector<int> m_ArrayAIMaxSpeed;
    std::vector<int> m_ArrayAIAcceleration;
    std::vector<int> m_ArrayAIHandlingAccum;
    std::vector<int> m_ArrayAITurboAccum;

private:
    void InstantiateOffline(std::vector<YxRoomPlayer> opponents);
    YxRoomPlayer PreparePlayerInfo_LOCAL_STANDALONE() const;
    std::vector<YxRoomPlayer> PreparePlayerInfo_AI_STANDALONE() const;
    static YxRoomPlayer ReplaceUnknownIds(YxRoomPlayer player);
    static void ApplyExtraAIPlayerStats(YxVehicleRemoteController& car, int driver);
    static void PlayerEquipStatsCalculation(YxVehicleRemoteController& car, YxVehicleStats& stats);
    DqTeamColor TeamOf(int slot) const;
    void PlaceOnGrid(engine::SceneObject& car, int slot) const;
    const tagCarPartsInfo* BodyOf(const YxRoomPlayer& player) const;
    std::array<float, 4> StatsOf(const YxRoomPlayer& player, const tagCarPartsInfo& body) const;

    std::vector<engine::Handle<engine::SceneObject>> m_ListStartPoint;    // by slot
};
}    // namespace game

/*
 * Builds the field of a race in two passes over the player data: one creates a car, places it and
 * registers it with the master, the other looks the car up by its slot and gives it its stats. The
 * start points have to be found before that, or the cars line up behind the start line instead.
 * Online, the player data comes from the room and is repaired first; offline, it is put together
 * from the inventory, the template's fields and the list of computer drivers. Both ways then share
 * the same steps for cars and stats.
 */
#include "game/race/StartGrid.h"

#include "engine/base/Format.h"
#include "engine/physics/Collider.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/HbItemDB.h"
#include "game/data/HbItemUtil.h"
#include "game/data/YxCSVDataPool.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/race/CarSetUp.h"
#include "game/race/YxGameMaster.h"
#include "game/track/YxTrackSystem.h"
#include "game/triggers/YxTriggerRandomSpeedUp.h"
#include "game/triggers/carriers/HbTriggerPotal.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "game/vehicle/YxVehicleStats.h"

using namespace engine;

namespace game
{
DESCRIBE(StartGrid, m_LocalSlotID, m_BODY_ID, m_SPOILER_ID, m_WHEEL_ID, m_LOCAL_PAINT,
         m_Character_ID, m_AI_ID, m_TeamNum, m_UseCustomStatsAI, m_ArrayAIMaxSpeed,
         m_ArrayAIAcceleration, m_ArrayAIHandlingAccum, m_ArrayAITurboAccum)

// --- start points ---

using CarSetUp::StartPointRoot;

void StartGrid::FindStartPoints()
{
    SceneObject* const root = SceneObject::Find(StartPointRoot);
    if (SceneObject* const career = root ? root->FindPath("CareerStartPoint") : nullptr)
        career->SetActive(false);
    // A track without a separate group for standard races is searched from the root.
    const SceneObject* const standard = root ? root->FindPath("StartPoint") : nullptr;
    m_ListStartPoint = CarSetUp::FindStartPoints(standard ? standard : root);
}

void StartGrid::FindStartPointsForCareer()
{
    const SceneObject* const root = SceneObject::Find(StartPointRoot);
    SceneObject* const career = root ? root->FindPath("CareerStartPoint") : nullptr;
    SceneObject* const standard = root ? root->FindPath("StartPoint") : nullptr;
    if (career)
        career->SetActive(true);
    // The standard points stay active if there is no career group, because they are then the ones
    // in use.
    if (career && standard)
        standard->SetActive(false);
    m_ListStartPoint = CarSetUp::FindStartPoints(career ? career : standard);
}

// If the slot has no start point, the car is placed on the road behind the start line.
void StartGrid::PlaceOnGrid(SceneObject& car, int slot) const
{
    // The cast turns a negative slot into a huge number, so the size check rejects it as well. A
    // start point that no longer exists also leads to the fallback below.
    if (size_t(slot) < m_ListStartPoint.size() && m_ListStartPoint[slot])
    {
        const SceneObject& point = *m_ListStartPoint[slot];
        car.SetPose(point.Position(), point.Rotation());
        return;
    }
    // Slot 0 stands 6 metres behind the line and slot 3 stands 24 metres behind it, so cars
    // without start points don't overlap.
    const float metresBehindLine = 6.0f * (slot + 1);
    const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    if (track && track->GetMainRoadInfo())
    {
        // Distances count from the start line, so a place behind it is near the end of the lap. On
        // a lap of 1000 metres, slot 1 is placed at 988. The car is raised a little along the
        // road's normal and turned to match the road's direction and slope.
        const RoadPoint roadPoint = track->PointInLap(track->GetLapDistance() - metresBehindLine);
        car.SetPose(roadPoint.position + roadPoint.normal * 0.3f,
                    LookRotation(roadPoint.forward, roadPoint.normal));
    }
    else
        car.SetPosition(Forward * -metresBehindLine);
}

// --- who races ---

void StartGrid::InstantiatePlayersByPlayerM()
{
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room)
    {
        LogError("the race has no room, no cars are created");
        return;
    }
    room->RefreshBotPlayerCount();    // because players may have left since the last count
    for (const std::optional<YxRoomPlayer>& player : *room)
        if (player)
        {
            // The repaired copy is used for both the car and its stats, so that they agree on the
            // body. The room keeps the ids it received.
            const YxRoomPlayer known = ReplaceUnknownIds(*player);
            InstantiatePlayer(known);
            ApplyPlayerStatsForSimulate(known);
        }
}

// Replaces ids that the tables lack, because another player may have a newer version of the game.
// Spoiler and wheels can be 0.
YxRoomPlayer StartGrid::ReplaceUnknownIds(YxRoomPlayer player)
{
    const auto replace = [&](int& id, const char* what, int standard)
    {
        // The message has to come before the assignment, because id refers to the player's own
        // field and the unknown value is lost afterwards.
        Warn(Format("{0} has the unknown {1} {2}, the default is shown", player.m_Nickname, what,
                    id));
        id = standard;
    };
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    std::vector<int>& parts = player.m_ArrayVehicleParts;
    // A list that is too short is filled with zeros. A missing body then counts as unknown and
    // gets the default, while a missing spoiler or wheel stays 0, which is allowed.
    parts.resize(size_t(eVehicleParts::END));
    for (const eVehicleParts part :
         {eVehicleParts::BODY, eVehicleParts::SPOILER, eVehicleParts::WHEEL})
    {
        int& id = parts[size_t(part)];
        const bool isBody = part == eVehicleParts::BODY;
        if ((isBody || id != 0) && !tables.IfCarParts.GetValue(part, id))
            replace(id, "kart part", isBody ? YxFactory::m_ConstDefaultBodyPartsIndex : 1);
    }
    if (!tables.IfCharacter.GetValue(player.m_CharacterTopID))
        replace(player.m_CharacterTopID, "driver", 1);
    return player;
}

void StartGrid::IntantiatePlayersForStandAlone()
{
    InstantiateOffline(PreparePlayerInfo_AI_STANDALONE());
}

void StartGrid::IntantiatePlayersForTImeAttack()
{
    // With no opponents, the field is just the local player, or empty if m_LocalSlotID is
    // negative.
    InstantiateOffline({});
}

void StartGrid::InstantiateOffline(std::vector<YxRoomPlayer> opponents)
{
    std::vector<YxRoomPlayer> players = std::move(opponents);
    if (m_LocalSlotID >= 0)
        players.insert(players.begin(), PreparePlayerInfo_LOCAL_STANDALONE());
    for (const YxRoomPlayer& player : players)
        InstantiatePlayer(player);
    // Stats follow in a second pass, when the whole field is already on the grid.
    for (const YxRoomPlayer& player : players)
        ApplyPlayerStatsForSimulate(player);
    // Offline, there are no other players to wait for, so the flag is cleared before the waiting
    // state does it.
    m_Master.m_StartSequence.m_OnWaitLoadDone = false;
}

YxRoomPlayer StartGrid::PreparePlayerInfo_LOCAL_STANDALONE() const
{
    YxInventory& inventory = YxInventory::Get();
    // The body has to come first, because BodyOf reads it from the front of the list. These ids
    // from the template apply only if the inventory has no current equipment.
    std::vector<int> parts{m_BODY_ID, m_SPOILER_ID, m_WHEEL_ID, 0, m_LOCAL_PAINT};
    if (inventory.GetCurrentEquipments())
    {
        const VehicleParts own(inventory.GetEquippedVehicleParts());
        parts = {own.Body, own.Spoiler, own.Wheel, 0, 0};
    }
    const InvenItem driver = inventory.GetEquippedCharacterItem();

    // In team mode the local player is blue whatever the slot, whereas TeamOf decides for the
    // computer drivers. The driver from the template stands in if none is equipped.
    YxRoomPlayer player = YxRoomPlayer::Create(
        m_LocalSlotID, DqPlayerType::LOCAL, std::move(parts),
        driver ? driver->ItemDataIndex() : m_Character_ID, YxUserInfo::Get().Account().Nickname(),
        0, m_Master.IsTeamMode() ? DqTeamColor::BLUE : m_TeamNum);
    player.m_PropertyInfoList = HbItemUtil::GetAvatarSkillList(player.m_CharacterTopID, 1);
    return player;
}

std::vector<YxRoomPlayer> StartGrid::PreparePlayerInfo_AI_STANDALONE() const
{
    std::vector<YxRoomPlayer> drivers = CarSetUp::ComputerDrivers(m_AI_ID, m_LocalSlotID);
    for (YxRoomPlayer& driver : drivers)
        driver.m_Team = TeamOf(driver.m_Slot);
    return drivers;
}

DqTeamColor StartGrid::TeamOf(int slot) const
{
    if (!m_Master.IsTeamMode())
        return m_TeamNum;
    // Even slots are blue and odd ones red, so slots 1 to 5 give three red drivers and two blue
    // ones.
    return slot % 2 == 0 ? DqTeamColor::BLUE : DqTeamColor::RED;
}

// --- cars ---

void StartGrid::InstantiatePlayer(const YxRoomPlayer& player)
{
    // The cast relies on MakeCar building a remote controller car. If it returns null, nothing is
    // registered for this slot, and the later stats pass logs that the vehicle is missing.
    auto* const car = static_cast<YxVehicleRemoteController*>(
        CarSetUp::MakeCar(player, m_Master.m_PlayerRoot.Get(), {.isShown = m_Master.m_IsShown}));
    if (!car)
        return;
    // The car gets its place before the master learns of it.
    PlaceOnGrid(car->Object(), player.m_Slot);
    if (player.IsLocal() && m_IsPlayerComputerDriven)
        car->DriveByComputer();
    m_Master.AddVehicle(*car);
    if (!player.IsLocal())
        YxGameGlobals::Hud().AddNickName(*car);
}

// --- stats ---

// Without league data from a server, the player counts as Master.
static LeagueClass PlayerLeagueClass(eGameMode mode)
{
    const bool hasLeagues = YxDataManager::Get().MaxOpenedLeagueClass() != LeagueClass::None;
    return hasLeagues ? YxUserInfo::Get().League().GetUserLeagueClass(mode) : LeagueClass::Master;
}

// Computer drivers get bodies of the player's class, so that they are worth beating.
const tagCarPartsInfo* StartGrid::BodyOf(const YxRoomPlayer& player) const
{
    // A body has one row per class, and the ids of neighbouring classes are 10000 apart. For body
    // 6 and a player whose class has the number 3, the search tries 30006, then 10006, and finally
    // leaves 6 to RowOfBody. Cars of human players go straight to that last step.
    constexpr int IdsPerClass = 10000;
    const int playerClass = int(PlayerLeagueClass(m_Master.GetGameMode()));
    const auto& bodies = YxCSVDataPool::Init().IfCarParts.data();
    const int body = player.m_ArrayVehicleParts.front();
    if (player.m_PlayerType == DqPlayerType::AI)
        for (const int bodyId : {body + playerClass * IdsPerClass, body + IdsPerClass})
            if (const tagCarPartsInfo* const row = bodies.Find(bodyId))
                return row;
    return CarSetUp::RowOfBody(body);
}

void StartGrid::ApplyPlayerStatsForSimulate(const YxRoomPlayer& player)
{
    // Finds the car by slot, so InstantiatePlayer has to run first for the same player.
    auto* const car =
        static_cast<YxVehicleRemoteController*>(m_Master.GetVehicleFromPlayerSlotID(player.m_Slot));
    const tagCarPartsInfo* const body = BodyOf(player);
    if (!car || !body)
    {
        LogError(car ? "there are no car bodies in the tables" : "Not exist vehicle");
        return;
    }
    car->m_CarPartsInfo = body;
    if (player.IsLocal())
    {
        // These calls go to the trigger classes and not to a car, so they are made for one body
        // only, the local player's.
        YxTriggerRandomSpeedUp::TuneFor(*body);
        HbTriggerPotal::TuneFor(*body);
    }
    if (car->m_Chassis->m_ColliderBody)
    {
        // A body without a row in the collider table gets a standard size.
        const auto* const size = YxCSVDataPool::Init().IfCarCollider.GetInfo(body->i_code);
        car->m_Chassis->m_ColliderBody->Object().SetLocalScale(
            size ? glm::vec3(size->SizeX, size->SizeY, size->SizeZ) : glm::vec3(1.6f, 1.6f, 1));
    }
    if (car->IsPlayerTypeAI())
        ApplyExtraAIPlayerStats(*car, player.m_AITableID);
    YxVehicleStats& stats = car->Object().Add<YxVehicleStats>();
    // The chips' share and the body's share are stored separately under EQUIP and PARTS. Apply
    // comes after both, so that it finds them filled in.
    PlayerEquipStatsCalculation(*car, stats);
    stats.InitializeStats(StatsOf(player, *body), YxVehicleStats::PARTS);
    stats.Apply();
    RaceItems::ApplyConsumeItemInfo(*car);
}

// Adds the speed, acceleration and power that the local player's chips give. The car itself applies
// the chips' effects on handling and boosters.
void StartGrid::PlayerEquipStatsCalculation(YxVehicleRemoteController& car, YxVehicleStats& stats)
{
    // This runs for computer drivers and remote players too, but their equipment isn't filled from
    // the inventory, which belongs to the local player.
    YxVehicleEquipItem& equipment = car.m_EquipItem;
    if (const Equipments* const set = YxInventory::Get().GetCurrentEquipments();
        set && car.m_PlayerType == DqPlayerType::LOCAL)
        equipment.Initialize(set->GetChipEquipmentDataIndicies());
    equipment.SettingMainEquipItem();
    // The order of the values is the same as in StatsOf: speed, acceleration, handling, power.
    // Handling is 0 here because the car applies that effect itself.
    stats.InitializeStats({equipment.GetMainEquipEffectVal(eEquipEffect::MAXSPEED),
                           equipment.GetMainEquipEffectVal(eEquipEffect::ACCSPEED), 0,
                           equipment.GetMainEquipEffectVal(eEquipEffect::POWER)},
                          YxVehicleStats::EQUIP);
}

// Sets a computer driver's traits from its row in the item database. Drivers from the server's list
// have no row there, so they keep the default traits.
void StartGrid::ApplyExtraAIPlayerStats(YxVehicleRemoteController& car, int driver)
{
    if (!HbItemDB::Instance().Contains(driver))
        return;
    const auto value = [&](KEY_ITEMDB key) -> const CellValue&
    { return HbItemDB::Instance().GetItemDB(driver, key); };
    // The values are read from the driver's row by key. A negative m_AIWPointSet is raised to 0.
    car.m_Computer.SetTraits(
        {.m_AIStartBoosterPercent = value(KEY_ITEMDB::f_AIStartBoosterPercent).Float(),
         .m_AIOptimalCoursePercent = value(KEY_ITEMDB::f_AIOptimalCoursePercent).Float(),
         .m_AIDriftAutoPercent = value(KEY_ITEMDB::f_AIAutoDriftPercent).Float(),
         .m_AIUpgradeItemGainPercent = value(KEY_ITEMDB::f_GainUpgradeItemPercent).Float(),
         .m_AIEvadeObtaclePercent = value(KEY_ITEMDB::f_AIEvadeObtaclePercent).Float(),
         .m_AIWPointSet = std::max(value(KEY_ITEMDB::i_AIWPointSet).Int(), 0)});
}

// Returns top speed, acceleration, handling and power.
std::array<float, 4> StartGrid::StatsOf(const YxRoomPlayer& player,
                                        const tagCarPartsInfo& body) const
{
    // Values from the table are forced into range: a top speed of 250 becomes 200. Handling may be
    // 0 for the local car, but is at least 1 for others.
    std::array<int, 4> stats{Clamp(body.i_max_speed, 1, 200), Clamp(body.i_max_accel, 1, 200),
                             Clamp(body.i_handling, player.IsLocal() ? 0 : 1, 20),
                             Clamp(body.i_max_power, 1, 200)};
    if (m_UseCustomStatsAI && !player.IsLocal())
    {
        // Slot 3 reads index 2. Slots 0 and 1 both read index 0, because the index can't go below
        // zero.
        const size_t i = size_t(std::max(0, player.m_Slot - 1));
        // A list that is too short yields 0 for the remaining cars, so all four lists should cover
        // the field when custom stats are on.
        const auto custom = [i](const std::vector<int>& values)
        { return i < values.size() ? values[i] : 0; };
        stats = {custom(m_ArrayAIMaxSpeed), custom(m_ArrayAIAcceleration),
                 custom(m_ArrayAIHandlingAccum), custom(m_ArrayAITurboAccum)};
    }
    // Custom values skip the ranges above. They have no upper limit, and just negative ones are
    // raised to 0.
    std::array<float, 4> nonNegativeStats{};
    std::ranges::transform(stats, nonNegativeStats.begin(),
                           [](int stat) { return float(std::max(stat, 0)); });
    return nonNegativeStats;
}
}    // namespace game

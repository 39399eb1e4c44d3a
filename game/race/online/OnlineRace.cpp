/*
 * Handles a room's race from loading to the finish. Server notices arrive as raw bytes, are
 * checked, and then change the game state, the cars or the room. A countdown notice enters
 * START_COUNT, and a playing notice enters ON_GAME and corrects the race clock. From START_COUNT
 * to RETIRED, fixed updates send the local car's data and move the remote cars, until the result
 * sets m_IsGameFinish, after which item and skill notices are ignored too. The connection is
 * described by two flags: m_OnTryReconnect after it was lost, and m_Disconnected once the server
 * is taken to have stopped responding.
 */
#include "game/race/online/OnlineRace.h"

#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/DeveloperConsole.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/items/YxItemPool.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/race/online/Notice.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "game/wire/schema/Race.h"
#include "game/wire/schema/Waiting.h"

namespace game
{
DESCRIBE(OnlineRace, ForceStartCountDownNT, CorrectClockStart, CorSetKickOthers, CoroutinePing,
         CoroutineRequestStartFail, CoroutineRequestEndFail, CoroutineRequestRetryFail)

bool OnlineRace::IsHost()
{
    return YxGlobals::PlayerM && YxGlobals::PlayerM->IsHost;
}

bool OnlineRace::IsLeaver()
{
    // Outside multiplayer, or without an active room, the player doesn't count as a leaver.
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    return YxGameGlobals::OnMultiPlay() && room && room->IsLeaver();
}

int OnlineRace::LocalSlot()
{
    // The slot counts from zero. Some notices count players from one, so check how a notice counts
    // before comparing its index with this one.
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    return room && room->LocalPlayer() ? room->LocalPlayer()->m_Slot : -1;
}

// --- the start ---

void OnlineRace::OnRoomCompleteLoadingNT(const Bytes& body)
{
    const auto notice =
        ReadNotice<TRVNetwork::Room::Status::Loading::Response>(body, "OnRoomCompleteLoadingNT");
    if (!notice)
        return;
    YxLog::Nor("iCompleteIndexAtRoom : ", int(notice->IndexAtRoom()));
    YxLog::Nor("IsFirstLoading : ", notice->IsFirstLoading());
    YxLog::Nor("LoadingWaitSecond : ", notice->LoadingWaitSecond());
    YxLog::War("startcount step 1 -loading complete user index ", int(notice->IndexAtRoom()));
    m_LeaveUserCount = 0;
}

void OnlineRace::OnStartCountDownNT()
{
    YxLog::War("startcount step 2 - countdown start");
    // A ForceStartCountDownNT that is still waiting sees this and ends without starting a second
    // countdown.
    m_IsForceStartCountDownNT = false;
    m_StartNoticount = 0;
    // Must come before the change of state, so that START_COUNT begins with the ticks already at
    // zero.
    m_Master.m_StartSequence.SetStartCountDownTicks(0);
    m_Master.SetNextState(GameState::START_COUNT);
    m_Master.NextState();
}

engine::Routine OnlineRace::ForceStartCountDownNT()
{
    // The flag is the only link to OnStartCountDownNT, which clears it when the server's notice
    // arrives during the wait.
    m_IsForceStartCountDownNT = true;
    co_await engine::Seconds(10);
    if (!m_IsForceStartCountDownNT)
        co_return;
    YxLog::War("startcount step 2-1 - force countdown start");
    OnStartCountDownNT();
}

// If the host changes after the countdown, the new host requests the start of the race, because the
// previous host may have left without doing so.
void OnlineRace::OnRoomHostChange()
{
    // While the state is still START_COUNT, OnStartPlaying hasn't moved the race on to ON_GAME, so
    // the request is still needed. Before the countdown is complete, a new host has nothing to
    // request yet.
    if (m_Master.IsGameState(GameState::START_COUNT) && YxGameGlobals::OnMultiPlay() && IsHost() &&
        m_Master.m_StartSequence.m_IsCountdownComplete)
        YxGameGlobals::Network().SendPacket_ReqStartPlaying();
}

void OnlineRace::OnStartPlaying(const Bytes& body)
{
    const auto notice =
        ReadNotice<TRVNetwork::Room::Status::Playing::Response>(body, "OnStartPlaying");
    if (!notice)
        return;
    // The increment is inside the log call, so removing the log would also stop the count.
    YxLog::War("startcount step 6 - start receive - Count ", ++m_StartNoticount);
    YxLog::Nor("iCompleteIndexAtRoom : ", int(notice->IndexAtRoom()));
    YxLog::Nor("StartGameTime : ", notice->StartGameTime());
    // Only the clock correction depends on this check. The log entry and the change to ON_GAME
    // below follow for a repeated notice as well.
    if (m_Master.m_TimeStartRace == 0)    // the server may send this notice again
        m_Master.Start(&OnlineRace::CorrectClockStart, notice->StartGameTime());
    LogManager::Get().SendLog(eLogIndex::GAME_START);
    m_Master.SetNextState(GameState::ON_GAME);
    m_Master.NextState();
}

// Corrects the start time of the race clock once the car drives. If the car starts late, after a
// stall or a lost connection, the clock counts from the time when the other cars started. A delay
// over MaxDelay is ignored. It can't be real, because the server drops connections that are silent
// for over a minute.
engine::Routine OnlineRace::CorrectClockStart(uint64_t startTime)
{
    constexpr float MinDelay = 0.5f, MaxDelay = 60;    // seconds
    co_await engine::NextFrame();                      // the first frame in which the car drives
    // The car has already driven for this one frame. That time belongs to the race, so it is taken
    // out of the delay and always counted separately.
    const float driven = engine::World::Get().Time().FrameTime();
    const float delay = YxGameGlobals::Network().DelayOf(startTime) - driven;
    // Both limits are exclusive. With a frame of 0.02 s and a DelayOf of 3.02 s, the delay is 3 s
    // and the race clock's start moves back by 3.02 s. With a DelayOf of 0.32 s, the delay of 0.3
    // s is below MinDelay, so the start moves back by the frame's 0.02 s only.
    const float lost = delay > MinDelay && delay < MaxDelay ? delay : 0;
    m_Master.m_TimeStartRace = m_Master.RaceClock() - driven - lost;
}

// --- the cars ---

void OnlineRace::FixedUpdate_State()
{
    // The comparisons below rely on the order of the GameState values: the states in which cars
    // are synchronized must lie between START_COUNT and RETIRED.
    const GameState state = m_Master.GetGameState();
    if (!m_Master.IsRaceOfRoom() || m_Master.m_IsGameFinish || state < GameState::START_COUNT ||
        state > GameState::RETIRED)
        return;
    SendVehicleSync();
    ReceiveVehicleSync();
}

void OnlineRace::SendVehicleSync()
{
    // The cast isn't checked at run time, so the local car must be a YxVehicleRemoteController,
    // despite that class's name.
    auto* const car = static_cast<YxVehicleRemoteController*>(YxGameGlobals::GetVehicleLOCAL());
    if (!car || car->m_Progress->m_IsGoal)
        return;
    constexpr float FastKmPerHour = 180;
    // A fast car gets the smaller value. At exactly 180 km/h it is still 0.33.
    car->m_VehicleSync.TransmitPacket(car->m_Drive->m_CurrentSpeedPerHour > FastKmPerHour ? 0.2f
                                                                                          : 0.33f);
}

void OnlineRace::ReceiveVehicleSync()
{
    // The local car is driven on this device, so received data must not move it. A car that has
    // reached the goal is no longer moved by its player's data either.
    for (YxVehicleRemoteController* car : m_Master.Cars())
        if (!car->IsVehicleLocal() && !car->m_Progress->m_IsGoal)
            car->m_VehicleSync.UpdateRemoteTransform();
}

void OnlineRace::OnChangeUdpPort(const Bytes& body)
{
    const auto notice = ReadNotice<TRVNetwork::Room::UpdateUdp::Response>(body, "OnChangeUdpPort");
    if (!notice)
        return;
    const int slot = notice->IndexAtRoom();
    YxLog::Nor("Myslot : ", LocalSlot());
    YxLog::Nor("change udp index:", slot, " port:", notice->Port());
    LogOnScreen("index {0} changePort {1}", slot, notice->Port());
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom())
        room->ChangePlayerUDPPortFromSlot(slot, notice->Port());
}

// --- items ---

// Only teammates' items are shown; notices about opponents are ignored.
void OnlineRace::OnOtherUserGetItemInfoNT(const Bytes& body)
{
    YxLog::Nor("OnOtherUserGetItemInfoNT");
    if (m_Master.m_IsGameFinish)
        return;
    const YxNetwork::VerifiedTable<TRVNetwork::Room::SkillItemGet::Response> notice(body);
    // The loop below reads SlotCount entries without further checks, so a shorter list has to be
    // rejected here.
    if (!notice || !notice->SkillIndex() || notice->SkillIndex()->size() < ItemSlots::SlotCount)
        return LogDroppedNotice("OnOtherUserGetItemInfoNT");
    const int slot = notice->IndexAtRoom();
    if (slot == LocalSlot())
        return YxLog::War("get own skip : ", slot);

    // Null if no car belongs to the slot. The local car is needed as well, because its team
    // decides whether the notice matters.
    YxVehicleBase* const car = m_Master.GetVehicleFromPlayerSlotID(slot);
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (!car || !local || car == local || car->m_Team != local->m_Team)
        return;
    for (int itemSlot = 0; itemSlot < ItemSlots::SlotCount; ++itemSlot)
    {
        const int code = notice->SkillIndex()->Get(itemSlot);
        car->m_Slots.RacingItemForceAdd(itemSlot, code);
        const TagSkill* const item = YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
        // A code below 1 stands for no item and is passed on even though the lookup may return
        // null. A positive code that the skill table doesn't know leaves the icon unchanged,
        // although the slot itself has already received the code.
        if (item || code < 1)
            YxGameGlobals::Hud().SetItemUseIcon(slot, itemSlot, item);
    }
}

// Returns the skill's targets in their original order, which the notice reverses. The list is empty
// if the notice contains no targets or no random numbers for them. Returns null if a target lacks
// its number or has an invalid eRecievePass.
static std::optional<std::vector<Packet_SkillUse::TargetInfo>>
TargetsOf(const TRVNetwork::Room::Skill::Response& use)
{
    const std::vector<uint8_t> rates = YxNetwork::NumbersOf(use.Rate());
    const std::vector<uint8_t> slots = YxNetwork::NumbersOf(use.IndexAtRoom());
    // The eRecievePass of each target, followed by the skill's code.
    const std::vector<int16_t> kinds = YxNetwork::NumbersOf(use.SkillIndex());
    std::vector<Packet_SkillUse::TargetInfo> targets;
    // A skill without targets is valid, so this returns an empty list and not null, which would
    // make OnSkillNT drop the notice.
    if (!use.IsTarget() || rates.empty())
        return targets;
    // Each target reads the rate at its own index. Extra rates do no harm and are ignored.
    if (rates.size() < slots.size())
        return std::nullopt;
    // Counts down to undo the notice's order: slots {2, 4} with rates {10, 20} become target 4
    // with rate 20, then target 2 with rate 10.
    for (size_t i = slots.size(); i-- > 0;)
    {
        // The last entry is the skill's code and must not be taken for a target's kind, hence the
        // + 1. For two targets and kinds {1, 0, 57}, the kinds are 1 and 0. If there is only {57},
        // both targets get 0.
        const int kind = i + 1 < kinds.size() ? kinds[i] : 0;
        // The check must come before the cast below, because the number comes from the network and
        // might not match an eRecievePass value.
        if (kind < 0 || kind > int(Packet_SkillUse::eRecievePass::Shield_Defence_Pass))
            return std::nullopt;
        targets.push_back({slots[i], rates[i], Packet_SkillUse::eRecievePass(kind)});
    }
    return targets;
}

void OnlineRace::OnSkillNT(const Bytes& body)
{
    if (m_Master.m_IsGameFinish)
        return;
    const YxNetwork::VerifiedTable<TRVNetwork::Room::Skill::Response> use(body);
    // An empty list has to be rejected here, because the code is read from the last entry, at
    // size() - 1.
    if (!use || !use->SkillIndex() || use->SkillIndex()->size() == 0)
        return LogDroppedNotice("OnSkillNT");
    // FromSlot counts from one, while the cars' slots count from zero.
    const int slot = use->FromSlot() - 1;
    if (slot == LocalSlot())
        return YxLog::War("skill own skip : ", slot + 1);

    const int code = use->SkillIndex()->Get(use->SkillIndex()->size() - 1);
    const TagSkill* const skill = YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
    const auto targets = TargetsOf(*use);
    // Null targets mean a malformed notice. An empty list passes, and the skill is then used
    // without targets.
    if (!skill || !targets)
        return LogDroppedNotice("OnSkillNT");
    YxLog::Nor("pack.EffectID : ", code, " pack.FromSlotID : ", slot);
    if (targets->empty())
        YxLog::War("None Target");
    for (const Packet_SkillUse::TargetInfo& target : *targets)
        YxLog::War("target slot:", int(target.TargetSlotID), " iEffectID:", code,
                   " target rate:", int(target.Rate),
                   " typeRecieveActing : ", int(target.typeRecieveActing));

    // Creates exactly this item, because the sender's device has already applied any item
    // replacement.
    YxVehicleBase* const user = m_Master.GetVehicleFromPlayerSlotID(slot);
    // If there is no pool or the sender has no car here, the notice has no effect beyond the log.
    if (YxItemPool* const pool = YxItemPool::Current(); pool && user)
        pool->Create(*skill, user)
            ->Execute_RsNet({Packet_SkillUse{uint8_t(skill->EffectInfos[0].EffectType),
                                             uint8_t(slot), *targets}});
}

// --- players who leave ---

void OnlineRace::OnLeaveGameNT(const Bytes&)
{
    // The count is raised inside the log call, so the two can't be separated without moving the
    // increment.
    if (IsHost())
        YxLog::Nor("prev m_LeaveUserCount ", ++m_LeaveUserCount);
}

void OnlineRace::OnKickNotify(const Bytes& body)
{
    const auto notice = ReadNotice<TRVNetwork::Room::Kick::Response>(body, "OnKickNotify");
    if (!notice)
        return;
    YxLog::Nor("Kick index ", int(notice->IndexAtRoom()), " Kick Reason ", int(notice->Reason()));
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    const YxRoomPlayer* const local = room ? room->LocalPlayer() : nullptr;
    // A notice about another player is only logged. A local player implies a room, so room isn't
    // null here. The status set here is what IsLeaver reports.
    if (local && local->ServerSlot() == notice->IndexAtRoom())
        room->SetLeaverStatus(true);
}

engine::Routine OnlineRace::CorSetKickOthers()
{
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room)
        co_return;
    std::vector<uint8_t> others;
    // The room's places are optional, and empty ones are skipped. Inserting at the front reverses
    // the order: with server slots 1 to 4 and the local player in 2, the list is {4, 3, 1}.
    for (const std::optional<YxRoomPlayer>& player : *room)
        if (player && !player->IsLocal())
            others.insert(others.begin(), uint8_t(player->ServerSlot()));
    YxGameGlobals::Network().SendPacket_ReqKickOtherUserAtRoom(others);
    // A routine that waits for this one continues a second after the request was sent.
    co_await engine::Seconds(1);
}

void OnlineRace::ChangeAllRemotePlayerToAI()
{
    // The local car is left out, so the player keeps control of it.
    for (YxVehicleRemoteController* car : m_Master.Cars())
        if (!car->IsVehicleLocal())
            car->ReplacePlayer();
}

// --- the connection ---

engine::Routine OnlineRace::CoroutinePing()
{
    // Makes a single ping test. It has to be started again for the next one.
    co_await engine::Seconds(1);
    OnNETClientPingTest();
}

void OnlineRace::OnNETClientPingTest()
{
    m_TimeRecentPing = float(m_Master.RaceClock());
}

void OnlineRace::OnNETErrorDisconnected()
{
    constexpr int32_t RedLight = 2;
    ConnectionLight.Send(RedLight);
    // Only marks the connection as lost. m_Disconnected is left alone, because the connection may
    // still return.
    m_OnTryReconnect = true;
}

void OnlineRace::OnNETReconnected()
{
    // Both flags are cleared, so a reconnection also cancels an earlier MarkDisconnected.
    m_Disconnected = false;
    m_OnTryReconnect = false;
}

void OnlineRace::MarkDisconnected(const char* reason)
{
    YxLog::Nor("[HbGameMasterNET] - ", reason);
    m_Disconnected = true;
}

engine::Routine OnlineRace::Fail(const char* reason)
{
    // The flag is set before the wait, so it can already be seen while the routine is suspended.
    // The callers pass string literals, so the pointer stays valid however late the routine runs.
    MarkDisconnected(reason);
    co_await engine::NextFrame();
}
}    // namespace game

// The hub's requests, grouped by how they use the send lock.
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/socket/WireLog.h"

namespace game
{
using namespace YxNetwork;
using enum EPacket;
using enum ERoomCommand;
using enum ETimeAttackModeCommand;

namespace
{
// Room and time attack commands each share one protocol id and differ in sub_id, so their name
// comes from the sub id's enum. A start command is logged as ERoomCommandStartReq rather than as
// PKT_GAME_ROOM_COMMAND.
std::string NameOfRequest(const Packet& request)
{
    if (request.protocol_id == PKT_GAME_ROOM_COMMAND)
        return engine::EnumName(ERoomCommand{request.sub_id});
    if (request.protocol_id == PKT_GAME_TIMEATTACK_MODE_COMMAND)
        return engine::EnumName(ETimeAttackModeCommand{request.sub_id});
    return engine::EnumName(request.protocol_id);
}
}    // namespace

// Returns false both for a refused packet and for a failed send. A refused packet never reaches
// the socket, so the connection stays as it is, while a failed write in SendPacketTCP also
// declares the connection lost.
bool YxNetworkInterface::SendPacket(const Packet& packet)
{
    LogWire("SendPacket : [PacketType] {0} [ProtocolID] {1}  [subID] {2}",
            engine::EnumName(packet.packet_type), engine::EnumName(packet.protocol_id),
            int(packet.sub_id));
    if (PacketData::ComparePacketDataType(packet.packet_type, packet.protocol_id, packet.sub_id))
        return SendPacketTCP(CONNECTION_TYPE::Game_Server, packet);
    engine::LogError("alert rematching packet_type & protocol_id : " +
                     engine::EnumName(packet.protocol_id));
    return false;
}

// There is no co_await, so the routine clears the lock and ends in a single step.
engine::Routine YxNetworkInterface::CorForceUnlock()
{
    Unlock();
    co_return;
}

// Returns whether the send lock was set, and clears it, so that a lost answer blocks only one
// request.
bool YxNetworkInterface::ClearStaleLock(std::string_view logMessage)
{
    // m_prevEPacket names an earlier request, while the request being blocked is named in
    // logMessage.
    if (m_lock)
        YxLog::Err(logMessage, m_prevEPacket);
    // Reads the old value and clears the flag in one step. If request A has set the lock and gets
    // no answer, B receives true here and is dropped, and C receives false and is sent.
    return std::exchange(m_lock, false);
}

// Common end of the requests that take the lock. The event is logged before the send, so it counts
// attempts, including those that fail.
bool YxNetworkInterface::SendAndLock(const Packet& request, std::optional<eLogIndex> event)
{
    if (event)
        LogManager::Get().SendLog(*event);
    m_prevEPacket = NameOfRequest(request);
    // The lock takes over the result of the send. A failed send therefore leaves it clear, even if
    // an earlier request had set it, since no answer to this request can come.
    m_lock = SendPacket(request);
    return m_lock;
}

// When the lock was set, the && skips SendAndLock, so a dropped request logs no event and doesn't
// replace m_prevEPacket. The payload has already been moved into the packet by then, so a caller
// that wants to retry must build it again.
bool YxNetworkInterface::SendUnlessLocked(std::string_view functionName, const Packet& request,
                                          std::optional<eLogIndex> event)
{
    return !ClearStaleLock(engine::Format("Lock-NotSend --{0}", functionName)) &&
           SendAndLock(request, event);
}

// --- dropped while the lock is set ---

bool YxNetworkInterface::SendPacket_GameLogin(Bytes flatData)
{
    // Takes the same steps as SendUnlessLocked, but with its own log text.
    return !ClearStaleLock("-- Still Lock --SendPacket_GameLogin") &&
           SendAndLock({PKT_GAME_LOGIN_RQ, std::move(flatData)}, eLogIndex::GAME_LOGIN);
}

bool YxNetworkInterface::SendPacket_ReqCreateRoom(Bytes flatData)
{
    // __func__ is the bare function name, so a blocked call logs "Lock-NotSend
    // --SendPacket_ReqCreateRoom".
    return SendUnlessLocked(__func__, {PKT_GAME_CREATE_GAME_RQ, std::move(flatData)},
                            eLogIndex::GAME_CREATE_GAME);
}

bool YxNetworkInterface::SendPacket_ReqJoinGameRoom(Bytes flatData)
{
    return SendUnlessLocked(__func__, {PKT_GAME_JOIN_GAME_RQ, std::move(flatData)},
                            eLogIndex::GAME_JOIN_GAME);
}

bool YxNetworkInterface::SendPacket_ReqMasterStart()
{
    return SendUnlessLocked(__func__, ERoomCommandStartReq);
}

bool YxNetworkInterface::SendPacket_RequestHostChange()
{
    return SendUnlessLocked(__func__, ERoomCommandStartReq);
}

bool YxNetworkInterface::SendPacket_ReqCompleteLoading()
{
    return SendUnlessLocked(__func__, ERoomCommandCompleteLoadingReq, eLogIndex::COMPLETE_LOADING);
}

bool YxNetworkInterface::SendPacket_ReqStartPlaying()
{
    return SendUnlessLocked(__func__, ERoomCommandStartPlayingReq);
}

// No payload format is defined for this id, so SendPacket refuses the request.
bool YxNetworkInterface::SendPacket_ReqKickmeatRoom()
{
    return SendUnlessLocked(__func__, {PKT_GAME_KICK_ME_AT_ROOM_RQ, Bytes()});
}

// --- sent even while the lock is set ---

bool YxNetworkInterface::SendPacket_ReqSetupUDP(Bytes flatData)
{
    return SendAndLock({PKT_GAME_SETUP_UDP_RQ, std::move(flatData)}, eLogIndex::GAME_SETUP_UDP);
}

bool YxNetworkInterface::SendPacket_ReqStartMatchmaking(Bytes flatData)
{
    return SendAndLock({PKT_GAME_MATCHING_START_RQ, std::move(flatData)},
                       eLogIndex::MATCHING_REQUEST);
}

bool YxNetworkInterface::SendPacket_ReqCancelLeagueMatchmaking()
{
    // The lock is a single flag, not a counter. If this follows an unanswered start request, the
    // first answer from the game server clears it for both.
    return SendAndLock(PKT_GAME_MATCHING_CANCEL_RQ);
}

bool YxNetworkInterface::SendPacket_ReqQuickJoinRoom(Bytes flatData)
{
    return SendAndLock({PKT_GAME_QUICK_JOIN_RQ, std::move(flatData)}, eLogIndex::GAME_QUICK_JOIN);
}

bool YxNetworkInterface::SendPacket_ReqChangeEquipment(Bytes flatData)
{
    return SendAndLock({ERoomCommandChangedCarReq, std::move(flatData)});
}

bool YxNetworkInterface::SendPacket_ReqUserReady(Bytes flatData)
{
    return SendAndLock({ERoomCommandUserReadyReq, std::move(flatData)});
}

bool YxNetworkInterface::SendPacket_ReqLeaveRoom()
{
    return SendAndLock(PKT_GAME_LEAVE_GAME_RQ, eLogIndex::GAME_LEAVE_GAME);
}

bool YxNetworkInterface::SendPacket_ReqCreateTimeAttackMode()
{
    return SendAndLock(PKT_GAME_CREATE_TIMEATTACK_MODE_RQ, eLogIndex::TIME_ATTACK_CREATE);
}

bool YxNetworkInterface::SendPacket_ReqTimeAttackCommandStart(Bytes flatData)
{
    return SendAndLock({ETimeAttackModeCommandStartReq, std::move(flatData)});
}

bool YxNetworkInterface::SendPacket_ReqLeaveTimeAttackMode()
{
    return SendAndLock(PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ);
}

bool YxNetworkInterface::SendPacket_ReqTimeAttackCommandPlayingNow()
{
    return SendAndLock(ETimeAttackModeCommandPlayingNowReq);
}

bool YxNetworkInterface::SendPacket_ReqTimeAttackCommandUpdateLapCount()
{
    return SendAndLock(ETimeAttackModeCommandUpdateLapCountReq);
}

bool YxNetworkInterface::SendPacket_ReqTimeAttackCommandFinish(Bytes flatData)
{
    return SendAndLock({ETimeAttackModeCommandFinishReq, std::move(flatData)});
}

// --- sent without using the lock ---

void YxNetworkInterface::SendPacket_GameLogout()
{
    // The result is ignored: without a connection, SendPacketTCP returns false and nothing
    // happens. OnQuit relies on this call ignoring the lock, as a request may still be unanswered
    // when the application ends.
    SendPacket(PKT_GAME_LOGOUT_RQ);
}

void YxNetworkInterface::SendPacket_GameRoomListAK()
{
    SendPacket(PKT_GAME_LOBBY_GAMEROOMLIST_NT_AK);
}

void YxNetworkInterface::SendPacket_GameLobbyRoomNextView()
{
    SendPacket(PKT_GAME_LOBBY_ROOM_NEXT_VIEW_RQ);
}

void YxNetworkInterface::SendPacket_ReqGameResult(Bytes flatData)
{
    // Leaves the lock alone, so a request that is still waiting for its answer keeps blocking the
    // next one.
    SendPacket({ERoomCommandGameResultReq, std::move(flatData)});
}

void YxNetworkInterface::SendPacket_ReqKickOtherUserAtRoom(Bytes flatData)
{
    SendPacket({ERoomCommandKickOtherReq, std::move(flatData)});
}

void YxNetworkInterface::SendPacket_ChangeUDPPort(Bytes flatData)
{
    // SendAndLock, which normally records the name, isn't used here. This packet thus becomes the
    // request named in the lock's log lines, although it doesn't take the lock itself.
    m_prevEPacket = engine::EnumName(ERoomCommandRelayUdpPacketReq);
    SendPacket({ERoomCommandRelayUdpPacketReq, std::move(flatData)});
}

void YxNetworkInterface::SendPacket_ReqGameServerList(EPacket protocol_id)
{
    LogManager::Get().SendLog(eLogIndex::SWITCH_SERVER_REFRESH_SERVERLIST);
    // SendPacket addresses the game server, so this one calls SendPacketTCP directly. That also
    // skips the packet type check, so the caller must pass an id that the switch server
    // understands.
    SendPacketTCP(CONNECTION_TYPE::Switch_Server, protocol_id);
}
}    // namespace game

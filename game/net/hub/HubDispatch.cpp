// Dispatches the game server's messages.
#include "engine/object/World.h"
#include "game/context/RoomEvents.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/YxLogin.h"
#include "game/net/socket/WireLog.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Session.h"

namespace game
{
using namespace YxNetwork;

namespace
{
// A ping of 3300 still counts as normal, one of 3301 as long.
constexpr int64_t LongLatency = 3301;    // milliseconds
constexpr int32_t LongLatenciesUntilPopup = 4;

// Tells whether a message ends the wait that m_lock stands for. An answer that should end it must
// be listed here, or the lock stays set when the answer arrives. The two command messages release
// it whatever their sub_id is.
bool ReleasesSendLock(EPacket id)
{
    using enum EPacket;
    constexpr EPacket answers[] = {PKT_GAME_LOGIN_AK,
                                   PKT_GAME_SETUP_UDP_AK,
                                   PKT_GAME_QUICK_JOIN_AK,
                                   PKT_GAME_CREATE_GAME_AK,
                                   PKT_GAME_JOIN_GAME_AK,
                                   PKT_GAME_LEAVE_GAME_AK,
                                   PKT_GAME_ROOM_COMMAND,
                                   PKT_GAME_CREATE_TIMEATTACK_MODE_AK,
                                   PKT_GAME_LEAVE_TIMEATTACK_MODE_AK,
                                   PKT_GAME_TIMEATTACK_MODE_COMMAND,
                                   PKT_GAME_MATCHING_START_AK,
                                   PKT_GAME_MATCHING_CANCEL_AK};
    return std::ranges::count(answers, id) > 0;
}

// Returns true if there is a body, despite the name. Callers may dereference the body only after a
// true result.
bool CheckFlatBufferBodyNull(const Packet& message)
{
    if (!message.body)
        engine::Warn("FlatBuffer Body Null");
    return message.body.has_value();
}

// Passes the bytes on undecoded, so the listeners have to read the table themselves. A message
// without a body is dropped with a warning and reaches no listener.
void NotifyRace(const Event<Bytes>& event, const Packet& message)
{
    if (CheckFlatBufferBodyNull(message))
        event.Send(*message.body);
}

// The handler gets a view into the message's body, not a copy. It must copy whatever it needs
// after it returns.
void NotifyLobby(void (YxNetworkLobby::*handler)(ByteView), const Packet& message)
{
    if (CheckFlatBufferBodyNull(message))
        (*YxGlobals::netLobby.*handler)(*message.body);
}
}    // namespace

void YxNetworkInterface::ProcessTCP(const Packet& message)
{
    const std::string name = engine::EnumName(message.protocol_id);
    const ByteView body = message.Table();
    LogWire("ProcessPacket : {0} - body : {1} bytes", name, body.size());
    if (ReleasesSendLock(message.protocol_id))
    {
        // Released before the message is handled, so that the handler already finds the lock open.
        m_lock = false;
        LogWire("[UnLock] {0}", name);
    }

    // Dereferenced for every message, even those for the login, so netLobby must be set before the
    // first message is processed.
    YxNetworkLobby& lobby = *YxGlobals::netLobby;
    switch (message.protocol_id)
    {
        using enum EPacket;
    case PKT_GAME_LOGIN_AK:
        return m_Login->OnLoginAk(body);
    case PKT_GAME_EXCEED_MAX_SESSION_NT:
        return m_Login->OnGameServerExceedMaxSession();
    case PKT_GAME_PING_RQ:
        return OnPing(body);
    case PKT_GAME_SETUP_UDP_AK:
        return lobby.StartUdpComplete(body);
    case PKT_GAME_SERVER_SIDE_CLEANUP_RQ:
        LogManager::Get().SendLog(eLogIndex::GAME_SERVER_SIDE_CLEANUP);
        YxLog::Err("---PKT_GAME_SERVER_SIDE_CLEANUP_RQ---");
        return m_Login->Callbacks().ShowMessage("Msg_CommonError", {});
    case PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN:
        YxLog::War("---PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN---");
        // Shows nothing yet, but only stores the text that explains the disconnection.
        m_DisconnectTextKey = "Msg_LoginError_OtherLogin";
        return;

    case PKT_GAME_MATCHING_START_AK:
        return lobby.OnResponseStartMatchMaking();
    case PKT_GAME_MATCHING_CANCEL_AK:
        return lobby.OnResponseCancelMatchmaking();
    case PKT_GAME_MATCHING_COMPLETE_RQ:
        YxLog::Nor("Processing PKT_GAME_MATCHING_COMPLETE_RQ");
        return lobby.OnReceiveMatchmakingComplete(body);
    // NotifyLobby drops the message if it has no body. The handlers that get `body` directly are
    // called in any case, and have to cope with a missing or faulty table themselves.
    case PKT_GAME_LOBBY_GAMEROOMLIST_NT:
        return NotifyLobby(&YxNetworkLobby::OnGameRoomListNT, message);

    case PKT_GAME_QUICK_JOIN_AK:
        return lobby.OnResponseQuickJoin(body);
    case PKT_GAME_CREATE_GAME_AK:
        return lobby.OnResponseCreateGameRoom(body);
    case PKT_GAME_JOIN_GAME_AK:
        return lobby.OnResponseJoinGameRoom(body);
    case PKT_GAME_JOIN_GAME_NT:
        return lobby.OnNotifyJoinGameRoom(body);
    case PKT_GAME_LEAVE_GAME_AK:
        return OnLeaveGameAk();
    case PKT_GAME_LEAVE_GAME_NT:
        // During a race, the race's listeners hear of the leaving player first, then the lobby.
        // The lobby is told in any case, even without a body. Checking the body here also avoids a
        // log entry for a notice that couldn't be sent.
        if (YxGlobals::is_Ingame && message.body)
        {
            YxLog::War(name);
            NotifyRace(LeaveNotice, message);
        }
        return lobby.OnNotifyLeaveGameRoom(body);
    case PKT_GAME_ROOM_COMMAND:
        return ProcessRoomCommand(message);

    case PKT_GAME_CREATE_TIMEATTACK_MODE_AK:
        return lobby.OnResponseCreateTimeAttackMode();
    case PKT_GAME_LEAVE_TIMEATTACK_MODE_AK:
        return lobby.OnResponseLeaveTimeAttackMode();
    case PKT_GAME_TIMEATTACK_MODE_COMMAND:
        return ProcessTimeAttackCommand(message);
    default:
        return;
    }
}

void YxNetworkInterface::ProcessRoomCommand(const Packet& message)
{
    // The number comes from the message and may match no enumerator; such commands end in the
    // default case.
    const ERoomCommand command{message.sub_id};
    LogWire("PKT_GAME_ROOM_COMMAND : {0}", engine::EnumName(command));
    switch (command)
    {
        using enum ERoomCommand;
    case ERoomCommandChangedCarNotify:
        return NotifyLobby(&YxNetworkLobby::OnNotifyEquipItemInRoom, message);
    case ERoomCommandUserReadyNotify:
        return NotifyLobby(&YxNetworkLobby::OnNotifyUserReady, message);
    case ERoomCommandChangeHostNotify:
        return NotifyLobby(&YxNetworkLobby::OnRoomChangeHostNT, message);
    case ERoomCommandStartNotify:
        return YxGlobals::netLobby->OnRoomGameStartNT();

    case ERoomCommandKickNotify:
        return NotifyRace(KickNotice, message);
    case ERoomCommandCompleteLoadingNotify:
        return NotifyRace(LoadingNotice, message);
    // The countdown and the finish carry no data, so they are announced without checking for a
    // body.
    case ERoomCommandStartCountDownNotify:
        return CountDownNotice.Send();
    case ERoomCommandStartPlayingNotify:
        return NotifyRace(StartNotice, message);
    case ERoomCommandSkillNotify:
        return NotifyRace(SkillNotice, message);
    case ERoomCommandSkillItemGetNotify:
        return NotifyRace(ItemNotice, message);
    case ERoomCommandRelayUdpPacketNotify:
        return NotifyRace(UdpPortNotice, message);
    case ERoomCommandGoalInNotify:
        return NotifyRace(GoalNotice, message);
    case ERoomCommandGameShowingResultNotify:
        return NotifyRace(ResultNotice, message);
    case ERoomCommandGameLeagueInfoNotify:
        return NotifyRace(LeagueNotice, message);
    case ERoomCommandGameFinishNotify:
        return FinishNotice.Send();

    case ERoomCommandCommandFailed:
        return YxLog::Err("PKT_GAME_ROOM_COMMAND-ERoomCommandCommandFailed");
    default:
        return;
    }
}

void YxNetworkInterface::ProcessTimeAttackCommand(const Packet& message)
{
    const ETimeAttackModeCommand command{message.sub_id};
    LogWire("PKT_GAME_TIMEATTACK_MODE_COMMAND : {0}", engine::EnumName(command));
    // The start needs no data from the message, but the finish is passed on with its body and is
    // dropped without one.
    if (command == ETimeAttackModeCommand::ETimeAttackModeCommandStartAck)
        YxGlobals::netLobby->OnResponseTimeAttackModeStart();
    if (command == ETimeAttackModeCommand::ETimeAttackModeCommandFinishAck)
        NotifyRace(TimeAttackNotice, message);
}

void YxNetworkInterface::OnLeaveGameAk()
{
    // m_ScriptGM may be null, and then there is no result to show. If it is set, the HUD shows the
    // result and ResultShown is sent before the lobby handles the answer.
    if (YxGameGlobals::m_ScriptGM)
    {
        YxGameGlobals::Hud().ShowResult();
        ResultShown.Send();
    }
    YxGlobals::netLobby->OnResponseLeaveGameRoom();
}

// --- round-trip times, which the server measures with pings ---

// Seconds from `serverTime` to the start of this frame. The server's clock has a different zero
// point, so these times can only be compared with each other.
static double AgeOf(uint64_t serverTime)
{
    // The server sends milliseconds. Converting to double before dividing keeps the fraction:
    // 12500 becomes 12.5, not 12. If the frame started at 50.0, the age is 37.5.
    return engine::World::Get().Time().RealTime() - double(serverTime) / 1000;
}

// Returns how many seconds longer a message took than the fastest remembered ping, not its full
// travel time. The unknown offset between the clocks is part of both ages and cancels out. If the
// smallest ping age is 37.5 and the message's age is 37.75, the delay is 0.25. A message that was
// faster than all remembered pings gives a negative result. Before the first ping is remembered,
// there is nothing to compare with, and the result is 0.
float YxNetworkInterface::DelayOf(uint64_t serverTime) const
{
    if (m_PingAges.empty())
        return 0;
    return float(AgeOf(serverTime) - std::ranges::min(m_PingAges));
}

// Waits for the next frame, because AgeOf only measures until the start of the current one. A ping
// that was sent after that start would seem too young.
engine::Routine YxNetworkInterface::RememberPingAge(uint64_t serverTime)
{
    co_await engine::NextFrame();
    // Two minutes of pings, which is longer than an outage can delay messages. Older pings would
    // mislead, because the clocks drift apart, and a clock stops while its machine sleeps.
    constexpr size_t ComparedPingCount = 24;
    // Appends first and then trims, so the 25th ping pushes out the oldest. If that one was the
    // fastest, the minimum rises, and later delays are measured against the next fastest.
    m_PingAges.push_back(AgeOf(serverTime));
    if (m_PingAges.size() > ComparedPingCount)
        m_PingAges.pop_front();
}

void YxNetworkInterface::OnPing(ByteView body)
{
    // A ping that can't be read changes nothing: neither the remembered ages nor the latency count
    // nor the HUD.
    const VerifiedTable<TRVNetwork::Ping::Response> ping{body};
    if (!ping)
        return LogDropped("a ping");

    // Passes the time by value, because the routine goes on in the next frame, when the message's
    // bytes may be gone.
    Start(&YxNetworkInterface::RememberPingAge, ping->ServerTime());
    // Guards against a negative value in a faulty message.
    m_lReSendPing = std::max<int64_t>(ping->Value(), 0);
    LogWire("Ping rate {0}", m_lReSendPing);
    if (m_lReSendPing < LongLatency)
        InternetAvailable();
    else
    {
        LogManager::Get().SendLog(eLogIndex::PING_RATE, std::to_string(m_lReSendPing));
        InternetIsNotAvailable();
    }
    YxGameGlobals::Hud().SetTcpPing(m_lReSendPing);
    YxGameGlobals::Hud().SetUdpPing(m_lReSendPing);
}

void YxNetworkInterface::InternetIsNotAvailable()
{
    // Tests for equality, so that the popup appears once and not with each further long ping:
    // counts 1 to 3 show nothing, 4 shows it, and 5 and up show nothing again.
    if (++m_LongLatencyCount == LongLatenciesUntilPopup)
        m_Login->m_LoadData->ShowDisconnectPopupWithCustomMessage("Msg_CommonError_Latency");
}
}    // namespace game

#include "server/game/GameServer.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Race.h"
#include "game/wire/schema/Relay.h"
#include "game/wire/schema/Session.h"
#include "server/Limits.h"
#include "server/rules/Secrets.h"

namespace server
{
namespace
{
namespace Login = TRVNetwork::Login::Parameter;
using enum EPacket;
using enum ERoomCommand;
}    // namespace

GameServer::Session::Session(const House& house, Line& line)
    : visitor{line},
      timeTrial(house, visitor),
      opened(house.Now()),
      lastHeard(opened),
      lastPing(opened)
{
}

bool GameServer::Session::HasTimeForMessage(Instant now)
{
    spentUntil = std::max(spentUntil, now - Limits::SavedTime) + Limits::TimeForMessage;
    return spentUntil <= now;
}

// --- connections ---

// The limit is per address, so that new connections from one address can't keep out those from
// another.
void GameServer::OnOpened(Line& line)
{
    const auto isNewcomerFromThere = [&](const auto& each)
    { return !each.second.IsSignedIn() && each.first->Ip() == line.Ip(); };
    if (std::ranges::count_if(m_Sessions, isNewcomerFromThere) >= Limits::NewcomersOfAddress)
    {
        line.Send(PKT_GAME_EXCEED_MAX_SESSION_NT);
        return line.Close();
    }
    m_Relay.Expect(m_Sessions.try_emplace(&line, m_House, line).first->second.visitor);
}

void GameServer::OnPacket(Line& line, const Packet& packet)
{
    Session& session = m_Sessions.at(&line);
    session.lastHeard = m_House.Now();
    if (!session.HasTimeForMessage(session.lastHeard))
    {
        engine::Warn("Closed a game's connection: it sends too many messages");
        return Dismiss(session);
    }
    if (packet.protocol_id == PKT_GAME_LOGOUT_RQ ||
        (packet.protocol_id != PKT_GAME_LOGIN_RQ && !session.IsSignedIn()))
        return Dismiss(session);
    try
    {
        Serve(session, packet);
    }
    // Disconnects the player, who would otherwise wait forever for an answer. Most likely, the
    // database has failed.
    catch (const std::exception& error)
    {
        engine::LogError(engine::EnumName(packet.protocol_id) + ": " + error.what());
        Dismiss(session);
    }
}

void GameServer::Serve(Session& session, const Packet& packet)
{
    Visitor& visitor = session.visitor;
    const ByteView table = packet.Table();
    switch (packet.protocol_id)
    {
    case PKT_GAME_LOGIN_RQ:
        return SignIn(session, table);
    case PKT_GAME_PING_AK:
        return NotePingAnswer(visitor, table);
    case PKT_GAME_SETUP_UDP_RQ:
        return SetUpUdp(visitor, table);

    case PKT_GAME_MATCHING_START_RQ:
        return m_Lobby.StartMatching(visitor, table);
    case PKT_GAME_MATCHING_CANCEL_RQ:
        return m_Lobby.CancelMatching(visitor);
    case PKT_GAME_CREATE_GAME_RQ:
        return m_Lobby.Create(visitor, table);
    case PKT_GAME_JOIN_GAME_RQ:
        return m_Lobby.Join(visitor, table);
    case PKT_GAME_QUICK_JOIN_RQ:
        return m_Lobby.QuickJoin(visitor, table);
    case PKT_GAME_LEAVE_GAME_RQ:
        m_Lobby.Remove(visitor);
        return visitor.Send(PKT_GAME_LEAVE_GAME_AK);
    case PKT_GAME_ROOM_COMMAND:
        if (!ObeyRoomCommand(visitor, ERoomCommand{packet.sub_id}, table))
            visitor.Send(ERoomCommandCommandFailed);
        return;

    case PKT_GAME_CREATE_TIMEATTACK_MODE_RQ:
        session.timeTrial.Reset();
        return visitor.Send(PKT_GAME_CREATE_TIMEATTACK_MODE_AK);
    case PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ:
        session.timeTrial.Reset();
        return visitor.Send(PKT_GAME_LEAVE_TIMEATTACK_MODE_AK);
    case PKT_GAME_TIMEATTACK_MODE_COMMAND:
        return session.timeTrial.Obey(ETimeAttackModeCommand{packet.sub_id}, table);

    default:
        return;
    }
}

void GameServer::Dismiss(Session& session)
{
    Line& line = session.visitor.line;
    m_Lobby.Remove(session.visitor);
    m_Relay.Forget(session.visitor);
    m_Sessions.erase(&line);
    line.Close();
}

void GameServer::Tick()
{
    const game::ServerSettings& settings = m_House.settings;
    for (auto next = m_Sessions.begin(); next != m_Sessions.end();)
    {
        Session& session = next++->second;
        if (session.IsSignedIn() ? m_House.HasPassed(settings.silence_seconds, session.lastHeard)
                                 : m_House.HasPassed(settings.sign_in_seconds, session.opened))
            Dismiss(session);
        else if (session.IsSignedIn() && m_House.HasPassed(settings.ping_seconds, session.lastPing))
            Ping(session);
    }
    m_Lobby.Tick();
}

// --- signing in ---

void GameServer::SignIn(Session& session, ByteView table)
{
    const bool wasSignedIn = session.IsSignedIn();
    const EAuthenticationResult result = Authenticate(session, table);
    if (std::ranges::count_if(m_Sessions, [](const auto& each)
                              { return each.second.IsSignedIn(); }) > m_House.settings.max_user)
    {
        session.visitor.Send(PKT_GAME_EXCEED_MAX_SESSION_NT);
        return Dismiss(session);
    }
    if (session.IsSignedIn() && !wasSignedIn)
        engine::Log(engine::Format("{0} has signed in from {1}", session.visitor.player.nickName,
                                   session.visitor.line.Ip()));
    TableBuilder builder;
    const auto account =
        result == EAuthenticationResult::EAuthenticationResultOK
            ? Login::CreateAccount(builder, false, 0, uint64_t(session.visitor.player.uuid))
            : 0;
    const std::string time = ToDateText(m_House.store.NowInSeconds());
    session.visitor.Send(
        {PKT_GAME_LOGIN_AK, builder.Finish(Login::CreateResponseDirect(
                                builder, int32_t(result), time.c_str(), 0, 0, account))});
    if (result != EAuthenticationResult::EAuthenticationResultOK &&
        ++session.refusedSignIns == Limits::RefusedSignIns)
        Dismiss(session);
}

EAuthenticationResult GameServer::Authenticate(Session& session, ByteView table)
{
    using enum EAuthenticationResult;
    const Verified<Login::Request> request(table);
    const Login::Arguments* const given = request ? request->Argument() : nullptr;
    if (!given ||
        !IsSameSecret(TextOf(given->PublisherPrivateKey()),
                      m_House.settings.publisher_private_key) ||
        !IsSameSecret(TextOf(given->ClientGameId()), m_House.settings.client_game_id))
        return EAuthenticationResultSessionDoesNotExist;
    const std::optional<Player> player =
        Accounts(m_House.store).WhoseSession(TextOf(given->SessionId()));
    if (!player)
        return EAuthenticationResultSessionDoesNotExist;
    if (session.IsSignedIn() && session.visitor.player.uuid != player->uuid)
        return EAuthenticationResultInvalidProtocol;

    const auto earlier = std::ranges::find(
        m_Sessions, player->uuid, [](const auto& each) { return each.second.visitor.player.uuid; });
    if (earlier != m_Sessions.end())
    {
        if (given->LoginKind() != uint8_t(ELogInKind::ELogInKindDisconnectAndLogin))
            return EAuthenticationResultAlreadyLogined;
        if (&earlier->second != &session)
        {
            earlier->second.visitor.Send(PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN);
            Dismiss(earlier->second);
        }
    }
    if (!session.IsSignedIn())
        session.visitor.edition = m_House.edition();
    session.visitor.player = *player;
    return EAuthenticationResultOK;
}

// --- pings ---

void GameServer::Ping(Session& session)
{
    session.lastPing = m_House.Now();
    TableBuilder builder;
    session.visitor.Send(
        {PKT_GAME_PING_RQ, builder.Finish(TRVNetwork::Ping::CreateResponse(
                               builder, session.visitor.roundTrip,
                               uint64_t(InMilliseconds(session.lastPing.time_since_epoch()))))});
}

void GameServer::NotePingAnswer(Visitor& visitor, ByteView table) const
{
    const Verified<TRVNetwork::Ping::Request> answer(table);
    const auto now = uint64_t(InMilliseconds(m_House.Now().time_since_epoch()));
    if (answer && answer->SentTime() <= now)
        visitor.roundTrip = int64_t(now - answer->SentTime());
}

// --- a player's address at the relay ---

void GameServer::SetUpUdp(Visitor& visitor, ByteView table)
{
    namespace Setup = TRVNetwork::UDP::Setup;
    const Verified<Setup::Request> request(table);
    const Setup::Arguments* const address = request ? request->UdpEnviroment() : nullptr;
    const bool isHis = address && TextOf(address->PublicMainIp()) == visitor.line.Ip() &&
                       m_Relay.Bind(visitor, address->PublicMainPort());
    TableBuilder builder;
    visitor.Send({PKT_GAME_SETUP_UDP_AK, builder.Finish(Setup::CreateResponse(builder, isHis))});
}

bool GameServer::ChangeUdpPort(Visitor& visitor, ByteView table)
{
    namespace UpdateUdp = TRVNetwork::Room::UpdateUdp;
    const Verified<UpdateUdp::Request> request(table);
    if (!request || request->Port() <= 0 || request->Port() > UINT16_MAX)
        return false;
    m_Relay.Bind(visitor, request->Port());    // if this fails, the relay keeps using the old port
    TableBuilder builder;
    visitor.room->TellOthers(
        visitor, {ERoomCommandRelayUdpPacketNotify,
                  builder.Finish(UpdateUdp::CreateResponse(builder, visitor.room->SlotOf(visitor),
                                                           request->Port()))});
    return true;
}

// --- rooms ---

bool GameServer::ObeyRoomCommand(Visitor& visitor, ERoomCommand command, ByteView table)
{
    if (visitor.room)
        return command == ERoomCommandRelayUdpPacketReq
                   ? ChangeUdpPort(visitor, table)
                   : visitor.room->Obey(visitor, command, table);
    if (command == ERoomCommandCompleteLoadingReq && visitor.missedPlace != 0)
    {
        ShowOut(visitor, std::exchange(visitor.missedPlace, 0));
        return true;
    }
    // Games report items in single-player too.
    return command == ERoomCommandSkillItemGetReq || command == ERoomCommandSkillReq;
}
}    // namespace server

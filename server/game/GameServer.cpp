/*
 * Keeps a session for each accepted connection and passes its messages on. OnOpened registers a
 * new client with the session map and the relay, and EndSession undoes both. OnPacket charges a
 * message to the sender's time budget, accepts nothing but a sign-in request from a client that
 * isn't signed in, and leaves the rest to Serve, which picks the lobby, the room, the time trial
 * or a method here. Tick drops silent clients, sends pings and drives the lobby. EndSession
 * destroys the session, so callers mustn't touch it afterwards.
 */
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

GameServer::Session::Session(const ServerContext& context, GameConnection& connection)
    : client{connection},
      timeTrial(context, client),
      opened(context.Now()),
      lastMessageTime(opened),
      lastPing(opened)
{
}

// budgetSpentUntil moves ahead by 200 ms per message, from a point at most 40 s in the past. After
// a long pause, 200 messages at the same instant pass: the last one brings it exactly to `now`.
// The next one puts it 200 ms into the future and is refused.
bool GameServer::Session::TryConsumeMessageBudget(Instant now)
{
    budgetSpentUntil =
        std::max(budgetSpentUntil, now - Limits::MaxTimeBudget) + Limits::TimePerMessage;
    return budgetSpentUntil <= now;
}

// --- connections ---

// Limits unauthenticated connections per address, so that one address can't lock out others.
void GameServer::OnOpened(GameConnection& connection)
{
    const auto isUnauthenticatedFromIp = [&](const auto& each)
    { return !each.second.IsSignedIn() && each.first->Ip() == connection.Ip(); };
    // The new connection isn't in the map yet, so with 12 waiting ones the 13th is turned away,
    // without getting a session.
    if (std::ranges::count_if(m_Sessions, isUnauthenticatedFromIp) >=
        Limits::MaxUnauthenticatedConnectionsPerAddress)
    {
        connection.Send(PKT_GAME_EXCEED_MAX_SESSION_NT);
        return connection.Close();
    }
    m_Relay.AddConnection(
        m_Sessions.try_emplace(&connection, m_Context, connection).first->second.client);
}

void GameServer::OnPacket(GameConnection& connection, const Packet& packet)
{
    Session& session = m_Sessions.at(&connection);
    // Any message counts as a sign of life, so a player who just answers pings isn't dropped for
    // silence by Tick.
    session.lastMessageTime = m_Context.Now();
    if (!session.TryConsumeMessageBudget(session.lastMessageTime))
    {
        engine::Warn("Closed a game's connection: it sends too many messages");
        return EndSession(session);
    }
    if (packet.protocol_id == PKT_GAME_LOGOUT_RQ ||
        (packet.protocol_id != PKT_GAME_LOGIN_RQ && !session.IsSignedIn()))
        return EndSession(session);
    try
    {
        Serve(session, packet);
    }
    // Disconnects the player, who would otherwise wait forever for an answer. Most likely, the
    // database has failed.
    catch (const std::exception& error)
    {
        engine::LogError(engine::EnumName(packet.protocol_id) + ": " + error.what());
        EndSession(session);
    }
}

void GameServer::Serve(Session& session, const Packet& packet)
{
    Client& client = session.client;
    const ByteView table = packet.Table();
    switch (packet.protocol_id)
    {
    case PKT_GAME_LOGIN_RQ:
        return SignIn(session, table);
    case PKT_GAME_PING_AK:
        return MeasureRoundTrip(client, table);
    case PKT_GAME_SETUP_UDP_RQ:
        return SetUpUdp(client, table);

    case PKT_GAME_MATCHING_START_RQ:
        return m_Lobby.StartMatching(client, table);
    case PKT_GAME_MATCHING_CANCEL_RQ:
        return m_Lobby.CancelMatching(client);
    case PKT_GAME_CREATE_GAME_RQ:
        return m_Lobby.Create(client, table);
    case PKT_GAME_JOIN_GAME_RQ:
        return m_Lobby.Join(client, table);
    case PKT_GAME_QUICK_JOIN_RQ:
        return m_Lobby.QuickJoin(client, table);
    case PKT_GAME_LEAVE_GAME_RQ:
        m_Lobby.Remove(client);
        return client.Send(PKT_GAME_LEAVE_GAME_AK);
    case PKT_GAME_ROOM_COMMAND:
        if (!HandleRoomCommand(client, ERoomCommand{packet.sub_id}, table))
            client.Send(ERoomCommandCommandFailed);
        return;

    case PKT_GAME_CREATE_TIMEATTACK_MODE_RQ:
        session.timeTrial.Reset();
        return client.Send(PKT_GAME_CREATE_TIMEATTACK_MODE_AK);
    case PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ:
        session.timeTrial.Reset();
        return client.Send(PKT_GAME_LEAVE_TIMEATTACK_MODE_AK);
    case PKT_GAME_TIMEATTACK_MODE_COMMAND:
        return session.timeTrial.HandleCommand(ETimeAttackModeCommand{packet.sub_id}, table);

    default:
        return;
    }
}

void GameServer::EndSession(Session& session)
{
    // Fetched first, because erase destroys the session and its client. The lobby and the relay
    // are given that client, so they have to let go of it before.
    GameConnection& connection = session.client.connection;
    m_Lobby.Remove(session.client);
    m_Relay.RemoveConnection(session.client);
    m_Sessions.erase(&connection);
    connection.Close();
}

void GameServer::Tick()
{
    const game::ServerSettings& settings = m_Context.settings;
    for (auto next = m_Sessions.begin(); next != m_Sessions.end();)
    {
        // Moves on before EndSession can erase this entry, which would invalidate an iterator that
        // still points to it.
        Session& session = next++->second;
        // Before signing in, the time since opening counts, so sending messages doesn't extend it.
        if (session.IsSignedIn()
                ? m_Context.HasTimePassed(settings.silence_seconds, session.lastMessageTime)
                : m_Context.HasTimePassed(settings.sign_in_seconds, session.opened))
            EndSession(session);
        else if (session.IsSignedIn() &&
                 m_Context.HasTimePassed(settings.ping_seconds, session.lastPing))
            Ping(session);
    }
    m_Lobby.Tick();
}

// --- signing in ---

void GameServer::SignIn(Session& session, ByteView table)
{
    const bool wasSignedIn = session.IsSignedIn();
    const EAuthenticationResult result = Authenticate(session, table);
    // Counted after Authenticate, so this session is included if it was accepted, and one that it
    // replaced is gone. With a max_user of 2, a third player makes 3 > 2 and is sent away.
    if (std::ranges::count_if(m_Sessions, [](const auto& each)
                              { return each.second.IsSignedIn(); }) > m_Context.settings.max_user)
    {
        session.client.Send(PKT_GAME_EXCEED_MAX_SESSION_NT);
        return EndSession(session);
    }
    if (session.IsSignedIn() && !wasSignedIn)
        engine::Log(engine::Format("{0} has signed in from {1}", session.client.player.nickName,
                                   session.client.connection.Ip()));
    TableBuilder builder;
    // FlatBuffers can't nest tables under construction, so the account is written before the
    // response. Offset 0 leaves it out if the sign-in was refused.
    const auto account =
        result == EAuthenticationResult::EAuthenticationResultOK
            ? Login::CreateAccount(builder, false, 0, uint64_t(session.client.player.uuid))
            : 0;
    const std::string time = ToDateText(m_Context.store.NowInSeconds());
    session.client.Send({PKT_GAME_LOGIN_AK,
                         builder.Finish(Login::CreateResponseDirect(builder, int32_t(result),
                                                                    time.c_str(), 0, 0, account))});
    // Refusals add up over the whole session, and the third one ends it, after its answer has been
    // sent.
    if (result != EAuthenticationResult::EAuthenticationResultOK &&
        ++session.refusedSignInCount == Limits::MaxRefusedSignIns)
        EndSession(session);
}

EAuthenticationResult GameServer::Authenticate(Session& session, ByteView table)
{
    using enum EAuthenticationResult;
    const VerifiedTable<Login::Request> request(table);
    const Login::Arguments* const given = request ? request->Argument() : nullptr;
    if (!given ||
        !IsSameSecret(TextOf(given->PublisherPrivateKey()),
                      m_Context.settings.publisher_private_key) ||
        !IsSameSecret(TextOf(given->ClientGameId()), m_Context.settings.client_game_id))
        return EAuthenticationResultSessionDoesNotExist;
    const std::optional<Player> player =
        Accounts(m_Context.store).FindBySession(TextOf(given->SessionId()));
    if (!player)
        return EAuthenticationResultSessionDoesNotExist;
    // A signed-in session may repeat its sign-in, but not switch to another account.
    if (session.IsSignedIn() && session.client.player.uuid != player->uuid)
        return EAuthenticationResultInvalidProtocol;

    // This can also find the current session if it signs in again. Then it needs
    // ELogInKindDisconnectAndLogin as well, or it is refused, but it isn't ended.
    const auto earlier = std::ranges::find(
        m_Sessions, player->uuid, [](const auto& each) { return each.second.client.player.uuid; });
    if (earlier != m_Sessions.end())
    {
        if (given->LoginKind() != uint8_t(ELogInKind::ELogInKindDisconnectAndLogin))
            return EAuthenticationResultAlreadyLogined;
        if (&earlier->second != &session)
        {
            earlier->second.client.Send(PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN);
            EndSession(earlier->second);
        }
    }
    // Has to come before the player is assigned, which makes the session count as signed in.
    // Repeating a sign-in keeps the first edition.
    if (!session.IsSignedIn())
        session.client.edition = m_Context.edition();
    session.client.player = *player;
    return EAuthenticationResultOK;
}

// --- pings ---

void GameServer::Ping(Session& session)
{
    // The same instant goes out as the time of sending and is expected back in the answer, so the
    // client's clock isn't involved.
    session.lastPing = m_Context.Now();
    TableBuilder builder;
    session.client.Send(
        {PKT_GAME_PING_RQ, builder.Finish(TRVNetwork::Ping::CreateResponse(
                               builder, session.client.roundTripMilliseconds,
                               uint64_t(InMilliseconds(session.lastPing.time_since_epoch()))))});
}

void GameServer::MeasureRoundTrip(Client& client, ByteView table) const
{
    const VerifiedTable<TRVNetwork::Ping::Request> answer(table);
    const auto now = uint64_t(InMilliseconds(m_Context.Now().time_since_epoch()));
    // The numbers are unsigned: sent at 5000 and answered at 5080 gives 80, but a SentTime of 5081
    // would wrap around to a huge value without this check.
    if (answer && answer->SentTime() <= now)
        client.roundTripMilliseconds = int64_t(now - answer->SentTime());
}

// --- a player's address at the relay ---

void GameServer::SetUpUdp(Client& client, ByteView table)
{
    namespace Setup = TRVNetwork::UDP::Setup;
    const VerifiedTable<Setup::Request> request(table);
    const Setup::Arguments* const address = request ? request->UdpEnviroment() : nullptr;
    // Evaluated from left to right, so the relay is asked to bind the port only if the reported
    // address equals that of the connection. The client gets an answer in either case.
    const bool isOwnAddress = address &&
                              TextOf(address->PublicMainIp()) == client.connection.Ip() &&
                              m_Relay.Bind(client, address->PublicMainPort());
    TableBuilder builder;
    client.Send(
        {PKT_GAME_SETUP_UDP_AK, builder.Finish(Setup::CreateResponse(builder, isOwnAddress))});
}

// Needs client.room, which HandleRoomCommand has checked. If this returns false, Serve sends
// ERoomCommandCommandFailed.
bool GameServer::ChangeUdpPort(Client& client, ByteView table)
{
    namespace UpdateUdp = TRVNetwork::Room::UpdateUdp;
    const VerifiedTable<UpdateUdp::Request> request(table);
    // Valid ports are 1 to 65535, so 0 and 65536 are refused before the other players are told.
    if (!request || request->Port() <= 0 || request->Port() > UINT16_MAX)
        return false;
    m_Relay.Bind(client, request->Port());    // if this fails, the relay keeps using the old port
    TableBuilder builder;
    client.room->SendToOthers(
        client, {ERoomCommandRelayUdpPacketNotify,
                 builder.Finish(UpdateUdp::CreateResponse(builder, client.room->SlotOf(client),
                                                          request->Port()))});
    return true;
}

// --- rooms ---

bool GameServer::HandleRoomCommand(Client& client, ERoomCommand command, ByteView table)
{
    // A port change is handled here because it needs the relay. The room handles its other
    // commands itself.
    if (client.room)
        return command == ERoomCommandRelayUdpPacketReq
                   ? ChangeUdpPort(client, table)
                   : client.room->HandleCommand(client, command, table);
    if (command == ERoomCommandCompleteLoadingReq && client.missedRaceSeat != 0)
    {
        // Clears the seat while passing on its old value, so the notice goes out once: with seat 3
        // the call gets 3, and a second report finds 0 and fails.
        NotifyKicked(client, std::exchange(client.missedRaceSeat, 0));
        return true;
    }
    // Clients also report items in single-player races, which have no room.
    return command == ERoomCommandSkillItemGetReq || command == ERoomCommandSkillReq;
}
}    // namespace server

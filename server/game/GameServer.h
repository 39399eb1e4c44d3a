// The game server: signs clients in, monitors their connections, and passes each request to the
// lobby, a room or a time trial. It uses no sockets, and measures time only with
// ServerContext::clock.
#pragma once

#include "server/game/Lobby.h"
#include "server/game/Relay.h"
#include "server/game/TimeTrial.h"

namespace server
{
class GameServer final : public ConnectionHandler
{
public:
    static constexpr std::chrono::milliseconds TickLength{25};

    explicit GameServer(ServerContext context) : m_Context(std::move(context)) {}

    void OnOpened(GameConnection& connection) override;
    void OnPacket(GameConnection& connection, const Packet& packet) override;
    void OnLost(GameConnection& connection) override { EndSession(m_Sessions.at(&connection)); }
    std::optional<OutgoingDatagram> OnDatagram(const Address& from, ByteView bytes)
    {
        return m_Relay.Answer(from, bytes);
    }
    void Tick();    // handles everything that is due
    // Only rooms need precise timing. Without any, the server ticks less often.
    std::chrono::milliseconds UntilNextTick() const
    {
        return RoomCount() > 0 ? TickLength : 10 * TickLength;
    }

    size_t RoomCount() const { return m_Lobby.RoomCount(); }

private:
    struct Session
    {
        Session(const ServerContext& context, GameConnection& connection);
        bool IsSignedIn() const { return client.player.uuid != 0; }
        bool TryConsumeMessageBudget(Instant now);

        Client client;
        TimeTrial timeTrial;
        Instant opened;
        Instant lastMessageTime;
        Instant lastPing;
        // Each message moves this ahead by TimePerMessage. If it gets ahead of the clock, the
        // client has sent too many messages.
        Instant budgetSpentUntil{};
        int refusedSignInCount = 0;
    };

    void Serve(Session& session, const Packet& packet);
    void EndSession(Session& session);

    void SignIn(Session& session, ByteView table);
    EAuthenticationResult Authenticate(Session& session, ByteView table);
    void Ping(Session& session);
    void MeasureRoundTrip(Client& client, ByteView table) const;
    void SetUpUdp(Client& client, ByteView table);
    bool HandleRoomCommand(Client& client, ERoomCommand command, ByteView table);
    bool ChangeUdpPort(Client& client, ByteView table);

    ServerContext m_Context;
    Relay m_Relay;
    Lobby m_Lobby{m_Context};
    std::map<const GameConnection*, Session> m_Sessions;
};
}    // namespace server

// The game server: signs games in, monitors their connections, and passes each request to the
// lobby, a room or a time trial. It uses no sockets, and takes the time only from House::clock.
#pragma once

#include "server/game/Lobby.h"
#include "server/game/Relay.h"
#include "server/game/TimeTrial.h"

namespace server
{
class GameServer final : public LineKeeper
{
public:
    static constexpr std::chrono::milliseconds TickLength{25};

    explicit GameServer(House house) : m_House(std::move(house)) {}

    void OnOpened(Line& line) override;
    void OnPacket(Line& line, const Packet& packet) override;
    void OnLost(Line& line) override { Dismiss(m_Sessions.at(&line)); }
    std::optional<Letter> OnDatagram(const Address& from, ByteView bytes)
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
        Session(const House& house, Line& line);
        bool IsSignedIn() const { return visitor.player.uuid != 0; }
        bool HasTimeForMessage(Instant now);

        Visitor visitor;
        TimeTrial timeTrial;
        Instant opened;
        Instant lastHeard;
        Instant lastPing;
        Instant spentUntil{};    // the time budget for messages is used up until then
        int refusedSignIns = 0;
    };

    void Serve(Session& session, const Packet& packet);
    void Dismiss(Session& session);

    void SignIn(Session& session, ByteView table);
    EAuthenticationResult Authenticate(Session& session, ByteView table);
    void Ping(Session& session);
    void NotePingAnswer(Visitor& visitor, ByteView table) const;
    void SetUpUdp(Visitor& visitor, ByteView table);
    bool ObeyRoomCommand(Visitor& visitor, ERoomCommand command, ByteView table);
    bool ChangeUdpPort(Visitor& visitor, ByteView table);

    House m_House;
    Relay m_Relay;
    Lobby m_Lobby{m_House};
    std::map<const Line*, Session> m_Sessions;
};
}    // namespace server

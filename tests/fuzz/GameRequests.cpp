// Passes the input to the game server and its relay, as requests of three signed-in games. Each
// request consists of the game's number, the message's number and its sub id (one byte each), the
// length of the table (two bytes) and the table. Message numbers from PKT_PROTOCOL_END on send a
// datagram or let time pass.
#include "engine/base/Log.h"
#include "game/wire/ByteStream.h"
#include "server/game/GameServer.h"
#include "server/rules/Secrets.h"
#include "tests/fuzz/Reader.h"
#include "tests/server/Guest.h"
#include "tests/server/Requests.h"

using namespace server;

namespace
{
struct Game final : GameConnection
{
    const std::string& Ip() const override { return udp.ip; }
    const std::string& ServerIp() const override { return udp.ip; }
    void Send(const Packet&) override {}
    void Close() override { isOpen = false; }

    Address udp;
    bool isOpen = true;
};

struct RequestPlayer
{
    RequestPlayer() : store(NewFolder())
    {
        store.database.Run("PRAGMA synchronous = OFF");
        for (std::string& session : sessions)
            session = Accounts(store).SignIn(NewSecret(), "Nick").session_id;
    }

    void Play(game::ByteReader requests)
    {
        Instant now{std::chrono::hours(1)};
        GameServer server({store, settings, [&] { return now; }});
        Game games[3];
        for (size_t i = 0; i < std::size(games); ++i)
        {
            games[i].udp = {"127.0.0.1", uint16_t(20000 + i)};
            server.OnOpened(games[i]);
            server.OnPacket(games[i], ask::SignIn(settings, sessions[i], 1));
            server.OnDatagram(games[i].udp, ask::UdpConnectRequest());
            server.OnPacket(games[i], ask::SetUpUdp(games[i].udp.ip, games[i].udp.port));
        }
        while (!requests.Rest().empty())
        {
            Game& game = games[requests.Read<uint8_t>() % std::size(games)];
            const auto message = EPacket(requests.Read<uint8_t>());
            Packet packet(message);
            packet.sub_id = requests.Read<int8_t>();
            const game::ByteView table = requests.Take(requests.Read<uint16_t>());
            packet.body.emplace(table.begin(), table.end());
            if (message == EPacket::PKT_PROTOCOL_END)
                server.OnDatagram(game.udp, table);
            else if (message > EPacket::PKT_PROTOCOL_END)
                for (int ticks = std::abs(packet.sub_id); ticks > 0; --ticks)
                {
                    now += std::chrono::milliseconds(250);
                    server.Tick();
                }
            else if (game.isOpen)
                server.OnPacket(game, packet);
        }
        for (Game& game : games)
            if (game.isOpen)
                server.OnLost(game);
        assert(server.RoomCount() == 0);
    }

    const game::ServerSettings settings = game::ServerSettings::Read().value();
    Store store;
    std::string sessions[3];
};
}    // namespace

READER(GameRequests)
{
    static RequestPlayer requests;
    try
    {
        requests.Play(game::ByteReader(game::AsBytes(bytes)));
    }
    catch (const game::MalformedData&)
    {
    }
}

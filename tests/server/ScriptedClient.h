// A scripted game with real loopback sockets. Throws if expected data doesn't arrive within two
// minutes.
#pragma once

#include "game/wire/Frame.h"
#include "tests/server/Requests.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server
{
using namespace game::YxNetwork;

// Reads block, and messages for a client wait in its socket until it reads them, so one thread can
// drive several clients in turn. A client first needs `SignInWithUdp`, then `CountDown` together
// with the others in its match, and then `AwaitStart`.
class ScriptedClient
{
public:
    // The settings are kept by reference and must outlive the client, because signing in reads
    // them again.
    explicit ScriptedClient(const game::ServerSettings& settings)
        : tcp(Open(SOCK_STREAM, settings.game_port)),
          udp(Open(SOCK_DGRAM, settings.relay_port)),
          m_Settings(settings)
    {
        const int on = 1;
        // Small messages must leave at once. Otherwise TCP may hold them back to combine them,
        // which would distort measured times.
        setsockopt(tcp, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    }
    ~ScriptedClient()
    {
        close(tcp);
        close(udp);
    }
    // A copy would close the same two sockets a second time.
    ScriptedClient(const ScriptedClient&) = delete;

    static bool SendBytes(int socket, game::ByteView bytes)
    {
        // Without MSG_NOSIGNAL, sending to a closed connection would raise SIGPIPE and end the
        // whole program. A partly sent message also counts as a failure.
        return send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL) == std::ssize(bytes);
    }
    bool Send(const Packet& packet)
    {
        // Frames are numbered from 1 in the order of sending, so everything that goes through
        // `tcp` should be sent here to keep the sequence.
        return SendBytes(tcp, WriteFrame(packet, Sender::Client, m_Number++));
    }

    // Null once the server has closed the connection.
    std::optional<Packet> Next()
    {
        for (Packet packet;;)
        {
            // TCP doesn't keep message boundaries: one read can contain several frames or part of
            // one. Buffered frames are therefore used up before the next read. REMAIN also
            // delivers a complete packet.
            const ClientSocketCodes code = m_Frames.Receive(packet);
            if (code == ClientSocketCodes::SUCCESS || code == ClientSocketCodes::REMAIN)
                return packet;
            const game::Bytes bytes = ReadSome(tcp);
            if (bytes.empty())
                return std::nullopt;
            m_Frames.Append(bytes);
        }
    }
    // Returns the next message of this kind, and skips those before it.
    Packet Await(const Packet& kind)
    {
        std::optional<Packet> packet = Next();
        // `value()` throws if the connection has closed, which ends the loop. It is evaluated
        // before the second condition, so `->` can't meet an empty packet.
        while (packet.value().protocol_id != kind.protocol_id || packet->sub_id != kind.sub_id)
            packet = Next();
        return *packet;
    }
    Datagram NextDatagram() const
    {
        std::string failure;
        // Unlike with TCP, one read is one whole datagram. `value()` throws if it isn't valid.
        return Datagram::Read(ReadSome(udp), Sender::Server, failure).value();
    }

    void SignInWithUdp(const std::string& session)
    {
        Send(ask::SignIn(m_Settings, session));
        Await(EPacket::PKT_GAME_LOGIN_AK);
        SendBytes(udp, ask::UdpConnectRequest());
        const VerifiedTable<TRVNetwork::UDP::Connect::Response> own(NextDatagram().body);
        // The relay answers with the address that it sees for this socket, and the client passes
        // it to the game server over TCP. The relay's answer therefore has to arrive first.
        Send(ask::SetUpUdp(own->Ip()->str(), own->Port()));
        Await(EPacket::PKT_GAME_SETUP_UDP_AK);
    }

    // Takes the clients from matchmaking to the countdown. Each client's slot is its index in
    // `games`.
    static void CountDown(std::span<ScriptedClient* const> games)
    {
        using enum EPacket;
        using enum ERoomCommand;
        // The host must be the first to ask for a match, so `games` must not be empty. Waiting for
        // each answer before the next client asks keeps the order.
        ScriptedClient& host = *games.front();
        for (ScriptedClient* game : games)
        {
            game->Send(ask::Match(false));
            game->Await(PKT_GAME_MATCHING_START_AK);
        }
        const VerifiedTable<ask::RoomParameters::MatchingComplete::Request> match(
            host.Await(PKT_GAME_MATCHING_COMPLETE_RQ).Table());
        host.Send(ask::Create(match->MatchingAttribute()->MatchingNumber()));
        // The clients join one after another because seats are given in the order of arrival. This
        // makes the slot equal to the index.
        for (ScriptedClient* game : games.subspan(1))
        {
            const VerifiedTable<ask::Rooms::Info::Response> list(
                game->Await(PKT_GAME_LOBBY_GAMEROOMLIST_NT).Table());
            game->Send(ask::Join(*list->RoomInfo()->Get(0)));
            game->Await(PKT_GAME_JOIN_GAME_AK);
        }
        for (ScriptedClient* game : games)
            game->Send(ask::Ready());
        // The host gets a message for each ready player, including himself. Asking to start before
        // all have arrived would be refused.
        for (size_t ready = 0; ready < games.size(); ++ready)
            host.Await(ERoomCommandUserReadyNotify);
        host.Send(ERoomCommandStartReq);
        for (ScriptedClient* game : games)
        {
            game->Await(ERoomCommandStartNotify);
            game->Send(ERoomCommandCompleteLoadingReq);
        }
        host.Await(ERoomCommandStartCountDownNotify);
        // The server keeps this request until the countdown is over, so this function returns
        // before the race starts.
        host.Send(ERoomCommandStartPlayingReq);
    }
    void AwaitStart() { Await(ERoomCommand::ERoomCommandStartPlayingNotify); }

    const int tcp;
    const int udp;

private:
    static int Open(int type, uint16_t port)
    {
        const int opened = socket(AF_INET, type | SOCK_CLOEXEC, 0);
        const timeval timeout{120, 0};
        // The timeout applies to each read, not to a whole `Await`, which can read many times.
        setsockopt(opened, SOL_SOCKET, SO_RCVTIMEO, &timeout, sizeof timeout);
        const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
        // For UDP, connecting only sets the peer, so that `send` needs no address and datagrams
        // from elsewhere are dropped. It doesn't show that the relay is running.
        if (connect(opened, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0)
            throw std::runtime_error("can't connect to the server");
        return opened;
    }

    static game::Bytes ReadSome(int socket)
    {
        game::Bytes bytes(2048);
        const ssize_t count = recv(socket, bytes.data(), bytes.size(), 0);
        // A reset connection counts as closed and gives an empty result, as an orderly end does.
        // Other errors, such as the timeout, throw.
        if (count < 0 && errno != ECONNRESET)
            throw std::runtime_error("the server sent nothing");
        // The count is -1 after a reset. Without the lower limit, the conversion to `size_t` would
        // make it a huge size.
        bytes.resize(size_t(std::max<ssize_t>(count, 0)));
        return bytes;
    }

    const game::ServerSettings& m_Settings;
    FrameReader m_Frames{Sender::Server};
    uint32_t m_Number = 1;
};
}    // namespace server

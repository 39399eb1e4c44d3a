/*
 * Forwards bytes between games and the server on one background thread, which polls its sockets
 * and keeps what it receives in a multimap ordered by delivery time. A stream gets two routes, one
 * for each direction. Each player who sends datagrams gets a separate socket to the server's
 * relay, whose route leads back to that player. The constructor opens the listening sockets before
 * it starts the thread. From then on, the maps belong to the thread, and other threads read just
 * the atomic count of lost datagrams.
 */
#include "tests/game/app/online/BadConnection.h"

#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <netinet/tcp.h>
#include <poll.h>
#include <random>
#include <thread>
#include <unistd.h>

namespace
{
using Clock = std::chrono::steady_clock;
using std::chrono::milliseconds;

struct Address : sockaddr_in
{
    Address() : sockaddr_in() {}
    Address(const char* host, uint16_t port)
        : sockaddr_in{AF_INET, htons(port), {inet_addr(host)}, {}}
    {
    }
    sockaddr* Plain() { return reinterpret_cast<sockaddr*>(this); }
};

// Where to forward the bytes that a socket receives.
struct Route
{
    int to = -1;
    // The player's address if this route sends datagrams to a player, otherwise null.
    std::optional<Address> player;
    // When the latest bytes will be delivered. Later ones mustn't overtake them.
    Clock::time_point lastDeliveryTime{};
};

struct DelayedBytes
{
    // A copy, so that bytes on their way keep their destination after Receive has erased the
    // route.
    Route route;
    std::string bytes;    // empty at the end of the stream
};
}    // namespace

struct BadConnection::Impl
{
    Impl(const game::ServerSettings& server, Quality connectionQuality)
        : quality(connectionQuality), relayPort(server.relay_port)
    {
        for (const uint16_t port : {server.web_port, server.game_port})
        {
            const int listener = OpenBoundSocket(SOCK_STREAM, port);
            listen(listener, SOMAXCONN);
            listeners[listener] = port;
        }
        relayListener = OpenBoundSocket(SOCK_DGRAM, relayPort);
        thread = std::jthread([this](std::stop_token stop) { Run(stop); });
    }

    ~Impl()
    {
        // Assigning an empty jthread asks the old one to stop and joins it, so Run no longer uses
        // the sockets when they are closed.
        thread = {};
        for (const int each : sockets)
            close(each);
    }

    // Sockets stay open until the destructor. Their numbers therefore aren't reused, and can serve
    // as keys in the maps. TCP_NODELAY sends small writes at once, so the delay is the chosen one;
    // for datagram sockets the option has no effect.
    int Keep(int socket)
    {
        const int on = 1;
        setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        sockets.push_back(socket);
        return socket;
    }

    int OpenBoundSocket(int kind, uint16_t port)
    {
        const int listener = Keep(socket(AF_INET, kind | SOCK_CLOEXEC, 0));
        if (bind(listener, Address(Host, port).Plain(), sizeof(Address)) != 0)
            throw std::runtime_error("the bad connection can't use port " + std::to_string(port));
        return listener;
    }

    int ConnectToServer(int kind, uint16_t port)
    {
        const int connection = Keep(socket(AF_INET, kind | SOCK_CLOEXEC, 0));
        // For a datagram socket, this sets the default destination and filters out other senders.
        connect(connection, Address("127.0.0.1", port).Plain(), sizeof(Address));
        return connection;
    }

    void Run(std::stop_token stop)
    {
        while (!stop.stop_requested())
        {
            // Built anew in each round, because Accept and Receive change the routes while the
            // loop below walks this list.
            std::vector<pollfd> watched{{relayListener, POLLIN, 0}};
            for (const auto& [listener, port] : listeners)
                watched.push_back({listener, POLLIN, 0});
            for (const auto& [from, route] : routes)
                watched.push_back({from, POLLIN, 0});
            // Wakes after at most 4 ms even without input, to deliver what is due and to notice a
            // stop request.
            poll(watched.data(), watched.size(), 4);
            for (const pollfd& each : watched)
                if (each.revents != 0)
                    listeners.contains(each.fd) ? Accept(each.fd) : Receive(each.fd);
            Deliver();
        }
    }

    void Accept(int listener)
    {
        const int player = Keep(accept4(listener, nullptr, nullptr, SOCK_CLOEXEC));
        const int server = ConnectToServer(SOCK_STREAM, listeners[listener]);
        routes[player].to = server;
        routes[server].to = player;
    }

    void Receive(int from)
    {
        char buffer[1 << 16];
        Address sender;
        socklen_t length = sizeof sender;
        const ssize_t size = recvfrom(from, buffer, sizeof buffer, 0, sender.Plain(), &length);
        // A failed read gives -1 and so counts as empty, which ends a stream.
        const std::string bytes(buffer, size_t(std::max<ssize_t>(size, 0)));
        if (from == relayListener)
        {
            // The port alone identifies a player.
            const auto [connection, isNew] = relaySocketsOfPlayers.try_emplace(sender.sin_port);
            if (isNew)
                routes[connection->second = ConnectToServer(SOCK_DGRAM, relayPort)] = {
                    relayListener, sender};
            return SendDatagram({connection->second, std::nullopt}, bytes);
        }
        Route& route = routes[from];
        if (route.player)
            return SendDatagram(route, bytes);
        // Keeps a stream in order. If one chunk is due at 140 ms and the next draws 70 ms, the
        // second is also due at 140 ms, and a multimap keeps equal keys in the order of insertion.
        route.lastDeliveryTime = std::max(route.lastDeliveryTime, RandomDeliveryTime());
        delayedBytes.emplace(route.lastDeliveryTime, DelayedBytes{route, bytes});
        if (bytes.empty())
            routes.erase(from);
    }

    void SendDatagram(const Route& route, const std::string& bytes)
    {
        // One draw decides the datagram's fate. With lostPercent 5, 0 to 4 lose it, 5 to 7 hold it
        // back for another 400 ms, and 97 to 99 send it twice. Empty datagrams are dropped too,
        // since Deliver takes empty bytes for the end of a stream.
        const unsigned percent = unsigned(random() % 100);
        if (percent < quality.lostPercent || bytes.empty())
        {
            ++lost;
            return;
        }
        delayedBytes.emplace(RandomDeliveryTime() +
                                 milliseconds(percent < quality.lostPercent + 3 ? 400 : 0),
                             DelayedBytes{route, bytes});
        if (percent >= 97)
            delayedBytes.emplace(RandomDeliveryTime(), DelayedBytes{route, bytes});
    }

    Clock::time_point RandomDeliveryTime()
    {
        // The remainder is 0 to 80, so a delay of 100 gives 60 to 140 ms.
        return Clock::now() + milliseconds(quality.delay - 40 + int(random() % 81));
    }

    void Deliver()
    {
        for (; !delayedBytes.empty() && delayedBytes.begin()->first <= Clock::now();
             delayedBytes.erase(delayedBytes.begin()))
        {
            auto& [route, bytes] = delayedBytes.begin()->second;
            // Closes one direction only, so the opposite stream can still finish.
            if (bytes.empty())
                shutdown(route.to, SHUT_WR);
            else
                sendto(route.to, bytes.data(), bytes.size(), MSG_NOSIGNAL,
                       route.player ? route.player->Plain() : nullptr,
                       route.player ? sizeof(Address) : 0);
        }
    }

    Quality quality;
    uint16_t relayPort;
    std::vector<int> sockets;
    std::map<int, uint16_t> listeners;    // listening sockets, and their ports
    int relayListener = -1;
    std::map<uint16_t, int> relaySocketsOfPlayers;    // sockets to the relay, by the player's port
    std::map<int, Route> routes;
    std::multimap<Clock::time_point, DelayedBytes> delayedBytes;
    std::minstd_rand random{20};
    std::atomic<int> lost = 0;
    std::jthread thread;
};

BadConnection::BadConnection(const game::ServerSettings& server, Quality quality)
    : m_Impl(std::make_unique<Impl>(server, quality))
{
}

BadConnection::~BadConnection() = default;

int BadConnection::LostDatagramCount() const
{
    return m_Impl->lost;
}

/*
 * Builds the parts of the server, connects them to one event loop, and runs that loop. The data
 * folder stays locked while the database and the certificate are loaded or created. Then the web,
 * centre, game and relay ports are opened and written back to `settings`, from which the public
 * addresses are put together. The result goes to the game that started the server, or into a log
 * line that tells players how to join.
 */
#include "server/Serve.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/System.h"
#include "game/protocol/LocalServer.h"
#include "server/game/GameServer.h"
#include "server/net/Certificate.h"
#include "server/net/HttpListener.h"
#include "server/store/Store.h"
#include "server/web/CentreServer.h"
#include "server/web/ContentServer.h"
#include "server/web/NoticePage.h"
#include "server/web/WebServer.h"

#include <arpa/inet.h>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/udp.hpp>
#include <dirent.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/file.h>

namespace server
{
namespace
{
using FolderLock = std::unique_ptr<DIR, int (*)(DIR*)>;

// If several servers start at the same time with a new folder, the first one creates the files, and
// the others wait here until it is done.
FolderLock LockFolder(const std::filesystem::path& folder)
{
    std::error_code ignored;    // opening the database will report the error
    std::filesystem::create_directories(folder, ignored);
    // Closing the folder releases the lock, so the lock lasts as long as this object, and an
    // exception during setup frees it, too.
    FolderLock folderLock(opendir(folder.c_str()), closedir);
    // LOCK_EX waits until no other process has the lock. If the folder can't be opened, setup goes
    // on without a lock.
    if (folderLock)
        flock(dirfd(folderLock.get()), LOCK_EX);
    return folderLock;
}

void CheckListenAddress(const std::string& address)
{
    // inet_pton returns 1 for a dotted IPv4 address and 0 for other text, such as a host name or
    // an empty string. Later steps compare this address as text, so it has to be numeric.
    if (in_addr parsed; inet_pton(AF_INET, address.c_str(), &parsed) != 1)
        throw std::runtime_error(engine::Format(
            "listen_address: only IPv4 is supported. Set 0.0.0.0 or this machine's address, with "
            "--set or in {0}",
            game::ServerSettings::OwnFile().string()));
}

// True if the address belongs to a point-to-point interface, such as a VPN's.
bool IsPointToPoint(const std::string& address)
{
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0)
        return false;
    bool isPointToPoint = false;
    // An interface can lack an address, and the cast is valid for AF_INET entries, so both are
    // checked before the address is read. Without a match the result stays false.
    for (const ifaddrs* each = interfaces; each; each = each->ifa_next)
        if (each->ifa_addr && each->ifa_addr->sa_family == AF_INET &&
            reinterpret_cast<const sockaddr_in*>(each->ifa_addr)->sin_addr.s_addr ==
                inet_addr(address.c_str()))
            isPointToPoint = each->ifa_flags & IFF_POINTOPOINT;
    freeifaddrs(interfaces);
    return isPointToPoint;
}

// The address at which other machines can reach this one, or the loopback address if there is no
// network. Containers and VPNs have networks of their own, so the one for outside traffic counts,
// unless a VPN carries that, too.
std::string AddressForOthers()
{
    using boost::asio::ip::udp;
    boost::asio::io_context context;
    udp::socket socket(context, udp::v4());
    // Chooses the network, but sends nothing. Any outside address will do: this one is never used.
    boost::system::error_code noRoute;
    socket.connect({boost::asio::ip::make_address("203.0.113.1"), 9}, noRoute);
    const std::string address = socket.local_endpoint().address().to_string();
    // Without a route the socket has no useful address, so noRoute is tested first.
    return noRoute || IsPointToPoint(address) ? engine::GetLocalIPAddress() : address;
}

std::string HowToJoin(const game::ServerSettings& settings)
{
    std::string line = "Players join with";
    // Tested first, because with a loopback listen address the web address starts with 127., too,
    // and the line would blame the network.
    if (settings.listen_address.starts_with("127."))
        line = "Only this machine can join (listen_address=0.0.0.0 lets others in)";
    else if (settings.front_web_server.starts_with("127."))
        line = "There is no network, so only this machine can join";
    line += ": ./play --set front_web_server=" + settings.front_web_server;
    if (settings.isRelayPortOverridden)
        line += engine::Format(" --set relay_port={0}", settings.relay_port);
    return line;
}
}    // namespace

void Serve(game::ServerSettings settings, const std::filesystem::path& dataFolder,
           bool isStartedByGame)
{
    CheckListenAddress(settings.listen_address);
    FolderLock folderLock = LockFolder(dataFolder);
    Store store(dataFolder);
    // 0 skips the check. It has to wait for the store, which has the list of tracks.
    if (settings.race_track != 0 && !Find(store.tables.maps, settings.race_track))
        throw std::runtime_error(
            engine::Format("race_track: Server/map has no track {0}", settings.race_track));
    // The certificate names the address for others even if only this machine can join now.
    const std::string addressForOthers = AddressForOthers();
    const Certificate certificate =
        Certificate::LoadOrMake(dataFolder, {addressForOthers, settings.listen_address});
    // The database and the certificate are ready. Keeping the lock would make other servers with
    // this folder wait for as long as this one runs.
    folderLock.reset();
    WebServer webServer(store, settings);
    const ContentServer contentServer(settings.served_folder);
    // Refers to `store`, `settings` and `contentServer` without owning them, so all three have to
    // outlive it. It also sees the ports that are written to `settings` later.
    GameServer gameServer({.store = store,
                           .settings = settings,
                           .edition = std::bind_front(&ContentServer::Edition, &contentServer)});

    EventLoop loop;
    // Rounds, so that a product just below a whole number isn't cut off: 2.5 s gives 2500 ms.
    const std::chrono::milliseconds timeout(std::lround(settings.idle_seconds * 1000));
    const HttpListener web{
        .address = settings.listen_address,
        .port = settings.web_port,
        .timeout = timeout,
        .answer =
            [&](const HttpRequest& request)
        {
            if (request.path == game::ServerSettings::NoticePagePath)
                return AnswerWithNoticePage(request);
            return ContentServer::IsContentRequest(request) ? contentServer.Answer(request)
                                                            : webServer.Answer(request);
        },
        .rejectRequest = [&](HttpStatus status) { return webServer.RejectRequest(status); }};
    const HttpListener centre{.address = settings.listen_address,
                              .port = settings.centre_port,
                              .timeout = timeout,
                              .keyAndCertificate = certificate.keyAndCertificate,
                              .answer = [&](const HttpRequest& request)
                              { return AnswerAsCentre(request, settings); },
                              .rejectRequest = RejectCentreRequest};
    // Listen returns the port in use, which replaces the configured one, so the addresses, the log
    // and the game below get the real number.
    settings.web_port = web.Listen(loop);
    settings.centre_port = centre.Listen(loop);
    settings.game_port =
        ListenForConnections(loop, {settings.listen_address, settings.game_port}, gameServer);
    settings.relay_port = ListenForDatagrams(loop, {settings.listen_address, settings.relay_port},
                                             std::bind_front(&GameServer::OnDatagram, &gameServer));
    loop.Repeat(
        [&]
        {
            gameServer.Tick();
            if (gameServer.RoomCount() == 0)    // disk writes would delay a race
                engine::CallGuarded("the accounts' file", [&] { store.database.Checkpoint(); });
            return gameServer.UntilNextTick();
        });

    const std::string address =
        settings.listen_address == "0.0.0.0" ? addressForOthers : settings.listen_address;
    settings.front_web_server = engine::Format("{0}:{1}", address, settings.web_port);
    settings.centre_server = engine::Format("{0}:{1}", address, settings.centre_port);
    settings.centre_certificate = certificate.publicFile;
    engine::Log(engine::Format(
        "Serving on TCP ports {0} (web), {1} (centre) and {2} (game) and UDP port {3} "
        "(relay); accounts and certificate are in {4}",
        settings.web_port, settings.centre_port, settings.game_port, settings.relay_port,
        dataFolder.string()));
    if (isStartedByGame)
    {
        // Has to follow the lines that fill in ports and addresses, since the game gets the
        // settings as they are now.
        game::LocalServer::Send(game::LocalServer::Channel, settings);
        loop.StopWhenClosed(game::LocalServer::Channel);
    }
    else
        engine::Log(HowToJoin(settings));
    loop.Run();
}
}    // namespace server

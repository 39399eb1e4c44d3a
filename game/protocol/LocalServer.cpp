/*
 * Runs the server as a child process and talks to it over a socket pair. The constructor reserves
 * the ports, and Restart stops any old process, spawns a new one, sends the settings and waits for
 * one line in return. m_Process and m_ServerSocket describe the running server; Kill resets them
 * to 0 and -1, so it can be called after any failure and more than once. The port reservations
 * outlive the process, so that a restart finds its ports still free.
 */
#include "game/protocol/LocalServer.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "game/protocol/Packed.h"

#include <csignal>
#include <fcntl.h>
#include <netinet/in.h>
#include <poll.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace game
{
namespace
{
// True when there is something to read, or when the other end has closed.
bool AwaitInput(int channel, int milliseconds)
{
    pollfd watched{channel, POLLIN, 0};
    // A timeout and an error both give false. A signal restarts the wait with its full time.
    return TEMP_FAILURE_RETRY(poll(&watched, 1, milliseconds)) > 0;
}

// Reads a line without its newline. Null if the other end closes or stays silent for a minute.
std::optional<std::string> ReadLine(int channel)
{
    std::string line;
    // A line may arrive in several pieces, and the minute applies to each piece. Nothing after the
    // newline is split off, so a sender must wait for the answer before it sends more.
    while (!line.ends_with('\n'))
    {
        char part[4096];
        const ssize_t size = AwaitInput(channel, 60'000) ? read(channel, part, sizeof part) : 0;
        if (size <= 0)
            return std::nullopt;
        line.append(part, size_t(size));
    }
    line.pop_back();
    return line;
}

bool SendLine(int channel, const std::string& line)
{
    // MSG_NOSIGNAL turns a closed connection into a failed call; otherwise SIGPIPE would end the
    // process. A partial send counts as a failure too.
    return TEMP_FAILURE_RETRY(send(channel, (line + '\n').data(), line.size() + 1, MSG_NOSIGNAL)) ==
           std::ssize(line) + 1;
}

// Reserves a free port by binding a socket that never listens. The server can still bind the port,
// because both sockets set SO_REUSEADDR.
int ReservePort(int kind, uint16_t& port)
{
    // SOCK_CLOEXEC keeps the reservation out of the child process.
    const int reservingSocket = socket(AF_INET, kind | SOCK_CLOEXEC, 0);
    sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
    socklen_t size = sizeof address;
    const int on = 1;
    // Port 0 lets the system choose. Binding comes before SO_REUSEADDR, so that the choice falls
    // on a port that no other socket holds; the option then lets the server share it. getsockname
    // reports the chosen port.
    bind(reservingSocket, reinterpret_cast<sockaddr*>(&address), size);
    setsockopt(reservingSocket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    getsockname(reservingSocket, reinterpret_cast<sockaddr*>(&address), &size);
    // Connects a UDP socket to itself, so that it can't receive the server's datagrams.
    if (kind == SOCK_DGRAM)
        connect(reservingSocket, reinterpret_cast<sockaddr*>(&address), size);
    port = ntohs(address.sin_port);
    return reservingSocket;
}
}    // namespace

std::filesystem::path LocalServer::DefaultFolder()
{
    return engine::PersistentFolder() / "Server";
}

std::filesystem::path LocalServer::Program()
{
    const std::filesystem::path program = BuildFolder() / "server/karts_server";
    return engine::FileExists(program) ? program : std::filesystem::path();
}

bool LocalServer::Send(int channel, const ServerSettings& settings)
{
    return SendLine(channel, engine::WriteRecord(settings));
}

// Restart takes an answer that doesn't start with "{" as a refusal, so `why` must not start with
// one.
void LocalServer::SendRefusal(int channel, const std::string& why)
{
    SendLine(channel, why);
}

std::optional<ServerSettings> LocalServer::Receive(int channel)
{
    const std::optional<std::string> line = ReadLine(channel);
    return line ? engine::ReadRecord<ServerSettings>(*line, "the local server's settings")
                : std::nullopt;
}

// The listen address is always replaced by loopback, whatever the caller passes. If Restart fails,
// the object is destroyed here, which releases its ports.
std::unique_ptr<LocalServer> LocalServer::Start(ServerSettings settings,
                                                const std::filesystem::path& dataFolder)
{
    settings.listen_address = "127.0.0.1";
    std::unique_ptr<LocalServer> server(new LocalServer(std::move(settings), dataFolder));
    return server->Restart() ? std::move(server) : nullptr;
}

// ReservePort overwrites the ports in m_Settings, so m_Settings must stay declared before
// m_PortReservations: members are initialised in the order of their declaration. Port numbers
// passed by the caller are not kept.
LocalServer::LocalServer(ServerSettings settings, const std::filesystem::path& dataFolder)
    : m_Settings(std::move(settings)),
      m_DataFolder(dataFolder),
      m_LogFile(dataFolder / "server.log"),
      m_PortReservations{ReservePort(SOCK_STREAM, m_Settings.web_port),
                         ReservePort(SOCK_STREAM, m_Settings.centre_port),
                         ReservePort(SOCK_STREAM, m_Settings.game_port),
                         ReservePort(SOCK_DGRAM, m_Settings.relay_port)}
{
}

LocalServer::~LocalServer()
{
    // The server ends before the reservations close, so its ports stay reserved for as long as it
    // runs.
    Stop();
    for (const int reservingSocket : m_PortReservations)
        close(reservingSocket);
}

void LocalServer::Kill()
{
    if (m_Process != 0)
    {
        kill(m_Process, SIGKILL);
        // Collects the exit status, without which the child would remain as a zombie. Until then
        // its process ID can't be reused, so the signal above can't hit another process.
        TEMP_FAILURE_RETRY(waitpid(m_Process, nullptr, 0));
        m_Process = 0;
    }
    if (m_ServerSocket >= 0)
        close(std::exchange(m_ServerSocket, -1));
}

bool LocalServer::Restart()
{
    Stop();
    if (Program().empty())
    {
        engine::LogError("The local server can't be started: karts_server isn't built");
        return false;
    }
    if (const std::error_code failed = Spawn())
    {
        engine::LogError("The local server can't be started in " + m_DataFolder.string() + ": " +
                         failed.message());
        Kill();
        return false;
    }
    // The result isn't needed: if the server has already exited, ReadLine returns null and the
    // message points to the log file.
    Send(m_ServerSocket, m_Settings);
    const std::string answer =
        ReadLine(m_ServerSocket).value_or("The reason may be in " + m_LogFile.string());
    if (!answer.starts_with('{'))
    {
        engine::LogError("The local server didn't start. " + answer);
        Kill();
        return false;
    }
    // The answer replaces the settings, so a later Restart sends the ports and addresses that the
    // server reported.
    m_Settings = engine::ReadRecord<ServerSettings>(answer, "the local server's answer").value();
    return true;
}

// Creates the data folder and the socket pair, then starts the program. On failure the socket may
// stay open in m_ServerSocket, and Restart closes it through Kill.
std::error_code LocalServer::Spawn()
{
    std::error_code failed;
    std::filesystem::create_directories(m_DataFolder, failed);
    if (failed)
        return failed;
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0)
        return {errno, std::generic_category()};
    m_ServerSocket = ends[0];

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // These actions run in the child in this order. The socket must be copied to Channel before
    // everything above Channel is closed, since its original descriptor may be among those. The
    // copy stays open in the new program although the original has SOCK_CLOEXEC.
    posix_spawn_file_actions_adddup2(&files, ends[1], Channel);
    posix_spawn_file_actions_addclosefrom_np(&files, Channel + 1);
    posix_spawn_file_actions_addopen(&files, STDOUT_FILENO, m_LogFile.c_str(),
                                     O_WRONLY | O_CREAT | O_APPEND, 0600);
    // Must follow the opening of the log, so that errors go to the same file as the output.
    posix_spawn_file_actions_adddup2(&files, STDOUT_FILENO, STDERR_FILENO);

    const std::filesystem::path program = Program();
    // The game's built-in content lacks the server's tables.
    const PackedFolders packedFolders = PackedFolders::OfThisBuild();
    const std::filesystem::path content = engine::Content::Folder() == packedFolders.BuiltIn()
                                              ? packedFolders.Server()
                                              : engine::Content::Folder();
    const char* const arguments[] = {
        program.c_str(), "--attached",    "--data", m_DataFolder.c_str(),
        "--content",     content.c_str(), nullptr};
    const int error = posix_spawn(&m_Process, program.c_str(), &files, nullptr,
                                  const_cast<char* const*>(arguments), environ);
    // posix_spawn returns its error instead of setting errno, and leaves the process ID undefined
    // on failure. With 0, Kill doesn't signal or wait for an unrelated process.
    if (error != 0)
        m_Process = 0;
    posix_spawn_file_actions_destroy(&files);
    // The child has its own copy. If this one stayed open, a crash of the server wouldn't close
    // the connection, and ReadLine would wait the full minute.
    close(ends[1]);
    return {error, std::generic_category()};
}

// Ends the server's input, so that it exits and closes the socket. If it hangs, it is killed, which
// loses no data.
void LocalServer::Stop()
{
    if (m_Process != 0)
    {
        shutdown(m_ServerSocket, SHUT_WR);
        // Returns as soon as the server closes its end, so a quick exit doesn't cost the full half
        // second. Kill then collects the process in either case.
        AwaitInput(m_ServerSocket, 500);
    }
    Kill();
}
}    // namespace game

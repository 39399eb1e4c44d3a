#include "game/protocol/LocalServer.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "game/protocol/Packed.h"

#include <csignal>
#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace game
{
namespace
{
// True when there is something to read, or the other side has closed.
bool AwaitInput(int channel, int milliseconds)
{
    pollfd wanted{channel, POLLIN, 0};
    return TEMP_FAILURE_RETRY(poll(&wanted, 1, milliseconds)) > 0;
}

std::string LastLineOf(const std::filesystem::path& file)
{
    const std::string text = engine::ReadFile(file).value_or("");
    const std::string_view lines = engine::Trim(text);
    return std::string(lines.substr(lines.rfind('\n') + 1));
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
    const std::string line = engine::WriteRecord(settings) + '\n';
    return TEMP_FAILURE_RETRY(send(channel, line.data(), line.size(), MSG_NOSIGNAL)) ==
           std::ssize(line);
}

std::optional<ServerSettings> LocalServer::Receive(int channel)
{
    std::string line;
    while (!line.ends_with('\n'))
    {
        char part[4096];
        const ssize_t size = AwaitInput(channel, 60'000) ? read(channel, part, sizeof part) : 0;
        if (size <= 0)
            return std::nullopt;
        line.append(part, size_t(size));
    }
    return engine::ReadRecord<ServerSettings>(line, "the local server's settings");
}

std::unique_ptr<LocalServer> LocalServer::Start(ServerSettings settings,
                                                const std::filesystem::path& dataFolder)
{
    settings.listen_address = "127.0.0.1";
    settings.web_port = settings.centre_port = settings.game_port = settings.relay_port = 0;
    std::unique_ptr<LocalServer> server(new LocalServer(std::move(settings), dataFolder));
    return server->Restart() ? std::move(server) : nullptr;
}

LocalServer::LocalServer(ServerSettings settings, const std::filesystem::path& dataFolder)
    : m_Settings(std::move(settings)),
      m_DataFolder(dataFolder),
      m_LogFile(dataFolder / "server.log")
{
}

LocalServer::~LocalServer()
{
    Stop();
}

void LocalServer::Kill()
{
    if (m_Process != 0)
    {
        kill(m_Process, SIGKILL);
        TEMP_FAILURE_RETRY(waitpid(m_Process, nullptr, 0));
        m_Process = 0;
    }
    if (m_Channel >= 0)
        close(std::exchange(m_Channel, -1));
}

bool LocalServer::Restart()
{
    Stop();
    if (!Spawn())
    {
        engine::LogError("The local server can't be started: is karts_server built, and can " +
                         m_DataFolder.string() + " be written?");
        Kill();
        return false;
    }
    const auto settings = Send(m_Channel, m_Settings) ? Receive(m_Channel) : std::nullopt;
    if (!settings)
    {
        Kill();
        engine::LogError("The local server didn't start. " + LastLineOf(m_LogFile));
        return false;
    }
    m_Settings = *settings;
    return true;
}

bool LocalServer::Spawn()
{
    std::error_code ignored;
    std::filesystem::create_directories(m_DataFolder, ignored);
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0)
        return false;
    m_Channel = ends[0];

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, ends[1], Channel);
    posix_spawn_file_actions_addclosefrom_np(&files, Channel + 1);
    posix_spawn_file_actions_addopen(&files, STDOUT_FILENO, m_LogFile.c_str(),
                                     O_WRONLY | O_CREAT | O_APPEND, 0600);
    posix_spawn_file_actions_adddup2(&files, STDOUT_FILENO, STDERR_FILENO);

    const std::filesystem::path program = Program();
    // What is built into the game lacks the server's tables.
    const Packed packed = Packed::OfThisBuild();
    const std::filesystem::path content =
        engine::Content::Folder() == packed.BuiltIn() ? packed.Server() : engine::Content::Folder();
    const char* const arguments[] = {
        program.c_str(), "--attached",    "--data", m_DataFolder.c_str(),
        "--content",     content.c_str(), nullptr};
    if (posix_spawn(&m_Process, program.c_str(), &files, nullptr,
                    const_cast<char* const*>(arguments), environ) != 0)
        m_Process = 0;
    posix_spawn_file_actions_destroy(&files);
    close(ends[1]);
    return m_Process != 0;
}

// The server ends when it reads the end of the socket, and its own end closes as it goes. One that
// hangs loses nothing by being killed.
void LocalServer::Stop()
{
    if (m_Process != 0)
    {
        shutdown(m_Channel, SHUT_WR);
        AwaitInput(m_Channel, 500);
    }
    Kill();
}
}    // namespace game

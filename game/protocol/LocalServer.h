// The server program, started for one game or one test, on free loopback ports. It stops when the
// LocalServer is destroyed, or when the owning process is killed.
//
// The settings are sent over a socket and not on the command line, which would show keys in the
// process list. Once the server listens, it returns the settings with its addresses and
// certificate.
#pragma once

#include "game/protocol/ServerSettings.h"

namespace game
{
class LocalServer
{
public:
    static constexpr int Channel = 3;    // the socket's file descriptor in the server

    static std::filesystem::path DefaultFolder();    // where the server stores its data by default
    static std::filesystem::path Program();          // the server's executable; empty if not built

    // Exchange the settings as one line over the socket. Receive returns null if the line is
    // invalid, or if the other end closes or stays silent for a minute.
    static bool Send(int channel, const ServerSettings& settings);
    static std::optional<ServerSettings> Receive(int channel);
    // Tells the game why the server can't start.
    static void SendRefusal(int channel, const std::string& why);

    // Waits until the server listens. If it doesn't start, logs the reason and returns null. The
    // server's output is appended to server.log in `dataFolder`.
    static std::unique_ptr<LocalServer> Start(ServerSettings settings,
                                              const std::filesystem::path& dataFolder);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    // The settings passed to Start, plus this server's addresses and certificate.
    const ServerSettings& Settings() const { return m_Settings; }
    const std::filesystem::path& LogFile() const { return m_LogFile; }
    int ProcessId() const { return m_Process; }

    // Kills the server at once, as a power cut would.
    void Kill();
    // Stops the server if it is running, and starts it again on the same ports.
    bool Restart();

private:
    LocalServer(ServerSettings settings, const std::filesystem::path& dataFolder);
    std::error_code Spawn();
    void Stop();

    ServerSettings m_Settings;
    std::filesystem::path m_DataFolder;
    std::filesystem::path m_LogFile;
    // Sockets that reserve the ports while the server is down.
    std::array<int, 4> m_PortReservations;
    int m_Process = 0;
    int m_ServerSocket = -1;
};
}    // namespace game

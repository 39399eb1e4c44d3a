// The server program, started for one game or one test: on loopback, on free ports. It ends with
// this object, and also when the process that holds it is killed.
//
// The two talk over a socket. The settings go in as one line, so that no key shows in the list of
// processes; they come back with the addresses and the certificate once the server listens.
#pragma once

#include "game/protocol/ServerSettings.h"

namespace game
{
class LocalServer
{
public:
    static constexpr int Channel = 3;    // the socket's number in the server

    static std::filesystem::path DefaultFolder();    // of the accounts, in the player's folder
    static std::filesystem::path Program();          // empty if it isn't built

    // One line of settings over the socket; reading gives none after a silent minute.
    static bool Send(int channel, const ServerSettings& settings);
    static std::optional<ServerSettings> Receive(int channel);
    static void SendRefusal(int channel, const std::string& why);    // in place of the settings

    // Waits until the server listens; none, with a line, if it doesn't. What it says is added to
    // server.log in `dataFolder`.
    static std::unique_ptr<LocalServer> Start(ServerSettings settings,
                                              const std::filesystem::path& dataFolder);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    // Those given, with the addresses and the certificate of this server.
    const ServerSettings& Settings() const { return m_Settings; }
    const std::filesystem::path& LogFile() const { return m_LogFile; }
    int ProcessId() const { return m_Process; }

    // Ends it as a power cut would.
    void Kill();
    // Ends it if it runs, and starts it again on the same ports.
    bool Restart();

private:
    LocalServer(ServerSettings settings, const std::filesystem::path& dataFolder);
    std::error_code Spawn();
    void Stop();

    ServerSettings m_Settings;
    std::filesystem::path m_DataFolder;
    std::filesystem::path m_LogFile;
    std::array<int, 4> m_PortKeepers;    // nobody else gets the ports while the server is down
    int m_Process = 0;
    int m_Channel = -1;
};
}    // namespace game

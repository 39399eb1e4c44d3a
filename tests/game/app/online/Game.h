// The game's program without a window, in its own process. The computer drives, and each race waits
// for a command. For its output, see game/app/OnlinePlay.h and game/hud/ConsoleHud.h.
#pragma once

#include "game/protocol/ServerSettings.h"

#include <chrono>
#include <optional>
#include <string>
#include <sys/resource.h>
#include <vector>

class Game
{
public:
    using Texts = std::vector<std::string>;
    using Timeout = std::chrono::seconds;
    static constexpr Timeout DefaultTimeout{120};

    // The game keeps its account in `folder`, and connects to the server at `host`, on the ports in
    // the settings.
    Game(const game::ServerSettings& server, const std::string& host,
         const std::filesystem::path& folder, const Texts& arguments);
    ~Game();
    Game(const Game&) = delete;

    void SendCommand(const std::string& line) const;
    void Signal(int signal) const;

    // Returns the rest of the next line that starts with `beginning`; null if the game ends first
    // or on a timeout.
    std::optional<std::string> Await(std::string_view beginning, Timeout timeout = DefaultTimeout);
    // The program's exit status; null if it was killed or doesn't end.
    std::optional<int> AwaitEnd(Timeout timeout = DefaultTimeout);

    // Only valid once the game has ended.
    double PeakMegabytes() const { return double(m_Usage.ru_maxrss) / 1024; }

    // What follows `beginning` in each matching line so far.
    Texts All(std::string_view beginning) const;
    std::string Log() const;    // includes warnings and crash reports

private:
    bool ReadMore();

    std::filesystem::path m_Output;
    int m_Process = 0;
    int m_ConsoleSocket = -1;
    std::optional<int> m_Status;
    rusage m_Usage{};
    Texts m_Lines;
    size_t m_BytesRead = 0;            // bytes of m_Output that have been read
    size_t m_ConsumedLineCount = 0;    // lines that Await has consumed
};

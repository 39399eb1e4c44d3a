// The game's program without a window, as another process: the computer drives, and it waits for a
// word before each race. What it writes is told in game/app/OnlinePlay.h.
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
    using Patience = std::chrono::seconds;
    static constexpr Patience Usual{120};

    // `folder` holds its account. It reaches the server at `host`, on the ports of the settings.
    Game(const game::ServerSettings& server, const std::string& host,
         const std::filesystem::path& folder, const Texts& arguments);
    ~Game();
    Game(const Game&) = delete;

    void Say(const std::string& line) const;
    void Signal(int signal) const;

    // The rest of the next line that begins so. None if the game ends first, or in that time.
    std::optional<std::string> Await(std::string_view beginning, Patience patience = Usual);
    // What it returns; none if it was killed or doesn't end.
    std::optional<int> AwaitEnd(Patience patience = Usual);

    double PeakMegabytes() const
    {
        return double(m_Usage.ru_maxrss) / 1024;
    }    // once it has ended

    Texts All(std::string_view beginning) const;    // the rests of those that it has written
    std::string Log() const;                        // with its warnings, and a crash

private:
    bool ReadMore();

    std::filesystem::path m_Output;
    int m_Process = 0;
    int m_Console = -1;
    std::optional<int> m_Status;
    rusage m_Usage{};
    Texts m_Lines;
    size_t m_Read = 0;       // bytes of its output
    size_t m_Awaited = 0;    // lines
};

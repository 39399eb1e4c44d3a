// The real server program with 50 rooms of six players, each sending five states per second to each
// of the others, for 20 s over loopback. All figures come from a single run.
#include "bench/Process.h"
#include "engine/storage/Files.h"
#include "game/protocol/LocalServer.h"
#include "server/rules/Accounts.h"
#include "server/rules/Secrets.h"
#include "tests/TemporaryFolder.h"
#include "tests/server/ScriptedClient.h"

#include <benchmark/benchmark.h>

#include <deque>
#include <sys/epoll.h>

namespace
{
using namespace server;
using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

constexpr size_t RoomCount = 50;
constexpr size_t Seats = 6;
// Time between two states of the same player. Each state goes to five others, so 300 players send
// 300 * 5 * 5 = 7500 datagrams per second.
constexpr std::chrono::nanoseconds StateInterval = 200ms;
constexpr std::chrono::seconds RunDuration = 20s;

// cores is the CPU time used per second of sending, relayMilliseconds the 99th percentile of the
// delays, megabytes the peak memory, and lostStates the number of datagrams that didn't come back
// in time.
struct ServerMeasurements
{
    double cores, relayMilliseconds, megabytes, lostStates, roomsLeft;
};

// Creates the 300 sessions directly in the database, before the server starts. The store is closed
// on return, so the server then has the folder to itself.
std::vector<std::string> NewSessions(const std::filesystem::path& folder)
{
    Store store(folder);
    // Doesn't wait for the disk after each of the many sign-ins. Losing data in a crash doesn't
    // matter in a temporary folder.
    store.database.Run("PRAGMA synchronous = OFF");
    std::vector<std::string> sessions;
    while (sessions.size() < RoomCount * Seats)
        sessions.push_back(Accounts(store).SignIn(NewSecret(), "").session_id);
    return sessions;
}

// Returns the number of open rooms, from the server's latest log entry about a closed room.
double OpenRoomCount(const game::LocalServer& program)
{
    const std::string log = engine::ReadFile(program.LogFile()).value();
    const std::string_view words = "has closed; ";
    const size_t last = log.rfind(words);
    // The number follows the words directly, so "has closed; 12" gives 12. Without such an entry
    // no room has closed yet, and all 50 are open.
    return last == log.npos ? RoomCount : std::stoi(log.substr(last + words.size()));
}

// Lets the players take turns to send the states of their cars, evenly spread over time. Measures
// how long the server takes to relay them.
void SendStates(std::deque<ScriptedClient>& games, ServerMeasurements& figures)
{
    // Lets a single thread wait for all 300 sockets. Each event carries a pointer to its client,
    // so the deque must not lose elements while this runs.
    const int watch = epoll_create1(EPOLL_CLOEXEC);
    for (ScriptedClient& game : games)
    {
        epoll_event interest{EPOLLIN, {.ptr = &game}};
        epoll_ctl(watch, EPOLL_CTL_ADD, game.udp, &interest);
    }

    std::vector<Clock::time_point> departures;    // send times, indexed by the states' counters
    std::vector<double> delays;
    const Clock::time_point begin = Clock::now();
    // Listens for half a second longer than it sends, so that the last states can still arrive.
    for (size_t stateIndex = 0; Clock::now() < begin + RunDuration + 500ms;)
    {
        // State i is due at 200 ms * i / 300, so one player sends every 0.67 ms and each has a
        // turn every 200 ms. If the loop is late, it sends everything that is due at once. The
        // minimum stops the sending after 20 s.
        for (; StateInterval * stateIndex / games.size() <=
               std::min(Clock::now() - begin, Clock::duration(RunDuration));
             ++stateIndex)
            for (uint8_t slot = stateIndex % Seats, to = 0; to < Seats; ++to)
                if (to != slot)
                {
                    // The clients are stored room by room, so an index modulo 6 is also the seat:
                    // client 13 has seat 1 in the third room. The counter in the state is its
                    // index in `departures`, which identifies it when it returns.
                    const game::Bytes state =
                        ask::State(slot, slot, to, uint32_t(departures.size()));
                    // Taken before the datagram is sent, so the delay includes the sending itself.
                    departures.push_back(Clock::now());
                    ScriptedClient::SendBytes(games[stateIndex % games.size()].udp, state);
                }
        epoll_event ready[64];
        // Waits for 1 ms at most, so that the next states leave on time. An error returns -1,
        // which is treated as no events.
        for (const epoll_event& event :
             std::span(ready, size_t(std::max(epoll_wait(watch, ready, 64, 1), 0))))
        {
            // Reads one datagram per ready socket. If more are waiting, epoll reports the socket
            // again in the next round.
            const VerifiedTable<TRVNetwork::UDP::SyncData::Response> notice(
                static_cast<ScriptedClient*>(event.data.ptr)->NextDatagram().body);
            delays.push_back((Clock::now() - departures.at(notice->SyncData()->PCount())) / 1.0ms);
        }
    }
    close(watch);

    std::ranges::sort(delays);
    // With 1000 delays this is the element at index 990. If nothing came back at all, at() throws
    // instead of giving a figure.
    figures.relayMilliseconds = delays.at(delays.size() * 99 / 100);
    // States that arrive after the extra half second also count as lost.
    figures.lostStates = double(departures.size() - delays.size());
}

// The order matters: the sessions must exist before the server starts, all races must have begun
// before the CPU time is first read, and the number of open rooms is only meaningful once everyone
// has left.
ServerMeasurements Run()
{
    const TemporaryFolder folder;
    engine::Content::SetFolder("content");
    engine::SetPersistentFolder(folder.Path());
    const std::vector<std::string> sessions = NewSessions(folder.Path());
    auto program = game::LocalServer::Start(game::ServerSettings::Read().value(), folder.Path());
    // Without a server there are no figures for any of the benchmarks, so the whole program ends.
    if (!program)
        std::exit(1);

    // A deque doesn't move its elements when it grows at the end, so the pointers in `six` stay
    // valid while more clients are added.
    std::deque<ScriptedClient> games;
    for (size_t room = 0; room < RoomCount; ++room)
    {
        std::vector<ScriptedClient*> six;
        for (const std::string& session : std::span(sessions).subspan(room * Seats, Seats))
            six.emplace_back(&games.emplace_back(program->Settings()))->SignInWithUdp(session);
        ScriptedClient::CountDown(six);
    }
    // Waits only after every room has begun its countdown, so the countdowns overlap instead of
    // adding up.
    for (ScriptedClient& game : games)
        game.AwaitStart();

    ServerMeasurements figures{};
    const double before = CpuSecondsOf(program->ProcessId());
    SendStates(games, figures);
    // 10 s of CPU time during the 20 s of sending would give 0.5 cores. Signing in and counting
    // down happen before the first reading, so they aren't included.
    figures.cores = (CpuSecondsOf(program->ProcessId()) - before) / double(RunDuration.count());

    for (ScriptedClient& game : games)
    {
        game.Send(EPacket::PKT_GAME_LEAVE_GAME_RQ);
        game.Await(EPacket::PKT_GAME_LEAVE_GAME_AK);
    }
    // VmHWM is the highest resident memory so far, so reading it after the races still covers
    // them.
    figures.megabytes = MegabytesOf(program->ProcessId(), "VmHWM");
    figures.roomsLeft = OpenRoomCount(*program);
    return figures;
}

void ShowFigure(benchmark::State& state, double ServerMeasurements::*figure, const char* unit)
{
    // The first benchmark to run starts the server and measures everything; the others reuse its
    // figures.
    static const ServerMeasurements figures = Run();
    for (auto _ : state)
        state.counters["value"] = figures.*figure;
    state.SetLabel(unit);
}

const bool isRegistered = []
{
    // The first entry is a full tuple so that the list's type can be deduced; the others are
    // converted to it.
    for (const auto& [name, figure, unit] :
         {std::tuple("server_cpu_cores", &ServerMeasurements::cores, "cores"),
          {"server_relay_ms", &ServerMeasurements::relayMilliseconds, "ms"},
          {"server_memory_mb", &ServerMeasurements::megabytes, "MB"},
          {"server_lost_states", &ServerMeasurements::lostStates, "states"},
          {"server_rooms_left", &ServerMeasurements::roomsLeft, "rooms"}})
        benchmark::RegisterBenchmark(name, ShowFigure, figure, unit)->Iterations(1);
    return true;
}();
}    // namespace

// Whole games against the real server, on the short track. The server starts races quickly. Its
// timeouts are long enough for slow machines, except in tests of a timeout.
#include "engine/storage/Files.h"
#include "game/protocol/LocalServer.h"
#include "tests/game/app/online/BadConnection.h"
#include "tests/game/app/online/Places.h"
#include "tests/server/Guest.h"
#include "tests/server/ScriptedClient.h"

#include <csignal>
#include <deque>
#include <gtest/gtest.h>
#include <sstream>
#include <thread>

// Drives several games through their consoles: a test waits for a line of output, then sends the
// next command. Settings must be changed before the first call of Server or Start, because that
// call starts the server with them. The helpers throw if an expected line doesn't come, which ends
// the test at once.
class Online : public testing::Test
{
protected:
    using Texts = Game::Texts;
    static constexpr int OneLapTrack = 9901;
    static constexpr int ThreeLapTrack = 9903;

    struct Row
    {
        // A default Row stands for a missing one: RowOf returns it for an unknown seat, and
        // HasFinished rejects it.
        int seat = -1;
        std::string driver;    // "person" or "computer"
        std::string time;

        bool operator==(const Row&) const = default;
        // Lets a failed comparison print readable rows.
        friend std::ostream& operator<<(std::ostream& out, const Row& row)
        {
            return out << row.seat << " " << row.driver << " " << row.time;
        }
    };
    using Ranking = std::vector<Row>;

    Online()
    {
        m_Settings.race_track = OneLapTrack;
        m_Settings.relay_request_seconds = 0.1f;
        m_Settings.socket_pause_seconds = 0.1f;
        m_Settings.match_seconds = 15;    // long enough for all of a test's players to join
        m_Settings.udp_seconds = m_Settings.players_seconds = m_Settings.join_seconds = 100;
        m_Settings.loading_seconds = m_Settings.room_seconds = 100;
        m_Settings.silence_seconds = m_Settings.lost_seconds = 600;
        m_Settings.ready_seconds = 0.2f;
        // With these values, the server waits until all players have finished or retired.
        m_Settings.retire_seconds = 0.5f;
        m_Settings.report_seconds = 100;
        m_Settings.result_seconds = 0.1f;
    }

    // Runs while the games and the server still exist, so their logs can be read. The server is
    // missing if the test failed before starting it.
    void TearDown() override
    {
        if (HasFailure())
            for (const Game& game : m_Games)
                std::cout << "--- a game's log ---\n" << game.Log();
        if (HasFailure() && m_Server)
            std::cout << "--- the server's log ---\n"
                      << engine::ReadFile(m_Server->LogFile()).value_or("");
    }

    game::LocalServer& Server()
    {
        // Starts on first use, and stays set after a test kills the server, so a later call
        // doesn't start a second one.
        if (!m_Server)
            m_Server = game::LocalServer::Start(m_Settings, engine::PersistentFolder() / "Server");
        if (!m_Server)
            throw std::runtime_error("the server didn't start");
        return *m_Server;
    }

    // Starts a game with a new account, or with the account of an earlier game, given by its index.
    Game& Start(const Texts& arguments = {"--online", "SPEED"}, std::optional<size_t> account = {})
    {
        // The count is taken before the new game is added, so the first game gets Player0, the
        // second Player1. An account of 0 opens Player0 again, and with it the first game's
        // account.
        const std::string folder = "Player" + std::to_string(account.value_or(m_Games.size()));
        return m_Games.emplace_back(Server().Settings(),
                                    m_BadConnection ? BadConnection::Host : "127.0.0.1",
                                    engine::PersistentFolder() / folder, arguments);
    }
    void StartAll(int games, const Texts& arguments = {"--online", "SPEED"})
    {
        while (games-- > 0)
            Start(arguments);
    }

    static std::string Await(Game& game, std::string_view line)
    {
        // Without the exception, a game that hangs would cost the full timeout again at each later
        // step.
        const std::optional<std::string> rest = game.Await(line);
        if (!rest)
            throw std::runtime_error("a game never wrote: " + std::string(line));
        return *rest;
    }

    static void Go(Game& game)
    {
        Await(game, "waiting");
        game.SendCommand("go");
    }

    // Waits until all players are signed in, then queues them: the first one alone, so that it
    // becomes the host, then the others.
    void Queue()
    {
        for (Game& game : m_Games)
            Await(game, "waiting");
        // Only the first game's "queued" line is consumed here, so a test can still wait for that
        // line in the other games.
        m_Games.front().SendCommand("go");
        Await(m_Games.front(), "queued");
        for (size_t i = 1; i < m_Games.size(); ++i)
            m_Games[i].SendCommand("go");
    }
    std::vector<int> Seats()
    {
        std::vector<int> seats;
        for (Game& game : m_Games)
            seats.push_back(std::stoi(Await(game, "seat ")));
        return seats;
    }

    static Ranking Result(Game& game)
    {
        // A race has six cars, including those of computer drivers. Each line starts with the rank
        // and a word, which are dropped, as the order of the rows already gives the ranking.
        Ranking rows(6);
        for (Row& row : rows)
        {
            std::string rank, word;
            std::istringstream(Await(game, "rank ")) >> rank >> word >> row.seat >> row.driver >>
                row.time;
        }
        return rows;
    }
    static Row RowOf(const Ranking& ranking, int seat)
    {
        const auto found = std::ranges::find(ranking, seat, &Row::seat);
        return found == ranking.end() ? Row() : *found;
    }
    // Ordering by seat makes two results comparable by players and times, even if they list the
    // players in a different order.
    static Ranking People(Ranking ranking)    // the human players' rows, ordered by seat
    {
        std::erase_if(ranking, [](const Row& row) { return row.driver != "person"; });
        std::ranges::sort(ranking, {}, &Row::seat);
        return ranking;
    }
    static bool HasFinished(const Row& row) { return row.seat >= 0 && row.time != "retired"; }

    // Parses the line "rating BEFORE AFTER races COUNT".
    struct Rating
    {
        // Consumes one line, so each race needs its own Rating. "rating 1000 1012 races 1" gives
        // before 1000, after 1012 and races 1.
        explicit Rating(Game& game)
        {
            std::string word;
            std::istringstream(Await(game, "rating ")) >> before >> after >> word >> races;
        }
        int before = 0, after = 0, races = 0;
    };

    // Computer drivers take the remaining seats.
    void RaceAndCompareResults(int players)
    {
        StartAll(players, {"--online", "SPEED", "--show", "places"});
        Queue();
        // Consumes the first game's result, so the loop below starts with the second game.
        const Ranking first = People(Result(m_Games.front()));
        EXPECT_EQ(first.size(), m_Games.size());
        EXPECT_TRUE(std::ranges::all_of(first, HasFinished));
        for (size_t i = 1; i < m_Games.size(); ++i)
            EXPECT_EQ(People(Result(m_Games[i])), first);
        for (Game& game : m_Games)
        {
            EXPECT_EQ(Rating(game).races, 1);
            // Must come last for each game, since AwaitEnd consumes all remaining lines.
            EXPECT_EQ(game.AwaitEnd(), 0);
        }

        // A rough check that another player's game shows the host's car where it really is.
        RemotePositionErrors errors;
        // The front game is the host, because Queue has queued it first.
        errors.Add(m_Games.front(), m_Games.back(), 0);
        EXPECT_LT(errors.metres.at(errors.metres.size() * 3 / 4), 25);
    }

    // Six players start, and four of them leave: one in the room, one during the start film, the
    // host during the countdown, and one in the race.
    void LoseFourPlayers(const std::function<void(Game&)>& lose)
    {
        m_Settings.match_seconds = 100;
        m_Settings.ready_seconds = 1;
        m_Settings.countdown_seconds = 200;    // so long that only the new host can start the race
        // Time for the computer to drive the leavers' cars to the finish.
        m_Settings.retire_seconds = 10;
        StartAll(5);
        // This game has the start film switched on, and it is the one that leaves in the state
        // CAMERA_TIME below.
        Start({"--online", "SPEED", "--film", "on"});
        Queue();
        const std::vector<int> seats = Seats();
        // The steps below lose game 0 as the host, so the test can't go on if it has another seat.
        ASSERT_EQ(seats[0], 0);
        // Pairs of a game and the line after which it is lost, in the order of the race's stages.
        // The countdown of 200 seconds is longer than the 120 that Await allows, so game 4 gets to
        // ON_GAME in time only if another player has taken over from the host.
        for (const auto& [game, moment] : {std::pair{3, "ready"},
                                           {5, "state CAMERA_TIME"},
                                           {0, "state START_COUNT"},
                                           {4, "state ON_GAME"}})
        {
            Await(m_Games[game], moment);
            lose(m_Games[game]);
        }

        // Games 1 and 2 are the ones that stay.
        const Ranking result = Result(m_Games[1]);
        EXPECT_EQ(People(result).size(), 2u);
        EXPECT_EQ(People(Result(m_Games[2])), People(result));
        // Covers all six rows. The leavers' cars are listed as computer drivers by now, and must
        // have reached the finish too.
        EXPECT_TRUE(std::ranges::all_of(result, HasFinished)) << testing::PrintToString(result);
        EXPECT_EQ(Rating(m_Games[1]).races, 1);
    }

    // One of two matched players freezes after queueing. The other still gets a race.
    void RaceWithFrozenPlayer(size_t frozen, const std::string& mode)
    {
        // Short, so that the server soon gives up on the frozen player.
        m_Settings.players_seconds = m_Settings.join_seconds = 1;
        m_Settings.room_list_seconds = 0.5f;
        StartAll(2, {"--online", mode});
        Queue();
        // Queue hasn't waited for this line, and the player must be in the queue before it
        // freezes.
        if (frozen == 1)
            Await(m_Games[1], "queued");
        m_Games[frozen].Signal(SIGSTOP);
        // With two games, 1 - frozen is the index of the other one. Its race has one person, so
        // the frozen player has no row as a person.
        EXPECT_EQ(People(Result(m_Games[1 - frozen])).size(), 1u);
    }

    // Kills or freezes the server while one player is racing and another is queued.
    void LoseServer(int signal)
    {
        m_Settings.match_seconds = 2;
        m_Settings.ping_seconds = 0.5f;
        // A killed server closes its connections, and 200 seconds exceed the 120 of Await, so the
        // popup can't come from this timeout. A frozen server leaves the connections open, so the
        // game has to notice the silence, here after 8 seconds.
        m_Settings.lost_seconds = signal == SIGSTOP ? 8 : 200;
        Game& racing = Start();
        Game& queued = Start();
        Go(racing);
        Await(queued, "waiting");
        Await(racing, "state ON_GAME");
        // Sent once the first race is running, so the two players can't be matched with each
        // other.
        queued.SendCommand("go");
        Await(queued, "queued");
        kill(Server().ProcessId(), signal);
        for (Game& game : m_Games)
        {
            EXPECT_EQ(Await(game, "popup "), "Msg_UnstableNetwork");
            EXPECT_EQ(game.AwaitEnd(), 1);
        }
    }

    game::ServerSettings m_Settings = game::ServerSettings::Read().value();
    // Members are destroyed in reverse order: first the games, then the connection, and the server
    // last.
    std::unique_ptr<game::LocalServer> m_Server;
    std::optional<BadConnection> m_BadConnection;
    // A deque, because tests hold references to games while Start adds more, and because a Game
    // can't be copied or moved.
    std::deque<Game> m_Games;
};

// --- races ---

TEST_F(Online, SixPlayersEndWithOneRankingAndRaceAgain)
{
    // Leaves time for all six to join, so that no computer driver takes a seat.
    m_Settings.match_seconds = 100;
    StartAll(6, {"--online", "SPEED", "--races", "2"});
    for (int race = 1; race <= 2; ++race)
    {
        // Works for the second race as well, since each game writes "waiting" again before it.
        Queue();
        const std::vector<int> seats = Seats();
        const Ranking first = Result(m_Games[0]);
        EXPECT_EQ(People(first).size(), 6u);
        EXPECT_TRUE(HasFinished(first[0]));
        for (size_t i = 0; i < m_Games.size(); ++i)
        {
            // Game 0's result has been consumed above; asking again would wait for another race.
            // Whole rankings are compared here, including the order.
            EXPECT_TRUE(i == 0 || Result(m_Games[i]) == first) << i;
            const Rating rating(m_Games[i]);
            EXPECT_EQ(rating.races, race);
            // Checks the winner alone: for the others, the first condition is already true.
            EXPECT_TRUE(seats[i] != first[0].seat || rating.after > rating.before);
        }
    }
    for (Game& game : m_Games)
        EXPECT_EQ(game.AwaitEnd(), 0);
}

TEST_F(Online, TwoPlayersAmongComputerDriversAgreeOnTheirTimes)
{
    RaceAndCompareResults(2);
}

TEST_F(Online, RaceEndsWellOverABadConnection)
{
    // Slightly above the longest usual round trip, which is 2 × 140 ms.
    m_Settings.relay_request_seconds = 0.3f;
    // Must come before the first Start, which chooses the games' address by whether this is set.
    m_BadConnection.emplace(Server().Settings());
    RaceAndCompareResults(3);
    // Shows that the games' datagrams really went through the bad connection.
    EXPECT_GT(m_BadConnection->LostDatagramCount(), 0);
}

TEST_F(Online, ItemsHaveTheSameTargetsForEverybody)
{
    const std::string banana = "1", goldenBomb = "3", iceBall = "4", missile = "7", thunder = "9";
    const Texts items{banana, thunder, missile, missile};
    const Texts traps{banana, goldenBomb};    // items that lie on the road
    m_Settings.race_track = ThreeLapTrack;
    for (const std::string& item : items)
        Start({"--online", "ITEMTEAM", "--item", item, "--show", "uses"});
    Queue();
    const std::vector<int> seats = Seats();
    // The players in front may take all item boxes, so the test gives everybody items. It begins on
    // the grid, where cars in the last rows have opponents in sight.
    for (size_t i = 0; i < m_Games.size(); ++i)
    {
        Await(m_Games[i], "state START_COUNT");
        m_Games[i].SendCommand("item " + items[i]);
        m_Games[i].SendCommand("item " + missile);
    }
    // The players' cars are driven by the computer. It fires missiles even without a target, so
    // each car gets new items every second.
    Await(m_Games[0], "state ON_GAME");
    for (size_t second = 0; second < 15; ++second)
    {
        std::this_thread::sleep_for(std::chrono::seconds(1));
        // Game 0 gets bombs and games 2 and 3 get missiles. Game 1 gets an ice ball in each third
        // second and otherwise a trap: banana, bomb, ice ball, bomb, banana, ice ball for seconds
        // 0 to 5.
        const Texts boxes{goldenBomb, second % 3 == 2 ? iceBall : traps[second % 2], missile,
                          missile};
        for (size_t i = 0; i < m_Games.size(); ++i)
            m_Games[i].SendCommand("item " + boxes[i]);
    }
    const Ranking result = People(Result(m_Games[0]));
    EXPECT_EQ(result.size(), m_Games.size());
    for (size_t i = 1; i < m_Games.size(); ++i)
        EXPECT_EQ(People(Result(m_Games[i])), result);

    // For each item used, a game logs "use SEAT ITEM TARGET ...".
    std::map<std::string, int64_t> maxTargets;
    for (size_t user = 0; user < m_Games.size(); ++user)
    {
        const std::string seat = std::to_string(seats[user]) + " ";
        const Texts uses = m_Games[user].All("use " + seat);
        for (const std::string& use : uses)
        {
            // The item is the first word, and each target adds one space: "7 3" counts one target
            // for item 7, and "9 1 3 5" three for item 9. A use without targets has no space and
            // counts as 0.
            int64_t& most = maxTargets[use.substr(0, use.find(' '))];
            most = std::max(most, std::ranges::count(use, ' '));
        }
        for (size_t other = 0; other < m_Games.size(); ++other)
        {
            // Each game must log the same uses in the same order, with the same targets.
            EXPECT_EQ(m_Games[other].All("use " + seat), uses) << user << " for " << other;
            // Seats of equal parity form a team. A game shows the items held by its own team and
            // not those of the opponents.
            const bool isMate = seats[other] % 2 == seats[user] % 2;
            EXPECT_EQ(!m_Games[other].All("holds " + seat).empty(), isMate) << user << other;
        }
    }
    EXPECT_TRUE(maxTargets.contains(banana));
    // An item that was never used would give 0 here and fail.
    EXPECT_EQ(maxTargets[missile], 1) << "a missile without a lock has one target";
    EXPECT_EQ(maxTargets[thunder], 3) << "thunder hits all opponents";

    // For each hit, a game prints "attack SEAT TARGET ITEM". Human players have the first seats.
    std::map<std::string, int> struck;
    for (size_t game = 0; game < m_Games.size(); ++game)
    {
        EXPECT_FALSE(m_Games[game].All("attack " + std::to_string(seats[1])).empty());
        for (const std::string& attack : m_Games[game].All("attack "))
        {
            int user = -1, target = -1;
            std::string item;
            std::istringstream(attack) >> user >> target >> item;
            // Skips items other than traps, and hits on computer drivers: four players have the
            // seats 0 to 3, so a target of 4 or 5 isn't a person.
            if (std::ranges::count(traps, item) == 0 || target >= int(seats.size()))
                continue;
            ++struck[item];
            // A hit by a trap is reported by the game whose car was hit, so the target must be
            // that game's own seat.
            EXPECT_EQ(target, seats[game]) << item << " has hit another player's car";
        }
    }
    // Without a hit, the check in the loop would have passed without testing anything.
    EXPECT_GT(struck[goldenBomb], 0);
}

// Games never announce a new port or remove another player by themselves, so the test plays the
// host.
TEST_F(Online, HostCanChangeItsPortButNotKickPlayersDuringARace)
{
    using namespace server;
    using namespace server::ask;
    m_Settings.race_track = ThreeLapTrack;
    Game& game = Start();
    Await(game, "waiting");
    const game::ServerSettings& settings = Server().Settings();
    ScriptedClient host(settings);
    host.SignInWithUdp(Guest(settings, SocketHandler(settings.web_port)).sessionId);
    host.Send(Match(true));
    // The game is queued after this answer, so that the scripted client becomes the host.
    host.Await(PKT_GAME_MATCHING_START_AK);
    game.SendCommand("go");
    const VerifiedTable<RoomParameters::MatchingComplete::Request> match(
        host.Await(PKT_GAME_MATCHING_COMPLETE_RQ).Table());
    host.Send(Create(match->MatchingAttribute()->MatchingNumber()));
    Await(game, "ready");
    host.Send(Ready());
    host.Await(ERoomCommandStartNotify);
    host.Send(ERoomCommandCompleteLoadingReq);
    Await(game, "state START_COUNT");

    using Relayed = VerifiedTable<TRVNetwork::UDP::SyncData::Response>;
    // The host is peer 0 and the game is peer 1, so this datagram is the game's, passed on by the
    // relay.
    EXPECT_EQ(Relayed(host.NextDatagram().body)->FromPeerId(), 1);
    // Serves as the host's new UDP socket. The relay's answer tells which port it sees for this
    // socket, and that port is then announced over the host's old connection.
    const ScriptedClient moved(settings);
    ScriptedClient::SendBytes(moved.udp, UdpConnectRequest());
    const int port =
        VerifiedTable<TRVNetwork::UDP::Connect::Response>(moved.NextDatagram().body)->Port();
    host.Send({ERoomCommandRelayUdpPacketReq,
               Table([&](auto& b) { return Rooms::UpdateUdp::CreateRequest(b, 0, port); })});
    // The game's datagrams now reach the new socket, so the server has accepted the change.
    EXPECT_EQ(Relayed(moved.NextDatagram().body)->FromPeerId(), 1);

    const std::vector<uint8_t> second{2};
    host.Send({ERoomCommandKickOtherReq,
               Table([&](auto& b) { return Rooms::Kick::CreateRequestDirect(b, &second); })});
    host.Await(ERoomCommandCommandFailed);
    // The game still gets into the race, so the refused request hasn't removed it.
    Await(game, "state ON_GAME");
    game.SendCommand("leave");
    EXPECT_EQ(game.AwaitEnd(), 0);
}

// --- nobody hangs ---

TEST_F(Online, ComputerFinishesForThoseWhoLeave)
{
    LoseFourPlayers([](Game& game) { game.SendCommand("leave"); });
    for (const size_t leaver : {0, 3, 4, 5})
    {
        // Reads until the game has ended, so the log is complete when it is searched.
        m_Games[leaver].AwaitEnd();
        EXPECT_NE(m_Games[leaver].Log().find("Msg_LeaveGameRoomPenalty"), std::string::npos);
    }
}

TEST_F(Online, ComputerFinishesForThoseWhoAreKilled)
{
    LoseFourPlayers([](Game& game) { game.Signal(SIGKILL); });
}

TEST_F(Online, LeavingARaceLowersTheRatingBeforeTheNextOne)
{
    Game& leaver = Start({"--online", "SPEED", "--races", "2"});
    Game& other = Start();
    Queue();
    Await(leaver, "state ON_GAME");
    leaver.SendCommand("leave");
    // Queues for the second race, as the game was started with two.
    Go(leaver);
    // Both accounts are new, so the other player's rating before its first race shows where the
    // leaver began as well.
    const int ratingOfOther = Rating(other).before;
    EXPECT_LT(Rating(leaver).before, ratingOfOther);
}

TEST_F(Online, WhoNeverFinishesIsRetired)
{
    // Limits the wait for the frozen player, which would otherwise take 100 seconds.
    m_Settings.report_seconds = 20;
    StartAll(2);
    Queue();
    const std::vector<int> seats = Seats();
    Await(m_Games[1], "state START_COUNT");
    m_Games[1].Signal(SIGSTOP);
    const Ranking result = Result(m_Games[0]);
    EXPECT_TRUE(HasFinished(RowOf(result, seats[0])));
    // The parentheses keep the macro from splitting the braces at their commas.
    EXPECT_EQ(RowOf(result, seats[1]), (Row{seats[1], "person", "retired"}));
    // The game wakes up after the race has been decided, and must show the same outcome as the
    // other one.
    m_Games[1].Signal(SIGCONT);
    EXPECT_EQ(RowOf(Result(m_Games[1]), seats[1]).time, "retired");
}

TEST_F(Online, PlayerGetsARaceIfTheMatchedHostFreezes)
{
    RaceWithFrozenPlayer(0, "SPEED");
}

TEST_F(Online, HostGetsARaceIfTheMatchedPlayerFreezes)
{
    RaceWithFrozenPlayer(1, "ITEMTEAM");
}

TEST_F(Online, WhoCancelsIsNotMatched)
{
    StartAll(2);
    Queue();
    // Makes sure that the command cancels a place in the queue.
    Await(m_Games[1], "queued");
    m_Games[1].SendCommand("leave");
    EXPECT_EQ(m_Games[1].AwaitEnd(), 0);
    EXPECT_EQ(m_Games[1].All("cancelled").size(), 1u);
    EXPECT_EQ(People(Result(m_Games[0])).size(), 1u);
}

TEST_F(Online, PlayersSeeAPopupIfTheServerIsKilled)
{
    LoseServer(SIGKILL);
}

TEST_F(Online, PlayersSeeAPopupIfTheServerFreezes)
{
    LoseServer(SIGSTOP);
}

TEST_F(Online, SecondSignInAndNoServerEachGiveAPopup)
{
    Game& first = Start();
    Await(first, "waiting");
    // Uses the first game's account while that game is still signed in. Both games must then show
    // a popup, each with a different message.
    Game& second = Start({"--online", "SPEED"}, 0);
    EXPECT_EQ(Await(first, "popup "), "Msg_LoginError_OtherLogin");
    EXPECT_EQ(Await(second, "popup "), "Msg_LoginError_RequestAgain");

    Server().Kill();
    // Server() still returns the killed server, so this game finds nobody at its address.
    Game& late = Start();
    EXPECT_TRUE(Await(late, "popup ").starts_with("Msg_"));
    EXPECT_EQ(late.AwaitEnd(), 1);
}

// The server is frozen, so a game that waited for it would never end.
TEST_F(Online, ProgramEndsInEveryStateWhateverTheServerDoes)
{
    // Longer than the 120 seconds of AwaitEnd, so a game can't pass by giving up on the frozen
    // server. It has to react to the signal.
    m_Settings.lost_seconds = 200;
    // A lone player soon gets a race with computer drivers.
    m_Settings.match_seconds = 1;
    const auto endAt = [this](Game& game, const char* moment)
    {
        Await(game, moment);
        kill(Server().ProcessId(), SIGSTOP);
        game.Signal(SIGTERM);
        EXPECT_EQ(game.AwaitEnd(), 0) << moment;
    };
    for (const char* moment : {"state ON_GAME", "seat", "queued"})
    {
        Game& game = Start();
        Go(game);
        endAt(game, moment);
        // The next game needs a running server to get as far as its own moment.
        kill(Server().ProcessId(), SIGCONT);
    }
    endAt(Start(), "waiting");
    // The server is still frozen from the call above, so this game can't complete its sign-in. The
    // warning shows that the program is running and reads its console.
    Game& gameSigningIn = Start();
    gameSigningIn.SendCommand("hello");    // not a command, so the game logs a warning once it runs
    endAt(gameSigningIn, "warning: \"hello\"");
}

// --- against the clock ---

TEST_F(Online, TimeAttackRecordSurvivesAServerRestart)
{
    const std::string track = std::to_string(ThreeLapTrack);
    Game& game = Start({"--online", "TIMEATTACK", "--track", track});
    EXPECT_EQ(Await(game, "record "), "none");
    Go(game);
    double seconds = 0, laps[3] = {};
    std::string word, best;
    // The line holds the total, a word, three laps and a mark for a new record.
    std::istringstream(Await(game, "run ")) >> seconds >> word >> laps[0] >> laps[1] >> laps[2] >>
        best;
    EXPECT_EQ(best, "best");
    EXPECT_EQ(game.AwaitEnd(), 0);
    EXPECT_TRUE(game.All("gap ").empty()) << "there is no record to compare with";

    // The rival can only see the record if the server has kept it across the restart, so nothing
    // below makes sense if this fails.
    ASSERT_TRUE(Server().Restart());
    // A new account in a new folder, so the record can't come from files of the first game.
    Game& rival = Start({"--online", "TIMEATTACK", "--track", track});
    double record = 0, kept[3] = {};
    std::istringstream(Await(rival, "record ")) >> record >> word >> kept[0] >> kept[1] >> kept[2];
    EXPECT_NEAR(record, seconds, 0.0015);
    EXPECT_NEAR(kept[0] + kept[1] + kept[2], record, 0.0015);
    // Allows half a lap's time: a lap of 20 seconds may be kept as 10 to 30.
    for (int lap = 0; lap < 3; ++lap)
        EXPECT_NEAR(kept[lap], laps[lap], laps[lap] / 2)
            << "the server measures laps by when their messages arrive";
}

TEST_F(Online, SlowerRunIsBehindTheRecordAndChangesNothing)
{
    Game& game =
        Start({"--online", "TIMEATTACK", "--track", std::to_string(OneLapTrack), "--races", "3"});
    Go(game);
    // Also skips the record line from before the first run, so the next one read includes that
    // run.
    Await(game, "run ");
    const std::string record = Await(game, "record ");
    Go(game);
    Await(game, "state ON_GAME");
    game.Signal(SIGSTOP);    // pauses the game, so that this run takes longer than the record
    // The pause alone lasts as long as the whole record, so the run must end up slower. stod reads
    // the first number, the total, and ignores the laps behind it.
    std::this_thread::sleep_for(std::chrono::duration<double>(std::stod(record)));
    game.Signal(SIGCONT);
    // The plus sign is part of the expected text, so a run ahead of the record wouldn't match.
    const double gap = std::stod(Await(game, "gap +"));
    const std::string run = Await(game, "run ");
    EXPECT_NEAR(std::stod(run) - std::stod(record), gap, 0.003);
    EXPECT_FALSE(run.ends_with("best"));
    // Compares the full text, so the laps must be unchanged as well as the total.
    EXPECT_EQ(Await(game, "record "), record);
}

// The game server without sockets, with a clock that the tests advance.
#pragma once

#include "engine/base/Log.h"
#include "server/game/GameServer.h"
#include "server/rules/Secrets.h"
#include "tests/server/Guest.h"
#include "tests/server/Requests.h"

#include <deque>
#include <gtest/gtest.h>

using namespace server;
using enum EPacket;
using enum ERoomCommand;
namespace Rooms = TRVNetwork::Room;
namespace RoomParameters = Rooms::Parameter;

// Lets tests play complete races against a GameServer in memory. A Game stands for one connection:
// the server's packets land in its `inbox`, where TakeMessages returns the new ones as text and
// Last finds the latest table of a kind. GameServerTest passes requests straight to the server,
// and its clock `now` advances only in Wait, tick by tick. Match, Gather, Load, CountDown and Race
// build on each other, and each leaves its new games in `racers`, with the host first.
struct Game final : GameConnection
{
    const std::string& Ip() const override { return udp.ip; }
    const std::string& ServerIp() const override { return serverIp; }
    void Send(const Packet& packet) override
    {
        // The server must not send anything after it has closed a connection.
        EXPECT_TRUE(isOpen);
        (packet.protocol_id == PKT_GAME_PING_RQ ? pings : inbox).push_back(packet);
    }
    // Only marks the connection as closed. The server gets no call back from here.
    void Close() override { isOpen = false; }

    // Returns the messages received since the last call, except pings, as text: "25/4 22" is
    // message 25 with sub-id 4, then message 22.
    std::string TakeMessages()
    {
        std::string text;
        // std::exchange returns the old position and moves it to the end in one step. The packets
        // stay in `inbox`, so Last still finds messages that were already taken.
        for (const Packet& packet :
             std::span(inbox).subspan(std::exchange(readCount, inbox.size())))
            text += (text.empty() ? "" : " ") + std::to_string(int(packet.protocol_id)) +
                    (packet.sub_id > 0 ? "/" + std::to_string(packet.sub_id) : "");
        return text;
    }

    // Returns the table of the latest message that has the ids of `kind`.
    template <class Table> VerifiedTable<Table> Last(const Packet& kind) const
    {
        // Goes backwards from the newest packet. One whose table fails verification is passed over
        // in favour of an older one.
        for (auto packet = inbox.rbegin(); packet != inbox.rend(); ++packet)
            if (packet->protocol_id == kind.protocol_id && packet->sub_id == kind.sub_id)
                if (const VerifiedTable<Table> table{packet->Table()})
                    return table;
        throw std::runtime_error("no valid " + engine::EnumName(kind.protocol_id) + " has arrived");
    }
    int SignInResult() const
    {
        return Last<TRVNetwork::Login::Parameter::Response>(PKT_GAME_LOGIN_AK)->Result();
    }
    bool IsUdpSetUp() const
    {
        return Last<TRVNetwork::UDP::Setup::Response>(PKT_GAME_SETUP_UDP_AK)->IsSuccess();
    }
    auto Match() const
    {
        return Last<RoomParameters::MatchingComplete::Request>(PKT_GAME_MATCHING_COMPLETE_RQ);
    }
    auto Created() const { return Last<RoomParameters::Create::Response>(PKT_GAME_CREATE_GAME_AK); }
    auto JoinReply() const { return Last<RoomParameters::Join::Response>(PKT_GAME_JOIN_GAME_AK); }
    auto List() const { return Last<Rooms::Info::Response>(PKT_GAME_LOBBY_GAMEROOMLIST_NT); }
    // Takes the first room of the latest list, so the game must have received a list with at least
    // one room.
    Packet JoinRequest(uint16_t car = 1) const
    {
        return ask::Join(*List()->RoomInfo()->Get(0), car);
    }

    Address udp;
    std::string serverIp = "127.0.0.1";
    Uuid uuid = 0;
    std::string session;
    bool isOpen = true;
    std::vector<Packet> inbox;
    std::vector<Packet> pings;
    // Number of packets in `inbox` that TakeMessages has already returned.
    size_t readCount = 0;
};

class GameServerTest : public testing::Test
{
protected:
    static constexpr double SecondsToFinish = 57;    // the server may reject earlier finishes

    GameServerTest()
    {
        // SQLite then doesn't wait for the disk, which is fine for a database that serves a single
        // test.
        store.database.Run("PRAGMA synchronous = OFF");
        // These games never answer pings, and Race alone lets about 70 seconds pass: 10 for the
        // match, 3 for the countdown and 57 until the finish.
        settings.silence_seconds = 1000;
    }

    Game& Connect(const std::string& ip = "127.0.0.1")
    {
        Game& game = games.emplace_back();
        // The size already includes the new game, so the ports begin at 20001 and no two games
        // share one.
        game.udp = {ip, uint16_t(20000 + games.size())};
        // A new secret gives each game an account of its own. All fields are set before OnOpened,
        // since the server gets a reference to this object.
        const ValueAccount account =
            Accounts(store).SignIn(NewSecret(), "Nick" + std::to_string(games.size()));
        game.uuid = Accounts(store).FindBySession(account.session_id)->uuid;
        game.session = account.session_id;
        server.OnOpened(game);
        return game;
    }
    Game& SignIn(const std::string& ip = "127.0.0.1")
    {
        Game& game = Connect(ip);
        Ask(game, ask::SignIn(settings, game.session));
        return game;
    }
    Game& SignInWithUdp()
    {
        Game& game = SignIn();
        server.OnDatagram(game.udp, ask::UdpConnectRequest());
        Ask(game, ask::SetUpUdp(game.udp.ip, game.udp.port));
        return game;
    }

    // Sends a request, and returns the messages that the game then receives, as `TakeMessages`
    // does.
    std::string Ask(Game& game, const Packet& request)
    {
        // Drops what came earlier, so the returned text has only messages caused by this request.
        game.TakeMessages();
        server.OnPacket(game, request);
        return game.TakeMessages();
    }
    void Wait(double seconds)
    {
        // The time is rounded to whole ticks. The clock moves before each tick, so the server sees
        // the new time in it.
        for (auto ticks = std::lround(seconds * 1000 / GameServer::TickLength.count()); ticks > 0;
             --ticks)
        {
            now += GameServer::TickLength;
            server.Tick();
        }
    }
    // Expects exactly these messages after this many seconds, and none earlier.
    void ExpectAfter(double seconds, Game& game, const std::string& messages)
    {
        game.TakeMessages();
        // The messages must fall into the last 0.1 seconds: for 3 seconds, nothing may arrive
        // during the first 2.9.
        Wait(seconds - 0.1);
        EXPECT_EQ(game.TakeMessages(), "") << "the message came too early";
        Wait(0.1);
        EXPECT_EQ(game.TakeMessages(), messages);
    }
    void DiscardMessages()
    {
        for (Game& game : games)
            game.TakeMessages();
    }

    // Each of these functions signs in new games, and takes them one phase further than the
    // function above it. `racers` then contains these games.
    void Match(int people, bool isSpeedMode = true)
    {
        racers.clear();
        for (int i = 0; i < people; ++i)
            Ask(*racers.emplace_back(&SignInWithUdp()), ask::Match(isSpeedMode));
        // Six players fill a room and are matched almost at once; fewer have to wait until the
        // server stops looking for more.
        Wait(people == 6 ? 0.025 : 10);
        Ask(*racers[0], ask::Create(racers[0]->Match()->MatchingAttribute()->MatchingNumber()));
    }
    void Gather(int people, bool isSpeedMode = true)
    {
        Match(people, isSpeedMode);
        // The others join in the order of `racers`, which fixes their seats: the second racer gets
        // seat 2, and so on.
        for (Game* game : std::span(racers).subspan(1))
            Ask(*game, game->JoinRequest());
        DiscardMessages();
    }
    void Load(int people, bool isSpeedMode = true)
    {
        Gather(people, isSpeedMode);
        for (Game* game : racers)
            Ask(*game, ask::Ready());
        Ask(*racers[0], ERoomCommandStartReq);
        DiscardMessages();
    }
    void CountDown(int people, bool isSpeedMode = true)
    {
        Load(people, isSpeedMode);
        for (Game* game : racers)
            Ask(*game, ERoomCommandCompleteLoadingReq);
        Wait(0.025);
        DiscardMessages();
    }
    void Race(int people, bool isSpeedMode = true)
    {
        CountDown(people, isSpeedMode);
        Wait(3);
        Ask(*racers[0], ERoomCommandStartPlayingReq);
        // Stops just when finish times are accepted, so that a test can send its goals next.
        Wait(SecondsToFinish);
        DiscardMessages();
    }

    // The result from first to last, such as "1:60000* 3:- ": each player's seat and time ("-" if
    // none), with "*" after winners.
    std::string Result(const Game& game) const
    {
        std::string text;
        int rank = 0;
        const auto result =
            game.Last<Rooms::Result::Server::Response>(ERoomCommandGameShowingResultNotify);
        for (const auto* entry : *result->Arguments())
        {
            // The ranking counts from 0 and must match the order of the list, so the text can
            // leave it out.
            EXPECT_EQ(entry->Ranking(), rank++);
            // Each entry ends with a space, the last one too, so a comparison with the whole text
            // needs it.
            text += std::to_string(entry->IndexAtRoom()) + ":" +
                    (entry->FinishTheCourse() ? std::to_string(entry->LapTime()) : "-") +
                    (entry->IsWinner() ? "* " : " ");
        }
        return text;
    }
    // Measured against the rating that a new account starts with, so it is negative after a loss.
    int32_t RatingGain(const Game& game, League league = League::Speed)
    {
        return Leagues(store).Rating(game.uuid, league) - store.tables.gifts.rating;
    }

    // Declared first, so it also captures what is logged while the members below are built.
    engine::LogCapture log;
    game::ServerSettings settings = game::ServerSettings::Read().value();
    const std::filesystem::path folder = NewFolder();
    Store store{folder};
    Instant now{std::chrono::hours(1)};
    std::string edition = "first";    // version of the packages
    // A deque, because `racers` and the server keep referring to games while new ones are added.
    std::deque<Game> games;
    std::vector<Game*> racers;
    // Declared last, so it is destroyed first, while the games and the store it uses still exist.
    // It reads the time and the edition through functions and thus sees each change.
    GameServer server{{store, settings, [this] { return now; }, [this] { return edition; }}};
};

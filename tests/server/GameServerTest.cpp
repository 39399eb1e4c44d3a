// The game server without sockets, by a clock that the tests turn.
#include "server/game/GameServer.h"

#include "engine/base/Log.h"
#include "game/wire/schema/TimeAttack.h"
#include "server/rules/Secrets.h"
#include "server/rules/TimeAttack.h"
#include "tests/game/wire/Mutations.h"
#include "tests/server/Guest.h"
#include "tests/server/Requests.h"

#include <deque>
#include <gtest/gtest.h>
#include <set>

using namespace server;
using enum EPacket;
using enum ERoomCommand;
using enum ETimeAttackModeCommand;
namespace Rooms = TRVNetwork::Room;
namespace Ways = Rooms::Parameter;
namespace Trial = TRVNetwork::TimeAttackMode;

namespace
{
struct Game final : Line
{
    const std::string& Ip() const override { return udp.ip; }
    const std::string& ServerIp() const override { return serverIp; }
    void Send(const Packet& packet) override
    {
        EXPECT_TRUE(isOpen);
        (packet.protocol_id == PKT_GAME_PING_RQ ? pings : inbox).push_back(packet);
    }
    void Close() override { isOpen = false; }

    // What has come since the last call, but for pings: "25/4 22".
    std::string News()
    {
        std::string text;
        for (const Packet& packet : std::span(inbox).subspan(std::exchange(told, inbox.size())))
            text += (text.empty() ? "" : " ") + std::to_string(int(packet.protocol_id)) +
                    (packet.sub_id > 0 ? "/" + std::to_string(packet.sub_id) : "");
        return text;
    }

    // The table of the latest message of that kind.
    template <class Table> Verified<Table> Last(const Packet& kind) const
    {
        for (auto packet = inbox.rbegin(); packet != inbox.rend(); ++packet)
            if (packet->protocol_id == kind.protocol_id && packet->sub_id == kind.sub_id)
                if (const Verified<Table> table{packet->Table()})
                    return table;
        throw std::runtime_error("no sound " + engine::EnumName(kind.protocol_id) + " has come");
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
        return Last<Ways::MatchingComplete::Request>(PKT_GAME_MATCHING_COMPLETE_RQ);
    }
    auto Created() const { return Last<Ways::Create::Response>(PKT_GAME_CREATE_GAME_AK); }
    auto Joined() const { return Last<Ways::Join::Response>(PKT_GAME_JOIN_GAME_AK); }
    auto List() const { return Last<Rooms::Info::Response>(PKT_GAME_LOBBY_GAMEROOMLIST_NT); }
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
    size_t told = 0;
};

class GameServerTest : public testing::Test
{
protected:
    GameServerTest()
    {
        store.database.Run("PRAGMA synchronous = OFF");
        settings.silence_seconds = 1000;
    }

    Game& Connect(const std::string& ip = "127.0.0.1")
    {
        Game& game = games.emplace_back();
        game.udp = {ip, uint16_t(20000 + games.size())};
        const ValueAccount account =
            Accounts(store).SignIn(NewSecret(), "Nick" + std::to_string(games.size()));
        game.uuid = Accounts(store).WhoseSession(account.session_id)->uuid;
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
    Game& Arrive()
    {
        Game& game = SignIn();
        server.OnDatagram(game.udp, ask::OwnAddress());
        Ask(game, ask::SetUpUdp(game.udp.ip, game.udp.port));
        return game;
    }

    // What he gets for it.
    std::string Ask(Game& game, const Packet& request)
    {
        game.News();
        server.OnPacket(game, request);
        return game.News();
    }
    void Wait(double seconds)
    {
        for (auto ticks = std::lround(seconds * 1000 / GameServer::TickLength.count()); ticks > 0;
             --ticks)
        {
            now += GameServer::TickLength;
            server.Tick();
        }
    }
    // That news comes to him after that time, and none before.
    void ExpectAfter(double seconds, Game& game, const std::string& news)
    {
        game.News();
        Wait(seconds - 0.1);
        EXPECT_EQ(game.News(), "") << "too early";
        Wait(0.1);
        EXPECT_EQ(game.News(), news);
    }
    void ForgetNews()
    {
        for (Game& game : games)
            game.News();
    }

    // Each takes the next `people` games one step further; `p` holds them.
    void Match(int people, bool isSpeed = true)
    {
        p.clear();
        for (int i = 0; i < people; ++i)
            Ask(*p.emplace_back(&Arrive()), ask::Match(isSpeed));
        Wait(people == 6 ? 0.025 : 10);
        Ask(*p[0], ask::Create(p[0]->Match()->MatchingAttribute()->MatchingNumber()));
    }
    void Gather(int people, bool isSpeed = true)
    {
        Match(people, isSpeed);
        for (Game* game : std::span(p).subspan(1))
            Ask(*game, game->JoinRequest());
        ForgetNews();
    }
    void Load(int people, bool isSpeed = true)
    {
        Gather(people, isSpeed);
        for (Game* game : p)
            Ask(*game, ask::Ready());
        Ask(*p[0], ERoomCommandStartReq);
        ForgetNews();
    }
    void CountDown(int people, bool isSpeed = true)
    {
        Load(people, isSpeed);
        for (Game* game : p)
            Ask(*game, ERoomCommandCompleteLoadingReq);
        Wait(0.025);
        ForgetNews();
    }
    void Race(int people, bool isSpeed = true)
    {
        CountDown(people, isSpeed);
        Ask(*p[0], ERoomCommandStartPlayingReq);
        ForgetNews();
    }

    // "place:time" in the order of the result; "-" for no time, "*" for a winner.
    std::string Result(const Game& game) const
    {
        std::string text;
        int rank = 0;
        const auto result =
            game.Last<Rooms::Result::Server::Response>(ERoomCommandGameShowingResultNotify);
        for (const auto* entry : *result->Arguments())
        {
            EXPECT_EQ(entry->Ranking(), rank++);
            text += std::to_string(entry->IndexAtRoom()) + ":" +
                    (entry->FinishTheCourse() ? std::to_string(entry->LapTime()) : "-") +
                    (entry->IsWinner() ? "* " : " ");
        }
        return text;
    }
    int32_t Gain(const Game& game, League league = League::Speed)
    {
        return Leagues(store).Rating(game.uuid, league) - store.tables.gifts.rating;
    }

    engine::LogCapture log;
    game::ServerSettings settings = game::ServerSettings::Read().value();
    Store store{NewFolder()};
    Instant now{std::chrono::hours(1)};
    std::deque<Game> games;
    std::vector<Game*> p;
    GameServer server{{store, settings, [this] { return now; }}};
};
}    // namespace

TEST_F(GameServerTest, SignsInOnlyALiveSessionWithTheRightKeys)
{
    Game& game = Connect();
    game::ServerSettings wrongKey = settings, wrongGame = settings;
    wrongKey.publisher_private_key[0] ^= 1;
    wrongGame.client_game_id[0] ^= 1;
    for (const Packet& request :
         {ask::SignIn(settings, std::string(32, 'a')), ask::SignIn(settings, ""),
          ask::SignIn(wrongKey, game.session), ask::SignIn(wrongGame, game.session),
          Packet(PKT_GAME_LOGIN_RQ, Bytes(9, 0xFF))})
    {
        EXPECT_EQ(Ask(game, request), "2");
        EXPECT_EQ(game.SignInResult(), 10);
    }

    Ask(game, ask::SignIn(settings, game.session));
    const auto answer = game.Last<TRVNetwork::Login::Parameter::Response>(PKT_GAME_LOGIN_AK);
    EXPECT_EQ(answer->Result(), 0);
    EXPECT_EQ(answer->Account()->Uuid(), uint64_t(game.uuid));
    EXPECT_EQ(TextOf(answer->ServerTime()).size(), std::string("2020-05-04 13:30:00").size());

    Ask(game, ask::SignIn(settings, Connect().session));
    EXPECT_NE(game.SignInResult(), 0) << "a connection stays with its account";
    EXPECT_FALSE(log.Has(game.session));
}

TEST_F(GameServerTest, ASecondSignInWinsOnlyIfItInsists)
{
    Gather(2);
    Game& second = Connect();
    Ask(second, ask::SignIn(settings, p[1]->session));
    EXPECT_EQ(second.SignInResult(), 3);
    EXPECT_TRUE(p[1]->isOpen);

    Ask(second, ask::SignIn(settings, p[1]->session, 1));
    EXPECT_EQ(second.SignInResult(), 0);
    EXPECT_EQ(p[1]->News(), "40");
    EXPECT_FALSE(p[1]->isOpen);
    EXPECT_EQ(p[0]->News(), "22");
}

TEST_F(GameServerTest, ClosesWhatIsForwardSilentOrTooMuch)
{
    settings.silence_seconds = 60;
    settings.max_user = 4;
    Game &forward = Connect(), &mute = Connect(), &silent = SignIn(), &lively = SignIn(),
         &surplus = Connect();
    EXPECT_EQ(surplus.News(), "4");
    EXPECT_FALSE(surplus.isOpen);
    EXPECT_EQ(Ask(forward, ask::Match(true)), "");
    EXPECT_FALSE(forward.isOpen);

    Wait(5.25);
    ASSERT_EQ(lively.pings.size(), 1u);
    const uint64_t sent =
        Verified<TRVNetwork::Ping::Response>(lively.pings[0].Table())->ServerTime();
    Ask(lively, {PKT_GAME_PING_AK,
                 ask::Table([&](auto& b) { return TRVNetwork::Ping::CreateRequest(b, sent); })});
    Wait(4.7);
    EXPECT_TRUE(mute.isOpen);
    Wait(0.05);
    EXPECT_FALSE(mute.isOpen);
    EXPECT_EQ(Verified<TRVNetwork::Ping::Response>(lively.pings.at(1).Table())->Value(), 250);

    Wait(49.9);
    EXPECT_TRUE(silent.isOpen);
    Wait(0.1);
    EXPECT_FALSE(silent.isOpen);
    EXPECT_TRUE(lively.isOpen);
    Ask(lively, PKT_GAME_LOGOUT_RQ);
    EXPECT_FALSE(lively.isOpen);
}

TEST_F(GameServerTest, AUdpAddressMustBeSeenHisOwnAndFree)
{
    Game &owner = Arrive(), &game = SignIn(), &elsewhere = SignIn("127.0.0.2");
    EXPECT_TRUE(owner.IsUdpSetUp());
    const std::optional<Letter> answer = server.OnDatagram(elsewhere.udp, ask::OwnAddress());
    std::string failure;
    const Verified<TRVNetwork::UDP::Connect::Response> seen(
        Datagram::Read(answer.value().bytes, Sender::Server, failure).value().body);
    EXPECT_EQ(answer->to, elsewhere.udp);
    EXPECT_EQ((Address{seen->Ip()->str(), uint16_t(seen->Port())}), elsewhere.udp);

    const auto isTaken = [&](const std::string& ip, int port)
    {
        EXPECT_EQ(Ask(game, ask::SetUpUdp(ip, port)), "8");
        return game.IsUdpSetUp();
    };
    EXPECT_FALSE(isTaken(game.udp.ip, game.udp.port));
    EXPECT_FALSE(isTaken(elsewhere.udp.ip, elsewhere.udp.port));
    EXPECT_FALSE(isTaken(owner.udp.ip, owner.udp.port));
    server.OnDatagram(game.udp, ask::OwnAddress());
    EXPECT_FALSE(isTaken(game.udp.ip, game.udp.port + 65536));
    EXPECT_TRUE(isTaken(game.udp.ip, game.udp.port));
    EXPECT_TRUE(isTaken(game.udp.ip, game.udp.port));
    server.OnLost(owner);
    EXPECT_TRUE(isTaken(owner.udp.ip, owner.udp.port));

    EXPECT_EQ(
        server.OnDatagram(game.udp, *Datagram{EUDPPacket::PKTUDP_PING_RQ}.Write(Sender::Client))
            .value()
            .bytes,
        (Bytes{8, 0, 0, 0, 0, 0, 2, 0}));
}

TEST_F(GameServerTest, MatchesSixAtOnceAndFewerAfterTenSeconds)
{
    Game &unreachable = SignIn(), &undecided = Arrive(), &items = Arrive();
    EXPECT_EQ(Ask(unreachable, ask::Match(true)), "60");
    Ask(undecided, ask::Match(true));
    EXPECT_EQ(Ask(undecided, PKT_GAME_MATCHING_CANCEL_RQ), "63");
    EXPECT_EQ(Ask(undecided, PKT_GAME_MATCHING_CANCEL_RQ), "63");
    for (int i = 0; i < 7; ++i)
        Ask(*p.emplace_back(&Arrive()), ask::Match(true));
    Ask(items, ask::Match(false));

    ExpectAfter(10, items, "61");
    EXPECT_EQ(unreachable.News() + undecided.News(), "");
    std::set<uint16_t> numbers;
    for (const auto& [game, bots] : {std::pair(p[0], 0), {p[5], 0}, {p[6], 5}, {&items, 5}})
    {
        const auto match = game->Match();
        EXPECT_EQ(match->MatchingResult(), 1);
        EXPECT_EQ(TextOf(match->GameServerId()), settings.server_id);
        EXPECT_EQ(match->MatchingAttribute()->BotCount(), bots);
        numbers.insert(match->MatchingAttribute()->MatchingNumber());
        std::vector<uint64_t> hosts;
        for (const auto* member : *match->RoomCreateInfo()->Members())
            if (member->IsHost())
                hosts.push_back(member->Uuid());
        EXPECT_EQ(hosts, std::vector{uint64_t(bots ? game->uuid : p[0]->uuid)});
    }
    EXPECT_EQ(numbers.size(), 3u);

    // Their host has never come: four empty lists end the match for the games, and here.
    EXPECT_EQ(p[1]->News(), "61 9 9 9 9");
    EXPECT_EQ(p[1]->List()->RoomInfo()->size(), 0u);
    Ask(*p[0], ask::Create(p[0]->Match()->MatchingAttribute()->MatchingNumber()));
    EXPECT_EQ(p[0]->Created()->Result(), 6);

    ExpectAfter(5, unreachable, "61");
    EXPECT_EQ(unreachable.Match()->MatchingResult(), 3);
    Wait(20);
    EXPECT_EQ(unreachable.News(), "");
}

TEST_F(GameServerTest, TheRoomHasItsMatchsModeAndATrackOfTheHostsClass)
{
    Game& host = Arrive();
    const S_LEAGUE& league = store.tables.leagues.at(4);
    store.database.Run("UPDATE ratings SET rating = ? WHERE league = ?", league.rating_offset,
                       League::Items);
    std::set<uint64_t> numbers;
    for (int round = 0; round < 5; ++round)
    {
        Ask(host, ask::Match(false));    // it takes him out of his last room
        EXPECT_EQ(server.RoomCount(), 0u);
        Wait(10);
        EXPECT_EQ(Ask(host, ask::Create(host.Match()->MatchingAttribute()->MatchingNumber(), 7)),
                  "16");
        const auto answer = host.Created();
        ASSERT_EQ(answer->Result(), 1);
        const S_MAP* const track = Find(store.tables.maps, answer->RoomInfo()->MapId());
        ASSERT_TRUE(track);
        EXPECT_EQ(std::pair(track->mode, track->fle_index), std::pair(2, league.class_));
        const auto* const user = answer->RoomInfo()->Members()->Get(0);
        EXPECT_TRUE(user->IsHost() && user->IndexAtRoom() == 1 && user->Equip()->Car() == 7);
        numbers.insert(answer->RoomInfo()->IdentifyingNumber());
    }
    EXPECT_EQ(numbers.size(), 5u);
    Ask(host, ask::Create(0));
    EXPECT_EQ(host.Created()->Result(), 5);
}

TEST_F(GameServerTest, AMatchedRoomTakesOnlyItsMembersAndNotForLong)
{
    Match(5);
    EXPECT_EQ(p[1]->News(), "61 9");
    Game& stranger = Arrive();
    Ask(stranger, p[1]->JoinRequest());
    EXPECT_EQ(stranger.Joined()->Result(), 7);
    Ask(stranger, ask::QuickJoin());
    EXPECT_EQ(stranger.Last<Ways::QuickJoin::Response>(PKT_GAME_QUICK_JOIN_AK)->Result(), 6);

    EXPECT_EQ(Ask(*p[3], p[3]->JoinRequest(4)), "18");
    EXPECT_EQ(p[0]->News(), "19");
    const auto entry = p[0]->Last<Rooms::NotifyEnter::Response>(PKT_GAME_JOIN_GAME_NT);
    const auto* const member = entry->Member();
    EXPECT_EQ(std::tuple(int(member->IndexAtRoom()), Uuid(member->Uuid()),
                         TextOf(member->NickName()), TextOf(member->ClientUdpIp()),
                         member->ClientUdpPort(), int(member->Equip()->Car())),
              std::tuple(2, p[3]->uuid, "Nick4", "127.0.0.1", int(p[3]->udp.port), 4));

    // Who left keeps his place, and can't have another.
    EXPECT_EQ(Ask(*p[3], PKT_GAME_LEAVE_GAME_RQ), "21");
    Ask(*p[3], p[3]->JoinRequest());
    EXPECT_EQ(p[3]->Joined()->Result(), 7);
    Ask(*p[0], ask::Ready());
    EXPECT_EQ(Ask(*p[0], ERoomCommandStartReq), "25/19") << "members may still come";
    EXPECT_EQ(Ask(*p[1], p[1]->JoinRequest()), "18 25/4 22");
    EXPECT_EQ(p[1]->Joined()->RoomInfo()->Members()->Get(2)->Uuid(), uint64_t(p[1]->uuid));
    EXPECT_EQ(p[1]->Last<Rooms::NotifyLeave::Response>(PKT_GAME_LEAVE_GAME_NT)->IndexAtRoom(), 2);

    ForgetNews();
    Wait(5);
    EXPECT_EQ(p[2]->News(), "9 9");
    EXPECT_EQ(p[1]->News(), "");
    Ask(*p[2], p[2]->JoinRequest());
    EXPECT_EQ(p[2]->Joined()->Result(), 7);
}

TEST_F(GameServerTest, QuickJoinFillsAnOpenRoomOfItsMode)
{
    const auto quickJoin = [&](Game& game, bool isSpeed = true)
    {
        EXPECT_EQ(Ask(game, ask::QuickJoin(isSpeed)), "14");
        return game.Last<Ways::QuickJoin::Response>(PKT_GAME_QUICK_JOIN_AK);
    };
    Ask(Arrive(), ask::Create(0));
    EXPECT_EQ(quickJoin(Arrive(), false)->Result(), 6);
    EXPECT_EQ(quickJoin(SignIn())->Result(), 3);
    for (size_t people = 2; people <= 6; ++people)
        EXPECT_EQ(quickJoin(Arrive())->RoomInfo()->Members()->size(), people);
    EXPECT_EQ(quickJoin(games.back())->Result(), 5);
    EXPECT_EQ(quickJoin(Arrive())->Result(), 6);
}

TEST_F(GameServerTest, EachStepToTheStartComesByItselfInTheEnd)
{
    Gather(3);
    const Packet change(ERoomCommandChangedCarReq,
                        ask::Table(
                            [](auto& b)
                            {
                                return Rooms::Change::Cars::CreateRequest(
                                    b, Rooms::Change::Cars::CreateEquipment(b, 5, 6, 7, 1, 8));
                            }));
    EXPECT_EQ(Ask(*p[1], change), "25/2");
    const auto changed = p[2]->Last<Rooms::Change::Cars::Response>(ERoomCommandChangedCarNotify);
    EXPECT_TRUE(changed->IndexAtRoom() == 2 && changed->Equip()->Car() == 5 &&
                changed->Equip()->Character() == 8);
    EXPECT_EQ(Ask(*p[0], ask::Ready()), "25/4");
    EXPECT_EQ(Ask(*p[0], ERoomCommandStartReq), "25/19");
    ExpectAfter(30, *p[2], "25/9");
    EXPECT_EQ(Ask(*p[1], change), "25/19");

    EXPECT_EQ(Ask(*p[1], ERoomCommandCompleteLoadingReq), "25/11");
    Ask(*p[2], ERoomCommandCompleteLoadingReq);
    ExpectAfter(30, *p[2], "22 25/5 25/12");
    EXPECT_EQ(Ask(*p[0], ERoomCommandCompleteLoadingReq), "25/7 21");
    EXPECT_EQ(p[0]->Last<Rooms::Kick::Response>(ERoomCommandKickNotify)->IndexAtRoom(), 1);

    EXPECT_EQ(Ask(*p[2], ERoomCommandStartPlayingReq), "25/19");
    ExpectAfter(6, *p[2], "25/14");
    EXPECT_EQ(Ask(*p[1], ERoomCommandStartPlayingReq), "25/19");
}

TEST_F(GameServerTest, PlayersWhoKeepUpWaitForNobody)
{
    Gather(3);
    Ask(*p[0], ask::Ready());
    Ask(*p[1], ask::Ready());
    Wait(7);
    Ask(*p[2], ask::Ready());
    EXPECT_EQ(Ask(*p[1], ERoomCommandStartReq), "25/19");
    ExpectAfter(5, *p[2], "25/9");

    Ask(*p[0], ERoomCommandCompleteLoadingReq);
    Ask(*p[1], ERoomCommandCompleteLoadingReq);
    server.OnLost(*p[2]);
    Wait(0.025);
    EXPECT_EQ(p[1]->News(), "22 25/12");

    // The host goes in the countdown.
    server.OnLost(*p[0]);
    EXPECT_EQ(p[1]->News(), "22 25/5");
    EXPECT_EQ(
        p[1]->Last<Rooms::Change::Host::Response>(ERoomCommandChangeHostNotify)->IndexAtRoom(), 2);
    EXPECT_EQ(Ask(*p[1], ERoomCommandStartPlayingReq), "25/14");
}

TEST_F(GameServerTest, ItemsGoToTheOthersUnderTheSendersOwnSeat)
{
    const Packet holds(ERoomCommandSkillItemGetReq,
                       ask::Table(
                           [](auto& b)
                           {
                               const std::vector<int16_t> items{5, 9};
                               return Rooms::SkillItemGet::CreateRequestDirect(b, 0, &items);
                           }));
    EXPECT_EQ(Ask(Arrive(), holds), "") << "single play";
    Gather(2);
    EXPECT_EQ(Ask(*p[1], holds), "");
    EXPECT_EQ(p[0]->News(), "");

    Race(3, false);
    EXPECT_EQ(Ask(*p[2], holds), "");
    EXPECT_EQ(Ask(*p[2], ask::UseItem({1, 0, 31}, {70, 40}, {255, 0})), "");
    EXPECT_EQ(p[1]->News(), "25/25 25/23");
    const auto held = p[0]->Last<Rooms::SkillItemGet::Response>(ERoomCommandSkillItemGetNotify);
    EXPECT_EQ(held->IndexAtRoom(), 2);
    EXPECT_EQ(NumbersOf(held->SkillIndex()), (std::vector<int16_t>{5, 9}));
    const auto use = p[0]->Last<Rooms::Skill::Response>(ERoomCommandSkillNotify);
    EXPECT_TRUE(use->IsTarget() && use->FromSlot() == 3);
    EXPECT_EQ(NumbersOf(use->SkillIndex()), (std::vector<int16_t>{1, 0, 31}));
    EXPECT_EQ(NumbersOf(use->Rate()), (Bytes{70, 40}));
    EXPECT_EQ(NumbersOf(use->IndexAtRoom()), (Bytes{255, 0}));

    EXPECT_EQ(Ask(*p[2], ask::UseItem(std::vector<int16_t>(50'000))), "25/19");
    EXPECT_EQ(p[1]->News(), "");
}

TEST_F(GameServerTest, TheRelayTrustsOnlyWhatItKnows)
{
    Race(2);
    const Address otherRoom = p[1]->udp;
    Race(4);
    server.OnLost(*p[3]);
    const std::pair<Address, Bytes> dropped[] = {
        {{"127.0.0.1", 9}, ask::State(1, 1, 0)}, {Arrive().udp, ask::State(1, 1, 0)},
        {p[3]->udp, ask::State(3, 3, 0)},        {p[1]->udp, ask::State(2, 2, 0)},
        {p[1]->udp, ask::State(1, 2, 0)},        {p[1]->udp, ask::State(2, 1, 0)},
        {p[1]->udp, ask::State(1, 1, 3)},        {p[1]->udp, ask::State(1, 1, 200)},
        {otherRoom, ask::State(1, 1, 2)}};
    for (const auto& [from, bytes] : dropped)
        EXPECT_FALSE(server.OnDatagram(from, bytes));

    p[2]->serverIp = "127.0.1.1";
    const Letter letter = server.OnDatagram(p[1]->udp, ask::State(1, 1, 2, 77)).value();
    EXPECT_EQ(letter.fromIp, "127.0.1.1");
    EXPECT_EQ(letter.to, p[2]->udp);
    std::string failure;
    const Verified<TRVNetwork::UDP::SyncData::Response> notice(
        Datagram::Read(letter.bytes, Sender::Server, failure).value().body);
    EXPECT_EQ(notice->ErrorCode(), 0);
    const auto& car = *notice->SyncData();
    EXPECT_EQ((std::vector<double>{
                  double(car.PCount()), double(car.PSlot()), car.PTime(), car.PPositionX(),
                  car.PPositionZ(), car.PRotationW(), car.PVelocityY(), car.PAngularVelZ(),
                  double(car.PAnimCharacterID()), car.PCurrentDistance(),
                  double(car.MDriftDashBoostLevel()), double(car.MOnParaglidingState())}),
              (std::vector<double>{77, 1, 2, 3, 5, 9, 11, 15, 17, 19, 22, 26}));

    // A new port is told to the others, and the relay follows.
    const Address moved{"127.0.0.1", 30000};
    server.OnDatagram(moved, ask::OwnAddress());
    EXPECT_EQ(Ask(*p[2], {ERoomCommandRelayUdpPacketReq,
                          ask::Table([](auto& b)
                                     { return Rooms::UpdateUdp::CreateRequest(b, 0, 30000); })}),
              "");
    const auto change = p[0]->Last<Rooms::UpdateUdp::Response>(ERoomCommandRelayUdpPacketNotify);
    EXPECT_TRUE(change->IndexAtRoom() == 2 && change->Port() == 30000);
    EXPECT_EQ(server.OnDatagram(p[1]->udp, ask::State(1, 1, 2)).value().to, moved);
}

TEST_F(GameServerTest, SixPeopleAreRankedByTimeAndRatedOnce)
{
    Race(6, false);
    const auto goal = [&]
    { return p[0]->Last<Rooms::Result::Client::Response>(ERoomCommandGoalInNotify); };
    EXPECT_EQ(Ask(*p[2], ask::Goal(61'000)), "25/15");
    EXPECT_TRUE(goal()->IsFirstUser() && goal()->IndexAtRoom() == 3 && goal()->LapTime() == 61'000);
    EXPECT_EQ(Ask(*p[2], ask::Goal(1)), "");
    Ask(*p[1], ask::Goal(60'900));
    EXPECT_FALSE(goal()->IsFirstUser());
    Ask(*p[0], ask::Goal(NoLapTime));
    Ask(*p[3], ask::Goal(65'000));
    Ask(*p[4], ask::Goal(63'000));

    ExpectAfter(13, *p[5], "25/17 25/26");    // he has never reported
    EXPECT_EQ(Result(*p[5]), "2:60900* 3:61000 5:63000 4:65000* 1:- 6:-* ");
    EXPECT_GT(Gain(*p[1], League::Items), 0);
    EXPECT_LT(Gain(*p[0], League::Items), 0);
    EXPECT_EQ(Gain(*p[1], League::Speed), 0);
    const auto ratings =
        p[5]->Last<Rooms::Result::League::Response>(ERoomCommandGameLeagueInfoNotify);
    EXPECT_EQ(ratings->Arguments()->Get(0)->Uuid(), uint64_t(p[1]->uuid));
    EXPECT_EQ(ratings->Arguments()->Get(0)->LeagueItem()->Rating(),
              Leagues(store).Rating(p[1]->uuid, League::Items));

    const int32_t gain = Gain(*p[1], League::Items);
    EXPECT_EQ(Ask(*p[0], PKT_GAME_LEAVE_GAME_RQ), "21");
    ExpectAfter(7, *p[5], "25/18");
    for (Game* game : p)
        EXPECT_EQ(Ask(*game, PKT_GAME_LEAVE_GAME_RQ), "21");
    EXPECT_EQ(server.RoomCount(), 0u);
    EXPECT_EQ(Gain(*p[1], League::Items), gain);
}

TEST_F(GameServerTest, AComputerDriversGoalOnlyStartsTheRetireCount)
{
    Race(2);
    EXPECT_EQ(Ask(*p[1], ask::Goal(58'000, true)), "25/15");
    const auto goal = p[0]->Last<Rooms::Result::Client::Response>(ERoomCommandGoalInNotify);
    EXPECT_TRUE(goal->IsFirstUser() && goal->IndexAtRoom() == 0);
    EXPECT_EQ(Ask(*p[0], ask::Goal(59'000, true)), "");
    Ask(*p[0], ask::Goal(62'000));
    Ask(*p[1], ask::Goal(61'000));
    ExpectAfter(10, *p[0], "25/17 25/26");
    EXPECT_EQ(Result(*p[0]), "2:61000 1:62000 ");

    // The games report what they have seen, under the room's number.
    EXPECT_EQ(Gain(*p[1]), 0);
    Leagues(store).Report(p[1]->uuid, p[0]->Created()->RoomInfo()->IdentifyingNumber(),
                          {{.rank = 0, .uuid = uint64_t(p[1]->uuid)},
                           {.index = 1, .rank = 1, .uuid = uint64_t(p[0]->uuid)}});
    EXPECT_GT(Gain(*p[1]), 0);
}

TEST_F(GameServerTest, LeaversAreBookedAsRetiredOnceTheRaceHasBegun)
{
    Gather(1);
    server.OnLost(*p[0]);
    EXPECT_EQ(Leagues(store).Profile(p[0]->uuid)[0].play_count, 0);

    Race(1);
    server.OnLost(*p[0]);
    EXPECT_LT(Gain(*p[0]), 0);
    EXPECT_EQ(server.RoomCount(), 0u);

    Race(3);
    const Packet kick(ERoomCommandKickOtherReq,
                      ask::Table(
                          [](auto& b)
                          {
                              const Bytes places{0, 3, 1, 9};
                              return Rooms::Kick::CreateRequestDirect(b, &places);
                          }));
    EXPECT_EQ(Ask(*p[1], kick), "25/19");
    EXPECT_EQ(Ask(*p[0], kick), "25/7 22");
    EXPECT_EQ(p[2]->News(), "25/7 21");
    Ask(*p[0], ask::Goal(60'000));
    Ask(*p[1], ask::Goal(NoLapTime));
    ExpectAfter(10, *p[0], "25/17 25/26");
    EXPECT_EQ(Result(*p[0]), "1:60000* 2:- 3:- ");
    EXPECT_EQ(Leagues(store).Profile(p[2]->uuid)[0].retired_count, 1);
    EXPECT_LT(Gain(*p[2]), 0);
}

TEST_F(GameServerTest, ATimeAttackTakesItsLapsFromTheirArrival)
{
    const auto track = uint16_t(std::ranges::find(store.tables.maps, 5, &S_MAP::mode)->index);
    const auto run =
        [&](Game& game, std::vector<double> laps, uint64_t total, uint8_t finishType = 0)
    {
        EXPECT_EQ(
            Ask(game, {ETimeAttackModeCommandStartReq,
                       ask::Table([&](auto& b) { return Trial::CreateRequestStart(b, track); })}),
            "49/2");
        Wait(3);
        EXPECT_EQ(Ask(game, ETimeAttackModeCommandPlayingNowReq), "");
        for (const double lap : laps)
        {
            Wait(lap);
            EXPECT_EQ(Ask(game, ETimeAttackModeCommandUpdateLapCountReq), "49/5");
        }
        EXPECT_EQ(
            Ask(game, {ETimeAttackModeCommandFinishReq,
                       ask::Table([&](auto& b)
                                  { return Trial::CreateRequestFinish(b, finishType, total); })}),
            "49/7");
        const auto answer = game.Last<Trial::ResponseFinish>(ETimeAttackModeCommandFinishAck);
        EXPECT_EQ(answer->Users()->Get(1)->Uuid(), uint64_t(game.uuid));
        return engine::Format("{0} {1} best {2} own {3} = {4} {5} {6}",
                              answer->IsSuccess() ? "stored" : "refused",
                              answer->Renewal() ? "new" : "old", answer->Users()->Get(0)->LapTime(),
                              answer->Users()->Get(1)->LapTime(), answer->TrackLapTime1(),
                              answer->TrackLapTime2(), answer->TrackLapTime3());
    };
    Game &first = SignIn(), &second = SignIn();
    EXPECT_EQ(Ask(first, PKT_GAME_CREATE_TIMEATTACK_MODE_RQ), "46");
    EXPECT_EQ(run(first, {5, 3, 2}, 9000, 1), "refused old best 0 own 9000 = 0 0 0");
    EXPECT_EQ(run(first, {5, 3, 2}, 9001), "stored new best 9001 own 9001 = 4501 2700 1800");
    EXPECT_EQ(run(first, {1, 1, 1}, 9002), "stored old best 9001 own 9002 = 3001 3000 3001");
    EXPECT_EQ(Ask(first, PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ), "48");
    EXPECT_EQ(run(second, {1, 1}, 2000), "refused old best 9001 own 2000 = 1000 1000 0");
    EXPECT_EQ(run(second, {0, 0, 0}, 3000), "refused old best 9001 own 3000 = 0 0 0");
    EXPECT_EQ(run(second, {4, 4, 4}, 12'000), "stored new best 9001 own 12000 = 4000 4000 4000");
    EXPECT_EQ(TimeAttack(store).Ranking(track).rank_list.size(), 2u);
}

TEST_F(GameServerTest, TakesAnyRequestsInAnyOrder)
{
    Race(3);
    const Packet join = p[1]->JoinRequest();
    for (int i = 0; i < 5; ++i)
        p.push_back(&Arrive());
    const Packet requests[] = {ask::Match(true),
                               ask::Create(0),
                               ask::QuickJoin(),
                               ask::QuickJoin(),
                               join,
                               ask::Ready(),
                               ask::Ready(),
                               ask::Goal(60'000),
                               ask::Goal(1, true),
                               ask::UseItem({7}, {1}, {2}),
                               ask::SetUpUdp("127.0.0.1", 20001),
                               ask::SignIn(settings, "x"),
                               ERoomCommandStartReq,
                               ERoomCommandCompleteLoadingReq,
                               ERoomCommandCompleteLoadingReq,
                               ERoomCommandStartPlayingReq,
                               ETimeAttackModeCommandPlayingNowReq,
                               ETimeAttackModeCommandUpdateLapCountReq};
    std::mt19937 random(20);
    for (int round = 0; round < 30'000; ++round)
    {
        Game& game = *p[random() % p.size()];
        Packet request = requests[random() % std::size(requests)];
        if (request.protocol_id == PKT_GAME_MATCHING_START_RQ && random() % 8 != 0)
            continue;    // else no room would last
        if (random() % 2)
            request.body = game::Mutated(request.body.value_or(Bytes()), random);
        if (random() % 4 == 0)
            request.sub_id = int8_t(random() % 28);
        server.OnPacket(game, request);
        ASSERT_TRUE(game.isOpen) << log.Text();
        server.OnDatagram(
            game.udp, game::Mutated(ask::State(random() % 3, random() % 3, random() % 3), random));
        Wait(0.1);
    }
    for (Game* game : p)
        server.OnLost(*game);
    EXPECT_EQ(server.RoomCount(), 0u);
    EXPECT_FALSE(log.Has("storing a race")) << log.Text();
}

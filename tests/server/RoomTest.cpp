// Tests rooms, from matchmaking to the end of the race.
#include "tests/server/GameServerFixture.h"

#include <set>

using namespace std::chrono_literals;

// The expected strings list the messages that a game has received, in order. "25/4" is message 4
// of the room protocol 25, and an empty string means that nothing has arrived. `racers[0]` is the
// first host. Seats in messages mostly count from 1, so `racers[i]` usually has seat i + 1.
class RoomTest : public GameServerTest
{
};

TEST_F(RoomTest, MatchesSixAtOnceAndFewerAfterTenSeconds)
{
    // Only `unreachable` signs in without setting up UDP, which is why it can't be matched below.
    Game &unreachable = SignIn(), &undecided = SignInWithUdp(), &items = SignInWithUdp();
    EXPECT_EQ(Ask(unreachable, ask::Match(true)), "60");
    Ask(undecided, ask::Match(true));
    EXPECT_EQ(Ask(undecided, PKT_GAME_MATCHING_CANCEL_RQ), "63");
    // Cancelling again gets the same answer, although the player is no longer waiting.
    EXPECT_EQ(Ask(undecided, PKT_GAME_MATCHING_CANCEL_RQ), "63");
    // The first six players fill a match. The seventh stays behind and has to wait for the ten
    // seconds, like the only player who wants an item race.
    for (int i = 0; i < 7; ++i)
        Ask(*racers.emplace_back(&SignInWithUdp()), ask::Match(true));
    Ask(items, ask::Match(false));

    ExpectAfter(10, items, "61");
    EXPECT_EQ(unreachable.TakeMessages() + undecided.TakeMessages(), "");
    std::set<uint16_t> numbers;
    // Computer drivers fill the empty seats: a full match has none, and a player who is alone gets
    // 6 - 1 = 5.
    for (const auto& [game, bots] :
         {std::pair(racers[0], 0), {racers[5], 0}, {racers[6], 5}, {&items, 5}})
    {
        const auto match = game->Match();
        EXPECT_EQ(match->MatchingResult(), 1);
        EXPECT_EQ(TextOf(match->GameServerId()), settings.server_id);
        EXPECT_EQ(match->MatchingAttribute()->BotCount(), bots);
        numbers.insert(match->MatchingAttribute()->MatchingNumber());
        // Comparing the whole list also shows that there is exactly one host. In the full match
        // that is the player who asked first, and a single player hosts his own room.
        std::vector<uint64_t> hosts;
        for (const auto* member : *match->RoomCreateInfo()->Members())
            if (member->IsHost())
                hosts.push_back(member->Uuid());
        EXPECT_EQ(hosts, std::vector{uint64_t(bots ? game->uuid : racers[0]->uuid)});
    }
    // The three matches are the full one, the seventh player's and the item race. Equal numbers
    // within the full match collapse in the set.
    EXPECT_EQ(numbers.size(), 3u);

    // The host doesn't create the room in time. The other players receive four empty room lists,
    // and then the match is over.
    EXPECT_EQ(racers[1]->TakeMessages(), "61 9 9 9 9");
    EXPECT_EQ(racers[1]->List()->RoomInfo()->size(), 0u);
    // The number is the right one, but the match is over, so the server refuses to create the
    // room.
    Ask(*racers[0], ask::Create(racers[0]->Match()->MatchingAttribute()->MatchingNumber()));
    EXPECT_EQ(racers[0]->Created()->Result(), 6);

    // Ten seconds have already passed, so the player without UDP is turned down after 15 seconds
    // in total.
    ExpectAfter(5, unreachable, "61");
    EXPECT_EQ(unreachable.Match()->MatchingResult(), 3);
    EXPECT_TRUE(
        log.Has("Nick1 can't join a race: the game at 127.0.0.1 doesn't reach UDP port 20014"))
        << log.Text();
    // The failure is reported once. A player who had stayed in the queue would get more messages
    // here.
    Wait(20);
    EXPECT_EQ(unreachable.TakeMessages(), "");
}

TEST_F(RoomTest, TheRoomHasItsMatchsModeAndATrackOfTheHostsClass)
{
    Game& host = SignInWithUdp();
    const S_LEAGUE& league = store.tables.leagues.at(4);
    // The rating is the lower bound of league 4, so the host just belongs to that league, and the
    // track must be of its class. The statement sets the item rating of all stored players, which
    // is enough because only the host matters here.
    store.database.Run("UPDATE ratings SET rating = ? WHERE league = ?", league.rating_offset,
                       League::Items);
    std::set<uint64_t> numbers;
    // Each round uses a new room. The set shows that a room's identifying number isn't used again
    // after the room is gone.
    for (int round = 0; round < 5; ++round)
    {
        Ask(host, ask::Match(false));    // removes the host from the previous room
        EXPECT_EQ(server.RoomCount(), 0u);
        Wait(10);
        EXPECT_EQ(Ask(host, ask::Create(host.Match()->MatchingAttribute()->MatchingNumber(), 7)),
                  "16");
        const auto answer = host.Created();
        ASSERT_EQ(answer->Result(), 1);
        const S_MAP* const track = Find(store.tables.maps, answer->RoomInfo()->MapId());
        ASSERT_TRUE(track);
        // `ask::Create` asks for a speed race, but the match was for items, so the track's mode
        // must be 2.
        EXPECT_EQ(std::pair(track->mode, track->fle_index), std::pair(2, league.class_));
        const auto* const user = answer->RoomInfo()->Members()->Get(0);
        EXPECT_TRUE(user->IsHost() && user->IndexAtRoom() == 1 && user->Equip()->Car() == 7);
        numbers.insert(answer->RoomInfo()->IdentifyingNumber());
    }
    EXPECT_EQ(numbers.size(), 5u);
    // The host is still in the room of the last round, so even a room without a match is refused.
    Ask(host, ask::Create(0));
    EXPECT_EQ(host.Created()->Result(), 5);
}

TEST_F(RoomTest, OnlyMatchedPlayersCanJoinAndOnlyForALimitedTime)
{
    Match(5);
    EXPECT_EQ(racers[1]->TakeMessages(), "61 9");
    Game& stranger = SignInWithUdp();
    // The request is a copy of a matched player's, with the right room and matching number. The
    // server must check who sends it, not only what it contains.
    Ask(stranger, racers[1]->JoinRequest());
    EXPECT_EQ(stranger.JoinReply()->Result(), 7);
    Ask(stranger, ask::QuickJoin());
    EXPECT_EQ(stranger.Last<RoomParameters::QuickJoin::Response>(PKT_GAME_QUICK_JOIN_AK)->Result(),
              6);

    // Seats are given in the order of arrival: `racers[3]` is the first to join after the host and
    // gets seat 2, not seat 4.
    EXPECT_EQ(Ask(*racers[3], racers[3]->JoinRequest(4)), "18");
    EXPECT_EQ(racers[0]->TakeMessages(), "19");
    const auto entry = racers[0]->Last<Rooms::NotifyEnter::Response>(PKT_GAME_JOIN_GAME_NT);
    const auto* const member = entry->Member();
    EXPECT_EQ(std::tuple(int(member->IndexAtRoom()), Uuid(member->Uuid()),
                         TextOf(member->NickName()), TextOf(member->ClientUdpIp()),
                         member->ClientUdpPort(), int(member->Equip()->Car())),
              std::tuple(2, racers[3]->uuid, "Nick4", "127.0.0.1", int(racers[3]->udp.port), 4));

    // A player who leaves can't join again, and nobody else gets the seat.
    EXPECT_EQ(Ask(*racers[3], PKT_GAME_LEAVE_GAME_RQ), "21");
    Ask(*racers[3], racers[3]->JoinRequest());
    EXPECT_EQ(racers[3]->JoinReply()->Result(), 7);
    // Everyone who is in the room is ready now, so the start can only be refused because of the
    // matched players who haven't joined yet.
    Ask(*racers[0], ask::Ready());
    EXPECT_EQ(Ask(*racers[0], ERoomCommandStartReq), "25/19") << "more members may still join";
    // The newcomer learns what happened before: the host is ready (25/4), and the player in seat 2
    // has left (22).
    EXPECT_EQ(Ask(*racers[1], racers[1]->JoinRequest()), "18 25/4 22");
    // Index 2 is seat 3. The member list still contains the player who left seat 2, and the leave
    // message after it tells the game to remove that player.
    EXPECT_EQ(racers[1]->JoinReply()->RoomInfo()->Members()->Get(2)->Uuid(),
              uint64_t(racers[1]->uuid));
    EXPECT_EQ(racers[1]->Last<Rooms::NotifyLeave::Response>(PKT_GAME_LEAVE_GAME_NT)->IndexAtRoom(),
              2);

    DiscardMessages();
    Wait(5);
    // The player who hasn't joined gets room lists until the time is over. The player in the room
    // gets none.
    EXPECT_EQ(racers[2]->TakeMessages(), "9 9");
    EXPECT_EQ(racers[1]->TakeMessages(), "");
    // This player was matched and has never joined, so only the time limit can be the reason for
    // the refusal.
    Ask(*racers[2], racers[2]->JoinRequest());
    EXPECT_EQ(racers[2]->JoinReply()->Result(), 7);
}

TEST_F(RoomTest, QuickJoinFillsAnOpenRoomOfItsMode)
{
    const auto quickJoin = [&](Game& game, bool isSpeedMode = true)
    {
        // There is exactly one answer whether or not the player gets a seat, so callers must look
        // at its result.
        EXPECT_EQ(Ask(game, ask::QuickJoin(isSpeedMode)), "14");
        return game.Last<RoomParameters::QuickJoin::Response>(PKT_GAME_QUICK_JOIN_AK);
    };
    // The room without a match is for a speed race and has one player. The item request therefore
    // finds no room, and the player without UDP is refused for a different reason.
    Ask(SignInWithUdp(), ask::Create(0));
    EXPECT_EQ(quickJoin(SignInWithUdp(), false)->Result(), 6);
    EXPECT_EQ(quickJoin(SignIn())->Result(), 3);
    // Each new player raises the count by one, from 2 to 6. That the count grows shows that the
    // two refused players took no seats.
    for (size_t people = 2; people <= 6; ++people)
        EXPECT_EQ(quickJoin(SignInWithUdp())->RoomInfo()->Members()->size(), people);
    // The last player to sign in is already in the room, which is a different refusal from finding
    // no free seat, as the next player does.
    EXPECT_EQ(quickJoin(games.back())->Result(), 5);
    EXPECT_EQ(quickJoin(SignInWithUdp())->Result(), 6);
}

TEST_F(RoomTest, EachStepToTheStartHasATimeout)
{
    Gather(3);
    const Packet change(ERoomCommandChangedCarReq,
                        ask::Table(
                            [](auto& b)
                            {
                                return Rooms::Change::Cars::CreateRequest(
                                    b, Rooms::Change::Cars::CreateEquipment(b, 5, 6, 7, 1, 8));
                            }));
    // A change is also sent to the player who made it. The game must not assume it before the
    // server confirms it.
    EXPECT_EQ(Ask(*racers[1], change), "25/2");
    const auto changed =
        racers[2]->Last<Rooms::Change::Cars::Response>(ERoomCommandChangedCarNotify);
    EXPECT_TRUE(changed->IndexAtRoom() == 2 && changed->Equip()->Car() == 5 &&
                changed->Equip()->Character() == 8);
    EXPECT_EQ(Ask(*racers[0], ask::Ready()), "25/4");
    // The other two players aren't ready, so the host's request is refused. Loading (25/9) starts
    // without them after 30 seconds, and from then on cars can't be changed.
    EXPECT_EQ(Ask(*racers[0], ERoomCommandStartReq), "25/19");
    ExpectAfter(30, *racers[2], "25/9");
    EXPECT_EQ(Ask(*racers[1], change), "25/19");

    Wait(40);    // nothing times out, because nobody is waiting for the others yet
    EXPECT_EQ(Ask(*racers[1], ERoomCommandCompleteLoadingReq), "25/11");
    ExpectAfter(10, *racers[2], "");    // the first player to load has started the timer
    Ask(*racers[2], ERoomCommandCompleteLoadingReq);
    // The time limit is 10 + 20 = 30 seconds from the first player who has loaded. The host hasn't
    // loaded by then and is removed, so the others see him leave (22), get a new host (25/5) and
    // begin the countdown (25/12).
    ExpectAfter(20, *racers[2], "22 25/5 25/12");
    // The messages about the removal were already waiting. The late report itself gets no answer.
    EXPECT_EQ(Ask(*racers[0], ERoomCommandCompleteLoadingReq), "25/7 21");
    EXPECT_EQ(racers[0]->Last<Rooms::Kick::Response>(ERoomCommandKickNotify)->IndexAtRoom(), 1);

    // `racers[1]` is the host now, so this player may not start the race. Without a request from
    // the host, the server starts it after 6 seconds, and the host's request is then too late.
    EXPECT_EQ(Ask(*racers[2], ERoomCommandStartPlayingReq), "25/19");
    ExpectAfter(6, *racers[2], "25/14");
    EXPECT_EQ(Ask(*racers[1], ERoomCommandStartPlayingReq), "25/19");
}

TEST_F(RoomTest, TheStartContinuesOnceAllRemainingPlayersAreReady)
{
    Gather(3);
    Ask(*racers[0], ask::Ready());
    Ask(*racers[1], ask::Ready());
    Wait(7);
    Ask(*racers[2], ask::Ready());
    // The sender isn't the host, so the request is refused. The room starts by itself 5 seconds
    // after the last player is ready.
    EXPECT_EQ(Ask(*racers[1], ERoomCommandStartReq), "25/19");
    ExpectAfter(5, *racers[2], "25/9");

    Ask(*racers[0], ERoomCommandCompleteLoadingReq);
    Ask(*racers[1], ERoomCommandCompleteLoadingReq);
    // The lost player is the only one who hasn't loaded. His departure must begin the countdown at
    // once, instead of when the loading time is over.
    server.OnLost(*racers[2]);
    Wait(0.025);
    EXPECT_EQ(racers[1]->TakeMessages(), "22 25/12");

    // The host leaves during the countdown.
    server.OnLost(*racers[0]);
    EXPECT_EQ(racers[1]->TakeMessages(), "22 25/5");
    EXPECT_EQ(
        racers[1]->Last<Rooms::Change::Host::Response>(ERoomCommandChangeHostNotify)->IndexAtRoom(),
        2);
    // The new host's request is neither refused nor carried out yet. The server keeps it until the
    // countdown ends, so the race starts within 3 seconds and not after the 6 seconds that apply
    // without a request.
    EXPECT_EQ(Ask(*racers[1], ERoomCommandStartPlayingReq), "") << "the countdown isn't over yet";
    ExpectAfter(3, *racers[1], "25/14");
}

TEST_F(RoomTest, ItemMessagesAreRelayedWithTheSendersOwnSeat)
{
    const Packet heldItems(ERoomCommandSkillItemGetReq,
                           ask::Table(
                               [](auto& b)
                               {
                                   // The request claims seat 0, but the sender will be in seat
                                   // index 2. The server must replace the claim.
                                   const std::vector<int16_t> items{5, 9};
                                   return Rooms::SkillItemGet::CreateRequestDirect(b, 0, &items);
                               }));
    EXPECT_EQ(Ask(SignInWithUdp(), heldItems), "") << "the player isn't in a room";
    Gather(2);
    // The players are in a room, but the race hasn't started, so the message is dropped without an
    // answer.
    EXPECT_EQ(Ask(*racers[1], heldItems), "");
    EXPECT_EQ(racers[0]->TakeMessages(), "");

    Race(3, false);
    EXPECT_EQ(Ask(*racers[2], heldItems), "");
    EXPECT_EQ(Ask(*racers[2], ask::UseItem({1, 0, 31}, {70, 40}, {255, 0})), "");
    EXPECT_EQ(racers[1]->TakeMessages(), "25/25 25/23");
    const auto held =
        racers[0]->Last<Rooms::SkillItemGet::Response>(ERoomCommandSkillItemGetNotify);
    // The same sender appears as 2 here and as 3 in the skill message below: this field counts
    // seats from 0, and `FromSlot` counts from 1.
    EXPECT_EQ(held->IndexAtRoom(), 2);
    EXPECT_EQ(NumbersOf(held->SkillIndex()), (std::vector<int16_t>{5, 9}));
    const auto use = racers[0]->Last<Rooms::Skill::Response>(ERoomCommandSkillNotify);
    EXPECT_TRUE(use->IsTarget() && use->FromSlot() == 3);
    EXPECT_EQ(NumbersOf(use->SkillIndex()), (std::vector<int16_t>{1, 0, 31}));
    EXPECT_EQ(NumbersOf(use->Rate()), (Bytes{70, 40}));
    EXPECT_EQ(NumbersOf(use->IndexAtRoom()), (Bytes{255, 0}));

    // These are 50,000 numbers of 2 bytes, so 100,000 bytes. The message is refused as a whole,
    // and the other players get nothing.
    EXPECT_EQ(Ask(*racers[2], ask::UseItem(std::vector<int16_t>(50'000))), "25/19");
    EXPECT_EQ(racers[1]->TakeMessages(), "");

    Race(2);
    EXPECT_EQ(Ask(*racers[1], ask::UseItem({7})), "25/19") << "speed races have no items";
    EXPECT_EQ(racers[0]->TakeMessages(), "");
}

TEST_F(RoomTest, SixPeopleAreRankedByTimeAndRatedOnce)
{
    Race(6, false);
    const auto goal = [&]
    { return racers[0]->Last<Rooms::Result::Client::Response>(ERoomCommandGoalInNotify); };
    EXPECT_EQ(Ask(*racers[2], ask::Goal(61'000)), "25/15");
    EXPECT_TRUE(goal()->IsFirstUser() && goal()->IndexAtRoom() == 3 && goal()->LapTime() == 61'000);
    // The second report of a player is ignored, even with a better time. The result below still
    // has 61,000 for seat 3.
    EXPECT_EQ(Ask(*racers[2], ask::Goal(60'000)), "");
    // A faster time that arrives later doesn't make this player the first to reach the goal, but
    // it puts him first in the final result.
    Ask(*racers[1], ask::Goal(60'900));
    EXPECT_FALSE(goal()->IsFirstUser());
    Ask(*racers[0], ask::Goal(NoLapTime, false, 1200));
    Ask(*racers[3], ask::Goal(NoLapTime, false, 1300));
    Ask(*racers[4], ask::Goal(61'000, false, 3001));    // equal times: the distance doesn't decide

    ExpectAfter(13, *racers[5], "25/17 25/26");    // this player has never reported
    // The asterisk marks the winners. Seat 2 is the fastest, so seats 4 and 6 of the same team win
    // too. Seats 3 and 5 have equal times and keep their order, although seat 5 reported a
    // distance. Seat 4 covered 1300 and precedes seat 1 with 1200, and seat 6 without a report is
    // last.
    EXPECT_EQ(Result(*racers[5]), "2:60900* 3:61000 5:61000 4:-* 1:- 6:-* ")
        << "players who haven't finished are ranked by distance";
    EXPECT_GT(RatingGain(*racers[1], League::Items), 0);
    EXPECT_LT(RatingGain(*racers[0], League::Items), 0);
    EXPECT_EQ(RatingGain(*racers[1], League::Speed), 0);
    const auto ratings =
        racers[5]->Last<Rooms::Result::League::Response>(ERoomCommandGameLeagueInfoNotify);
    EXPECT_EQ(ratings->Arguments()->Get(0)->Uuid(), uint64_t(racers[1]->uuid));
    // The message must agree with the stored rating, so the race has to be stored before the
    // message is sent.
    EXPECT_EQ(ratings->Arguments()->Get(0)->LeagueItem()->Rating(),
              Leagues(store).Rating(racers[1]->uuid, League::Items));

    const int32_t gain = RatingGain(*racers[1], League::Items);
    EXPECT_EQ(Ask(*racers[0], PKT_GAME_LEAVE_GAME_RQ), "21");
    ExpectAfter(7, *racers[5], "25/18");
    // `racers[0]` has already left, and leaving again gets the same answer. The unchanged gain
    // below shows that leaving after the race doesn't rate anybody twice.
    for (Game* game : racers)
        EXPECT_EQ(Ask(*game, PKT_GAME_LEAVE_GAME_RQ), "21");
    EXPECT_EQ(server.RoomCount(), 0u);
    EXPECT_EQ(RatingGain(*racers[1], League::Items), gain);
}

TEST_F(RoomTest, ARaceIsStoredWhenAnotherProgramUnlocksTheFile)
{
    Database other(folder / Store::FileName, "", 1);
    std::optional<Database::Transaction> lockingTransaction;
    Race(2);
    Ask(*racers[0], ask::Goal(60'000));
    Ask(*racers[1], ask::Goal(61'000));
    // The file is locked after both players have reported but before the race is stored. The
    // result (25/17) still arrives, while the ratings (25/26) have to wait.
    lockingTransaction.emplace(other);
    ExpectAfter(10, *racers[0], "25/17");
    // The waits in these tests don't take real time, so a real delay here could only come from the
    // server blocking on the locked file.
    const auto start = std::chrono::steady_clock::now();
    ExpectAfter(7, *racers[0], "25/18");
    EXPECT_LT(std::chrono::steady_clock::now() - start, 1s)
        << "a locked file must not delay other races";
    lockingTransaction.reset();
    ExpectAfter(1, *racers[0], "25/26");
    EXPECT_EQ(Leagues(store).Profile(racers[0]->uuid)[0].win_count, 1);

    // The only player leaves before the race can be stored.
    Race(1);
    lockingTransaction.emplace(other);
    server.OnLost(*racers[0]);
    Wait(20);
    lockingTransaction.reset();
    // The unlocked file alone changes nothing. The server has to try again, which it does within
    // the next second, although the player and his room are gone.
    EXPECT_EQ(RatingGain(*racers[0]), 0);
    Wait(1);
    EXPECT_LT(RatingGain(*racers[0]), 0);
    EXPECT_EQ(server.RoomCount(), 1u) << "only the two players' room must be left";
}

TEST_F(RoomTest, OnlyTheHostsComputerDriversStartTheRetireCount)
{
    Race(6);
    EXPECT_EQ(Ask(*racers[0], ask::Goal(58'000, true)), "") << "this room has no computer drivers";

    Race(3);
    // This player isn't the host, so the report has no visible effect yet. The server must
    // remember it, because it counts as soon as the host is lost and this player takes over.
    EXPECT_EQ(Ask(*racers[1], ask::Goal(58'000, true)), "");
    server.OnLost(*racers[0]);
    EXPECT_EQ(racers[2]->TakeMessages(), "22 25/5 25/15")
        << "the new host's computer driver has finished";
    const auto goal = racers[2]->Last<Rooms::Result::Client::Response>(ERoomCommandGoalInNotify);
    // A computer driver has no seat of its own, so the index is 0, which no person has in this
    // message.
    EXPECT_TRUE(goal->IsFirstUser() && goal->IndexAtRoom() == 0);
    EXPECT_EQ(Ask(*racers[1], ask::Goal(59'000, true)), "");
    Ask(*racers[2], ask::Goal(62'000));
    Ask(*racers[1], ask::Goal(61'000));
    ExpectAfter(10, *racers[2], "25/17 25/26");
    EXPECT_EQ(Result(*racers[2]), "2:61000* 3:62000 1:- ")
        << "computer drivers must not affect the result";

    // After a race with computer drivers, the server waits for each game's report of the finishing
    // order before it rates the player.
    EXPECT_EQ(RatingGain(*racers[1]), 0);
    const auto race = racers[0]->Created()->RoomInfo()->IdentifyingNumber();
    // The report names `racers[2]` as the winner, but by the server's times `racers[1]` was
    // faster. `index` and `rank` count from 0 here.
    Leagues(store).Report(racers[1]->uuid, race,
                          {{.index = 2, .rank = 0, .uuid = uint64_t(racers[2]->uuid)},
                           {.index = 1, .rank = 1, .uuid = uint64_t(racers[1]->uuid)}});
    EXPECT_GT(RatingGain(*racers[1]), 0)
        << "the server's times decide, not the order that a game reports";
}

// The fastest human player is in the blue team.
TEST_F(RoomTest, TheTeamOfTheFastestPersonHasWonForEverybody)
{
    Race(4, false);
    Ask(*racers[0], ask::Goal(57'000, true));
    Ask(*racers[2], ask::Goal(60'000));
    // The computer driver's 57,000 is the best time, and seat 3 reports before seat 2. Neither
    // matters: seat 2 has the best time of a person, so seats 2 and 4 win, although seat 4 didn't
    // finish.
    Ask(*racers[1], ask::Goal(59'000));
    Ask(*racers[3], ask::Goal(NoLapTime));
    Ask(*racers[0], ask::Goal(NoLapTime));
    ExpectAfter(10, *racers[0], "25/17 25/26");
    EXPECT_EQ(Result(*racers[0]), "2:59000* 3:60000 1:- 4:-* ");

    // If a game reports another winner, its player is still rated by the server's result.
    const auto race = racers[0]->Created()->RoomInfo()->IdentifyingNumber();
    for (const int slot : {0, 1, 2, 3})
    {
        std::vector<Result_BotRequestInfo> cars;
        // All four games report the cars in seat order and the other team as the winner: even
        // indexes get team rank 1, odd indexes 2. Indexes 4 and 5 are computer drivers without a
        // player's ID. Still, only slots 1 and 3 must gain rating.
        for (int i = 0; i < 6; ++i)
            cars.push_back({.index = i,
                            .rank = i,
                            .team_rank = 1 + i % 2,
                            .uuid = i < 4 ? uint64_t(racers[size_t(i)]->uuid) : 0,
                            .rating = store.tables.gifts.rating});
        Leagues(store).Report(racers[size_t(slot)]->uuid, race, cars);
        EXPECT_EQ(RatingGain(*racers[size_t(slot)], League::Items) > 0, slot % 2 == 1) << slot;
    }

    Race(2, false);
    for (Game* game : racers)
        Ask(*game, ask::Goal(NoLapTime));
    // Nobody is left to wait for once both players have reported, so the result comes almost
    // immediately.
    Wait(0.025);
    EXPECT_EQ(Result(*racers[0]), "1:- 2:- ") << "nobody has finished, so no team has won";
}

TEST_F(RoomTest, AFinisherKeepsHisTimeAfterLeaving)
{
    Race(3);
    Ask(*racers[0], ask::Goal(60'000));
    // The host has already finished, so he keeps the first place and the win. Only players who
    // leave before the goal are stored as retired.
    server.OnLost(*racers[0]);
    Ask(*racers[1], ask::Goal(61'000));
    Ask(*racers[2], ask::Goal(NoLapTime));
    ExpectAfter(10, *racers[1], "25/17 25/26");
    EXPECT_EQ(Result(*racers[1]), "1:60000* 2:61000 3:- ");
    EXPECT_EQ(Leagues(store).Profile(racers[0]->uuid)[0].win_count, 1);

    // The runner-up of four players gains rating, even without a report from that player's game.
    Race(4);
    // The times are 60,000 to 60,003, so `racers[1]` is second with 60,001.
    for (size_t i = 0; i < 4; ++i)
        Ask(*racers[i], ask::Goal(60'000 + i));
    server.OnLost(*racers[1]);
    Wait(10);
    // The room has two computer drivers, so the rating would wait for this game's report. Closing
    // the race settles it with the server's times instead.
    Leagues(store).CloseLastRace(racers[1]->uuid);
    EXPECT_GT(RatingGain(*racers[1]), 0);
    EXPECT_EQ(Leagues(store).Profile(racers[1]->uuid)[0].retired_count, 0);
}

TEST_F(RoomTest, LeavingAMatchedRoomDoesNotCountAsARace)
{
    Match(3);
    Ask(*racers[1], racers[1]->JoinRequest());
    server.OnLost(*racers[1]);
    Ask(*racers[2], racers[2]->JoinRequest());
    // Each step is sent by both remaining players, followed by the time that the room needs to
    // reach the next one. Requests that only the host may make are refused for `racers[2]`, which
    // does no harm.
    for (const auto& [step, seconds] :
         {std::pair(ask::Ready(), 5.0),
          {Packet(ERoomCommandStartReq), 1},
          {Packet(ERoomCommandCompleteLoadingReq), 6 + SecondsToFinish},
          {ask::Goal(60'000), 10}})
    {
        Ask(*racers[0], step);
        Ask(*racers[2], step);
        Wait(seconds);
    }
    // The player who left before the start still appears in the result, but the race isn't counted
    // for him. Equal times keep the order of the seats, and only the first one wins.
    EXPECT_EQ(Result(*racers[0]), "1:60000* 3:60000 2:- ");
    EXPECT_EQ(Leagues(store).Profile(racers[1]->uuid)[0].play_count, 0);
}

TEST_F(RoomTest, LeaversAreStoredAsRetiredOnceTheRaceHasStarted)
{
    Gather(1);
    server.OnLost(*racers[0]);
    EXPECT_EQ(Leagues(store).Profile(racers[0]->uuid)[0].play_count, 0);

    // All players are ready, and the countdown to loading is running.
    Gather(3);
    for (Game* game : racers)
        Ask(*game, ask::Ready());
    Wait(4);
    DiscardMessages();
    // The player leaves after 4 of the 5 seconds. Loading must still start one second later, so a
    // departure doesn't restart the countdown. It also isn't a race for him yet, unlike for those
    // who are lost after loading has started.
    EXPECT_EQ(Ask(*racers[2], PKT_GAME_LEAVE_GAME_RQ), "21");
    Wait(1);
    EXPECT_EQ(racers[0]->TakeMessages(), "22 25/9");
    server.OnLost(*racers[0]);
    server.OnLost(*racers[1]);
    EXPECT_LT(RatingGain(*racers[0]), 0);
    EXPECT_EQ(Leagues(store).Profile(racers[2]->uuid)[0].play_count, 0);

    Race(1);
    server.OnLost(*racers[0]);
    EXPECT_LT(RatingGain(*racers[0]), 0);
    EXPECT_EQ(server.RoomCount(), 0u);

    Race(3);
    server.OnLost(*racers[2]);
    Ask(*racers[0], ask::Goal(60'000));
    Ask(*racers[1], ask::Goal(NoLapTime));
    ExpectAfter(10, *racers[0], "25/17 25/26");
    // Retired players stay in the result without a time, behind those who stayed in the race.
    EXPECT_EQ(Result(*racers[0]), "1:60000* 2:- 3:- ");
    EXPECT_EQ(Leagues(store).Profile(racers[2]->uuid)[0].retired_count, 1);
    EXPECT_LT(RatingGain(*racers[2]), 0);
}

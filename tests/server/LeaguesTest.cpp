// The results of races: rewards, ratings, rankings and records.
#include "server/rules/Elo.h"
#include "server/rules/TimeAttack.h"
#include "tests/server/WebServerFixture.h"

#include <set>

// Takes players through short race histories and checks what these do to gold, chests, ratings,
// rankings and time attack records. Races enter through RecordRace, called directly or through
// RaceAlone; the player then acts through web requests, and the tests compare the answers with the
// store and the tables. Tests change the tables in place and expect the rules to use the new
// values at once. The order of recording, reporting, signing in and requesting the reward matters,
// since it decides when a race is rated and paid. The Elo test needs no server and checks the
// formula alone.
class LeaguesTest : public WebServerTest
{
};

TEST_F(LeaguesTest, TheLastRaceIsRewardedOnceWithAChestIfASlotIsFree)
{
    const auto reward = [&] { return me.Post("/api/resource/reward"); };
    ExpectRefusal(Refusal::NothingToPay, reward);
    RaceAlone();    // the reward for this race is never requested
    for (int race = 0; race < 5; ++race)
    {
        // Read before the race, so the comparison below also shows that the unpaid first race adds
        // no gold later.
        const int64_t before = me.Gold();
        RaceAlone(League::Items);
        const engine::Json paid = reward().data;
        EXPECT_EQ(paid["reward_gold"].WholeNumber(), tables.rewards.finish_gold);
        EXPECT_EQ(me.Gold(), before + tables.rewards.finish_gold);
        ExpectRefusal(Refusal::NothingToPay, reward);

        const engine::Json chest = paid["reward_chest"];
        // Races 0 to 3 fill the four chest slots. Race 4 finds none free and pays only gold.
        ASSERT_EQ(chest.IsObject(), race < 4);
        if (race == 4)
            break;
        // Slots count from 0 but the rche_index members from 1, so slot 2 belongs to rche_index_3.
        // The colon in the next check keeps chest 7 from matching a text that ends in 17.
        EXPECT_EQ(chest["reward_slot"].WholeNumber(), race);
        EXPECT_TRUE(me.Table(ACCOUNT_STATS)[Format("rche_index_{0}", race + 1)].Text().ends_with(
            ":" + chest["rche_index"].Write()));
    }
}

TEST_F(LeaguesTest, ReportRatesTheCallerOnceFromHisStoredRating)
{
    tables.rewards.elo_factor = 60;
    const int32_t start = tables.gifts.rating;
    const Guest other = NewGuest();
    const uint64_t race = RaceAlone();
    // Gives the other player a race of his own, so that both players can be refused for a race
    // they weren't in. It also puts him in the speed ranking with his starting rating.
    Leagues(store).RecordRace({++lastRaceNumber, League::Speed, {{.uuid = other.uuid}}});
    EXPECT_EQ(other.Report(race, 0).code, Refusal::NotInRace);
    ExpectRefusal(Refusal::NotInRace, [&] { return me.Report(race + 1, 0); });
    ExpectRefusal(Refusal::NotInRace, [&] { return me.Report(race, -1); });

    const Answer first = me.Report(race, 4);
    const engine::Json cars = first.data["elo_results"];
    ASSERT_EQ(cars.Size(), 6u);
    for (int rank = 0; rank < 6; ++rank)
    {
        EXPECT_EQ(cars.At(rank)["index"].WholeNumber(), 5 - rank);
        EXPECT_EQ(cars.At(rank)["before_rating"].WholeNumber(), start);
        // With equal ratings, half a win is expected against each of the five opponents, and each
        // counts 60 / 5 = 12 points. First place gains 12 * (5 - 2.5) = 30, and the reported fifth
        // place, rank 4, changes by 30 - 48 = -18.
        EXPECT_EQ(cars.At(rank)["after_rating"].WholeNumber(), start + 30 - 12 * rank);
    }
    // A second report, even with a better rank, gets the first answer again and doesn't rate the
    // race twice.
    EXPECT_EQ(me.Report(race, 0).text, first.text);

    const engine::Json ranking = me.Post("/api/ranking/get").data["resource"];
    // The player fell to start - 18 and so ranks behind the other one, who is still at start. Rank
    // 0 means that he isn't ranked in that league, though he has a rating there.
    EXPECT_EQ(
        ranking["my_rank"].Write(),
        Format(
            R"({{"uuid":{0},"speed_rank":2,"speed_rating":{1},"item_rank":0,"item_rating":{2}}})",
            me.uuid, start - 18, start));
    EXPECT_EQ(ranking["top_ranker_item"].Size(), 0u) << "nobody has raced there";
    EXPECT_EQ(ranking["top_ranker_speed"].At(0)["uuid"].WholeNumber(), other.uuid);
    EXPECT_EQ(ranking["top_ranker_speed"].At(1)["cch_index"].WholeNumber(), tables.gifts.character);
    // The rows of PROFILE are the leagues, speed before items. Fifth place counts as a loss.
    EXPECT_EQ(me.Column(PROFILE, "play_count"), (std::vector<int64_t>{1, 0}));
    EXPECT_EQ(me.Column(PROFILE, "loss_count"), (std::vector<int64_t>{1, 0}));
}

TEST_F(LeaguesTest, SixPeopleAndLeaversAreRatedWhenTheRaceIsRecorded)
{
    tables.rewards.elo_factor = 60;
    const int32_t start = tables.gifts.rating;
    Leagues leagues(store);
    LeagueRace race{1, League::Items};
    for (int i = 0; i < 6; ++i)
        race.people.push_back({.uuid = i == 0 ? me.uuid : NewGuest().uuid,
                               .slot = i,
                               .rank = i,
                               .teamRank = 1 + i % 2,
                               .hasRetired = i == 0});    // this player's team still won
    leagues.RecordRace(race);
    // Recording the same race again must not rate it again, and neither must the report that
    // follows. Otherwise the ratings below would move by more than 30.
    leagues.RecordRace(race);
    me.Report(race.number, 5);
    // Persons 0, 2 and 4 have team rank 1. Between equal teams half a win is expected, so winners
    // gain 60 * (1 - 0.5) = 30 and losers lose as much, whatever their own ranks.
    for (const LeagueRace::Person& person : race.people)
        EXPECT_EQ(leagues.Rating(person.uuid, League::Items),
                  start + (person.teamRank == 1 ? 30 : -30));
    EXPECT_EQ(me.Column(PROFILE, "win_count"), (std::vector<int64_t>{0, 1}));
    EXPECT_EQ(me.Column(PROFILE, "loss_count"), (std::vector<int64_t>{0, 0}));
    EXPECT_EQ(me.Post("/api/resource/reward").data["reward_gold"].WholeNumber(),
              tables.rewards.retire_gold);

    race.number = 2;
    race.league = League::Speed;
    race.people[0].hasLeft = true;
    leagues.RecordRace(race);
    // Leaving costs the full 30 points at once, although his recorded rank is still 0 and his team
    // rank 1.
    EXPECT_EQ(leagues.Rating(me.uuid, League::Speed), start - 30);
    // This player's game hasn't reported the result yet, so the rating is unchanged.
    EXPECT_EQ(leagues.Rating(race.people[1].uuid, League::Speed), start);
    // Only the race he left counts as retired. In the item race he retired too, but his team's win
    // was counted instead.
    EXPECT_EQ(me.Column(PROFILE, "retired_count"), (std::vector<int64_t>{1, 0}));
    ExpectRefusal(Refusal::NothingToPay, [&] { return me.Post("/api/resource/reward"); });
}

TEST_F(LeaguesTest, ARaceThatNoGameHasReportedIsClosedAtTheNextSignIn)
{
    tables.rewards.elo_factor = 60;
    const int32_t start = tables.gifts.rating;
    for (const int32_t rank : {0, 1})
    {
        const int64_t gold = me.Gold();
        Leagues(store).RecordRace(
            {++lastRaceNumber, League::Speed, {{.uuid = me.uuid, .rank = rank}}});
        // The first sign-in closes the race and the second must not pay it again.
        for (int i = 0; i < 2; ++i)
            me.SignIn(me.userId);
        EXPECT_EQ(me.Gold() - gold, tables.rewards.finish_gold);
        // The win adds 30 points, and the second place in the next race takes them away again,
        // which leads back to start.
        EXPECT_EQ(Leagues(store).Rating(me.uuid, League::Speed), rank == 0 ? start + 30 : start);
    }
    EXPECT_EQ(me.Column(PROFILE, "win_count"), (std::vector<int64_t>{1, 0}));

    RaceAlone(League::Items);
    RaceAlone(League::Items);    // also rates the previous race, which the player hasn't reported
    // Only the first of the two races is rated so far. If the second were closed as well, the
    // rating would be higher still.
    EXPECT_EQ(Leagues(store).Rating(me.uuid, League::Items), start + 30);
}

TEST_F(LeaguesTest, AnAbandonedRaceRecordedLateDoesNotAffectTheNextOne)
{
    Leagues leagues(store);
    leagues.RecordRace({2, League::Speed, {{.uuid = me.uuid}}});
    leagues.RecordRace({1, League::Speed, {{.uuid = me.uuid, .hasLeft = true}}});
    // Race 1 arrives after race 2 but has the lower number, so race 2 remains the last race. A
    // player who left his last race would be refused here.
    EXPECT_TRUE(me.Post("/api/resource/reward").IsGranted());
    // Read after the late race was recorded, so whatever that race cost can't hide the gain from
    // race 2.
    const int32_t before = leagues.Rating(me.uuid, League::Speed);
    me.Report(2, 0);
    EXPECT_GT(leagues.Rating(me.uuid, League::Speed), before);
}

TEST(Elo, SurprisesCountMoreAndNoRatingFallsBelowZero)
{
    const auto afterDuel = [](int32_t winner, int32_t loser)
    {
        const Result_BotRequestInfo cars[] = {{.rank = 0, .rating = winner},
                                              {.rank = 1, .rating = loser}};
        const auto results = RateByElo(cars, 44);
        return std::pair(results[0].after_rating, results[1].after_rating);
    };
    // A lead of 400 points means an expected score of 10/11. The favourite therefore gains only 44
    // / 11 = 4 points, while the outsider gains 44 * 10 / 11 = 40.
    EXPECT_EQ(afterDuel(1400, 1000), std::pair(1404, 996));
    EXPECT_EQ(afterDuel(1000, 1400), std::pair(1040, 1360));
    // Both would move by 22, but the loser stops at 0 instead of -17. The winner still gets his
    // full 22.
    EXPECT_EQ(afterDuel(5, 5), std::pair(27, 0));
}

TEST_F(LeaguesTest, RankingsEndAfterTheBestHundred)
{
    for (int i = 0; i < 101; ++i)
    {
        // Replaces the fixture's player, who hasn't raced for items, so exactly 101 accounts are
        // ranked and the newest one asks. His own rank is reported although the list ends before
        // him.
        me = NewGuest();
        RaceAlone(League::Items);
    }
    const engine::Json ranking = me.Post("/api/ranking/get").data["resource"];
    EXPECT_EQ(ranking["top_ranker_item"].Size(), 100u);
    EXPECT_EQ(ranking["my_rank"]["item_rank"].WholeNumber(), 101);
}

TEST_F(LeaguesTest, LeagueIsOpenByItsHours)
{
    // Sets the server's clock to 01:30.
    store.Skip(std::chrono::seconds(86'400 - store.NowInSeconds() % 86'400) + 1h + 30min);
    const auto isOpen = [&](const char* isSpeedMode)
    {
        return me.Post("/api/league/is_open", Format(R"({{"is_speed":{0}}})", isSpeedMode))
            .data["is_success"]
            .Bool();
    };
    // Both leagues are open with the hours from the tables as loaded, before the cases replace
    // them.
    EXPECT_TRUE(isOpen("true") && isOpen("false"));

    // It is 01:30. Hours may pass midnight, as from 22:00 to 02:00. An interval replaces the
    // closing time: 01:00 plus 20 minutes is over, but 23:00 plus 180 minutes lasts until 02:00.
    // Without an interval, 00:00:00 at either end keeps the league open, even outside the stated
    // hours.
    const std::tuple<const char*, const char*, int, bool> cases[] = {
        {"22:00:00", "02:00:00", 0, true},   {"02:00:00", "22:00:00", 0, false},
        {"01:00:00", "05:00:00", 20, false}, {"22:00:00", "00:00:00", 0, true},
        {"00:00:00", "01:00:00", 0, true},   {"23:00:00", "", 60, false},
        {"23:00:00", "23:30:00", 180, true}};
    for (const auto& [opens, closes, minutes, expected] : cases)
    {
        tables.openTimes = {{.type = 0,
                             .is_open = true,
                             .open_time = opens,
                             .close_time = closes,
                             .interval = minutes}};
        EXPECT_EQ(isOpen("false"), expected) << opens;
        // The only row has type 0, which applies to the item league, so the speed league has no
        // hours and is closed.
        EXPECT_FALSE(isOpen("true"));
    }
}

TEST_F(LeaguesTest, PlayersOfOneMatchGetTheSameBots)
{
    const auto ask = [](const Guest& guest, int count, int match)
    {
        return guest.Post(
            "/api/botlist/get",
            Format(R"({{"is_item":0,"is_team":0,"bot_count":{0},"matching_number":{1}}})", count,
                   match));
    };
    const engine::Json bots = ask(me, 5, 17).data["list"];
    std::set<std::string> names;
    for (size_t i = 0; i < bots.Size(); ++i)
        names.insert(bots.At(i)["nick_name"].Text());
    // A set drops duplicates, so five names mean five different bots.
    EXPECT_EQ(names.size(), 5u);
    EXPECT_GT(bots.At(0)["ctr_index"].WholeNumber(), 0);
    // The bots depend on the match number and not on who asks, since the games in one match must
    // show the same drivers.
    EXPECT_EQ(ask(NewGuest(), 5, 17).data["list"].Write(), bots.Write());
    EXPECT_NE(ask(me, 5, 18).data["list"].Write(), bots.Write());
    EXPECT_EQ(ask(me, 2, 17).data["list"].Size(), 2u);
    // With the player himself, five bots already make a full race of six.
    EXPECT_EQ(ask(me, 6, 17).code, Refusal::Malformed);
}

TEST_F(LeaguesTest, TimeAttackKeepsEachAccountsBestRun)
{
    using enum TimeAttack::Outcome;
    // A reference into the tables, so that the changes to the minimum lap time here and below
    // reach the rules.
    S_MAP& track = *std::ranges::find(tables.maps, 5, &S_MAP::mode);
    track.lap_time_min = 0;
    const int32_t map = track.index;
    const auto ranking = [&]
    { return me.Post("/api/recorder/time_attack/get", Format(R"({{"map_index":{0}}})", map)); };
    const auto run = [&](Uuid uuid, std::vector<int32_t> laps)
    { return TimeAttack(store).RecordRun(uuid, map, laps); };
    // The minimum is 0, so the times can't be the reason: two laps are too few for this track,
    // where the later runs have three.
    EXPECT_EQ(run(me.uuid, {1, 1}), Impossible);
    EXPECT_TRUE(ranking().IsGranted());
    EXPECT_FALSE(ranking().data["is_success"].Bool());

    const Uuid other = NewGuest().uuid;
    EXPECT_EQ(run(me.uuid, {50, 50, 50}), NewOwnBest);
    EXPECT_EQ(run(other, {42, 40, 38}), NewOwnBest);
    // Improves 150 to 120, which equals the other player's 42 + 40 + 38. The next run takes 121
    // and changes nothing despite two faster laps.
    EXPECT_EQ(run(me.uuid, {40, 40, 40}), NewOwnBest);
    EXPECT_EQ(run(me.uuid, {10, 10, 101}), Slower);
    // On equal times, whoever reached the time first stays ahead. The lap times in the answer are
    // those of the leader.
    EXPECT_EQ(
        ranking().data["rank_list"].Write(),
        Format(R"([{{"uuid":{0},"lap_time":120}},{{"uuid":{1},"lap_time":120}}])", other, me.uuid));
    EXPECT_EQ(ranking().data["track_one_times"]["track_on_times"].Write(), "[42,40,38]");

    track.lap_time_min = 50;    // raises the minimum lap time above the stored laps
    EXPECT_EQ(run(other, {50, 50, 49}), Impossible);
    // 151 is slower than his stored 120, but that run is no longer possible and so doesn't count.
    // For the same reason the first player's run disappears from the list.
    EXPECT_EQ(run(other, {50, 50, 51}), NewOwnBest);
    EXPECT_EQ(ranking().data["rank_list"].Size(), 1u);
}

TEST_F(LeaguesTest, ALonePlayerWinsWithHisTeamOfComputerDrivers)
{
    const int32_t before = Leagues(store).Standing(me.uuid).item_rating;
    std::string cars;
    for (int rank = 0; rank < 6; ++rank)    // the player finishes last, and a team mate first
        cars += Format(
            R"({0}{{"index":{1},"is_retire":false,"rank":{1},"team_rank":{2},"uuid":{3},"rating":{4}}})",
            rank ? "," : "", rank, rank < 2 || rank == 5 ? 1 : 2, rank == 5 ? me.uuid : 0, before);
    // The race is recorded while the body is being built, hence before the request is sent. Ranks
    // 0, 1 and 5 form the winning team, so the player gains points although he came last and the
    // request says that it isn't team play.
    ASSERT_TRUE(
        me.Post("/api/rating/set",
                Format(R"({{"identifying_number":{0},"is_team_play":false,"rating_result":[{1}]}})",
                       RaceAlone(League::Items), cars))
            .IsGranted());
    EXPECT_GT(Leagues(store).Standing(me.uuid).item_rating, before);
}

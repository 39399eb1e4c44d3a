/*
 * Stores a row in starts for each player of a race and derives ratings, rewards, rankings and
 * statistics from these rows. RecordRace writes them; then RecordRace, Report or RateWithoutReport
 * builds a list of cars for Rate, which stores the new rating and the answer. An empty elo_results
 * means that the race is still unrated, while is_paid tracks the reward separately, because the
 * two can happen in either order. An account needs its rows from CreateRatings before its first
 * race, since Rating throws without them.
 */
#include "server/rules/Leagues.h"

#include "game/protocol/SharedRules.h"
#include "server/rules/Chests.h"
#include "server/rules/Elo.h"

namespace server
{
namespace
{
using Car = Result_BotRequestInfo;

// Without teams, only a car that finished at rank 0 has won. With teams, the team's result
// decides, even for a player who retired.
bool HasWon(const Car& car)
{
    return car.team_rank == 0 ? !car.is_retire && car.rank == 0 : car.team_rank == 1;
}

// Swaps the reported ranks of the human players so that they are in the same order as in the
// server's own result. Computer drivers keep theirs.
void ReorderPlayers(std::vector<Car>& cars, const std::vector<Car>& people)
{
    // If the server has A before B, but the device reports A at 3 and B at 1, the sorted ranks 1
    // and 3 go to A and B in that order. Computer drivers at 0 and 2 stay there. People who aren't
    // among the reported cars are skipped.
    std::vector<Car*> reported;
    std::vector<int32_t> ranks;
    for (const Car& person : people)
        if (const auto car = std::ranges::find(cars, person.uuid, &Car::uuid); car != cars.end())
        {
            car->rating = person.rating;
            car->is_retire = person.is_retire;
            reported.push_back(&*car);
            ranks.push_back(car->rank);
        }
    std::ranges::sort(ranks);
    for (size_t i = 0; i < ranks.size(); ++i)
        reported[i]->rank = ranks[i];
}
}    // namespace

void Leagues::CreateRatings(Uuid uuid)
{
    for (const League league : BothLeagues)
        m_Database.Run("INSERT INTO ratings (uuid, league, rating, updated) VALUES (?, ?, ?, ?)",
                       uuid, league, m_Store.tables.gifts.rating, m_Store.NowInSeconds());
}

// Uses the league's first row in openTimes that is marked as open.
bool Leagues::IsOpen(League league) const
{
    // The remainder is the time of day: 90000 seconds leave 3600, one hour into the day.
    const std::chrono::seconds now(m_Store.NowInSeconds());
    // Type 0 means Items here and other types mean Speed, unlike the values of League, so the two
    // must not be compared directly.
    for (const LeagueOpenTime& row : m_Store.tables.openTimes)
        if (row.is_open && (row.type == 0) == (league == League::Items))
            return game::LeagueHours::Of(row).IsOpenAt(now % std::chrono::days(1));
    return false;
}

std::vector<AIPlayerInfo> Leagues::Bots(int count, uint64_t matchingNumber) const
{
    std::vector<AIPlayerInfo> bots = m_Store.tables.bots;
    // The matching number is the seed, so the same number and table always give the same drivers.
    engine::Random random(matchingNumber);
    // Shuffles only as far as needed. With 8 drivers and a count of 3, the picks come from
    // positions 0 to 7, 1 to 7 and 2 to 7, so no table entry is picked twice. A count above the
    // table's size makes at() throw.
    for (int i = 0; i < count; ++i)
        std::swap(bots.at(i), bots.at(random.Range(i, int32_t(bots.size()) - 1)));
    bots.resize(count);
    return bots;
}

void Leagues::RecordRace(const LeagueRace& race, Database::IfLocked ifLocked)
{
    Database::Transaction transaction(m_Database, ifLocked);
    if (m_Database.Value<bool>("SELECT 1 FROM starts WHERE race = ?", race.number))
        return;

    std::vector<Car> cars;
    for (const LeagueRace::Person& person : race.people)
    {
        // First rates the player's previous race, if that hasn't been done.
        RateWithoutReport(person.uuid, race.number);
        // The rating is read after the previous race has been rated, so rating_before includes
        // that change.
        const Car& car = cars.emplace_back(Car{.index = person.slot,
                                               .is_retire = person.hasRetired || person.hasLeft,
                                               .rank = person.rank,
                                               .team_rank = person.teamRank,
                                               .uuid = uint64_t(person.uuid),
                                               .rating = Rating(person.uuid, race.league)});
        // Leavers are stored as not having won, even if their team did, and as paid, so that
        // PayReward finds nothing for them. Rows are inserted in finishing order, which PeopleOf
        // relies on.
        m_Database.Run(
            "INSERT INTO starts (race, uuid, league, rating_before, has_won, has_retired, is_paid) "
            "VALUES (?, ?, ?, ?, ?, ?, ?)",
            race.number, person.uuid, race.league, car.rating, HasWon(car) && !person.hasLeft,
            car.is_retire, person.hasLeft);
    }

    const bool hasNoBots = std::ssize(cars) == Tables::CarsPerRace &&
                           std::ranges::none_of(race.people, &LeagueRace::Person::hasLeft);
    // Needs a loop of its own, because RateWithoutReport reads the rows of all players in the
    // race. Ratings from before the race are used for the opponents, so it doesn't matter who is
    // rated first.
    for (size_t i = 0; i < cars.size(); ++i)
        if (hasNoBots)
            Rate(race.people[i].uuid, race.number, race.league, cars);
        else if (race.people[i].hasLeft)
            RateWithoutReport(race.people[i].uuid, race.number);
    transaction.Commit();
}

uint64_t Leagues::LastRace() const
{
    return m_Database.Value<uint64_t>("SELECT MAX(race) FROM starts").value();
}

Data_BotResultInfo Leagues::Report(Uuid caller, uint64_t race, std::vector<Car> cars)
{
    const auto start = m_Database.Row<League, bool, std::string>(
        "SELECT league, has_won, elo_results FROM starts WHERE race = ? AND uuid = ?", race,
        caller);
    Require(start.has_value(), Refusal::NotInRace);
    const auto& [league, hasWon, firstAnswer] = *start;
    // The answer may also come from RecordRace or RateWithoutReport. A report after either gets
    // that answer and doesn't change the rating again.
    if (!firstAnswer.empty())
        return engine::ReadRecord<Data_BotResultInfo>(firstAnswer, "a stored rating").value();

    // Guarantees that the searches for the caller's car, here and in Rate, find exactly one.
    Require(std::ranges::count(cars, uint64_t(caller), &Car::uuid) == 1, Refusal::NotInRace);
    // The client sends no ratings for human players. Players who have left have no id either, so
    // their rating can't be looked up: they get that of the reporting player.
    const int32_t ownRating = Rating(caller, league);
    // A negative rating means that none was sent. For people whose ids are known, ReorderPlayers
    // then puts in the stored one.
    for (Car& car : cars)
        car.rating = car.rating < 0 ? ownRating : car.rating;
    const std::vector<Car> people = PeopleOf(race);
    ReorderPlayers(cars, people);
    const auto own = std::ranges::find(cars, uint64_t(caller), &Car::uuid);
    // ReorderPlayers has set this to the rating stored at the race. The change must be added to
    // the current one, which Rate overwrites.
    own->rating = ownRating;
    // With several people in a team race, the server's result for the caller's team replaces the
    // one seen on the device.
    if (people.size() > 1 && own->team_rank != 0)
    {
        // If all people retired, every car gets 2. Nobody then has an opponent in the other team.
        const bool hasWinner = !std::ranges::all_of(people, &Car::is_retire);
        // Copied because the loop also overwrites the caller's own team_rank.
        const int32_t ownTeam = own->team_rank;
        // If the caller's team was 2 and has won, cars with 2 get 1 and the others get 2. If it
        // has lost, its cars get 2 and the others get 1.
        for (Car& car : cars)
            car.team_rank = hasWinner && (car.team_rank == ownTeam) == hasWon ? 1 : 2;
    }
    return Rate(caller, race, league, cars);
}

// Returns the race's human players in the order of the server's own result, in which their rows
// were stored.
std::vector<Car> Leagues::PeopleOf(uint64_t race) const
{
    std::vector<Car> people;
    for (const auto& [uuid, hasRetired, rating] : m_Database.Rows<uint64_t, bool, int32_t>(
             "SELECT uuid, has_retired, rating_before FROM starts WHERE race = ? ORDER BY id",
             race))
        people.push_back({.is_retire = hasRetired,
                          .rank = int32_t(people.size()),
                          .uuid = uuid,
                          .rating = rating});
    return people;
}

// Rates a player whose device hasn't reported how the computer drivers finished. After a speed race
// with other people, players who finished are rated against those people only, by time. In all
// other cases, the player counts as having beaten everybody or nobody, and the computer drivers are
// assumed to have the player's rating.
void Leagues::RateWithoutReport(Uuid uuid, uint64_t latest)
{
    // The subquery picks the latest race first, and only then is elo_results tested. If that race
    // has been rated, nothing is returned, and older races are left alone.
    const auto start = m_Database.Row<uint64_t, League, bool, bool>(
        "SELECT race, league, has_won, has_retired FROM starts "
        "WHERE id = (SELECT id FROM starts WHERE uuid = ? AND race <= ? "
        "ORDER BY race DESC LIMIT 1) AND elo_results = ''",
        uuid, latest);
    if (!start)
        return;
    const auto [race, league, hasWon, hasRetired] = *start;
    std::vector<Car> cars = PeopleOf(race);
    // PeopleOf returns ratings from before the race. The player's own must be the current one,
    // since the change is added to it.
    std::ranges::find(cars, uint64_t(uuid), &Car::uuid)->rating = Rating(uuid, league);
    const bool isByTime = league == League::Speed && !hasRetired && cars.size() > 1;
    if (!isByTime)
    {
        // Fills the list up to a full race with computer drivers, whose uuid stays 0.
        cars.resize(Tables::CarsPerRace, {.rating = Rating(uuid, league)});
        // Puts the player alone in one team and everybody else in the other. If the player lost,
        // the player gets 2 and all others get 1, so each of them counts as an opponent who won.
        for (Car& car : cars)
            car.team_rank = (car.uuid == uint64_t(uuid)) == hasWon ? 1 : 2;
    }
    Rate(uuid, race, league, cars);
}

void Leagues::CloseLastRace(Uuid uuid)
{
    const auto last = m_Database.Row<uint64_t, bool>(
        "SELECT race, is_paid FROM starts WHERE uuid = ? ORDER BY race DESC LIMIT 1", uuid);
    if (!last)
        return;
    const auto [race, isPaid] = *last;
    // Does nothing if the race has been rated. The paid flag is checked below because PayReward
    // would throw for a reward already paid, which would make the sign-in fail.
    RateWithoutReport(uuid, race);
    if (!isPaid)
        PayReward(uuid);
}

Data_BotResultInfo Leagues::Rate(Uuid uuid, uint64_t race, League league,
                                 const std::vector<Car>& cars)
{
    // Calculates the whole race, but only this player's rating is stored. The results have the
    // order of the cars, so one position serves both lists.
    const Data_BotResultInfo answer{true, RateByElo(cars, m_Store.tables.rewards.elo_factor)};
    const size_t own = size_t(std::ranges::find(cars, uint64_t(uuid), &Car::uuid) - cars.begin());
    m_Database.Run("UPDATE ratings SET rating = ?, updated = ? WHERE uuid = ? AND league = ?",
                   answer.elo_results->at(own).after_rating, m_Store.NowInSeconds(), uuid, league);
    // Storing the answer marks the race as rated. The win and the retirement are updated too, so
    // Profile counts the result that was used for the rating.
    m_Database.Run("UPDATE starts SET has_won = ?, has_retired = ?, elo_results = ? WHERE race = ? "
                   "AND uuid = ?",
                   HasWon(cars[own]), cars[own].is_retire, engine::WriteRecord(answer), race, uuid);
    return answer;
}

LeagueModeGameRewardsData Leagues::PayReward(Uuid uuid)
{
    // One statement both checks and sets is_paid, so a repeated request matches no row and is
    // refused. So is a player without any race. Only the latest race is considered, so an older
    // unpaid reward can no longer be claimed here.
    const auto start = m_Database.Row<League, bool>(
        "UPDATE starts SET is_paid = 1 WHERE id = "
        "(SELECT id FROM starts WHERE uuid = ? ORDER BY race DESC LIMIT 1) "
        "AND NOT is_paid RETURNING league, has_retired",
        uuid);
    Require(start.has_value(), Refusal::NothingToPay);
    const auto [league, hasRetired] = *start;

    const RaceRewards& rewards = m_Store.tables.rewards;
    const int32_t gold = hasRetired ? rewards.retire_gold : rewards.finish_gold;
    Garage(m_Store, uuid).Earn(gold);
    return {true, gold, Chests(m_Store, uuid).PutInFreeSlot(league, PickRandomChest())};
}

int32_t Leagues::PickRandomChest()
{
    // Lists each chest as often as its weight says: weights 3 and 1 give four entries, three of
    // them for the first chest. Weights must not be negative, because they are converted to an
    // unsigned size.
    std::vector<int32_t> weightedChests;
    for (const RaceChest& chest : m_Store.tables.raceChests)
        weightedChests.insert(weightedChests.end(), size_t(chest.weight), chest.index);
    return m_Store.PickRandom(weightedChests);
}

int32_t Leagues::Rating(Uuid uuid, League league) const
{
    return m_Database
        .Value<int32_t>("SELECT rating FROM ratings WHERE uuid = ? AND league = ?", uuid, league)
        .value();
}

int32_t Leagues::ClassOf(int32_t rating) const
{
    return std::max(game::ClassOfRating(m_Store.tables.leagues, rating), 1);
}

// Only accounts that have raced in this league are ranked. If ratings are equal, the older account
// comes first.
int32_t Leagues::Rank(Uuid uuid, League league) const
{
    if (!m_Database.Value<bool>("SELECT 1 FROM starts WHERE uuid = ? AND league = ? LIMIT 1", uuid,
                                league))
        return 0;
    // Counts the player too, so the best has rank 1. With ratings of 1500 for uuid 7 and 1400 for
    // uuids 3 and 9, uuid 3 is second and uuid 9 third.
    return m_Database
        .Value<int32_t>("SELECT COUNT(*) FROM ratings WHERE league = ?1 AND rating >= ?2 "
                        "AND (rating > ?2 OR uuid <= ?3) AND EXISTS (SELECT 1 FROM starts "
                        "WHERE starts.uuid = ratings.uuid AND starts.league = ratings.league)",
                        league, Rating(uuid, league), uuid)
        .value();
}

NetMyLeagueInfo Leagues::Standing(Uuid uuid) const
{
    return {.uuid = uint64_t(uuid),
            .speed_rank = Rank(uuid, League::Speed),
            .speed_rating = Rating(uuid, League::Speed),
            .item_rank = Rank(uuid, League::Items),
            .item_rating = Rating(uuid, League::Items)};
}

std::vector<NetUserRankingInfo> Leagues::Ranking(League league) const
{
    // Uses the same order as Rank, so that both agree on a player's place; a change to one needs
    // the same change in the other. The joins leave out accounts whose used_driver matches no
    // item.
    std::vector<NetUserRankingInfo> ranking;
    for (const auto& [uuid, nickName, rating, updated, driver] :
         m_Database.Rows<uint64_t, std::string, int32_t, int64_t, int32_t>(
             "SELECT ratings.uuid, nick_name, rating, updated, data_index FROM ratings "
             "JOIN accounts USING (uuid) JOIN items ON items.id = used_driver "
             "WHERE league = ? AND EXISTS (SELECT 1 FROM starts "
             "WHERE starts.uuid = ratings.uuid AND starts.league = ratings.league) "
             "ORDER BY rating DESC, ratings.uuid LIMIT ?",
             league, RankingLength))
        ranking.push_back(
            {uuid, nickName, rating, int32_t(ranking.size()) + 1, ToDateText(updated), driver});
    return ranking;
}

std::vector<R_PROFILE> Leagues::Profile(Uuid uuid) const
{
    std::vector<R_PROFILE> profile;
    for (const League league : BothLeagues)
    {
        R_PROFILE& row = profile.emplace_back();
        // The row has already been added, so the indices start at 1.
        row.index = std::ssize(profile);
        row.uuid = uuid;
        row.room_attribute = uint8_t(league);
        // Players who retired but won with their team count only as winners, so no race is counted
        // twice.
        std::tie(row.play_count, row.win_count, row.retired_count) =
            m_Database
                .Row<int32_t, int32_t, int32_t>(
                    "SELECT COUNT(*), SUM(has_won), SUM(has_retired AND NOT has_won) "
                    "FROM starts WHERE uuid = ? AND league = ?",
                    uuid, league)
                .value();
        // With 10 races, 4 wins and 2 retirements without a win, 4 losses remain.
        row.loss_count = row.play_count - row.win_count - row.retired_count;
    }
    return profile;
}
}    // namespace server

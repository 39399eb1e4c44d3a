/*
 * Turns the final seats of a race into an order of the players, and builds the database record and
 * client messages from it. The constructor sorts the seats and decides whether there is a winner;
 * the other methods only read that order, so their ranks, teams and flags agree. StoreResult first
 * records the race and then builds the ratings notice, which therefore shows the new ratings.
 * ResultNotice needs no database.
 */
#include "server/game/RaceResult.h"

#include "game/wire/Table.h"
#include "game/wire/schema/Race.h"
#include "server/rules/Leagues.h"

namespace server
{
namespace
{
namespace Ranks = TRVNetwork::Room::Result::Server;
namespace Ratings = TRVNetwork::Room::Result::League;

// 1 is red, 2 is blue.
uint8_t TeamOf(const Seat& seat)
{
    // Odd places are red and even ones blue: place 3 gives 2 - 1 = 1, place 4 gives 2 - 0 = 2.
    return 2 - seat.place % 2;
}
}    // namespace

// `seats` must not be empty, because the best seat is read from the front.
RaceResult::RaceResult(const RoomProperties& properties, std::vector<Seat> seats)
    : m_Properties(properties), m_Order(std::move(seats))
{
    // If times are equal, the lower seat comes first, as on all screens.
    const auto standing = [](const Seat& seat)
    {
        // Tuples compare from left to right. Finishers are ordered by time alone. The others share
        // NoLapTime, so those still connected come first, and the negated distance puts 900 metres
        // before 400.
        return seat.HasFinished() ? std::tuple(*seat.lapTime, false, 0.0)
                                  : std::tuple(NoLapTime, !seat.client, -double(seat.metres));
    };
    std::ranges::stable_sort(m_Order, {}, standing);
    const Seat& best = m_Order.front();
    // Counts the people who were there when loading began, including those who left later. Only a
    // lone starter can lose to a computer driver, and only to a strictly faster one; a tie is a
    // win.
    const bool isAlone = std::ranges::count(m_Order, false, &Seat::hasLeftBeforeLoading) == 1;
    m_HasWinner =
        best.HasFinished() && !(isAlone && best.firstBotTime && *best.firstBotTime < *best.lapTime);
}

bool RaceResult::IsInWinningTeam(const Seat& seat) const
{
    return m_HasWinner && TeamOf(seat) == TeamOf(m_Order.front());
}

int32_t RaceResult::TeamRank(const Seat& seat) const
{
    // 0 means that the mode has no teams. In a team race without a winner, both teams get 2.
    if (m_Properties.mode != RaceMode::ItemTeams)
        return 0;
    return IsInWinningTeam(seat) ? 1 : 2;
}

Packet RaceResult::StoreResult(Store& store) const
{
    LeagueRace race{.number = m_Properties.raceNumber, .league = LeagueOf(m_Properties.mode)};
    const int32_t first = m_HasWinner ? 0 : 1;    // without a winner, nobody gets rank 0
    // Skipped seats use up no rank, because the rank is the number of people added so far. Three
    // people get ranks 0, 1, 2 with a winner and 1, 2, 3 without.
    for (const Seat& seat : m_Order)
        if (!seat.hasLeftBeforeLoading)
            race.people.push_back({.uuid = seat.player.uuid,
                                   .slot = seat.place - 1,
                                   .rank = first + int32_t(race.people.size()),
                                   .teamRank = TeamRank(seat),
                                   .hasRetired = !seat.HasFinished(),
                                   .hasLeft = seat.HasGivenUp()});

    Leagues(store).RecordRace(race, Database::IfLocked::Throw);
    return RatingsNotice(store);
}

Packet RaceResult::ResultNotice(uint64_t playTime) const
{
    const bool hasTeams = m_Properties.mode == RaceMode::ItemTeams;
    TableBuilder builder;
    std::vector<flatbuffers::Offset<Ranks::Arguments>> entries;
    for (const Seat& seat : m_Order)
    {
        // Unlike the stored ranks, Ranking starts at 0 even without a winner, so this flag has to
        // tell the two cases apart.
        const bool isBest = m_HasWinner && entries.empty();
        Ranks::ArgumentsBuilder entry(builder);
        entry.add_IndexAtRoom(seat.place);
        entry.add_IsOnline(seat.client != nullptr);
        entry.add_LapTime(seat.HasFinished() ? *seat.lapTime : NoLapTime);
        entry.add_IsWinner(hasTeams ? IsInWinningTeam(seat) : isBest);
        entry.add_Ranking(uint8_t(entries.size()));
        entry.add_TeamId(hasTeams ? TeamOf(seat) : 0);
        entry.add_TeamRanking(uint8_t(TeamRank(seat)));
        entry.add_GiveupTheCourse(seat.HasGivenUp());
        entry.add_FinishTheCourse(seat.HasFinished());
        entry.add_BestDriver(isBest);
        // Finishers sort first, so if the front seat hasn't finished, nobody has.
        entry.add_AllRetire(!m_Order.front().HasFinished());
        entry.add_PlayTime(playTime);
        entries.push_back(entry.Finish());
    }
    return {ERoomCommand::ERoomCommandGameShowingResultNotify,
            builder.Finish(Ranks::CreateResponseDirect(builder, &entries))};
}

Packet RaceResult::RatingsNotice(Store& store) const
{
    const Leagues leagues(store);
    TableBuilder builder;
    std::vector<flatbuffers::Offset<Ratings::Arguments>> entries;
    for (const Seat& seat : m_Order)
    {
        // Writes a complete league table. Both calls run before CreateArguments starts its own
        // table, as FlatBuffers can't nest tables under construction.
        const auto standing = [&](League league)
        {
            const int32_t rating = leagues.Rating(seat.player.uuid, league);
            return Ratings::CreateLeague(builder, uint8_t(leagues.ClassOf(rating)), rating);
        };
        entries.push_back(Ratings::CreateArguments(builder, uint64_t(seat.player.uuid),
                                                   standing(League::Speed), standing(League::Items),
                                                   seat.client != nullptr));
    }
    return {ERoomCommand::ERoomCommandGameLeagueInfoNotify,
            builder.Finish(Ratings::CreateResponseDirect(builder, &entries))};
}
}    // namespace server

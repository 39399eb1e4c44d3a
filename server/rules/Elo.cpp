/*
 * Computes new ratings after a race by treating it as a duel between each car and each of its
 * opponents. The calculations use only the ratings from before the race, so the order of the cars
 * doesn't affect the changes.
 */
#include "server/rules/Elo.h"

namespace server
{
namespace
{
using Car = game::YxNetwork::Result_BotRequestInfo;

// 1 for a win, 0 for a loss, 0.5 for a draw. Team members win or lose together, even if they
// haven't finished.
double Score(const Car& car, const Car& opponent)
{
    if (car.team_rank != 0)
        return car.team_rank < opponent.team_rank;
    if (car.is_retire || opponent.is_retire)
        return car.is_retire && opponent.is_retire ? 0.5 : opponent.is_retire;
    return car.rank == opponent.rank ? 0.5 : car.rank < opponent.rank;
}

// Equal ratings give 0.5. An opponent rated 400 points higher gives 1 / (1 + 10), about 0.09.
double ExpectedScore(const Car& car, const Car& opponent)
{
    return 1 / (1 + std::pow(10.0, (opponent.rating - car.rating) / 400.0));
}
}    // namespace

std::vector<game::YxNetwork::Result_BotResultInfo> RateByElo(std::span<const Car> cars,
                                                             int32_t factor)
{
    std::vector<game::YxNetwork::Result_BotResultInfo> results;
    for (const Car& car : cars)
    {
        double scoreDifference = 0;
        int duelCount = 0;
        // A team rank of 0 means no team. Cars with the same team rank are team members and don't
        // duel.
        for (const Car& other : cars)
            if (&other != &car && (car.team_rank == 0 || other.team_rank != car.team_rank))
            {
                scoreDifference += Score(car, other) - ExpectedScore(car, other);
                ++duelCount;
            }
        // The average keeps the change within `factor`, however many cars take part. For two cars
        // at 1000 and a factor of 32, the winner gains 32 * (1 - 0.5) / 1 = 16 and the loser loses
        // 16.
        const int32_t change =
            duelCount == 0 ? 0 : int32_t(std::lround(factor * scoreDifference / duelCount));
        results.push_back({.index = car.index,
                           .is_retire = car.is_retire,
                           .rank = car.rank,
                           .team_rank = car.team_rank,
                           .rating = car.rating,
                           .uuid = car.uuid,
                           .before_rating = car.rating,
                           .after_rating = std::max(0, car.rating + change)});
    }
    return results;
}
}    // namespace server

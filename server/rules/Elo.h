// A race counts as a duel of each car with each of its opponents.
#pragma once

#include "game/protocol/web/RankingRecords.h"

namespace server
{
// The cars in the same order, each with its rating before and after. Where cars have a team_rank,
// only those of the other team are opponents. `factor` is the most that a rating can change; none
// falls below 0.
std::vector<game::YxNetwork::Result_BotResultInfo>
RateByElo(std::span<const game::YxNetwork::Result_BotRequestInfo> cars, int32_t factor);
}    // namespace server

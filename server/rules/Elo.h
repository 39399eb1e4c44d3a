// Elo ratings. A race counts as a duel between each car and each of its opponents.
#pragma once

#include "game/protocol/web/RankingRecords.h"

namespace server
{
// Returns the cars in the same order, with their ratings before and after. If cars have a
// team_rank, only cars of the other team are opponents. `factor` is the largest possible change;
// ratings never drop below 0.
std::vector<game::YxNetwork::Result_BotResultInfo>
RateByElo(std::span<const game::YxNetwork::Result_BotRequestInfo> cars, int32_t factor);
}    // namespace server

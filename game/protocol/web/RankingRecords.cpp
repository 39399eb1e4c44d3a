/*
 * Lists the members of the ranking records for the reflection system and builds the classes of the
 * replies that carry them. DESCRIBE covers the plain records, while DESCRIBE_REPLIES instantiates
 * ClassOfReply, whose body comes from ReplyClass.h. Other source files see just its declaration,
 * so a reply missing from that list fails to link wherever its class is used.
 */
#include "game/protocol/web/RankingRecords.h"

#include "game/protocol/web/ReplyClass.h"

namespace game::YxNetwork::inline Common
{
// Members are listed by hand, so a new field needs an entry here as well as in the struct.
DESCRIBE(NetMyLeagueInfo, uuid, speed_rank, speed_rating, item_rank, item_rating)
DESCRIBE(Data_MyLeagueInfo, rating)
DESCRIBE(NetUserRankingInfo, uuid, nick_name, rating, rank, update_time, cch_index)
DESCRIBE(Resource_LeagueRankingList, my_rank, top_ranker_item, top_ranker_speed)
DESCRIBE(RankList, uuid, lap_time)
DESCRIBE(TrackOneTimes, uuid, map_index, track_on_times, play_lap_time, finish_type,
         start_game_time, end_game_time)
DESCRIBE(DataTIME_ATTACK_RANKING, is_success, rank_list, track_one_times)
DESCRIBE(UserSimpleInfo, uuid, user_id, nick_name, country)
DESCRIBE(DataUserSimpleInfo, user_simple_info)
DESCRIBE(AIPlayerInfo, index, uuid, rating, cca_index, csp_index, ctr_index, cpa_index, cch_index,
         cpe_index, nick_name)
DESCRIBE(Data_AIPlayerList, is_success, list)
DESCRIBE(Result_BotRequestInfo, index, is_retire, rank, team_rank, uuid, rating)
DESCRIBE(Result_BotResultInfo, index, is_retire, rank, team_rank, rating, uuid, before_rating,
         after_rating)
DESCRIBE(Data_BotResultInfo, is_success, elo_results)

DESCRIBE_REPLIES(RootObject_MyLeagueInfo, RootObject_LeagueRankingList,
                 RootObjectTIME_ATTACK_RANKING, RootObjectUserSimpleInfo, RootObject_AIPlayerList,
                 RootObject_BotResultInfo)
}    // namespace game::YxNetwork::inline Common

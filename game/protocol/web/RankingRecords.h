// Ratings, rankings, records, and the computer drivers of a league race.
#pragma once

#include "game/protocol/web/UserTableRecords.h"

namespace game::YxNetwork::inline Common
{
struct NetMyLeagueInfo
{
    RECORD(NetMyLeagueInfo)

    uint64_t uuid = 0;
    int32_t speed_rank = 0;
    int32_t speed_rating = 0;
    int32_t item_rank = 0;
    int32_t item_rating = 0;
};

struct Data_MyLeagueInfo
{
    RECORD(Data_MyLeagueInfo)

    std::optional<NetMyLeagueInfo> rating;
};
using RootObject_MyLeagueInfo = Reply<Data_MyLeagueInfo>;

struct NetUserRankingInfo
{
    RECORD(NetUserRankingInfo)

    uint64_t uuid = 0;
    std::string nick_name;
    int32_t rating = 0;
    int32_t rank = 0;
    std::string update_time;
    int32_t cch_index = 0;    // the driver
};

struct Resource_LeagueRankingList
{
    RECORD(Resource_LeagueRankingList)

    std::optional<NetMyLeagueInfo> my_rank;
    std::vector<NetUserRankingInfo> top_ranker_item;    // best first
    std::vector<NetUserRankingInfo> top_ranker_speed;
};
using RootObject_LeagueRankingList = ResourceReply<Resource_LeagueRankingList>;

struct RankList
{
    RECORD(RankList)

    int32_t uuid = 0;
    int32_t lap_time = 0;    // time of the whole run, in milliseconds
};

// The best run on a track.
struct TrackOneTimes
{
    RECORD(TrackOneTimes)

    int32_t uuid = 0;
    int32_t map_index = 0;
    std::vector<int64_t> track_on_times;    // the time of each lap, in milliseconds
    int32_t play_lap_time = 0;              // time of the whole run, in milliseconds
    int32_t finish_type = 0;
    std::string start_game_time;
    std::string end_game_time;
};

struct DataTIME_ATTACK_RANKING
{
    RECORD(DataTIME_ATTACK_RANKING)

    bool is_success = false;            // false if there is no record yet
    std::vector<RankList> rank_list;    // best first
    std::optional<TrackOneTimes> track_one_times;
};
using RootObjectTIME_ATTACK_RANKING = Reply<DataTIME_ATTACK_RANKING>;

struct UserSimpleInfo
{
    RECORD(UserSimpleInfo)

    int32_t uuid = 0;
    std::string user_id;
    std::optional<std::string> nick_name;
    std::string country;
};

struct DataUserSimpleInfo
{
    RECORD(DataUserSimpleInfo)

    std::vector<UserSimpleInfo> user_simple_info;
};
using RootObjectUserSimpleInfo = Reply<DataUserSimpleInfo>;

struct AIPlayerInfo
{
    RECORD(AIPlayerInfo)

    int32_t index = 0;
    int32_t uuid = 0;
    int32_t rating = 0;
    int32_t cca_index = 0;    // body
    int32_t csp_index = 0;    // spoiler
    int32_t ctr_index = 0;    // tyres
    int32_t cpa_index = 0;
    int32_t cch_index = 0;    // driver
    int32_t cpe_index = 0;
    std::string nick_name;
};

struct Data_AIPlayerList
{
    RECORD(Data_AIPlayerList)

    bool is_success = false;
    std::vector<AIPlayerInfo> list;
};
using RootObject_AIPlayerList = Reply<Data_AIPlayerList>;

// A car's result, as reported by a client after a race with computer drivers.
struct Result_BotRequestInfo
{
    RECORD(Result_BotRequestInfo)

    int32_t index = 0;    // the car's slot
    bool is_retire = false;
    int32_t rank = 0;         // starts at 0
    int32_t team_rank = 0;    // 1 won, 2 lost, 0 without teams
    uint64_t uuid = 0;        // 0 for a computer driver
    int32_t rating = 0;
};

struct Result_BotResultInfo
{
    RECORD(Result_BotResultInfo)

    int32_t index = 0;
    bool is_retire = false;
    int32_t rank = 0;
    int32_t team_rank = 0;
    int32_t rating = 0;
    uint64_t uuid = 0;
    int32_t before_rating = 0;
    int32_t after_rating = 0;
};

struct Data_BotResultInfo
{
    RECORD(Data_BotResultInfo)

    bool is_success = false;
    std::optional<std::vector<Result_BotResultInfo>> elo_results;
};
using RootObject_BotResultInfo = Reply<Data_BotResultInfo>;
}    // namespace game::YxNetwork::inline Common

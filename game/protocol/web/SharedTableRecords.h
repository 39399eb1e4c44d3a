// The tables that are the same for all players, one record per row. Rows are in use if `is_use` is
// 1.
#pragma once

#include "game/protocol/web/Reply.h"

namespace game::YxNetwork::inline Common
{
struct S_CAR
{
    RECORD(S_CAR)

    int32_t index = 0;
    std::string name;
    std::string comment;
    // Starts at 0, so a row in which this was never filled in counts as not in use.
    int32_t is_use = 0;
    int32_t type = 0;
    std::string icon;
};
using RootShareCAR = TableReply<S_CAR, "car">;

// The part indices are named differently from those in AIPlayerInfo: the body is cle_index here
// and cca_index there, the tyres are cti_index and ctr_index. Only csp_index and cpa_index have
// the same name in both.
struct S_CARSET
{
    RECORD(S_CARSET)

    int32_t index = 0;
    std::string name;
    std::string comment;
    std::string icon;
    int32_t is_use = 0;
    int32_t cle_index = 0;    // body
    int32_t csp_index = 0;    // spoiler
    int32_t cti_index = 0;    // tyres
    int32_t cpa_index = 0;    // paint
};
using RootShareCARSET = TableReply<S_CARSET, "car_set">;

struct S_CHARACTER
{
    RECORD(S_CHARACTER)

    int32_t index = 0;
    std::string name;
    std::string comment;
    int32_t is_use = 0;
    int32_t type = 0;
    // Text because one field can hold several indices: "3:7" has to be split at the colon to give
    // skills 3 and 7.
    std::string csk_index;    // indices of the driver's skills, such as "3:7"
};
using RootShareCHARACTER = TableReply<S_CHARACTER, "character">;

// S_TIRE is an alias of this struct, so a field added here appears in both tables. The replies are
// still separate types, because the row names "spoiler" and "tire" are template arguments of
// ConstData.
struct S_SPOILER
{
    RECORD(S_SPOILER)

    int32_t index = 0;
    std::string name;
    std::string comment;
    int32_t is_use = 0;
    int32_t grade = 0;
    std::string icon;
};
using RootShareSPOILER = TableReply<S_SPOILER, "spoiler">;

using S_TIRE = S_SPOILER;
using RootShareTIRE = TableReply<S_TIRE, "tire">;

struct S_PAINT
{
    RECORD(S_PAINT)

    int32_t index = 0;
    std::string name;
    std::string comment;
    int32_t is_use = 0;
};
using RootSharePAINT = TableReply<S_PAINT, "paint">;

struct S_CHIP
{
    RECORD(S_CHIP)

    int32_t index = 0;
    std::string name;
    std::string comment;
    int32_t is_use = 0;
    int32_t grade = 0;
    // Kept as raw JSON, unlike the text of the same name in S_CHARACTER, so code that uses it has
    // to check which kind of value it holds.
    engine::Json csk_index;
    int32_t slot_type = 0;    // socket, 1 to 4
};
using RootShareCHIP = TableReply<S_CHIP, "chip">;

struct S_CHEST
{
    RECORD(S_CHEST)

    int32_t index = 0;
    std::string name;
    std::string comment;
    std::string icon;
    int32_t is_use = 0;
    int32_t type = 0;
    // A value of 3600 makes the player wait one hour.
    int32_t timer = 0;        // seconds until the chest unlocks
    int32_t open_cost = 0;    // price for skipping the chest's whole waiting time
    // The amount is text while gold_rate is a number; get_star and star_rate are split in the same
    // way.
    std::string get_gold;
    int32_t gold_rate = 0;
    std::string get_star;
    int32_t star_rate = 0;
    int32_t ccu_car_set_index = 0;
    int32_t ccu_paint_index = 0;
    int32_t ccu_car_index = 0;
    int32_t ccu_spoiler_index = 0;
    int32_t ccu_tire_index = 0;
    int32_t ccu_character_index = 0;
    int32_t ccu_pet_index = 0;
    int32_t ccu_chip_index = 0;
};
using RootShareCHEST = TableReply<S_CHEST, "chest">;

struct S_CHEST_UNIT
{
    RECORD(S_CHEST_UNIT)

    int32_t index = 0;
    int32_t type = 0;
    int32_t fch_index = 0;
    int32_t is_use = 0;
    int32_t count = 0;
    int32_t min = 0;
    int32_t max = 0;
    int32_t rate = 0;
    int32_t fix = 0;
};
using RootShareCHEST_UNIT = TableReply<S_CHEST_UNIT, "chest_unit">;

struct S_SHOP
{
    RECORD(S_SHOP)

    int32_t index = 0;
    std::string name;
    std::string comment;
    int32_t type = 0;
    std::string icon;
    int32_t is_use = 0;
    // This is separate from is_use: a row with is_use 1 and sell_type 0 is in use, yet shops do
    // not list it.
    int32_t sell_type = 0;    // shops list the row only if this is 1
    int32_t sell_price = 0;
    int32_t is_gift = 0;
    int32_t tag = 0;
    int32_t group = 0;
    int32_t product_type = 0;    // eSHOP_TYPE
    int32_t gold_basic = 0;
    int32_t gold_add = 0;
    int32_t star_basic = 0;
    int32_t star_percent = 0;
    // Meaningful only together with product_type, which selects the table. The same buy_index
    // under two product types means two different products.
    int32_t buy_index = 0;    // index of the product in the table of its type
};
using RootShareSHOP = TableReply<S_SHOP, "shop">;

struct S_SKILL
{
    RECORD(S_SKILL)

    int32_t index = 0;
    std::string name;
    // Raw JSON where the other tables have text, so a null comment is kept as null.
    engine::Json comment;
    int32_t is_use = 0;
    int32_t attribute = 0;
    int32_t type = 0;
};
using RootShareSKILL = TableReply<S_SKILL, "skill">;

struct S_LEVEL
{
    RECORD(S_LEVEL)

    int32_t index = 0;
    std::string name;
    int32_t is_use = 0;
    int32_t attribute = 0;
    int32_t grade = 0;
    int32_t level = 0;
    int32_t exp = 0;
    int32_t reward_gold = 0;
    // The spelling is the JSON key, so renaming the field would stop it from matching what the
    // servers send.
    int32_t reward_start = 0;
    int32_t reward_cch_index = 0;
    int32_t bonus_exp = 0;
    int32_t bonus_gold = 0;
    int32_t upgrade_goods_type = 0;
    int32_t upgrade_amount = 0;
};
using RootSharetLEVEL = TableReply<S_LEVEL, "level">;

// A track in one mode and league class.
struct S_MAP
{
    // One track can fill several rows that differ in mode and fle_index, so a search by track
    // alone may find more than one.
    RECORD(S_MAP)

    int32_t index = 0;
    std::string name;
    std::string comment;
    int32_t is_use = 0;
    int32_t group = 0;
    int32_t mode = 0;         // 1 speed, 2 items in teams, 5 time attack
    int32_t fle_index = 0;    // LeagueClass
    // A double, so that a fractional rate is not cut to a whole number.
    double random_rate = 0;
    int32_t lap_count = 0;
    int32_t lap_time_min = 0;
    int32_t lap_time_max = 0;
    int32_t finish_the_course_exp = 0;
    int32_t retired_penalty_exp = 0;
    // From here the places 1 to 6 each have a pair of fields, such as added_1st_exp and
    // cch_index_1. Each column has its own key, so they are separate fields rather than a list,
    // and code that goes by place has to pick the pair itself.
    int32_t added_1st_exp = 0;
    int32_t cch_index_1 = 0;
    int32_t added_2nd_exp = 0;
    int32_t cch_index_2 = 0;
    int32_t added_3rd_exp = 0;
    int32_t cch_index_3 = 0;
    int32_t added_4th_exp = 0;
    int32_t cch_index_4 = 0;
    int32_t added_5th_exp = 0;
    int32_t cch_index_5 = 0;
    int32_t added_6th_exp = 0;
    int32_t cch_index_6 = 0;
    std::string scene;
    int32_t difficulty_levels = 0;
    std::string sound;
};
using RootShareMAP = TableReply<S_MAP, "map">;

struct S_LEAGUE
{
    RECORD(S_LEAGUE)

    std::string index;
    std::string name;
    std::string comment;
    int32_t is_use = 0;
    // The underscore is needed because class is a C++ keyword.
    int32_t class_ = 0;           // LeagueClass
    // If three classes had the offsets 0, 1000 and 2000, a rating of 1500 would belong to the one
    // at 1000.
    int32_t rating_offset = 0;    // the class's lowest rating
    // From here to the end of the record the fields are text, even the times and ratings, and need
    // converting before any arithmetic.
    std::string search_max_time;
    std::string search_expand_time;
    std::string search_range;
    std::string result_type;
    std::string added_rating_single_1;
    std::string added_rating_single_2;
    std::string added_rating_single_3;
    std::string added_rating_single_4;
    std::string added_rating_single_5;
    std::string added_rating_single_6;
    std::string added_rating_team_win;
    std::string added_rating_team_lose;
    std::string first_reward_fch_index;
    std::string weekly_reward_fch_index;
};
using RootShareLEAGUE = TableReply<S_LEAGUE, "league">;

struct LeagueOpenTime
{
    RECORD(LeagueOpenTime)

    int32_t index = 0;
    int32_t type = 0;    // 0: item league; otherwise: speed league
    bool is_open = false;
    std::string open_meridiem_type;
    std::string open_time;    // hours:minutes:seconds
    std::string close_meridiem_type;
    std::string close_time;
    // A league opening at 10:00:00 with interval 90 closes at 11:30:00, whatever close_time says.
    // With interval 0, close_time decides.
    int32_t interval = 0;    // minutes that the league stays open; if below 1, close_time applies
};
using RootObjectLeagueOpenTime = TableReply<LeagueOpenTime, "league_open">;

// S_TOPIC is an alias of this struct, so changes here affect the "topic" table as well as "pet".
struct S_PET
{
    RECORD(S_PET)

    int32_t index = 0;
    int32_t is_use = 0;
    std::string key;
    int32_t sub = 0;
    std::string comment;
    int32_t action = 0;
};
using RootSharePET = TableReply<S_PET, "pet">;

using S_TOPIC = S_PET;
using RootShareTOPIC = TableReply<S_TOPIC, "topic">;

struct S_Channel
{
    RECORD(S_Channel)

    int32_t index = 0;
    std::string name;
    int32_t is_use = 0;
    int32_t channel_id = 0;
    // Text, unlike the numeric channel_id, so the two cannot be compared directly.
    std::string server_id;
    int32_t max_user = 0;
    int32_t room_size = 0;
    int32_t current_user = 0;
    std::string external_binding_ip;
    std::string binding_domain;
    int32_t binding_port = 0;
    int32_t status = 0;
};
using RootShareChannel = TableReply<S_Channel, "channel">;

// The rows are found by the exact name passed to TableReply below, so correcting its spelling
// would break the match with the servers' key.
struct S_COUNTRY
{
    RECORD(S_COUNTRY)

    int32_t index = 0;
    std::string code3;
    int32_t region = 0;
    int32_t group = 0;
    std::string full_name;
    int32_t is_use = 0;
};
using RootShareCOUNTRY = TableReply<S_COUNTRY, "counrty">;    // spelled like this by servers
}    // namespace game::YxNetwork::inline Common

// Logs kept by a web server. The game never requests them. Numbers are sent as text.
#pragma once

#include "game/protocol/web/Reply.h"

namespace game::YxNetwork::inline Common
{
// As in the other log tables, the text members start out empty, not as "0", so code that converts
// them to numbers has to handle empty text.
struct LOG_APPSTART
{
    RECORD(LOG_APPSTART)

    std::string log_appstart;
    // Held as a JSON value, which leaves its type open, whereas LOG_LOGIC_ERROR declares its
    // game_id as text.
    engine::Json game_id;
    std::string version;
    std::string type;
    std::string uuid;
    std::string adid;
    std::string log_date;
};
using RootObjectLOG_APPSTART = OtherTableReply<LOG_APPSTART>;

// Two members here are JSON values, so check their type before use.
struct LOG_BUYLOG
{
    RECORD(LOG_BUYLOG)

    std::string index;
    std::string uuid;
    engine::Json product_type;
    engine::Json csh_index;
    std::string lgo_history_index;
    std::string register_time;
};
using RootObjectLOG_BUYLOG = OtherTableReply<LOG_BUYLOG>;

// All members are text, including the levels and amounts. Convert them before comparing: as text,
// "9" sorts after "10".
struct LOG_CAR_LEVELUP
{
    RECORD(LOG_CAR_LEVELUP)

    std::string index;
    std::string uuid;
    std::string rca_index;
    std::string cca_index;
    std::string register_time;
    std::string before_level;
    std::string after_level;
    std::string upgrade_star;
    std::string upgrade_gold;
    std::string upgrade_count;
};
using RootObjectLOG_CAR_LEVELUP = OtherTableReply<LOG_CAR_LEVELUP>;

// Has the same layout as LOG_CAR_LEVELUP, except that rch_index and cch_index replace rca_index
// and cca_index.
struct LOG_CHARACTER_LEVELUP
{
    RECORD(LOG_CHARACTER_LEVELUP)

    std::string index;
    std::string uuid;
    std::string rch_index;
    std::string cch_index;
    std::string register_time;
    std::string before_level;
    std::string after_level;
    std::string upgrade_star;
    std::string upgrade_gold;
    std::string upgrade_count;
};
using RootObjectLOG_CHARACTER_LEVELUP = OtherTableReply<LOG_CHARACTER_LEVELUP>;

struct LOG_CCU
{
    RECORD(LOG_CCU)

    std::string index;
    std::string channel_id;
    // A JSON value, although the channel beside it is text.
    engine::Json server_id;
    std::string current_user;
};
using RootObjectLOG_CCU = OtherTableReply<LOG_CCU>;

struct LOG_CHEST_OPEN
{
    RECORD(LOG_CHEST_OPEN)

    std::string index;
    std::string uuid;
    // A JSON value here but text in LOG_GAME_PLAY_HISTORY, so the two can't be compared directly.
    engine::Json rech_index;
    std::string register_time;
};
using RootObjectLOG_CHEST_OPEN = OtherTableReply<LOG_CHEST_OPEN>;

// One row for each participant in a race, with the result, the ratings before and after, and the
// indexes of the equipment. Flags such as is_bot are text as well, so they can't be tested like a
// bool.
struct LOG_GAME_PLAY_HISTORY
{
    RECORD(LOG_GAME_PLAY_HISTORY)

    std::string index;
    std::string identifying_number;
    // The only member of this table that isn't text; the other log tables that have a uuid declare
    // it as a string.
    engine::Json uuid;
    std::string room_no;
    std::string index_at_room;
    std::string giveup_the_course;
    std::string finish_the_course;
    std::string best_driver;
    std::string is_online;
    std::string is_bot;
    std::string best_one_lap_time;
    std::string lap_time;
    std::string top_speed;
    std::string average_speed;
    std::string collide_count;
    std::string is_winner;
    std::string is_perfect_win;
    std::string rank;
    std::string team_id;
    std::string team_rank;
    std::string is_level_up;
    std::string before_rating;
    std::string after_rating;
    std::string added_exp;
    std::string cch_index;
    std::string rech_index;
    std::string rca_index;
    // The spelling is part of the record's description in LogRecords.cpp, so keep both the same.
    std::string best_rsp_indexone_lap_time;
    std::string rti_index;
    std::string rpa_index;
    std::string rch_index;
    std::string rpe_index;
    std::string rchi_index_1;
    std::string rchi_index_2;
    std::string rchi_index_3;
    std::string register_time;
    std::string start_game_play_time;
    std::string play_time;
};
using RootObjectLOG_GAME_PLAY_HISTORY = OtherTableReply<LOG_GAME_PLAY_HISTORY>;

// Pairs the balances before and after a change, for gold and for stars.
struct LOG_GOODS_HISTORY
{
    RECORD(LOG_GOODS_HISTORY)

    std::string index;
    std::string uuid;
    // Unlike after_gold, this is a JSON value. To get the difference, bring both to a number
    // first, each in its own way.
    engine::Json before_gold;
    std::string before_star;
    std::string query;
    std::string after_gold;
    std::string after_star;
    std::string error;
    std::string reward_type;
    std::string register_time;
};
using RootObjectLOG_GOODS_HISTORY = OtherTableReply<LOG_GOODS_HISTORY>;

struct LOG_LOGIC_ERROR
{
    RECORD(LOG_LOGIC_ERROR)

    std::string index;
    std::string uuid;
    // A JSON value, whereas the type in LOG_APPSTART is text.
    engine::Json type;
    std::string function;
    std::string code_logic;
    std::string code_rdb;
    std::string message_push;
    std::string register_time;
    std::string game_id;
    std::string client_version;
    std::string server_version;
};
using RootObjectLOG_LOGIC_ERROR = OtherTableReply<LOG_LOGIC_ERROR>;

struct LOG_LOGIN_HISTORY
{
    RECORD(LOG_LOGIN_HISTORY)

    std::string index;
    std::string uuid;
    // The one JSON value in this table; the address and the times are text.
    engine::Json country;
    std::string client_ip;
    std::string login_time;
    // Described under this same spelling in LogRecords.cpp.
    std::string codplaying_timee_rdb;
    std::string logout_time;
};
using RootObjectLOG_LOGIN_HISTORY = OtherTableReply<LOG_LOGIN_HISTORY>;

struct LOG_ROOM_HISTORY
{
    RECORD(LOG_ROOM_HISTORY)

    std::string index;
    std::string identifying_number;
    // A JSON value here, while LOG_GAME_PLAY_HISTORY holds its room_no as text. The
    // identifying_number is text in both tables.
    engine::Json room_no;
    std::string room_attribute;
    std::string is_team;
    std::string player_count;
    std::string playing_count;
    std::string retired_count;
    std::string cle_index;
    std::string create_time;
    std::string close_time;
};
using RootObjectLOG_ROOM_HISTORY = OtherTableReply<LOG_ROOM_HISTORY>;
}    // namespace game::YxNetwork::inline Common

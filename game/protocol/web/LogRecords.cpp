/*
 * Registers the members of the log tables by name, and then one reply type for each table. Each
 * list repeats the members of its struct in the header in the order of their declaration, which
 * makes the two easy to compare.
 */
#include "game/protocol/web/LogRecords.h"

#include "game/protocol/web/ReplyClass.h"

namespace game::YxNetwork::inline Common
{
// The names must be spelled exactly as in the header, including odd ones such as
// best_rsp_indexone_lap_time and codplaying_timee_rdb, so a renaming has to change both places.
// The lists carry no types: whether a member is text or a JSON value is decided by its declaration
// alone. A new table needs its own entry here and its reply alias in the list at the end.
DESCRIBE(LOG_APPSTART, log_appstart, game_id, version, type, uuid, adid, log_date)
DESCRIBE(LOG_BUYLOG, index, uuid, product_type, csh_index, lgo_history_index, register_time)
DESCRIBE(LOG_CAR_LEVELUP, index, uuid, rca_index, cca_index, register_time, before_level,
         after_level, upgrade_star, upgrade_gold, upgrade_count)
DESCRIBE(LOG_CHARACTER_LEVELUP, index, uuid, rch_index, cch_index, register_time, before_level,
         after_level, upgrade_star, upgrade_gold, upgrade_count)
DESCRIBE(LOG_CCU, index, channel_id, server_id, current_user)
DESCRIBE(LOG_CHEST_OPEN, index, uuid, rech_index, register_time)
DESCRIBE(LOG_GAME_PLAY_HISTORY, index, identifying_number, uuid, room_no, index_at_room,
         giveup_the_course, finish_the_course, best_driver, is_online, is_bot, best_one_lap_time,
         lap_time, top_speed, average_speed, collide_count, is_winner, is_perfect_win, rank,
         team_id, team_rank, is_level_up, before_rating, after_rating, added_exp, cch_index,
         rech_index, rca_index, best_rsp_indexone_lap_time, rti_index, rpa_index, rch_index,
         rpe_index, rchi_index_1, rchi_index_2, rchi_index_3, register_time, start_game_play_time,
         play_time)
DESCRIBE(LOG_GOODS_HISTORY, index, uuid, before_gold, before_star, query, after_gold, after_star,
         error, reward_type, register_time)
DESCRIBE(LOG_LOGIC_ERROR, index, uuid, type, function, code_logic, code_rdb, message_push,
         register_time, game_id, client_version, server_version)
DESCRIBE(LOG_LOGIN_HISTORY, index, uuid, country, client_ip, login_time, codplaying_timee_rdb,
         logout_time)
DESCRIBE(LOG_ROOM_HISTORY, index, identifying_number, room_no, room_attribute, is_team,
         player_count, playing_count, retired_count, cle_index, create_time, close_time)

DESCRIBE_REPLIES(RootObjectLOG_APPSTART, RootObjectLOG_BUYLOG, RootObjectLOG_CAR_LEVELUP,
                 RootObjectLOG_CHARACTER_LEVELUP, RootObjectLOG_CCU, RootObjectLOG_CHEST_OPEN,
                 RootObjectLOG_GAME_PLAY_HISTORY, RootObjectLOG_GOODS_HISTORY,
                 RootObjectLOG_LOGIC_ERROR, RootObjectLOG_LOGIN_HISTORY, RootObjectLOG_ROOM_HISTORY)
}    // namespace game::YxNetwork::inline Common

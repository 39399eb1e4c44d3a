/*
 * Describes the rows of the tables shared by all players and instantiates the classes of their
 * replies. Such a reply is nested: Reply holds a DataShare, which holds a ConstData, which holds
 * the rows under the table's own name, such as "car". A row type is described once, but each reply
 * type needs its own entry in DESCRIBE_REPLIES. That is why S_TIRE and S_TOPIC, mere aliases of
 * S_SPOILER and S_PET, have no DESCRIBE line, while RootShareTIRE and RootShareTOPIC are listed.
 */
#include "game/protocol/web/SharedTableRecords.h"

#include "game/protocol/web/ReplyClass.h"

namespace game::YxNetwork::inline Common
{
// The names double as the keys of the JSON text, so they follow the servers' spelling, as with
// reward_start in S_LEVEL. To add a table, define its row and reply alias in the header, describe
// the row here and add the alias to the list at the end.
DESCRIBE(S_CAR, index, name, comment, is_use, type, icon)
DESCRIBE(S_CARSET, index, name, comment, icon, is_use, cle_index, csp_index, cti_index, cpa_index)
DESCRIBE(S_CHARACTER, index, name, comment, is_use, type, csk_index)
DESCRIBE(S_SPOILER, index, name, comment, is_use, grade, icon)
DESCRIBE(S_PAINT, index, name, comment, is_use)
DESCRIBE(S_CHIP, index, name, comment, is_use, grade, csk_index, slot_type)
DESCRIBE(S_CHEST, index, name, comment, icon, is_use, type, timer, open_cost, get_gold, gold_rate,
         get_star, star_rate, ccu_car_set_index, ccu_paint_index, ccu_car_index, ccu_spoiler_index,
         ccu_tire_index, ccu_character_index, ccu_pet_index, ccu_chip_index)
DESCRIBE(S_CHEST_UNIT, index, type, fch_index, is_use, count, min, max, rate, fix)
DESCRIBE(S_SHOP, index, name, comment, type, icon, is_use, sell_type, sell_price, is_gift, tag,
         group, product_type, gold_basic, gold_add, star_basic, star_percent, buy_index)
DESCRIBE(S_SKILL, index, name, comment, is_use, attribute, type)
DESCRIBE(S_LEVEL, index, name, is_use, attribute, grade, level, exp, reward_gold, reward_start,
         reward_cch_index, bonus_exp, bonus_gold, upgrade_goods_type, upgrade_amount)
DESCRIBE(S_MAP, index, name, comment, is_use, group, mode, fle_index, random_rate, lap_count,
         lap_time_min, lap_time_max, finish_the_course_exp, retired_penalty_exp, added_1st_exp,
         cch_index_1, added_2nd_exp, cch_index_2, added_3rd_exp, cch_index_3, added_4th_exp,
         cch_index_4, added_5th_exp, cch_index_5, added_6th_exp, cch_index_6, scene,
         difficulty_levels, sound)
DESCRIBE(S_LEAGUE, index, name, comment, is_use, class_, rating_offset, search_max_time,
         search_expand_time, search_range, result_type, added_rating_single_1,
         added_rating_single_2, added_rating_single_3, added_rating_single_4, added_rating_single_5,
         added_rating_single_6, added_rating_team_win, added_rating_team_lose,
         first_reward_fch_index, weekly_reward_fch_index)
DESCRIBE(LeagueOpenTime, index, type, is_open, open_meridiem_type, open_time, close_meridiem_type,
         close_time, interval)
DESCRIBE(S_PET, index, is_use, key, sub, comment, action)
DESCRIBE(S_Channel, index, name, is_use, channel_id, server_id, max_user, room_size, current_user,
         external_binding_ip, binding_domain, binding_port, status)
DESCRIBE(S_COUNTRY, index, code3, region, group, full_name, is_use)

DESCRIBE_REPLIES(RootShareCAR, RootShareCARSET, RootShareCHARACTER, RootShareSPOILER, RootShareTIRE,
                 RootSharePAINT, RootShareCHIP, RootShareCHEST, RootShareCHEST_UNIT, RootShareSHOP,
                 RootShareSKILL, RootSharetLEVEL, RootShareMAP, RootShareLEAGUE,
                 RootObjectLeagueOpenTime, RootSharePET, RootShareTOPIC, RootShareChannel,
                 RootShareCOUNTRY)
}    // namespace game::YxNetwork::inline Common

/*
 * Lists, for every row type of the user tables, the members that reflection can reach, and then
 * the reply types that carry those rows. Each list names all members of its struct in the header's
 * order, so a member added there needs an entry here too.
 */
#include "game/protocol/web/UserTableRecords.h"

#include "game/protocol/web/ReplyClass.h"

namespace game::YxNetwork::inline Common
{
// Unlike the tables below, which arrive as a vector of rows, the stats arrive as a single object.
DESCRIBE(R_ACCOUNT_STATS, level, exp, use_inventory, use_character, rche_index_1, rche_index_2,
         rche_index_3, rche_index_4)
DESCRIBE(R_CAR, index, cca_index, serial, upgrade_count, upgrade_exp, register_time)
DESCRIBE(R_SPOILER, index, csp_index, serial, register_time)
DESCRIBE(R_TIRE, index, cti_index, serial, register_time)
DESCRIBE(R_PAINT, index, uuid, cpa_index, serial, register_time)
DESCRIBE(R_CHARACTER, index, cch_index, serial, upgrade_count, upgrade_exp, register_time)
DESCRIBE(R_CHEST, index, cche_index, serial, open_unlock_timer, reward_type, register_time,
         update_time)
DESCRIBE(R_CHIP, index, uuid, cchi_index, serial, register_time)
DESCRIBE(R_INVENTORY, index, rca_index, rsp_index, rti_index, rpa_index, rch_index, rpe_index,
         rchi_index_1, rchi_index_2, rchi_index_3, rchi_index_4, register_time)
DESCRIBE(R_PROFILE, index, uuid, cle_index, room_attribute, play_count, win_count, loss_count,
         retired_count, cover_letter, register_time, update_time)

DESCRIBE_REPLIES(RootObjectR_ACCOUNT_STATS, RootObjectR_CAR, RootObjectR_SPOILER, RootObjectR_TIRE,
                 RootObjectR_PAINT, RootObjectRCHARACTER, RootObjectR_CHEST, RootObjectR_CHIP,
                 RootObjectR_INVENTORY, RootObjectR_PROFILE)
}    // namespace game::YxNetwork::inline Common

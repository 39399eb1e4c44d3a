// What a player owns and has achieved. `index` is the number of the owned item itself. Other
// indices refer to a row of a shared table if their names start with c, and to another owned item
// if their names start with r.
#pragma once

#include "game/protocol/web/Reply.h"

namespace game::YxNetwork::inline Common
{
template <class Resource> struct ResourceData
{
    RECORD_TEMPLATE(ResourceData, is_success, resource)

    bool is_success = false;
    std::optional<Resource> resource;
};
template <class Resource> using ResourceReply = Reply<ResourceData<Resource>>;
template <class Row> using UserTableReply = ResourceReply<std::vector<Row>>;

struct R_ACCOUNT_STATS
{
    RECORD(R_ACCOUNT_STATS)

    int32_t level = 0;
    int32_t exp = 0;
    int64_t use_inventory = 0;    // the equipment set in use
    int64_t use_character = 0;
    // The chests in slots 1 to 4. "12:0" means chest 12 in the speed league's slot, and none in the
    // item league's.
    std::string rche_index_1;
    std::string rche_index_2;
    std::string rche_index_3;
    std::string rche_index_4;
};
using RootObjectR_ACCOUNT_STATS = ResourceReply<R_ACCOUNT_STATS>;

struct R_CAR
{
    RECORD(R_CAR)

    int64_t index = 0;
    int32_t cca_index = 0;
    std::string serial;
    int32_t upgrade_count = 0;
    int32_t upgrade_exp = 0;
    std::string register_time;
};
using RootObjectR_CAR = UserTableReply<R_CAR>;

struct R_SPOILER
{
    RECORD(R_SPOILER)

    int64_t index = 0;
    int32_t csp_index = 0;
    std::string serial;
    std::string register_time;
};
using RootObjectR_SPOILER = UserTableReply<R_SPOILER>;

struct R_TIRE
{
    RECORD(R_TIRE)

    int64_t index = 0;
    int32_t cti_index = 0;
    std::string serial;
    std::string register_time;
};
using RootObjectR_TIRE = UserTableReply<R_TIRE>;

struct R_PAINT
{
    RECORD(R_PAINT)

    int64_t index = 0;
    int64_t uuid = 0;
    int16_t cpa_index = 0;
    std::string serial;
    std::string register_time;
};
using RootObjectR_PAINT = UserTableReply<R_PAINT>;

struct R_CHARACTER
{
    RECORD(R_CHARACTER)

    int64_t index = 0;
    int32_t cch_index = 0;
    std::string serial;
    int32_t upgrade_count = 0;
    int32_t upgrade_exp = 0;
    std::string register_time;
};
using RootObjectRCHARACTER = UserTableReply<R_CHARACTER>;

struct R_CHEST
{
    RECORD(R_CHEST)

    int64_t index = 0;
    int32_t cche_index = 0;
    std::string serial;
    std::string open_unlock_timer;    // date and time by the server's clock
    uint8_t reward_type = 0;
    std::string register_time;
    std::string update_time;
};
using RootObjectR_CHEST = UserTableReply<R_CHEST>;

struct R_CHIP
{
    RECORD(R_CHIP)

    int64_t index = 0;
    int64_t uuid = 0;
    int32_t cchi_index = 0;
    std::string serial;
    std::string register_time;
};
using RootObjectR_CHIP = UserTableReply<R_CHIP>;

// An equipment set. There is one per owned body.
struct R_INVENTORY
{
    RECORD(R_INVENTORY)

    int64_t index = 0;
    int64_t rca_index = 0;    // body
    int64_t rsp_index = 0;    // spoiler
    int64_t rti_index = 0;    // tyres
    int64_t rpa_index = 0;    // paint
    int64_t rch_index = 0;
    int64_t rpe_index = 0;
    int64_t rchi_index_1 = 0;    // the chip in socket 1
    int64_t rchi_index_2 = 0;
    int64_t rchi_index_3 = 0;
    int64_t rchi_index_4 = 0;
    std::string register_time;
};
using RootObjectR_INVENTORY = UserTableReply<R_INVENTORY>;

// The player's totals in one mode.
struct R_PROFILE
{
    RECORD(R_PROFILE)

    int64_t index = 0;
    int64_t uuid = 0;
    int16_t cle_index = 0;
    uint8_t room_attribute = 0;    // 1: item races in teams; otherwise: speed races
    int32_t play_count = 0;
    int32_t win_count = 0;
    int32_t loss_count = 0;
    int32_t retired_count = 0;
    std::string cover_letter;
    std::string register_time;
    std::string update_time;
};
using RootObjectR_PROFILE = UserTableReply<R_PROFILE>;
}    // namespace game::YxNetwork::inline Common

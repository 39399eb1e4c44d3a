// The web server's replies to requests about purchases, chests, coupons, equipment, race rewards
// and tutorial progress.
#pragma once

#include "game/protocol/web/SignInRecords.h"
#include "game/protocol/web/UserTableRecords.h"

namespace game::YxNetwork::inline Common
{
// For answers that are just yes or no: whether a change succeeded, or whether a league is open.
struct Success
{
    RECORD(Success)

    bool is_success = false;
};
using RootObjectMyRoomChangePart = Reply<Success>;
using RootObjectLeagueIsOpen = Reply<Success>;

struct DataTutorialSet
{
    RECORD(DataTutorialSet)

    bool is_success = false;
    int32_t is_tutorial = 0;
};
using RootObjectTutorialSet = Reply<DataTutorialSet>;

struct DataAuthGoods
{
    RECORD(DataAuthGoods)

    bool is_success = false;
    std::optional<Goods> value;    // the current balance
};
using RootObjectAuthGoods = Reply<DataAuthGoods>;

struct DataShopCharacter
{
    RECORD(DataShopCharacter)

    bool is_success = false;
    std::optional<R_CHARACTER> data;    // null if refused
};
using RootObjectShopCharacter = Reply<DataShopCharacter>;

struct Data2ShopCarSet
{
    RECORD(Data2ShopCarSet)

    std::optional<R_CAR> car;
    bool paint = false;
    std::optional<R_TIRE> tire;
    std::optional<R_SPOILER> spoiler;
};

struct DataShopCarSet
{
    RECORD(DataShopCarSet)

    bool is_success = false;
    std::optional<Data2ShopCarSet> data;    // null if refused
};
using RootObjectShopCarSet = Reply<DataShopCarSet>;

// The result of merging three chips.
struct DataEnchantNewChip
{
    RECORD(DataEnchantNewChip)

    bool is_success = false;
    int64_t rchi_index = 0;
    int32_t cchi_index = 0;
};
using RootEnchantNewChip = Reply<DataEnchantNewChip>;

// One reward of a chest. Every member that is present is granted.
struct NetChestItems
{
    RECORD(NetChestItems)

    std::optional<Goods> goods;    // added to the balance
    std::optional<R_CAR> car_set;
    std::optional<R_PAINT> paint;
    std::optional<R_TIRE> tire;
    std::optional<R_SPOILER> spoiler;
    std::optional<R_CHARACTER> character;
    std::optional<R_CHIP> chip;
};

struct NetChestItemList
{
    RECORD(NetChestItemList)

    std::vector<NetChestItems> list;
};

struct NetChestData
{
    RECORD(NetChestData)

    bool is_success = false;
    std::optional<NetChestItemList> chest_open_data;
};
using NetChestOpenResponse = Reply<NetChestData>;

struct LeagueModeGameChestReward
{
    RECORD(LeagueModeGameChestReward)

    int64_t rche_index = 0;
    int32_t cche_index = 0;
    std::string unlock_time;
    int32_t reward_slot = 0;    // -1 if none
};

struct LeagueModeGameRewardsData
{
    RECORD(LeagueModeGameRewardsData)

    bool is_success = false;
    int32_t reward_gold = 0;
    std::optional<LeagueModeGameChestReward> reward_chest;
};
using LeagueModeGameRewardsRoot = Reply<LeagueModeGameRewardsData>;

struct Coupon
{
    RECORD(Coupon)

    int32_t index = 0;
    int32_t cin_index = 0;
    int32_t status = 0;
    int32_t use_count = 0;
    int32_t is_use = 0;
    std::string publisher_id;
    std::string publisher_ip;
    std::string publisher_country;
    std::string personal_id;
    std::string personal_ip;
    std::string personal_country;
    std::string register_time;
    std::string period;
    std::string serial_no;
    std::string use_time;
};

struct ChestCoupon
{
    RECORD(ChestCoupon)

    int32_t index = 0;
    int32_t cche_index = 0;
    int32_t reward_type = 0;
    std::string serial;
    std::string open_unlock_timer;
    std::string register_time;
};

struct DataCoupon
{
    RECORD(DataCoupon)

    bool is_success = false;
    std::optional<Coupon> coupon;
    std::optional<ChestCoupon> chest;
};
using RootObjectCoupon = Reply<DataCoupon>;

// A coupon reply without its `data`, which can have any type if the server refused the request.
struct RootObjectCouponResult
{
    RECORD(RootObjectCouponResult)

    DataCode code;
    std::string url;
};
}    // namespace game::YxNetwork::inline Common

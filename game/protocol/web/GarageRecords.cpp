/*
 * Registers the members of the purchase, chest, coupon and reward records by name, and then the
 * reply types that wrap them. A record that contains others comes after them: the chest items
 * precede their list, and the list precedes the chest data.
 */
#include "game/protocol/web/GarageRecords.h"

#include "game/protocol/web/ReplyClass.h"

namespace game::YxNetwork::inline Common
{
// A member added to a struct in the header needs an entry here too. RootObjectLeagueIsOpen is
// missing from the replies below because it is the same type as RootObjectMyRoomChangePart.
// RootObjectCouponResult is a struct of its own, not a Reply, so it is described like the records.
DESCRIBE(Success, is_success)
DESCRIBE(DataTutorialSet, is_success, is_tutorial)
DESCRIBE(DataAuthGoods, is_success, value)
DESCRIBE(DataShopCharacter, is_success, data)
DESCRIBE(Data2ShopCarSet, car, paint, tire, spoiler)
DESCRIBE(DataShopCarSet, is_success, data)
DESCRIBE(DataEnchantNewChip, is_success, rchi_index, cchi_index)
DESCRIBE(NetChestItems, goods, car_set, paint, tire, spoiler, character, chip)
DESCRIBE(NetChestItemList, list)
DESCRIBE(NetChestData, is_success, chest_open_data)
DESCRIBE(LeagueModeGameChestReward, rche_index, cche_index, unlock_time, reward_slot)
DESCRIBE(LeagueModeGameRewardsData, is_success, reward_gold, reward_chest)
DESCRIBE(Coupon, index, cin_index, status, use_count, is_use, publisher_id, publisher_ip,
         publisher_country, personal_id, personal_ip, personal_country, register_time, period,
         serial_no, use_time)
DESCRIBE(ChestCoupon, index, cche_index, reward_type, serial, open_unlock_timer, register_time)
DESCRIBE(DataCoupon, is_success, coupon, chest)
DESCRIBE(RootObjectCouponResult, code, url)

DESCRIBE_REPLIES(RootObjectMyRoomChangePart, RootObjectTutorialSet, RootObjectAuthGoods,
                 RootObjectShopCharacter, RootObjectShopCarSet, RootEnchantNewChip,
                 NetChestOpenResponse, LeagueModeGameRewardsRoot, RootObjectCoupon)
}    // namespace game::YxNetwork::inline Common

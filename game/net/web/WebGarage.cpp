// Requests that change the garage or the balance: equipment, chips, purchases, chests, rewards and
// coupons.
#include "engine/base/MainThread.h"
#include "engine/base/System.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/web/WebPaths.h"

namespace game::YxNetwork
{
namespace
{
using ItemState = YxInvenItem::State;

// Adds in 64 bits and then limits the sum to the range of int32_t, so 2147483647 gold plus 10
// stays at 2147483647 and doesn't wrap around. Negative amounts are deducted. An amount of 0
// leaves that balance untouched.
void AddToBalance(int64_t gold, int64_t stars)
{
    const auto fitted = [](int64_t sum)
    { return int32_t(std::clamp<int64_t>(sum, INT32_MIN, INT32_MAX)); };
    YxAccountInfo& account = YxUserInfo::Get().Account();
    if (gold != 0)
        account.SetGold(fitted(account.Gold() + gold));
    if (stars != 0)
        account.SetDiamond(fitted(account.Diamond() + stars));
}

// One reward can hold several things at once, and each one present is stored. Items are marked as
// new; gold and stars go to the balance.
void StoreReward(const NetChestItems& reward)
{
    YxInventory& inventory = YxInventory::Get();
    if (reward.goods)
        AddToBalance(reward.goods->gold, reward.goods->star);
    if (reward.car_set)
        inventory.AddBodyInventoryItem(*reward.car_set, ItemState::New);
    if (reward.tire)
        inventory.AddWheelInventoryItem(*reward.tire, ItemState::New);
    if (reward.spoiler)
        inventory.AddSpoilerInventoryItem(*reward.spoiler, ItemState::New);
    if (reward.character)
        inventory.AddCharacterInventoryItem(*reward.character, ItemState::New);
    if (reward.chip)
        inventory.AddChipInventoryItem(*reward.chip, ItemState::New);
}

// A slot of -1 means that there is no chest. Slot 0 is valid, but both indexes must be above 0.
bool IsValidChest(const LeagueModeGameChestReward& chest)
{
    return chest.reward_slot != -1 && chest.rche_index > 0 && chest.cche_index > 0;
}

// Adds the chest to the inventory and, if a room is active, also to the reward slot of that room's
// game mode. Call it only for a chest that passes IsValidChest, since nothing is checked here.
void StoreChest(const LeagueModeGameChestReward& chest)
{
    R_CHEST row;
    row.index = chest.rche_index;
    row.cche_index = chest.cche_index;
    row.open_unlock_timer = chest.unlock_time;
    YxInventory::Get().AddChestInventoryItem(row, ItemState::New);
    if (const YxRoomData* const room = YxPlayerManager::ActiveRoom())
        YxInventory::Get().AddChestInventoryItem(room->CurrentGameMode(), chest.reward_slot,
                                                 chest.rche_index);
}
}    // namespace

// Cancels a running reload of the garage, because it may miss the change. The garage is reloaded
// after the change instead.
void YxNetworkLoadData::PostChange(std::string_view path, std::string body,
                                   YxNetRequest::Handler handler, ReplyOptions options)
{
    // With m_Reload empty, OnGarageTable ignores the replies still to come. The garage is marked
    // as out of date only if a reload was in fact running.
    if (std::exchange(m_Reload, nullptr))
        m_IsGarageStale = true;
    // While this is above 0, ReloadGarage only marks the garage as out of date.
    ++m_PendingChangeCount;
    Post(
        path, std::move(body),
        [this, handler = std::move(handler)](Response response)
        {
            // Must come before the handler, which may call ReloadGarage. If this was the only
            // change, the count is 0 by then and the reload starts at once; otherwise it would be
            // postponed.
            --m_PendingChangeCount;
            handler(response);
            ReloadStaleData(ERROR_CODE(response.RefusalCode()));
        },
        options);
}

// After a refusal, nothing has changed. After any other failure, the server may have made the
// change, so the garage is reloaded.
void YxNetworkLoadData::OnChangeFailed(Response response, bool isRefused)
{
    ShowFailure(response);
    // A refusal arrives either as a readable reply without success, which is `isRefused`, or as a
    // refusal code. PostChange passes the code to ReloadStaleData afterwards, so it needs no
    // reload here.
    if (!isRefused && response.RefusalCode() == 0)
        ReloadGarage();
}

// A refusal can mean that the account was changed elsewhere. Reloads the data that may be out of
// date.
void YxNetworkLoadData::ReloadStaleData(ERROR_CODE refusal)
{
    using enum ERROR_CODE;
    if (refusal == Common_2 || refusal == Common_3 || refusal == Shop_2 || refusal == Chest_1)
        // Refused because of an item or a chest, so the garage may be out of date.
        ReloadGarage();
    else if (refusal == Shop_4 || refusal == Goods_1 || refusal == Chest_3)
        UpdateGoods();    // refused for lack of gold, so the balance may be out of date
}

// The handler keeps a reference to `table`, so pass only tables that live until the reply arrives.
// `onRefreshed` runs after a failure too, so a caller waiting for it isn't left hanging. It may be
// empty.
void YxNetworkLoadData::RefreshTable(const WebTable& table, std::function<void()> onRefreshed)
{
    RequestTable(table,
                 [this, &table, onRefreshed](Response response)
                 {
                     if (const WebTable::Store store = table.read(response))
                         store();
                     else
                     {
                         m_Callbacks->ShowError(FailureTextKey(response));
                         ReloadGarage();
                     }
                     if (onRefreshed)
                         onRefreshed();
                 });
}

void YxNetworkLoadData::UpdateGoods()
{
    YxLog::Nor("UpdateGoods");
    RefreshTable(GoodsTable());
}

void YxNetworkLoadData::RequestRefreshInventory()
{
    RefreshTable(UserTable(eRESOURCE_INDEX::INVENTORY));
}

// --- equipment ---

void YxNetworkLoadData::ReqChangeParts(int64_t inventory_index, eRESOURCE_INDEX e_resource_index,
                                       int64_t target_index)
{
    YxLog::Nor("inventory_index : ", inventory_index, " e_resource_index : ", e_resource_index,
               " target_index : ", target_index);
    PostChange(
        WebPaths::MyRoomInvnetorySet,
        Body()
            .Encrypted("inventory_index", inventory_index)
            .Encrypted("e_resource_index", int64_t(e_resource_index))
            .Encrypted("target_index", target_index)
            .Text(),
        Then(&YxNetworkLoadData::OnChangeParts, inventory_index, e_resource_index, target_index));
}

void YxNetworkLoadData::OnChangeParts(Response response, int64_t set, eRESOURCE_INDEX slot,
                                      int64_t target)
{
    const auto data = response.Data<RootObjectMyRoomChangePart>(
        "RootObjectMyRoomChangePart null ", "RootObjectMyRoomChangePart-mappingList.data null ");
    // No data means that the outcome is unknown, while data without success is a refusal.
    // OnChangeFailed gets this difference as its second argument and reloads the garage only in
    // the first case.
    if (!data || !data->is_success)
    {
        if (data)
            YxLog::Err("장착 실패!");
        OnChangeFailed(response, data.has_value());
        return OnEquipItemFailed();
    }

    YxLog::Nor("----- DeserializeChangePartsData ----");
    YxLog::Nor("Success! Changed~");
    YxLog::Nor("Change InventoryIndex : ", set);
    YxLog::Nor("Change ResourceIndex : ", slot);
    YxLog::Nor("Change TargetIndex : ", target);
    // A change of the whole equipment set is reported as a change of the car, to the inventory and
    // the listeners alike.
    if (slot == eRESOURCE_INDEX::INVENTORY)
        slot = eRESOURCE_INDEX::CAR;
    YxInventory::Get().EquipSelectedItem(slot, set);
    OnEquipItemSuccess(slot);
}

// --- chips ---

void YxNetworkLoadData::RequestEnchantChipIdList(const std::vector<int64_t>& ListChipId)
{
    // The request reads the first three ids, so a shorter list must stop here. No request is sent,
    // and the failure is reported directly.
    if (ListChipId.size() < 3)
    {
        YxLog::Err("RequestEnchantChipIdList Fail");
        return engine::RunOnMainThread(SkipIfOutdated([this] { OnEnchantFailed(); }));
    }
    for (const int64_t id : ListChipId)
        YxLog::Nor("Chip InventoryId: ", id);
    PostChange(WebPaths::ChipUpgrade,
               Body()
                   .Encrypted("rchi_index_1", ListChipId[0])
                   .Encrypted("rchi_index_2", ListChipId[1])
                   .Encrypted("rchi_index_3", ListChipId[2])
                   .Text(),
               Then(&YxNetworkLoadData::OnEnchantChip));
}

void YxNetworkLoadData::OnEnchantChip(Response response)
{
    const auto chip = response.Data<RootEnchantNewChip>(
        "RootEnchantNewChip null ", "RootEnchantNewChip-mappingList.data null ");
    if (!chip || !chip->is_success)
    {
        if (chip)
            YxLog::Err("합성 실패!");
        OnChangeFailed(response, chip.has_value());
        return OnEnchantFailed();
    }

    YxLog::Nor("----- DeserializeEnchantChipData ----");
    YxLog::Nor("Success! Enchant~");
    YxLog::Nor("rchi_index : ", chip->rchi_index);
    YxLog::Nor("cchi_index : ", chip->cchi_index);
    // Only the new chip's two indexes are used from this reply, so the chip table is downloaded as
    // well. Success is reported when that table has arrived, without waiting for the balance.
    UpdateGoods();
    RequestTable(UserTable(eRESOURCE_INDEX::CHIP),
                 Then(&YxNetworkLoadData::OnEnchantChipDataDownload, *chip));
}

void YxNetworkLoadData::OnEnchantChipDataDownload(Response response, DataEnchantNewChip chip)
{
    const auto rows = ReadResource<RootObjectR_CHIP>(response, "RootObjectR_CHIP");
    if (!rows)
    {
        // The server has already made the upgrade at this point, so the garage is reloaded
        // although the listeners are told of a failure.
        ShowFailure(response);
        ReloadGarage();
        return OnEnchantFailed();
    }
    YxInventory& inventory = YxInventory::Get();
    // Clears the chips only after the new rows have been read, so a bad reply leaves the old ones
    // in place. If rchi_index is 12, only row 12 is marked as new among rows 10, 11 and 12.
    inventory.ClearInventoryBySlot(eRESOURCE_INDEX::CHIP);
    for (const R_CHIP& row : *rows)
        inventory.AddChipInventoryItem(row, row.index == chip.rchi_index ? ItemState::New
                                                                         : ItemState::Default);
    OnEnchantSuccess(chip.cchi_index);
}

// --- the shop ---

void YxNetworkLoadData::ReqBuyItem(eSHOP_TYPE shopType, int32_t shop_index)
{
    YxLog::Nor(shopType, " shop_index:", shop_index);
    std::string body = Body().Encrypted("shop_index", shop_index).Text();
    if (shopType == eSHOP_TYPE::CHARACTER)
        PostChange(WebPaths::ShopBuyCharacter, std::move(body),
                   Then(&YxNetworkLoadData::OnBuyItemCharacter));
    else if (shopType == eSHOP_TYPE::CAR_SET)
        PostChange(WebPaths::ShopBuyCarSet, std::move(body),
                   Then(&YxNetworkLoadData::OnBuyItemCarSet));
    else    // no server sells this type
        engine::RunOnMainThread(SkipIfOutdated(
            [this]
            {
                m_Callbacks->ShowError("Msg_CommonError");
                OnPurchaseListeners(false);
            }));
}

// Returns the purchase, or null after a failure, which has already been handled.
template <class Root>
auto YxNetworkLoadData::ReadPurchase(Response response, std::string_view missingRootMessage)
{
    const int32_t code = response.RefusalCode();
    auto data = code == 0 ? response.Data<Root>(missingRootMessage) : std::nullopt;
    // There are three outcomes. A purchase is passed on to the caller. A refusal code, or a reply
    // without a purchase in it, shows a message, and the listeners hear of the failure when the
    // player confirms it. If the reply can't be read at all, the purchase may have gone through,
    // so OnChangeFailed reloads the garage and the listeners are told at once.
    if (data && data->data)
        YxLog::Nor("----- DeserializeBuyItemData ----");
    else if (data || code != 0)
        m_Callbacks->ShowMessage(GetErrorTextKey(code),
                                 Then(&YxNetworkLoadData::EndPurchase, false));
    else
    {
        OnChangeFailed(response, false);
        OnPurchaseListeners(false);
    }
    // Unwraps the outer optional, so the caller needs only one check for both a missing reply and
    // a missing purchase.
    return data ? std::move(data->data) : std::nullopt;
}

void YxNetworkLoadData::OnBuyItemCharacter(Response response)
{
    const auto driver =
        ReadPurchase<RootObjectShopCharacter>(response, "RootObjectShopCharacter null ");
    if (!driver)
        return;
    LogManager::Get().SendLog(eLogIndex::SHOP_BUY_CHARACTER, std::to_string(driver->cch_index));
    YxLog::Nor("buy character index : ", driver->index);
    YxInventory::Get().AddCharacterInventoryItem(*driver, ItemState::Default);
    // The reply holds the character but the new balance is fetched separately, and the purchase is
    // reported without waiting for it.
    UpdateGoods();
    EndPurchase(true);
}

void YxNetworkLoadData::OnBuyItemCarSet(Response response)
{
    const auto set = ReadPurchase<RootObjectShopCarSet>(response, "RootObjectShopCarSet null ");
    if (!set)
        return;
    // A set must contain a car, while the spoiler and the tire are optional. Without the car, the
    // outcome counts as unknown, which is why `false` is passed and the garage is reloaded.
    if (!set->car)
    {
        YxLog::Err("RootObjectShopCarSet car null ");
        OnChangeFailed(response, false);
        return OnPurchaseListeners(false);
    }
    LogManager::Get().SendLog(eLogIndex::SHOP_BUY_CAR_SET, std::to_string(set->car->cca_index));
    YxLog::Nor("buy car set index : ", set->car->cca_index);
    YxInventory& inventory = YxInventory::Get();
    inventory.AddBodyInventoryItem(*set->car, ItemState::Default);
    if (set->spoiler)
        inventory.AddSpoilerInventoryItem(*set->spoiler, ItemState::Default);
    if (set->tire)
        inventory.AddWheelInventoryItem(*set->tire, ItemState::Default);
    // The purchase is reported only after the equipment sets have been requested and answered,
    // because the new car needs its own set. RefreshTable also calls EndPurchase if that request
    // fails, since the car has been bought either way.
    RefreshTable(UserTable(eRESOURCE_INDEX::INVENTORY),
                 Then(&YxNetworkLoadData::EndPurchase, true));
    UpdateGoods();
}

// Gives Then a method to bind, so that the listeners can be called from a popup or after a
// refresh.
void YxNetworkLoadData::EndPurchase(bool isBought)
{
    OnPurchaseListeners(isBought);
}

// --- chests ---

void YxNetworkLoadData::RequestChestOpen(int64_t chestInventoryIndex, int32_t price)
{
    // The price is also handed to the handler, which deducts it from the balance once the chest is
    // open.
    PostChange(WebPaths::ChestOpen,
               Body()
                   .Add("open_cost", std::to_string(price))
                   .Add("chest_index", std::to_string(chestInventoryIndex))
                   .Text(),
               Then(&YxNetworkLoadData::OnResponseRequestChestOpen, price),
               {.readsAnyStatus = true});
}

void YxNetworkLoadData::OnResponseRequestChestOpen(Response response, int32_t price)
{
    const int32_t code = response.RefusalCode();
    const auto root = code == 0 ? response.Response<NetChestOpenResponse>() : std::nullopt;
    // Checks each level before the next one is read, so `root->data->chest_open_data` may be used
    // once this is true.
    const bool isOpened =
        root && root->data && root->data->is_success && root->data->chest_open_data;
    // Doesn't reload anything itself, because PostChange does so for the codes that call for it.
    // The listeners get null once the player confirms the message.
    if (code != 0)
        return m_Callbacks->ShowMessage(
            GetErrorTextKey(code),
            SkipIfOutdated([this] { OnResponseRequestChestOpenListeners(nullptr); }));
    // An opened chest without rewards counts as a failure too. The server may have opened it, so
    // the garage is reloaded.
    if (!isOpened || root->data->chest_open_data->list.empty())
    {
        ShowFailureOrDisconnectPopup(response);
        ReloadGarage();
        return OnResponseRequestChestOpenListeners(nullptr);
    }

    const std::vector<NetChestItems>& rewards = root->data->chest_open_data->list;
    // Shows a balance at once from the known price: 500 gold less a price of 120 plus a reward of
    // 300 gives 680. UpdateGoods then fetches the server's figure.
    AddToBalance(-int64_t(price), 0);
    std::ranges::for_each(rewards, StoreReward);
    if (price > 0)
        UpdateGoods();    // the server may have charged less, because the price drops over time
    // Fetch the equipment sets, because a new car can't be driven without its own set.
    if (std::ranges::any_of(rewards,
                            [](const NetChestItems& reward) { return reward.car_set.has_value(); }))
        RequestRefreshInventory();
    // The rewards belong to `root`, which ends with this method, so listeners must copy what they
    // want to keep.
    OnResponseRequestChestOpenListeners(&rewards);
}

void YxNetworkLoadData::RequestLeagueModeGameRewards()
{
    PostChange(WebPaths::GameReward, "{}",
               Then(&YxNetworkLoadData::OnResponseRequestLeagueModeGameRewards),
               {.readsAnyStatus = true});
}

void YxNetworkLoadData::OnResponseRequestLeagueModeGameRewards(Response response)
{
    const auto reward = response.Data<LeagueModeGameRewardsRoot>();
    if (!reward)
    {
        // A refusal shows no popup here and is only reported to the listeners, with -1 for both
        // the gold and the slot.
        if (response.RefusalCode() == 0)
        {
            ShowFailureOrDisconnectPopup(response);
            ReloadGarage();
        }
        return OnCompleteReceiveLeagueModeGameRewards(-1, -1);
    }
    AddToBalance(reward->reward_gold, 0);
    const bool hasChest = reward->reward_chest && IsValidChest(*reward->reward_chest);
    if (hasChest)
        StoreChest(*reward->reward_chest);
    // The gold counts even without a valid chest: 50 gold and no chest are reported as 50 and -1.
    OnCompleteReceiveLeagueModeGameRewards(reward->reward_gold,
                                           hasChest ? reward->reward_chest->reward_slot : -1);
}

// --- coupons ---

void YxNetworkLoadData::GetUseCoupon(const std::string& inCouponSN, CouponCallback finish)
{
    // Only one callback is kept, so a second request replaces the first one's. The request goes
    // through Post and not PostChange, so it neither cancels a running reload of the garage nor
    // holds back a new one.
    OnResponseGetUseCouponListeners = std::move(finish);
    std::string address = engine::GetLocalIPAddress();
    // The loopback address is the same on every device and tells the server nothing, so a text is
    // sent in its place.
    if (address == "127.0.0.1")
        address = "Not available, please check your network seetings!";
    YxLog::Nor("GetUseCoupon userid ");
    YxLog::Nor("GetUseCoupon ip ", address);
    Post(WebPaths::UseCoupon,
         Body()
             .Add("personal_id", m_Login->m_Credentials.m_userID)
             .Add("personal_ip", address)
             .Add("serial_no", inCouponSN)
             .Text(),
         Then(&YxNetworkLoadData::OnJSonGetUseCoupon));
}

void YxNetworkLoadData::OnJSonGetUseCoupon(Response response)
{
    // A copy, since the callback may start another request, which replaces the listener.
    const CouponCallback finish = OnResponseGetUseCouponListeners;
    if (!finish)
        return;
    if (response.Is(YxNetResponse::Outcome::Read))
        YxLog::Nor("----- DeserializeGetUseCoupon ----");
    // The callback gets either a chest and an empty text, or null and the key of the text that
    // explains the failure.
    if (response.RefusalCode() != 0)
        return finish(nullptr, FailureTextKey(response));

    const auto data = response.Data<RootObjectCoupon>({}, "RootObjectCoupon data null");
    if (data && data->coupon)
        YxLog::Nor("coupon index ", data->coupon->index);
    // Both the coupon and the chest must be present; a coupon alone is reported as a failure.
    if (!data || !data->coupon || !data->chest)
        return finish(nullptr, FailureTextKey(response));
    YxLog::Nor("chest index ", data->chest->index);
    // The chest belongs to `data`, so the pointer is valid only during the call.
    finish(&*data->chest, "");
}
}    // namespace game::YxNetwork

/*
 * Keeps an account's gold, items, equipment sets and fittings in the database and reads them again
 * for each call, so nothing here goes stale. Purchases go from the offer through the ownership
 * check and the payment to the new item, while equipping goes through ItemFittedTo, IsFitted and
 * Fit, which see a set as numbered slots. A failed check throws Refusal, sometimes after rows have
 * been changed, so callers need a transaction that undoes the earlier writes.
 */
#include "server/rules/Garage.h"

#include <limits>

namespace server
{
namespace
{
using enum eRESOURCE_INDEX;

// The member pointer names the column that gets the data index. Row types without a uuid also
// compile, because the requires test drops that assignment for them.
template <class Row, class Number> Row AsRow(const Item& item, Number Row::*dataIndex)
{
    Row row;
    row.index = item.index;
    row.*dataIndex = Number(item.dataIndex);
    row.register_time = item.registered;
    if constexpr (requires { row.uuid; })
        row.uuid = item.owner;
    return row;
}

// slot_type counts from 1: type 1 gives CHIP_1 and type 3 gives CHIP_1 + 2. This needs the four
// sockets to have consecutive values.
eRESOURCE_INDEX SocketOf(const S_CHIP& chip)
{
    return eRESOURCE_INDEX(int32_t(CHIP_1) + chip.slot_type - 1);
}

// Returns a copy, because callers pass a temporary list that is gone after the call.
std::optional<Item> FindIn(const std::vector<Item>& items, int64_t value, auto member)
{
    const auto found = std::ranges::find(items, value, member);
    return found == items.end() ? std::nullopt : std::optional(*found);
}
}    // namespace

// An Item doesn't know its kind, so none of these conversions can check it. The caller must pick
// the one for the kind it asked for.
R_CAR Item::AsCar() const
{
    return AsRow(*this, &R_CAR::cca_index);
}

R_SPOILER Item::AsSpoiler() const
{
    return AsRow(*this, &R_SPOILER::csp_index);
}

R_TIRE Item::AsTire() const
{
    return AsRow(*this, &R_TIRE::cti_index);
}

R_PAINT Item::AsPaint() const
{
    return AsRow(*this, &R_PAINT::cpa_index);
}

R_CHARACTER Item::AsCharacter() const
{
    return AsRow(*this, &R_CHARACTER::cch_index);
}

R_CHIP Item::AsChip() const
{
    return AsRow(*this, &R_CHIP::cchi_index);
}

Goods Garage::Balance() const
{
    const auto [star, gold] =
        m_Database.Row<int32_t, int32_t>("SELECT star, gold FROM accounts WHERE uuid = ?", m_Owner)
            .value();
    return {star, gold};
}

// Caps the sum instead of letting it exceed the 32-bit range: 2147483600 plus 100 is stored as
// 2147483647. A negative amount is subtracted without a lower limit, which is why Pay checks the
// balance first.
void Garage::Earn(int32_t gold)
{
    m_Database.Run("UPDATE accounts SET gold = MIN(gold + ?, ?) WHERE uuid = ?", gold,
                   std::numeric_limits<int32_t>::max(), m_Owner);
}

// A price equal to the balance is accepted and leaves 0. The check and the subtraction are
// separate statements, so they belong in the same transaction.
void Garage::Pay(int32_t gold, ERROR_CODE errorIfTooPoor)
{
    Require(Balance().gold >= gold, errorIfTooPoor);
    Earn(-gold);
}

std::vector<Item> Garage::Items(Kind kind) const
{
    std::vector<Item> items;
    for (const auto& [index, dataIndex, registered] : m_Database.Rows<int64_t, int32_t, int64_t>(
             "SELECT id, data_index, registered FROM items WHERE uuid = ? AND kind = ? ORDER BY id",
             m_Owner, kind))
        items.push_back({index, m_Owner, dataIndex, ToDateText(registered)});
    return items;
}

std::optional<Item> Garage::FindItem(Kind kind, int64_t index) const
{
    return FindIn(Items(kind), index, &Item::index);
}

// If the player has several items with this data index, as can happen with chips, the one with the
// lowest id is returned.
std::optional<Item> Garage::FindOwned(Kind kind, int32_t dataIndex) const
{
    return FindIn(Items(kind), dataIndex, &Item::dataIndex);
}

// The search covers only this account's items of this kind, so another player's item and an item
// of the wrong kind are both refused as NotOwned.
Item Garage::Owned(Kind kind, int64_t index) const
{
    const std::optional<Item> item = FindItem(kind, index);
    Require(item.has_value(), Refusal::NotOwned);
    return *item;
}

// Doesn't check whether the player already has such an item. Where duplicates aren't wanted, the
// caller looks with FindOwned first.
Item Garage::Add(Kind kind, int32_t dataIndex)
{
    const int64_t now = m_Store.NowInSeconds();
    const int64_t index = m_Database.Insert(
        "INSERT INTO items (uuid, kind, data_index, registered) VALUES (?, ?, ?, ?)", m_Owner, kind,
        dataIndex, now);
    return {index, m_Owner, dataIndex, ToDateText(now)};
}

void Garage::Remove(const Item& item)
{
    m_Database.Run("DELETE FROM items WHERE id = ? AND uuid = ?", item.index, m_Owner);
}

Data2ShopCarSet Garage::AddCar(const S_CARSET& carSet)
{
    // The set comes first because the fittings below need its id.
    const int64_t set =
        m_Database.Insert("INSERT INTO equipment_sets (uuid, registered) VALUES (?, ?)", m_Owner,
                          m_Store.NowInSeconds());
    const auto fit = [&](Kind kind, int32_t dataIndex)
    {
        const std::optional<Item> owned = FindOwned(kind, dataIndex);
        const Item part = owned ? *owned : Add(kind, dataIndex);
        Fit(set, kind, part);
        return part;
    };
    // Braced initializers run from left to right, so the car is added and fitted before the tyre
    // and the spoiler.
    return {.car = fit(CAR, carSet.cle_index).AsCar(),
            .tire = fit(TIRE, carSet.cti_index).AsTire(),
            .spoiler = fit(SPOILER, carSet.csp_index).AsSpoiler()};
}

void Garage::ReceiveGifts()
{
    const Gifts& gifts = m_Store.tables.gifts;
    Earn(gifts.gold);
    const int64_t body = AddCar(*Find(m_Store.tables.carSets, gifts.car_set)).car->index;
    // The set with the lowest id is the one AddCar has just made only if the account had none
    // before, so gifts are for new accounts.
    const int64_t set = EquipmentSets().front().index;
    // For INVENTORY, Equip expects the car that belongs to the set, not the set's own id.
    Equip(set, INVENTORY, body);
    Equip(set, CHARACTER, Add(CHARACTER, gifts.character).index);
    for (int i = 0; i < gifts.chip_count; ++i)
        Add(CHIP, gifts.chip);
}

const S_SHOP& Garage::Offer(int64_t shopIndex, eSHOP_TYPE type) const
{
    // An unknown offer, one that isn't on sale and one of another product type get the same
    // refusal, so a character's offer can't be used to buy a car set.
    const S_SHOP* const offer = Find(m_Store.tables.shop, shopIndex);
    Require(offer && offer->sell_type == 1 && offer->product_type == int32_t(type),
            Refusal::NoSuchOffer);
    return *offer;
}

R_CHARACTER Garage::BuyCharacter(int64_t shopIndex)
{
    const S_SHOP& offer = Offer(shopIndex, eSHOP_TYPE::CHARACTER);
    Require(!FindOwned(CHARACTER, offer.buy_index), Refusal::AlreadyOwned);
    Pay(offer.sell_price, Refusal::TooPoorToBuy);
    return Add(CHARACTER, offer.buy_index).AsCharacter();
}

Data2ShopCarSet Garage::BuyCarSet(int64_t shopIndex)
{
    const S_SHOP& offer = Offer(shopIndex, eSHOP_TYPE::CAR_SET);
    const S_CARSET& set = *Find(m_Store.tables.carSets, offer.buy_index);
    // Only the car decides whether the set is already owned. A tyre or spoiler that the player has
    // doesn't lower the price.
    Require(!FindOwned(CAR, set.cle_index), Refusal::AlreadyOwned);
    Pay(offer.sell_price, Refusal::TooPoorToBuy);
    return AddCar(set);
}

std::vector<R_INVENTORY> Garage::EquipmentSets() const
{
    std::vector<R_INVENTORY> sets;
    for (const auto& [set, registered] : m_Database.Rows<int64_t, int64_t>(
             "SELECT id, registered FROM equipment_sets WHERE uuid = ? ORDER BY id", m_Owner))
        sets.push_back({.index = set,
                        .rca_index = ItemFittedTo(set, CAR),
                        .rsp_index = ItemFittedTo(set, SPOILER),
                        .rti_index = ItemFittedTo(set, TIRE),
                        .rpa_index = ItemFittedTo(set, PAINT),
                        .rchi_index_1 = ItemFittedTo(set, CHIP_1),
                        .rchi_index_2 = ItemFittedTo(set, CHIP_2),
                        .rchi_index_3 = ItemFittedTo(set, CHIP_3),
                        .rchi_index_4 = ItemFittedTo(set, CHIP_4),
                        .register_time = ToDateText(registered)});
    return sets;
}

int64_t Garage::EquipmentSetInUse() const
{
    return m_Database.Value<int64_t>("SELECT used_set FROM accounts WHERE uuid = ?", m_Owner)
        .value();
}

int64_t Garage::DriverInUse() const
{
    return m_Database.Value<int64_t>("SELECT used_driver FROM accounts WHERE uuid = ?", m_Owner)
        .value();
}

void Garage::Equip(int64_t set, Kind slot, int64_t itemIndex)
{
    // An unknown set yields no value, which never equals the owner, so it is refused too. This
    // also applies to CHARACTER, although the driver is stored in the account and not in the set.
    Require(m_Database.Value<Uuid>("SELECT uuid FROM equipment_sets WHERE id = ?", set) == m_Owner,
            Refusal::NotOwned);
    switch (slot)
    {
    case INVENTORY:
        // A set is chosen by naming its car. Owned runs first, so a car the player lacks gives
        // NotOwned, and one from a different set gives ItemDoesNotFit.
        Require(ItemFittedTo(set, CAR) == Owned(CAR, itemIndex).index, Refusal::ItemDoesNotFit);
        return m_Database.Run("UPDATE accounts SET used_set = ? WHERE uuid = ?", set, m_Owner);
    case CHARACTER:
        return m_Database.Run("UPDATE accounts SET used_driver = ? WHERE uuid = ?",
                              Owned(CHARACTER, itemIndex).index, m_Owner);
    // For these slots, the slot is also the item's kind. The four sockets instead share the kind
    // CHIP.
    case SPOILER:
    case TIRE:
    case PAINT:
        return Fit(set, slot, Owned(slot, itemIndex));
    case CHIP_1:
    case CHIP_2:
    case CHIP_3:
    case CHIP_4:
        return FitChip(set, slot, Owned(CHIP, itemIndex));
    // This includes CAR: a set keeps the car it was created with.
    default:
        throw Refusal{Refusal::ItemDoesNotFit};
    }
}

// The replaced chip is destroyed.
void Garage::FitChip(int64_t set, Kind socket, const Item& chip)
{
    const int64_t replaced = ItemFittedTo(set, socket);
    // Must come before the check below, which would refuse the chip as already fitted.
    if (replaced == chip.index)
        return;
    Require(SocketOf(DataOfChip(chip)) == socket && !IsFitted(chip), Refusal::ItemDoesNotFit);
    if (replaced != 0)
        Remove(Owned(CHIP, replaced));
    Fit(set, socket, chip);
}

// If the draw fails or there is no higher grade, returns a chip like the first of the three.
DataEnchantNewChip Garage::Upgrade(const std::array<int64_t, 3>& chips)
{
    // Refers to the shared table and not to the player's item, so it stays valid after the chip is
    // removed in the loop.
    const S_CHIP& first = DataOfChip(Owned(CHIP, chips[0]));
    for (const int64_t index : chips)
    {
        // Throws for a chip listed twice, since it has been removed by then.
        const Item chip = Owned(CHIP, index);
        const S_CHIP& data = DataOfChip(chip);
        // Each chip must match the first in grade and slot type and be fitted nowhere, or a set
        // would refer to a removed chip.
        Require(data.grade == first.grade && data.slot_type == first.slot_type && !IsFitted(chip),
                Refusal::ItemDoesNotFit);
        Remove(chip);
    }

    const std::vector<ChipUpgrade>& upgrades = m_Store.tables.chipUpgrades;
    const auto terms = std::ranges::find(upgrades, first.grade, &ChipUpgrade::i_Grade);
    Require(terms != upgrades.end() && terms->i_IsUse == 1, Refusal::ItemDoesNotFit);
    // The chips are gone by now, so if the player is too poor, only the rollback brings them back.
    // The cost is due whether or not the draw succeeds.
    Pay(terms->i_UpgradeCostValue, Refusal::TooPoorToUpgrade);

    // Three chips of grade 2 and slot type 1 can become any chip in use of grade 3 and slot type
    // 1.
    std::vector<int32_t> better;
    for (const S_CHIP& chip : m_Store.tables.chips)
        if (chip.is_use == 1 && chip.slot_type == first.slot_type && chip.grade == first.grade + 1)
            better.push_back(chip.index);
    // An empty list skips the draw, and PickRandom is then not called.
    const bool isLucky = !better.empty() && m_Store.RollSucceeds(terms->f_UpgradeRate);
    const Item result = Add(CHIP, isLucky ? m_Store.PickRandom(better) : first.index);
    return {true, result.index, result.dataIndex};
}

const S_CHIP& Garage::DataOfChip(const Item& chip) const
{
    const S_CHIP* const data = Find(m_Store.tables.chips, chip.dataIndex);
    // Null if the chip has been removed from the tables since the player got it.
    Require(data, Refusal::ItemDoesNotFit);
    return *data;
}

int64_t Garage::ItemFittedTo(int64_t set, Kind slot) const
{
    return m_Database
        .Value<int64_t>("SELECT item FROM fittings WHERE equipment_set = ? AND slot = ?", set, slot)
        .value_or(0);
}

bool Garage::IsFitted(const Item& item) const
{
    return m_Database.Value<bool>("SELECT 1 FROM fittings WHERE item = ?", item.index).has_value();
}

// REPLACE overwrites the row with the same set and slot, so a slot holds one item. Ownership isn't
// checked here: callers pass items from Owned, FindOwned or Add.
void Garage::Fit(int64_t set, Kind slot, const Item& item)
{
    m_Database.Run("REPLACE INTO fittings (equipment_set, slot, item) VALUES (?, ?, ?)", set, slot,
                   item.index);
}
}    // namespace server

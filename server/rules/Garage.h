// An account's possessions and what can be done with them. No operation affects another account's
// items.
#pragma once

#include "game/protocol/web/GarageRecords.h"
#include "server/rules/Refusal.h"
#include "server/store/Store.h"

namespace server
{
// An owned item, and its conversions to rows of the user tables.
struct Item
{
    int64_t index = 0;
    Uuid owner = 0;
    int32_t dataIndex = 0;    // its row in the item type's shared table
    std::string registered;

    R_CAR AsCar() const;
    R_SPOILER AsSpoiler() const;
    R_TIRE AsTire() const;
    R_PAINT AsPaint() const;
    R_CHARACTER AsCharacter() const;
    R_CHIP AsChip() const;
};

class Garage
{
public:
    using Kind = eRESOURCE_INDEX;

    Garage(Store& store, Uuid owner) : m_Store(store), m_Database(store.database), m_Owner(owner) {}

    Goods Balance() const;
    void Earn(int32_t gold);
    void Pay(int32_t gold, ERROR_CODE errorIfTooPoor);

    std::vector<Item> Items(Kind kind) const;
    std::optional<Item> FindItem(Kind kind, int64_t index) const;
    std::optional<Item> FindOwned(Kind kind, int32_t dataIndex) const;
    Item Add(Kind kind, int32_t dataIndex);
    void Remove(const Item& item);

    // Adds the car with its equipment set. A spoiler or tyre that the player already owns is fitted
    // instead of added again.
    Data2ShopCarSet AddCar(const S_CARSET& carSet);
    void ReceiveGifts();

    R_CHARACTER BuyCharacter(int64_t shopIndex);
    Data2ShopCarSet BuyCarSet(int64_t shopIndex);

    std::vector<R_INVENTORY> EquipmentSets() const;
    int64_t EquipmentSetInUse() const;
    int64_t DriverInUse() const;
    void Equip(int64_t set, Kind slot, int64_t itemIndex);

    DataEnchantNewChip Upgrade(const std::array<int64_t, 3>& chips);

private:
    Item Owned(Kind kind, int64_t index) const;
    const S_CHIP& DataOfChip(const Item& chip) const;
    const S_SHOP& Offer(int64_t shopIndex, eSHOP_TYPE type) const;
    int64_t ItemFittedTo(int64_t set, Kind slot) const;    // 0 if empty
    bool IsFitted(const Item& item) const;
    void Fit(int64_t set, Kind slot, const Item& item);
    void FitChip(int64_t set, Kind socket, const Item& chip);

    Store& m_Store;
    Database& m_Database;
    Uuid m_Owner;
};
}    // namespace server

// An account's chests. Those won in races, and the welcome gift, are in a slot of their league's
// shelf until they are opened. Those from coupons have no slot and can be opened immediately.
#pragma once

#include "server/rules/Garage.h"
#include "server/rules/League.h"

namespace server
{
class Chests
{
public:
    static constexpr int Slots = 4;    // per league
    static constexpr size_t MaxRewards = 5;

    Chests(Store& store, Uuid owner)
        : m_Store(store), m_Database(store.database), m_Owner(owner), m_Garage(store, owner)
    {
    }

    std::vector<R_CHEST> All() const;
    int64_t InSlot(League league, int slot) const;    // 0 if empty

    // Puts a new chest into a free slot of the league. Null if all slots are taken.
    std::optional<LeagueModeGameChestReward> PutInFreeSlot(League league, int32_t dataIndex);

    // Repeated calls return the same chest until it is opened.
    DataCoupon UseCoupon(std::string_view serial);

    // `cost` is the price that the client has shown. If the price has dropped since, the lower
    // price is charged.
    std::vector<NetChestItems> Open(int64_t index, int64_t cost);

private:
    using Rewards = std::vector<NetChestItems>;

    int64_t UnlockTime(const Item& chest) const;    // 0 if the chest isn't in a slot
    Rewards GrantRewards(const S_CHEST& data);
    NetChestItems GrantRandomGold(const S_CHEST& data);
    void GrantRandomCar(const S_CHEST_UNIT& unit, Rewards& rewards);
    void GrantRandomCharacter(const S_CHEST_UNIT& unit, Rewards& rewards);
    void GrantRandomChip(const S_CHEST_UNIT& unit, Rewards& rewards);

    Store& m_Store;
    Database& m_Database;
    Uuid m_Owner;
    Garage m_Garage;
};
}    // namespace server

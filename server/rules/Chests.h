// The chests of one account. Those of races stand on their league's shelf until they unlock; those
// of coupons stand nowhere and open at once.
#pragma once

#include "server/rules/Garage.h"
#include "server/rules/League.h"

namespace server
{
class Chests
{
public:
    static constexpr int Slots = 4;    // of a shelf
    static constexpr size_t MostRewards = 5;

    Chests(Store& store, Uuid owner)
        : m_Store(store), m_Database(store.database), m_Owner(owner), m_Garage(store, owner)
    {
    }

    std::vector<R_CHEST> All() const;
    int64_t InSlot(League league, int slot) const;    // 0 for none

    // None if that shelf is full.
    std::optional<LeagueModeGameChestReward> Shelve(League league, int32_t dataIndex);

    // Asked again, it gives the same chest until that is opened.
    DataCoupon UseCoupon(std::string_view serial);

    // The game has worked out `cost` a moment ago. If the price has fallen since, less is taken.
    std::vector<NetChestItems> Open(int64_t index, int64_t cost);

private:
    using Rewards = std::vector<NetChestItems>;

    int64_t UnlockTime(const Item& chest) const;    // 0 for one on no shelf
    Rewards Draw(const S_CHEST& data);
    NetChestItems DrawGold(const S_CHEST& data);
    void DrawCar(const S_CHEST_UNIT& unit, Rewards& rewards);
    void DrawCharacter(const S_CHEST_UNIT& unit, Rewards& rewards);
    void DrawChip(const S_CHEST_UNIT& unit, Rewards& rewards);

    Store& m_Store;
    Database& m_Database;
    Uuid m_Owner;
    Garage m_Garage;
};
}    // namespace server

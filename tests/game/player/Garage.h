// Fills the cache and the inventory as signing in would.
#pragma once

#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"

namespace game
{
// Clears the player's data in its constructor and in its destructor.
struct Garage
{
    using Slot = eRESOURCE_INDEX;
    using State = YxInvenItem::State;

    Garage() { Empty(); }
    ~Garage() { Empty(); }

    void Empty()
    {
        cache.ClearAllData();
        inventory.ClearInventory();
        account = {};
        league = {};
    }

    template <class Row> static Row RowOf(int64_t index, int32_t Row::*kindOf, int32_t kind)
    {
        Row row;
        row.index = decltype(row.index)(index);
        row.*kindOf = kind;
        return row;
    }
    template <class Row> static Row KindInUse(int32_t index)
    {
        return RowOf<Row>(index, &Row::is_use, 1);
    }

    // The car's body is item `set` + 1, its spoiler `set` + 2, its tyres `set` + 3.
    void AddCar(int64_t set, VehicleParts parts)
    {
        using namespace YxNetwork;
        cache.SetBodyItemData({KindInUse<S_CAR>(parts.Body)});
        cache.SetSpoilerItemData({KindInUse<S_SPOILER>(parts.Spoiler)});
        cache.SetWheelItemData({KindInUse<S_TIRE>(parts.Wheel)});
        inventory.AddBodyInventoryItem(RowOf(set + 1, &R_CAR::cca_index, parts.Body), State::New);
        inventory.AddSpoilerInventoryItem(RowOf(set + 2, &R_SPOILER::csp_index, parts.Spoiler),
                                          State::New);
        inventory.AddWheelInventoryItem(RowOf(set + 3, &R_TIRE::cti_index, parts.Wheel),
                                        State::New);
        R_INVENTORY& row = sets.emplace_back();
        row.index = set;
        row.rca_index = set + 1;
        row.rsp_index = set + 2;
        row.rti_index = set + 3;
        inventory.SetEquipmentsList(sets);
    }

    // The hundreds digit of a chip's kind is its socket.
    InvenItem AddChip(int64_t index, int32_t kind)
    {
        auto row = KindInUse<YxNetwork::S_CHIP>(kind);
        row.slot_type = kind / 100;
        cache.SetChipItemData({row});
        inventory.AddChipInventoryItem(RowOf(index, &YxNetwork::R_CHIP::cchi_index, kind),
                                       State::New);
        return inventory.GetInventoryItem(Slot::CHIP, index);
    }

    void AddDriverInUse(int64_t index, int32_t kind)
    {
        cache.SetCharacterItemData({KindInUse<YxNetwork::S_CHARACTER>(kind)});
        inventory.AddCharacterInventoryItem(RowOf(index, &YxNetwork::R_CHARACTER::cch_index, kind),
                                            State::Default);
        inventory.EquipCharacter(index);
    }

    // Sets the league classes, starting with Bronze: the lowest rating of each, and whether it is
    // in use.
    void SetLeagues(std::vector<std::pair<int32_t, int32_t>> classes)
    {
        std::vector<YxNetwork::S_LEAGUE> rows(classes.size());
        for (size_t i = 0; i < rows.size(); ++i)
        {
            rows[i].class_ = int32_t(i) + 1;
            std::tie(rows[i].rating_offset, rows[i].is_use) = classes[i];
        }
        cache.SetLeagueData(rows);
    }

    YxDataManager& cache = YxDataManager::Get();
    YxInventory& inventory = YxInventory::Get();
    YxAccountInfo& account = YxUserInfo::Get().Account();
    YxUserLeagueInfo& league = YxUserInfo::Get().League();
    std::vector<YxNetwork::R_INVENTORY> sets;
};
}    // namespace game

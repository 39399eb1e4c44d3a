/*
 * Builds an account in global singletons: first the item types, then the player's level, money and
 * league results, then the owned items and the chests. The steps pass no data to each other
 * directly. They are linked by the indices in the table rows, which the garage reads again to
 * choose what the player owns.
 */
#include "game/devtools/MadeUpAccount.h"

#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/RecordTable.h"
#include "game/settings/YxServerTime.h"

namespace game
{
using namespace YxNetwork;

DESCRIBE(MadeUpAccount)

namespace
{
constexpr auto NotNew = YxInvenItem::State::Default;
// Shared by the account and the league info, so that both describe the same player.
constexpr int32_t SampleUuid = 7;

// Reads the table anew on each call and returns the rows by value. In the range-based loops below,
// the temporary vector lives until the loop ends.
template <class Row> std::vector<Row> ServerRows(const std::string& table)
{
    return ReadRecordTable<Row>("Server/" + table);
}

// Loads every row of these tables, including the types that the player doesn't own.
void FillCache()
{
    YxDataManager& cache = YxDataManager::Get();
    cache.SetBodyItemData(ServerRows<S_CAR>("car"));
    cache.SetCharacterItemData(ServerRows<S_CHARACTER>("character"));
    cache.SetSpoilerItemData(ServerRows<S_SPOILER>("spoiler"));
    cache.SetWheelItemData(ServerRows<S_TIRE>("tire"));
    cache.SetCarSetItemData(ServerRows<S_CARSET>("car_set"));
    cache.SetChipItemData(ServerRows<S_CHIP>("chip"));
    cache.SetChestItemData(ServerRows<S_CHEST>("chest"));
    cache.SetTrackData(ServerRows<S_MAP>("map"));
    cache.SetLeagueData(ServerRows<S_LEAGUE>("league"));
    cache.SetGameModeOpenTimeData(ServerRows<LeagueOpenTime>("league_open"));
    cache.AddDummyRanking();
    // These three lists are static members outside the cache, so they are assigned directly.
    YxShareData::sShopList = ServerRows<S_SHOP>("shop");
    YxShareData::sSkillList = ServerRows<S_SKILL>("skill");
    YxShareData::sChestUnitList = ServerRows<S_CHEST_UNIT>("chest_unit");
}

void AddSamplePlayer()
{
    YxAccountInfo& account = YxUserInfo::Get().Account();
    account.SetAccountInfo({.uuid = SampleUuid, .nick_name = "Maple"});
    account.SetAccountLevelInfo(1, 0);
    account.SetUserMoneyInfo(2450, 0);

    YxUserLeagueInfo& leagues = YxUserInfo::Get().League();
    leagues.UpdatUserLeagueInfo({.uuid = SampleUuid,
                                 .speed_rank = 12,
                                 .speed_rating = 1342,
                                 .item_rank = 148,
                                 .item_rating = 1075});
    // The counts have to add up: 23 wins, 39 losses and 2 retirements make 64 plays here, and 10 +
    // 8 make 18 below.
    leagues.UpdateUserLeagueInfo(
        eGameMode::SPEED,
        R_PROFILE{.play_count = 64, .win_count = 23, .loss_count = 39, .retired_count = 2});
    leagues.UpdateUserLeagueInfo(eGameMode::ITEMTEAM,
                                 R_PROFILE{.play_count = 18, .win_count = 10, .loss_count = 8});
    leagues.SetUserLeagueUpdateTime();
}

// Items of one category need different indices: drivers use the index of their type, kart parts
// that of their set, and chips are numbered from 1.
void AddSampleGarage()
{
    YxInventory& inventory = YxInventory::Get();
    for (const S_CHARACTER& driver : ServerRows<S_CHARACTER>("character"))
        if (driver.index % 2 == 1)
            inventory.AddCharacterInventoryItem({.index = driver.index, .cch_index = driver.index},
                                                NotNew);

    // A better grade gives fewer copies: 4 - 1 = 3 chips of grade 1, one of grade 3 and none from
    // grade 4 up. The counter runs on across all types, so each copy gets its own index.
    int64_t chips = 0;
    for (const S_CHIP& chip : ServerRows<S_CHIP>("chip"))
        for (int count = 4 - chip.grade; count > 0; --count)
            inventory.AddChipInventoryItem({.index = ++chips, .cchi_index = chip.index}, NotNew);

    std::vector<R_INVENTORY> sets;
    for (const S_CARSET& set : ServerRows<S_CARSET>("car_set"))
    {
        // Of sets 1 to 4, only 1 and 3 are owned.
        if (set.index % 2 == 0)
            continue;
        inventory.AddBodyInventoryItem({.index = set.index, .cca_index = set.cle_index}, NotNew);
        inventory.AddSpoilerInventoryItem({.index = set.index, .csp_index = set.csp_index}, NotNew);
        inventory.AddWheelInventoryItem({.index = set.index, .cti_index = set.cti_index}, NotNew);
        // The part indices are those of the items added just above, which all reuse the set's
        // index. `sets` is still empty when the first entry is built, so only that one gets chip
        // 1, and no chip is fitted twice.
        sets.push_back({.index = set.index,
                        .rca_index = set.index,
                        .rsp_index = set.index,
                        .rti_index = set.index,
                        .rchi_index_1 = sets.empty() ? 1 : 0});
    }
    inventory.CurrentEquipmentIndex = 1;
    // Driver 1 is among the owned ones because its index is odd, provided that the table contains
    // it.
    inventory.EquipCharacter(1);
    inventory.SetEquipmentsList(sets);
}

// Each league has one chest that is ready and one that is still locked.
void AddSampleChests()
{
    int32_t index = 0;
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::ITEMTEAM})
        for (const int slot : {0, 1})
        {
            // The negative offset puts the unlock time of slot 0 in the past, while slot 1 still
            // has to wait.
            const DateTime unlocked = YxServerTime::Get().GetEndTime(slot == 0 ? -1.0f : 500.0f);
            YxInventory::Get().AddChestInventoryItem(
                R_CHEST{.index = ++index,
                        .cche_index = 1 + slot,
                        .open_unlock_timer = ToDateText(unlocked)},
                NotNew);
            // Has to follow the call above, which increments `index`: the speed league gets chests
            // 1 and 2, the item league 3 and 4.
            YxInventory::Get().AddChestInventoryItem(mode, slot, index);
        }
}
}    // namespace

void MadeUpAccount::OnCreate()
{
    // Goes first because the items added later refer to these types by index.
    FillCache();
    AddSamplePlayer();
    AddSampleGarage();
    AddSampleChests();
}
}    // namespace game

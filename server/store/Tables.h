// The server's data tables: the tab-separated files in content/Server, which tools/tables/server.py
// writes and documents.
#pragma once

#include "game/protocol/web/RankingRecords.h"
#include "game/protocol/web/SharedTableRecords.h"

namespace server
{
using namespace game::YxNetwork;

// What a new account receives.
struct Gifts
{
    RECORD(Gifts)

    int32_t car_set = 0;
    int32_t character = 0;
    int32_t gold = 0;
    int32_t chip = 0;
    int32_t chip_count = 0;
    int32_t chest = 0;
    int32_t rating = 0;
};

struct RaceRewards
{
    RECORD(RaceRewards)

    int32_t finish_gold = 0;
    int32_t retire_gold = 0;
    int32_t elo_factor = 0;    // the largest rating change in one race
};

struct RaceChest
{
    RECORD(RaceChest)

    int32_t index = 0;
    int32_t weight = 0;    // relative probability
};

struct CouponOffer
{
    RECORD(CouponOffer)

    int32_t index = 0;
    std::string serial;
    int32_t chest = 0;
};

// A row of cs_Equip_setting. The client shows the cost and the success rate from the same table.
struct ChipUpgrade
{
    RECORD(ChipUpgrade)

    int32_t i_Grade = 0;
    std::string s_Name;
    int32_t i_IsUse = 0;
    int32_t i_UpgradeItemCount = 0;
    int32_t i_UpdradeCostType = 0;
    int32_t i_UpgradeCostValue = 0;    // gold
    float f_UpgradeRate = 0;           // percent
};

struct Tables
{
    static constexpr int32_t CouponChestType = 9;
    static constexpr int32_t CarsPerRace = 6;

    // Loads the tables from the content folder. Throws at the first mistake, with a message that
    // names the table and row.
    static Tables Load();

    // The lower limit for a valid time on this track, over all laps, in milliseconds.
    int64_t MinRaceTime(int32_t track) const;

    // Sent to clients.
    std::vector<S_CAR> cars;
    std::vector<S_CHARACTER> characters;
    std::vector<S_SPOILER> spoilers;
    std::vector<S_TIRE> tires;
    std::vector<S_CARSET> carSets;
    std::vector<S_PAINT> paints;
    std::vector<S_SKILL> skills;
    std::vector<S_LEVEL> levels;
    std::vector<S_CHIP> chips;
    std::vector<S_MAP> maps;
    std::vector<S_LEAGUE> leagues;
    std::vector<S_CHEST> chests;
    std::vector<S_CHEST_UNIT> chestUnits;
    std::vector<S_SHOP> shop;
    std::vector<S_PET> pets;
    std::vector<S_TOPIC> topics;
    std::vector<S_Channel> channels;
    std::vector<S_COUNTRY> countries;
    std::vector<LeagueOpenTime> openTimes;

    // Clients can't request these tables.
    Gifts gifts;
    RaceRewards rewards;
    std::vector<RaceChest> raceChests;
    std::vector<AIPlayerInfo> bots;
    std::vector<CouponOffer> coupons;
    std::vector<ChipUpgrade> chipUpgrades;
};

// The active row with this index, or null.
template <class Row> const Row* Find(const std::vector<Row>& rows, int64_t index)
{
    for (const Row& row : rows)
        if (row.index == index && row.is_use == 1)
            return &row;
    return nullptr;
}

// Splits text such as "100:250" or "13:30:00". Null if a part isn't a number.
std::optional<std::vector<int32_t>> ParseNumbers(std::string_view text);
}    // namespace server

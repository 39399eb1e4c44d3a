#include "server/store/Tables.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "game/protocol/RecordTable.h"

#include <set>

namespace server
{
DESCRIBE(Gifts, car_set, character, gold, chip, chip_count, chest, rating)
DESCRIBE(RaceRewards, finish_gold, retire_gold, elo_factor)
DESCRIBE(RaceChest, index, weight)
DESCRIBE(CouponOffer, index, serial, chest)
DESCRIBE(ChipUpgrade, i_Grade, s_Name, i_IsUse, i_UpgradeItemCount, i_UpdradeCostType,
         i_UpgradeCostValue, f_UpgradeRate)

namespace
{
template <class... Values> void Expect(bool isSo, std::string_view format, const Values&... values)
{
    if (!isSo)
        throw std::runtime_error(engine::Format(format, values...));
}

template <class Row> void Read(const std::string& name, std::vector<Row>& rows)
{
    rows = game::ReadRecordTable<Row>(name);
    if constexpr (requires { Row::index; })
        for (std::set<decltype(Row::index)> seen; const Row& row : rows)
            Expect(seen.insert(row.index).second, "{0}: two rows {1}", name, row.index);
}

template <class Row> Row ReadOnlyRow(const std::string& name)
{
    std::vector<Row> rows;
    Read(name, rows);
    Expect(rows.size() == 1, "{0} needs exactly one row", name);
    return rows.front();
}

// The rules rely on what is checked here.
void CheckReferences(const Tables& tables)
{
    std::string place;
    const auto has = [&](const auto& rows, int32_t index, const char* kind)
    { Expect(Find(rows, index), "Server/{0}: there is no {1} {2}", place, kind, index); };
    const auto holds = [&](bool isSo, const char* rule)
    { Expect(isSo, "Server/{0}: {1}", place, rule); };
    const auto enter = [&](const char* table, int32_t row)
    { place = engine::Format("{0}, row {1}", table, row); };

    for (const S_CARSET& set : tables.carSets)
    {
        enter("car_set", set.index);
        has(tables.cars, set.cle_index, "car");
        has(tables.spoilers, set.csp_index, "spoiler");
        has(tables.tires, set.cti_index, "tire");
        holds(set.index == set.cle_index, "a set needs the index of its body");
    }
    for (const S_CHIP& chip : tables.chips)
    {
        enter("chip", chip.index);
        holds(chip.slot_type >= 1 && chip.slot_type <= 4, "sockets count from 1 to 4");
    }
    for (const S_SHOP& offer : tables.shop)
    {
        enter("shop", offer.index);
        holds(offer.sell_price >= 0, "the price is negative");
        if (offer.product_type == int32_t(eSHOP_TYPE::CAR_SET))
            has(tables.carSets, offer.buy_index, "car set");
        else if (offer.product_type == int32_t(eSHOP_TYPE::CHARACTER))
            has(tables.characters, offer.buy_index, "character");
        else
            holds(false, "only car sets and characters are sold");
    }
    for (const S_CHEST& chest : tables.chests)
    {
        enter("chest", chest.index);
        const std::vector<int32_t> gold =
            ParseNumbers(chest.get_gold).value_or(std::vector<int32_t>());
        holds(gold.size() == 2 && 0 < gold[0] && gold[0] <= gold[1], "get_gold is least:most");
        holds(chest.timer >= 0 && chest.open_cost >= (chest.timer > 0), "waiting needs a price");
        for (const int32_t unit :
             {chest.ccu_car_set_index, chest.ccu_character_index, chest.ccu_chip_index})
            if (unit != 0)
                has(tables.chestUnits, unit, "chest unit");
    }
    for (const LeagueOpenTime& hours : tables.openTimes)
    {
        enter("league_open", hours.index);
        for (const std::string& time : {hours.open_time, hours.close_time})
            holds(ParseNumbers(time) && ParseNumbers(time)->size() == 3,
                  "times are hours:minutes:seconds");
    }
    for (const AIPlayerInfo& bot : tables.bots)
    {
        enter("bot", bot.index);
        has(tables.cars, bot.cca_index, "car");
        has(tables.spoilers, bot.csp_index, "spoiler");
        has(tables.tires, bot.ctr_index, "tire");
        has(tables.characters, bot.cch_index, "character");
    }
    for (const CouponOffer& coupon : tables.coupons)
    {
        enter("coupon", coupon.index);
        has(tables.chests, coupon.chest, "chest");
        holds(Find(tables.chests, coupon.chest)->type == Tables::CouponChestType,
              "its chest has to be of type 9");
    }
    for (const RaceChest& chest : tables.raceChests)
    {
        enter("race_chest", chest.index);
        has(tables.chests, chest.index, "chest");
        holds(chest.weight > 0, "it needs a weight");
    }
    place = "race_chest";
    holds(!tables.raceChests.empty(), "it needs a row");
    place = "bot";
    holds(std::ssize(tables.bots) >= Tables::CarsInRace - 1, "too few to fill a race");
    place = "gifts";
    has(tables.carSets, tables.gifts.car_set, "car set");
    has(tables.characters, tables.gifts.character, "character");
    has(tables.chips, tables.gifts.chip, "chip");
    has(tables.chests, tables.gifts.chest, "chest");
}
}    // namespace

Tables Tables::Load()
{
    Tables tables;
    Read("Server/car", tables.cars);
    Read("Server/character", tables.characters);
    Read("Server/spoiler", tables.spoilers);
    Read("Server/tire", tables.tires);
    Read("Server/car_set", tables.carSets);
    Read("Server/paint", tables.paints);
    Read("Server/skill", tables.skills);
    Read("Server/level", tables.levels);
    Read("Server/chip", tables.chips);
    Read("Server/map", tables.maps);
    Read("Server/league", tables.leagues);
    Read("Server/chest", tables.chests);
    Read("Server/chest_unit", tables.chestUnits);
    Read("Server/shop", tables.shop);
    Read("Server/pet", tables.pets);
    Read("Server/topic", tables.topics);
    Read("Server/channel", tables.channels);
    Read("Server/country", tables.countries);
    Read("Server/league_open", tables.openTimes);

    tables.gifts = ReadOnlyRow<Gifts>("Server/gifts");
    tables.rewards = ReadOnlyRow<RaceRewards>("Server/race_rewards");
    Read("Server/race_chest", tables.raceChests);
    Read("Server/bot", tables.bots);
    Read("Server/coupon", tables.coupons);
    Read("Tables/cs_Equip_setting", tables.chipUpgrades);
    CheckReferences(tables);
    return tables;
}

std::optional<std::vector<int32_t>> ParseNumbers(std::string_view text)
{
    std::vector<int32_t> numbers;
    for (const std::string_view part : engine::Split(text, ':'))
    {
        const auto number = engine::ParseNumber<int32_t>(part);
        if (!number)
            return std::nullopt;
        numbers.push_back(number.value);
    }
    return numbers;
}
}    // namespace server

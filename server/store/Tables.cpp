/*
 * Loads the server's tables and refuses those that its rules can't work with. Load reads all of
 * them first, because the checks follow indexes from one table into another, then runs the four
 * groups of Check. The first broken rule throws through Expect, so whoever gets a Tables from Load
 * can rely on these rules without testing them again. ParseNumbers reads the lists with ":"
 * between numbers, for the checks here as well as for stored lap times.
 */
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
template <class... Values>
void Expect(bool condition, std::string_view format, const Values&... values)
{
    if (!condition)
        throw std::runtime_error(engine::Format(format, values...));
}

// Replaces the rows with those of the named table. Row types without an index member skip the test
// for duplicates.
template <class Row> void Read(const std::string& name, std::vector<Row>& rows)
{
    rows = game::ReadRecordTable<Row>(name);
    if constexpr (requires { Row::index; })
        for (std::set<decltype(Row::index)> seen; const Row& row : rows)
            Expect(seen.insert(row.index).second, "{0}: duplicate row {1}", name, row.index);
}

template <class Row> Row ReadSingleRow(const std::string& name)
{
    std::vector<Row> rows;
    Read(name, rows);
    // Must come before front(), which is undefined for an empty list.
    Expect(rows.size() == 1, "{0} needs exactly one row", name);
    return rows.front();
}

// Checks everything in the tables that the server's rules rely on.
class Check
{
public:
    // Keeps a reference, so the tables must outlive this object.
    explicit Check(const Tables& tables) : m_Tables(tables) {}

    void Garage();
    void Goods();
    void Races();
    void Gifts();

private:
    // Must be called before the checks of a row, because the helpers below take the name for their
    // message from here. After Enter("chip", 7), a failed rule reads "Server/chip, row 7:
    // slot_type must be from 1 to 4".
    void Enter(const char* table, int32_t row)
    {
        m_CheckedRow = engine::Format("{0}, row {1}", table, row);
    }
    void CheckRule(bool condition, const char* rule) const
    {
        Expect(condition, "Server/{0}: {1}", m_CheckedRow, rule);
    }
    // Requires that an index used in the current row exists in another table. The message names
    // both, as in "Server/shop, row 3: there is no car set 12".
    void RequireRow(const auto& rows, int32_t index, const char* kind) const
    {
        Expect(Find(rows, index), "Server/{0}: there is no {1} {2}", m_CheckedRow, kind, index);
    }
    void RequireKart(int32_t body, int32_t spoiler, int32_t tire) const
    {
        RequireRow(m_Tables.cars, body, "car");
        RequireRow(m_Tables.spoilers, spoiler, "spoiler");
        RequireRow(m_Tables.tires, tire, "tire");
    }

    const Tables& m_Tables;
    std::string m_CheckedRow;    // named in error messages
};

void Check::Garage()
{
    for (const S_CARSET& set : m_Tables.carSets)
    {
        Enter("car_set", set.index);
        RequireKart(set.cle_index, set.csp_index, set.cti_index);
        // So one number serves for both: set 12 has car 12 as its body.
        CheckRule(set.index == set.cle_index, "a set must have the same index as its body");
    }
    for (const S_CHIP& chip : m_Tables.chips)
    {
        Enter("chip", chip.index);
        CheckRule(chip.slot_type >= 1 && chip.slot_type <= 4, "slot_type must be from 1 to 4");
    }
}

void Check::Goods()
{
    for (const S_SHOP& offer : m_Tables.shop)
    {
        Enter("shop", offer.index);
        CheckRule(offer.sell_price >= 0, "the price must not be negative");
        // The product type decides which table buy_index points into. Other types are refused, so
        // a new one needs a branch here.
        if (offer.product_type == int32_t(eSHOP_TYPE::CAR_SET))
            RequireRow(m_Tables.carSets, offer.buy_index, "car set");
        else if (offer.product_type == int32_t(eSHOP_TYPE::CHARACTER))
            RequireRow(m_Tables.characters, offer.buy_index, "character");
        else
            CheckRule(false, "only car sets and characters can be sold");
    }
    for (const S_CHEST& chest : m_Tables.chests)
    {
        Enter("chest", chest.index);
        // Text that can't be parsed becomes an empty list and fails the same rule below.
        const std::vector<int32_t> gold =
            ParseNumbers(chest.get_gold).value_or(std::vector<int32_t>());
        // The size is tested first, so the two elements exist when they are read. "100:200" and
        // "100:100" pass; "0:50" and "200:100" don't.
        CheckRule(gold.size() == 2 && 0 < gold[0] && gold[0] <= gold[1],
                  "get_gold must be MINIMUM:MAXIMUM, above 0");
        // The comparison counts as 1 or 0. A timer of 300 needs an open_cost of at least 1, while
        // a timer of 0 also allows 0; a negative cost fails in both cases.
        CheckRule(chest.timer >= 0 && chest.open_cost >= (chest.timer > 0),
                  "a chest with a timer needs a price");
        for (const int32_t unit :
             {chest.ccu_car_set_index, chest.ccu_character_index, chest.ccu_chip_index})
            if (unit != 0)
                RequireRow(m_Tables.chestUnits, unit, "chest unit");
    }
    for (const CouponOffer& coupon : m_Tables.coupons)
    {
        Enter("coupon", coupon.index);
        RequireRow(m_Tables.chests, coupon.chest, "chest");
        // Find can't return null here, because RequireRow has just thrown if the chest is missing.
        CheckRule(Find(m_Tables.chests, coupon.chest)->type == Tables::CouponChestType,
                  "the chest must be of type 9");
    }
}

void Check::Races()
{
    for (const S_MAP& track : m_Tables.maps)
    {
        Enter("map", track.index);
        // Keeps MinRaceTime above 0 for a track with laps.
        CheckRule(track.lap_time_min > 0, "lap_time_min must be above 0");
    }
    for (const LeagueOpenTime& hours : m_Tables.openTimes)
    {
        Enter("league_open", hours.index);
        for (const std::string& time : {hours.open_time, hours.close_time})
            CheckRule(ParseNumbers(time) && ParseNumbers(time)->size() == 3,
                      "times must look like 13:30:00");
    }
    for (const AIPlayerInfo& bot : m_Tables.bots)
    {
        Enter("bot", bot.index);
        RequireKart(bot.cca_index, bot.csp_index, bot.ctr_index);
        RequireRow(m_Tables.characters, bot.cch_index, "character");
    }
    // The next rule is about the whole table, so the message must no longer name the last row of
    // the loop.
    m_CheckedRow = "bot";
    // With one person in a race, bots take all the other places.
    CheckRule(std::ssize(m_Tables.bots) >= Tables::CarsPerRace - 1,
              "not enough rows to fill a race");

    for (const RaceChest& chest : m_Tables.raceChests)
    {
        Enter("race_chest", chest.index);
        RequireRow(m_Tables.chests, chest.index, "chest");
        CheckRule(chest.weight > 0, "the weight must be above 0");
    }
    m_CheckedRow = "race_chest";
    // Together with the weights above 0, this ensures that there is a chest to draw and that the
    // weights don't add up to 0.
    CheckRule(!m_Tables.raceChests.empty(), "at least one row is needed");
}

void Check::Gifts()
{
    // This table has a single row, so messages name just the table.
    m_CheckedRow = "gifts";
    RequireRow(m_Tables.carSets, m_Tables.gifts.car_set, "car set");
    RequireRow(m_Tables.characters, m_Tables.gifts.character, "character");
    RequireRow(m_Tables.chips, m_Tables.gifts.chip, "chip");
    RequireRow(m_Tables.chests, m_Tables.gifts.chest, "chest");
}
}    // namespace

// Throws at the first table that can't be used, so callers don't get a partly checked result.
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

    tables.gifts = ReadSingleRow<Gifts>("Server/gifts");
    tables.rewards = ReadSingleRow<RaceRewards>("Server/race_rewards");
    Read("Server/race_chest", tables.raceChests);
    Read("Server/bot", tables.bots);
    Read("Server/coupon", tables.coupons);
    Read("Tables/cs_Equip_setting", tables.chipUpgrades);

    // Nothing may be changed in the tables after these checks, or the rules they ensure may no
    // longer hold.
    Check check(tables);
    check.Garage();
    check.Goods();
    check.Races();
    check.Gifts();
    return tables;
}

int64_t Tables::MinRaceTime(int32_t track) const
{
    const S_MAP* const map = Find(maps, track);
    // Widened before multiplying, so a large product doesn't overflow 32 bits. Three laps of at
    // least 20000 ms give 60000; an unknown track gives 0, which as a lower limit excludes no
    // positive time.
    return map ? int64_t(map->lap_count) * map->lap_time_min : 0;
}

// "100:200" gives 100 and 200. One part that isn't a number makes the whole result empty, so
// callers don't get a shortened list.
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

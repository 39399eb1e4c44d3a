/*
 * Compares the local server's tables with each other and with the game's. CheckServerTables loads
 * them and stops at once if that fails; otherwise the checks run to their end and warn row by row,
 * so a single run can show many mistakes. Ids of characters and chips are compared before their
 * details, which are then checked just for rows that both sides have. CheckLooks comes last and
 * covers models and pictures.
 */
#include "tools/tables/CheckServerTables.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/data/YxCSVDataPool.h"
#include "server/store/Tables.h"
#include "tools/tables/CheckLooks.h"

namespace game
{
namespace
{
constexpr int32_t LastId = 9'999;    // higher ids only exist in the game's own tables

// Warns and goes on; nothing is thrown. The row can also be one that only the game has.
void Expect(bool condition, const char* table, int32_t row, std::string_view message)
{
    if (!condition)
        engine::Warn(engine::Format("Server/{0}, row {1}: {2}", table, row, message));
}

template <class Rows> void CheckIdsAndNames(const char* table, const Rows& rows)
{
    for (const auto& row : rows)
    {
        Expect(row.index >= 1 && row.index <= LastId, table, row.index, "the id is out of range");
        Expect(!row.name.empty(), table, row.index, "it has no name");
    }
}

// The server must list exactly the game's ids, except those above LastId.
template <class Rows, class Known, class Id>
void CheckSameIds(const char* table, const Rows& rows, const Known& known, Id id)
{
    // If the game has 1, 2 and 10,001 and the server has 1 and 3, then 3 is reported as unknown to
    // the game and 2 as missing on the server, while 10,001 is above LastId and passes.
    CheckIdsAndNames(table, rows);
    std::vector<int32_t> ids;
    // `id` can be a pointer to a member or a function, since std::invoke takes both.
    for (const auto& row : known)
        ids.push_back(std::invoke(id, row));
    for (const auto& row : rows)
        Expect(std::ranges::count(ids, row.index), table, row.index, "the game has no such row");
    for (const int32_t each : ids)
        Expect(each > LastId || server::Find(rows, each), table, each,
               "only the game has this row");
}

void CheckShop(const server::Tables& tables)
{
    const auto isSold = [&](YxNetwork::eSHOP_TYPE type, int32_t index)
    {
        // Both must match, because a car set and a driver can have the same id.
        return std::ranges::any_of(
            tables.shop, [&](const auto& offer)
            { return offer.product_type == int32_t(type) && offer.buy_index == index; });
    };
    CheckIdsAndNames("shop", tables.shop);
    // Looks for a set under the car's own id, so a set must share its car's id. CheckKartParts
    // demands the same of the game's sets.
    for (const auto& car : tables.cars)
        Expect(isSold(YxNetwork::eSHOP_TYPE::CAR_SET, car.index), "car", car.index,
               "the shop doesn't sell its set");
    for (const auto& driver : tables.characters)
        Expect(isSold(YxNetwork::eSHOP_TYPE::CHARACTER, driver.index), "character", driver.index,
               "the shop doesn't sell this driver");
}

void CheckSkills(const server::Tables& tables, const YxCSVDataPool& game)
{
    for (const tagCharacter& driver : game.IfCharacter.data())
        if (const auto* const row = server::Find(tables.characters, driver.i_Code))
        {
            // Collects the used slots in order: 5, 0, 7 becomes 5, 7. The server's list must have
            // the same numbers in the same order.
            std::vector<int32_t> skills;
            for (const auto& skill : driver.m_SkillInfo)
                if (skill.i_SkillID != 0)
                    skills.push_back(skill.i_SkillID);
            Expect(server::ParseNumbers(row->csk_index) == skills, "character", row->index,
                   "its skills differ from those in cs_Character");
        }
}

void CheckChips(const server::Tables& tables, const YxCSVDataPool& game)
{
    CheckSameIds("chip", tables.chips, game.IfEquipMent.data(), &tagEquipMent::i_Code);
    // Chips that the server lacks are skipped, since CheckSameIds has just dealt with them.
    for (const tagEquipMent& chip : game.IfEquipMent.data())
        if (const auto* const row = server::Find(tables.chips, chip.i_Code))
        {
            Expect(row->grade == chip.i_Grade, "chip", row->index,
                   "its grade differs from that in cs_EquipMent");
            Expect(game.IfEquipSetting.data().Contains(row->grade), "chip", row->index,
                   "its grade is missing in cs_Equip_setting");
        }

    // Each socket needs a chip of every grade, since an upgrade gives a chip of the next grade.
    constexpr int32_t sockets = 4, grades = 6;
    // Looks at all 24 pairs. A missing pair has no row to name, so this warns directly instead of
    // through Expect.
    for (int32_t socket = 1; socket <= sockets; ++socket)
        for (int32_t grade = 1; grade <= grades; ++grade)
            if (std::ranges::none_of(tables.chips, [&](const auto& chip)
                                     { return chip.slot_type == socket && chip.grade == grade; }))
                engine::Warn(engine::Format(
                    "Server/chip: there is no chip of grade {1} for socket {0}", socket, grade));
}

void CheckTracks(const server::Tables& tables)
{
    CheckIdsAndNames("map", tables.maps);
    const auto exists = [](const std::string& file)
    { return std::filesystem::exists(engine::Content::Folder() / file); };
    for (const auto& map : tables.maps)
    {
        Expect(exists("Scenes/" + map.scene + ".json"), "map", map.index,
               "there is no scene " + map.scene);
        Expect(exists("Sounds/BGM/" + map.sound + ".ogg"), "map", map.index,
               "there is no music " + map.sound);
    }

    // A league class only offers its own tracks, so it needs at least one track for each mode.
    for (const auto& league : tables.leagues)
        for (const int32_t mode : {1, 2})
            Expect(
                std::ranges::any_of(tables.maps, [&](const auto& map)
                                    { return map.mode == mode && map.fle_index == league.class_; }),
                "league", league.class_, engine::Format("there is no track for mode {0}", mode));
}
}    // namespace

void CheckServerTables(const YxCSVDataPool& game)
{
    server::Tables tables;
    try
    {
        tables = server::Tables::Load();    // also checks that they are consistent
    }
    catch (const std::runtime_error& mistake)
    {
        // Without loaded tables, the later checks would report rows that were merely not read.
        return engine::Warn(mistake.what());
    }

    // GetDicType narrows the game's parts to one type, so an id that only a spoiler has is unknown
    // in the car table.
    const auto checkParts = [&](const char* table, const auto& rows, eVehicleParts type)
    { CheckSameIds(table, rows, *game.IfCarParts.GetDicType(type), &tagCarPartsInfo::i_code); };
    checkParts("car", tables.cars, eVehicleParts::BODY);
    checkParts("spoiler", tables.spoilers, eVehicleParts::SPOILER);
    checkParts("tire", tables.tires, eVehicleParts::WHEEL);
    CheckSameIds("character", tables.characters, game.IfCharacter.data(), &tagCharacter::i_Code);
    // Sets and chests aren't compared with a table of the game here; only their ids and names are
    // checked.
    CheckIdsAndNames("car_set", tables.carSets);
    CheckIdsAndNames("chest", tables.chests);
    CheckShop(tables);
    CheckSkills(tables, game);
    CheckChips(tables, game);
    CheckTracks(tables);
    CheckLooks(game, tables);
}
}    // namespace game

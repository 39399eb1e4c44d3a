// Reports mistakes in the tables of a content folder: those that the game itself would log, and
// others that it would silently ignore, such as a skill that doesn't exist or a misspelt name.
//     check_tables content
//     check_tables --columns      lists the columns that the game reads, one table per line
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxInGameDB.h"
#include "game/data/YxLocalization.h"
#include "game/data/YxTrackData.h"
#include "game/data/reading/TableTexts.h"
#include "game/data/tables/HbGlobalURL.h"
#include "game/data/tables/SkillFaults.h"
#include "game/data/tables/YxCSVScenarioDialogBox.h"
#include "game/protocol/web/WebNumbers.h"
#include "tools/tables/CheckServerTables.h"

#include <algorithm>
#include <cstdio>
#include <functional>

using namespace game;

namespace
{
// Counts the warnings and errors that pass through the log, whether they come from the checks or
// from the game's own loading code. The handler set in main is the only place that raises it.
int s_MistakeCount = 0;

// Doesn't count by itself: the warning goes to the log, and main's handler counts it there. So
// main must redirect the log before the first check.
template <class... Values> void ReportMistake(std::string_view format, const Values&... values)
{
    engine::Warn(engine::Format(format, values...));
}

// Checks a table's first row, which names its columns. The game reads columns by position, so it
// would mix up the values of swapped columns.
void CheckTitles(const YxCSVTable& table)
{
    if (!table.IsRegistered())
        return;
    // A table that can't be loaded is parsed as an empty text. The loop's RowCount test then keeps
    // Row(0) from being read when there is no row.
    const HbCSVParser parser(table.Name(), TableTexts::LoadTable(table.Name()).value_or(""));
    // Compares just the columns that the game expects, so extra ones at the end aren't reported.
    // Messages count columns from 1, hence i + 1.
    for (size_t i = 0; parser.RowCount() > 0 && i < table.Columns().size(); ++i)
        if (parser.Row(0)[i] != table.Columns()[i].title)
            ReportMistake("{0}, line {1}, column {2}: the title is {3} instead of {4}",
                          table.Name(), parser.LineOf(0), i + 1, parser.Row(0)[i],
                          table.Columns()[i].title);
}

// Reports columns of a database that match none of the game's keys, since the game ignores them.
void CheckKeys(const std::string& package, const engine::EnumNames& keys)
{
    for (const auto& [name, text] : TableTexts::LoadAll(package))
    {
        const auto titles = engine::Split(engine::Split(text, '\n')[0], '\t');
        // Starts at 1, because the first column isn't looked up as a key. Titles are trimmed for
        // the look-up, but reported untrimmed.
        for (size_t i = 1; i < titles.size(); ++i)
            if (!keys.Find(engine::Trim(titles[i]), false))
                ReportMistake("{0}, line 1, column {1}: unknown key {2}", name, i + 1, titles[i]);
    }
}

// Checks that the table has these rows. For a missing one, the game would use 0 or a default value.
template <class Table> void CheckNames(const Table& table, std::initializer_list<const char*> names)
{
    for (const char* const name : names)
        if (!table.data().Contains(name))
            ReportMistake("{0}: no row {1}", table.Name(), name);
}

// The names have to match the tables' row names, spaces and final letters included. When the game
// starts to read another row, its name has to be added here, or its absence goes unnoticed.
void CheckNamesOfValues(const YxCSVDataPool& tables)
{
    CheckNames(tables.IfVehicleStatValues, {"드리프트 시작a",
                                            "드리프트 시작1s",
                                            "드리프트 시작2s",
                                            "드리프트 끝a",
                                            "드리프트 끝s",
                                            "드리프트 미끄러짐v",
                                            "드리프트 스키드마크 최소a",
                                            "공중 부스터 높이m",
                                            "공중 추가 가속도%",
                                            "공중 착지 감속%",
                                            "공중착지 UI 버튼 딜레이s",
                                            "차량과 벽 충돌 힘",
                                            "차량과 벽 충돌 횟수",
                                            "차량과 벽 충돌 횟수 후 힘",
                                            "차량과 벽 충돌 시간",
                                            "차량과 차량 충돌 힘",
                                            "BaseValueMaxSpeed",
                                            "MulValueMaxSpeed",
                                            "AccelAffectRatio",
                                            "PowerStatForOvercomeSlowTriggerOnePercent",
                                            "NitroBoostUseType",
                                            "NitroBoostCoolTime"});
    CheckNames(tables.IfConstFloatInfo,
               {"drift_gauge_straight_penalty", "drift_gauge_fence_penalty", "Corner_Road_Angle",
                "TargetLockOnDistance", "MaxCarStat_Speed", "MaxCarStat_Power", "MaxCarStat_Drift",
                "MaxCarStat_Acc", "StartCamera_FarDistance", "3rdBoostShakeStartPower",
                "3rdBoostShakeTargetPower", "3rdBoostShakeChangeDuration", "3rdBoostZoomInFov",
                "3rdBoostZoomInDistance", "3rdBoostZoomInDuration", "3rdBoostZoomOutFov",
                "3rdBoostZoomOutDistance", "3rdBoostZoomOutDuration"});
    CheckNames(tables.IfConstValueInfo, {"League_Countdown_Time", "USER_MAX_LEVEL",
                                         "Item_Inventory_MAX", "Skill_Count_Max"});
    // These names come from HbCSVSkillValues, so a name added there is checked without a change
    // here. They aren't an initializer list, which CheckNames would need.
    for (const std::string_view name : HbCSVSkillValues::Names())
        if (!tables.IfSkillValues.data().Contains(name))
            ReportMistake("{0}: no row {1}", tables.IfSkillValues.Name(), name);
}

void CheckFile(const YxCSVTable& table, const std::string& file)
{
    if (!std::filesystem::exists(engine::Content::Folder() / file))
        ReportMistake("{0}: there is no {1}", table.Name(), file);
}

// The highest id that a new part, driver or track may have. Higher ids are reserved for computer
// drivers' karts, and for built-in parts and drivers.
constexpr int32_t LastId = 9'999;

// Checks a list of ids in both directions: the needed ones must be there, and the others must lie
// from 1 to LastId. With the ids 1, 12,000 and 20,000,000, the last of them built in, nothing is
// missing and 12,000 is the one id out of range.
void CheckIds(std::string_view source, std::string_view kind, const std::vector<int32_t>& ids,
              std::initializer_list<int32_t> builtInIds)
{
    std::vector<int32_t> needed = builtInIds;
    needed.push_back(1);    // the game falls back to id 1
    for (const int32_t id : needed)
        if (std::ranges::count(ids, id) == 0)
            ReportMistake("{0}: no {1} {2}", source, kind, id);
    for (const int32_t id : ids)
        if ((id < 1 || id > LastId) && std::ranges::count(needed, id) == 0)
            ReportMistake("{0}: the id of {1} {2} must be from 1 to {3}", source, kind, id, LastId);
}

// `id` can point to a data member, as with i_code, or to a method, as with YxTrackData::Index.
template <class Rows, class Id> std::vector<int32_t> IdsOf(const Rows& rows, Id id)
{
    std::vector<int32_t> ids;
    for (const auto& row : rows)
        ids.push_back(std::invoke(id, row));
    return ids;
}

void CheckKartParts(const YxCSVDataPool& tables)
{
    const YxCSVCarParts& parts = tables.IfCarParts;
    const auto idsOf = [&](eVehicleParts type)
    { return IdsOf(*parts.GetDicType(type), &tagCarPartsInfo::i_code); };

    // Leaves out the bodies of computer drivers' karts. Each body has one such version per league,
    // with the id 10,000 x league + the body's id.
    constexpr int32_t league = LastId + 1;
    std::vector<int32_t> bodies = idsOf(eVehicleParts::BODY);
    // With league = 10,000, body 12 can have the versions 10,012 to 90,012. For 30,012 the
    // remainder is 12, so it is left out if part 12 exists. If that part doesn't exist, 30,012
    // stays and is reported as out of range.
    std::erase_if(bodies,
                  [&](int32_t id) {
                      return id > league && id < 10 * league && parts.data().Contains(id % league);
                  });
    // Takes the filtered list instead of a fresh one from idsOf, or the bodies of computer
    // drivers' karts would be reported as out of range.
    CheckIds(parts.Name(), "body", bodies, {20'000'000});
    CheckIds(parts.Name(), "spoiler", idsOf(eVehicleParts::SPOILER), {20'300'000});
    CheckIds(parts.Name(), "wheel", idsOf(eVehicleParts::WHEEL), {20'600'000});

    for (const tagCarPartsInfo& body : parts.data())
    {
        // This is the model in the Play folder. CheckLooks looks for the display model of the
        // parts that the server lists.
        CheckFile(parts, "Actors/Vehicles/Play/Prefabs/" + body.s_Model + ".json");
        if (!tables.IfCarCollider.GetInfo(body.i_code))
            ReportMistake("{0}: no row {1}", tables.IfCarCollider.Name(), body.i_code);
        if (!tables.IfShadow.GetInfo(body.s_Model))
            ReportMistake("{0}: no row {1}", tables.IfShadow.Name(), body.s_Model);
        // Looks for the version of league 1: body 12 needs 10,012. Ids above LastId are versions
        // or built in, and need none themselves.
        if (body.i_code <= LastId && !parts.data().Contains(body.i_code + league))
            ReportMistake("{0}: no row {1}, which computer drivers need for body {2}", parts.Name(),
                          body.i_code + league, body.i_code);
    }
    // CheckShop relies on the same rule for the server's tables: it looks for a car's set under
    // the car's id.
    for (const tagSetItemInfo& set : tables.IfSetItemInfo.data())
        if (set.SetID != set.BodyID)
            ReportMistake("{0}: the set {1} must have the same index as its body",
                          tables.IfSetItemInfo.Name(), set.SetID);
}

// Checks each skill, and that its item is in Items/ and listed in @ItemPool.
void CheckSkills(const YxCSVSkill& skills)
{
    // Read once as plain text and searched below, not parsed. If the file is missing, the text is
    // empty and each item that exists counts as unlisted.
    const std::string pool =
        engine::ReadFile(engine::Content::Folder() / "@ItemPool.json").value_or("");
    for (const TagSkill& skill : skills.data())
    {
        const std::string& model = skill.EffectInfos[0].Effect_Model;
        if (const std::string fault = FaultOf(skill); !fault.empty())
            ReportMistake("{0}, {1}: {2}", skills.Name(), skill.Code, fault);
        if (!HasItemTemplate(skill))
            continue;
        // The pool is searched only if the file exists, so a missing item isn't reported twice.
        // The quotes in the search text keep Items/Bomb from matching Items/BombBig.
        if (!std::filesystem::exists(engine::Content::Folder() / "Items" / (model + ".json")))
            ReportMistake("{0}, {1}: there is no Items/{2}.json", skills.Name(), skill.Code, model);
        else if (pool.find("\"Items/" + model + "\"") == std::string::npos)
            ReportMistake("{0}, {1}: @ItemPool has no {2}", skills.Name(), skill.Code, model);
    }
}

void CheckDrivers(const YxCSVDataPool& tables)
{
    CheckIds(tables.IfCharacter.Name(), "driver",
             IdsOf(tables.IfCharacter.data(), &tagCharacter::i_Code),
             {10'199'000, 10'299'000, 10'399'000});
    for (const tagCharacter& driver : tables.IfCharacter.data())
    {
        CheckFile(tables.IfCharacter, "Actors/Characters/Play/Prefabs/" + driver.s_Model + ".json");
        for (int slot = 0; slot < tagCharacter::c_Skillcount; ++slot)
        {
            const int32_t code = driver.m_SkillInfo[slot].i_SkillID;
            const TagSkill* const skill = tables.IfSkill.GetSkillTag(code);
            // Code 0 marks an empty slot, so it may lack a skill. `skill` is then null, which is
            // why the later branches test it again.
            if (code != 0 && !skill)
                ReportMistake("{0}, {1}, skill {2}: there is no skill {3}",
                              tables.IfCharacter.Name(), driver.i_Code, slot + 1, code);
            else if (skill && slot > 0 && skill->Skill_Type == TagSkill::eOPERATION::ACTIVE)
                ReportMistake("{0}, {1}, skill {2}: only the first skill can be active",
                              tables.IfCharacter.Name(), driver.i_Code, slot + 1);
            else if (skill && skill->Skill_Type == TagSkill::eOPERATION::ACTIVE &&
                     !(HasItemTemplate(*skill) && skill->EffectInfos[0].Effect_Time > 0 &&
                       skill->EffectInfos[0].CheckValue()))
                ReportMistake("{0}, {1}: the active skill {2} needs a model, a time and a value",
                              tables.IfCharacter.Name(), driver.i_Code, code);
        }
    }
}

// Skill_Count_Max must be 1, because GetAvatarSkillList adds each slot's number (from 0) to its
// skill code. So only the first slot gets the right skill.
void CheckSkillCount(const HbCSVConstValueInfo& limits)
{
    if (limits.GetValue("Skill_Count_Max") != 1)
        ReportMistake("{0}: Skill_Count_Max must be 1", limits.Name());
}

void CheckDialogs()
{
    // This table is loaded and has its titles checked here, apart from the loop in main over the
    // pool's tables.
    YxCSVScenarioDialogBox boxes;
    boxes.LoadLocal();
    CheckTitles(boxes);
    // A separate object set to English, not the shared one that CheckTexts uses. So a dialog's
    // text is looked up in English alone.
    YxLocalization texts(YxLocale::EN);
    texts.Initialize();
    for (const ScenarioDialogBoxTableData& box : boxes.data())
    {
        // An enum variable can hold a number that has no name, so the range is tested: valid types
        // run from TextureType to ItemBoxType.
        if (box.Type < eDialogType::TextureType || box.Type > eDialogType::ItemBoxType)
            ReportMistake("{0}, {1}: there is no type {2}", boxes.Name(), box.TID,
                          static_cast<int>(box.Type));
        if (!texts.GetText(box.TextKey))
            ReportMistake("{0}, {1}: there is no text {2}", boxes.Name(), box.TID, box.TextKey);
    }
}

void CheckItemBoxes(const YxCSVDataPool& tables)
{
    const YxCSVRandomBoxItemList& boxes = tables.IfRandomBoxItemList;
    // For each of the 12 pairs of mode and rank, both columns must add up to 100. Rates of 60, 30
    // and 5 give 95 and are reported, as is a pair without rows, whose sums stay 0.
    for (const eGAME_MODE mode : {eGAME_MODE::ITEM, eGAME_MODE::SPEED})
        for (int rank = 1; rank <= 6; ++rank)
        {
            int near = 0, far = 0;
            for (const ItemList& row : boxes.data())
                if (row.GameMode == mode && row.Rank == rank)
                {
                    near += row.Rate;
                    far += row.RateRevision;
                }
            if (near != 100 || far != 100)
                ReportMistake(
                    "{0}, mode {1}, rank {2}: Rate adds up to {3} and RateRevision to {4}, "
                    "not to 100",
                    boxes.Name(), static_cast<int>(mode), rank, near, far);
        }
    // Goes through the rows again, so that the skill is checked even in a row with a mode or rank
    // that the loop above skips.
    for (const ItemList& row : boxes.data())
        if (const TagSkill* const skill = tables.IfSkill.GetSkillTag(row.SkillID); !skill)
            ReportMistake("{0}: there is no skill {1}", boxes.Name(), row.SkillID);
        else if (!HasItemTemplate(*skill))
            ReportMistake("{0}: skill {1} has no model, so it would do nothing", boxes.Name(),
                          row.SkillID);
}

void CheckComputerDrivers(const YxCSVDataPool& tables, const HbItemDB& items)
{
    // In the item database, ids up to LastId belong to computer drivers. A part, driver or track
    // with the same id would be merged with the computer driver.
    for (int32_t id = 1; id <= LastId; ++id)
        for (const KEY_ITEMDB key : {KEY_ITEMDB::s_Name, KEY_ITEMDB::s_Icon})
            if (items.Contains(id, key))
                ReportMistake(
                    "assetbundleres_csv_itemdb, {0}, {1}: ids this short are reserved for "
                    "computer drivers",
                    id, engine::EnumName(key));

    // Takes the code found under `key` in a computer driver's row and asks `exists` about it, so
    // parts, paints and costumes share one message.
    const auto check = [&](int32_t driver, KEY_ITEMDB key, const auto& exists)
    {
        if (const int32_t code = items.GetItemDB(driver, key).Int(); !exists(code))
            ReportMistake("assetbundleres_csv_itemdb, {0}, {1}: there is no {2}", driver,
                          engine::EnumName(key), code);
    };
    const auto isPart = [&](eVehicleParts type)
    {
        // `type` is captured by value, because the returned function outlives this call.
        return [&tables, type](int32_t code)
        { return tables.IfCarParts.GetValue(type, code) != nullptr; };
    };
    for (int32_t driver = 1; driver <= 6; ++driver)
    {
        check(driver, KEY_ITEMDB::i_AIBody, isPart(eVehicleParts::BODY));
        check(driver, KEY_ITEMDB::i_AISpolier, isPart(eVehicleParts::SPOILER));
        check(driver, KEY_ITEMDB::i_AIWheel, isPart(eVehicleParts::WHEEL));
        // A paint is another row of the item database and must have a material name there.
        check(driver, KEY_ITEMDB::i_AIPaint,
              [&](int32_t code) { return items.Contains(code, KEY_ITEMDB::s_MaterialName); });
        check(driver, KEY_ITEMDB::i_AICostume,
              [&](int32_t code) { return tables.IfCharacter.data().Contains(code); });
    }
}

void CheckTracks()
{
    CheckIds("Configs/Maps", "track", IdsOf(YxTrackData::LoadLocal(), &YxTrackData::Index), {});
}

void CheckTexts()
{
    // Uses the shared object and changes its language, leaving English set at the end.
    YxLocalization& texts = YxLocalization::Get();
    texts.Initialize();
    std::vector<std::string> keys = {"Text_Ok", "Text_Lap"};
    // Each error code needs a text, so a code added to the enum makes this check ask for
    // Msg_Error_ plus its name.
    for (const engine::EnumMember& code : NamesOfEnum(YxNetwork::ERROR_CODE()).Members())
        keys.push_back(std::string("Msg_Error_") + code.name);
    for (const YxLocale locale : {YxLocale::CN, YxLocale::KR, YxLocale::EN})
    {
        texts.SetLocale(locale);
        for (const std::string& key : keys)
            if (!texts.GetText(key))
                ReportMistake("CSV: the text {0} is missing in the language {1}", key,
                              engine::EnumName(locale));
    }
}

// Prints each table's name and its column titles, separated by tabs. main calls it before choosing
// a content folder. The last two tables aren't reached through the pool, so they are printed
// separately.
int PrintColumns()
{
    const auto print = [](const YxCSVTable& table)
    {
        std::printf("%s", table.Name());
        for (const TableColumn& column : table.Columns())
            std::printf("\t%s", column.title);
        std::puts("");
    };
    for (const YxCSVTable* const table : YxCSVDataPool::Init().Tables())
        print(*table);
    print(HbGlobalURL::Instance());
    print(YxCSVScenarioDialogBox());
    return 0;
}
}    // namespace

int main(int count, char** arguments)
{
    if (count > 1 && std::string_view(arguments[1]) == "--columns")
        return PrintColumns();

    engine::Content::SetFolder(count > 1 ? arguments[1] : "content");
    // Redirected before the tables load, because the warnings of the loading code count as
    // mistakes too.
    engine::RedirectLog(
        [](engine::Severity severity, std::string_view line)
        {
            s_MistakeCount += severity != engine::Severity::Normal;
            // A string_view needn't end in a null character, so its length is passed along.
            std::printf("%.*s\n", static_cast<int>(line.size()), line.data());
        });

    YxCSVDataPool& tables = YxCSVDataPool::Init();
    tables.LoadAllData();
    for (const YxCSVTable* const table : tables.Tables())
        CheckTitles(*table);
    HbGlobalURL::Instance().Initialize();
    CheckTitles(HbGlobalURL::Instance());
    HbItemDB& items = HbItemDB::Instance();
    items.Load();
    YxInGameDB::Instance();
    CheckKeys("assetbundleres_csv_itemdb", NamesOfEnum(KEY_ITEMDB()));
    CheckKeys("assetbundleres_csv_ingamedb", NamesOfEnum(KEY_INGAMEDB()));

    CheckNamesOfValues(tables);
    CheckKartParts(tables);
    CheckSkills(tables.IfSkill);
    CheckDrivers(tables);
    CheckSkillCount(tables.IfConstValueInfo);
    CheckDialogs();
    CheckItemBoxes(tables);
    CheckComputerDrivers(tables, items);
    CheckTracks();
    CheckServerTables(tables);
    CheckTexts();
    std::printf("Mistakes in the tables: %d\n", s_MistakeCount);
    // The count itself isn't returned: an exit code keeps just eight bits, so 256 mistakes would
    // look like success.
    return s_MistakeCount ? 1 : 0;
}

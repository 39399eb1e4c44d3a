/*
 * Builds the descriptions of the tables that the client can download, each pairing a web path and
 * key with a function that reads the reply. Reading and storing are separate steps: the reader
 * checks the reply and returns a Store that holds the rows, and the player's data changes only
 * when that Store is called. Two templates build the shared and the user tables from a root type
 * and a destination, while the balance has its own reader. The tables are function-local statics,
 * so references to them stay valid. The Stores write to singletons and static lists, so their
 * caller decides when and in which order these change.
 */
#include "game/net/web/WebTables.h"

#include "game/core/logs/YxLog.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/web/GarageRecords.h"
#include "game/protocol/web/WebPaths.h"

namespace game::YxNetwork
{
namespace
{
// The names under which a table appears in the log.
struct TableNames
{
    std::string handler;
    std::string root;
    // Initialised from `root`, which must therefore stay declared above it. The root
    // "RootSharePET" gives "RootSharePET-", unless the initializer supplies a text of its own.
    std::string noRowsMessage = root + "-";
    bool isNeeded = false;    // if false, an empty reply is accepted
};

// One of two overloads, chosen by the type of the destination. The singleton is fetched when the
// rows are stored, not when the table is built.
template <class Row>
void StoreRows(void (YxDataManager::*set)(const std::vector<Row>&), const std::vector<Row>& rows)
{
    (YxDataManager::Get().*set)(rows);
}

// Replaces the whole list, so references to its old elements become invalid.
template <class Row> void StoreRows(std::vector<Row>* list, const std::vector<Row>& rows)
{
    *list = rows;
}

// `destination` receives the rows: a setter of YxDataManager, or a list.
template <class Root>
WebTable MakeSharedTable(eSHARE_INDEX index, std::optional<eLogIndex> event, auto destination,
                         TableNames names)
{
    // Captures copies, since the reader is kept in a static table and outlives this call.
    const auto read = [=](const YxNetResponse& response) -> WebTable::Store
    {
        const std::string noRowsMessage = names.noRowsMessage + "mappingList.data.value null ";
        auto data = response.Data<Root>(names.root + " null ", noRowsMessage);
        // The rows are two levels below `data`, and each level may be missing. A list that is
        // present but empty passes this check and is stored like any other.
        if (!data || !data->const_data || !data->const_data->rows)
        {
            // If `data` is null, the response has already logged why, so only a gap below it is
            // logged here.
            if (data)
                YxLog::Err(noRowsMessage);
            // The caller must test for this empty Store, because calling an empty std::function
            // throws.
            return {};
        }
        YxLog::Nor(names.handler, " OK");
        if (names.isNeeded)
            YxLog::Nor("eSHARE_INDEX.", index, " OK");
        // The closure owns the rows until the Store is destroyed. Calling it copies them to the
        // destination and doesn't use them up.
        return [destination, rows = std::move(*data->const_data->rows)]
        { StoreRows(destination, rows); };
    };
    // `isNeeded` has to be passed on explicitly: its default is false in TableNames but true in
    // WebTable.
    return {WebPaths::ShareData, int32_t(index), event, read, names.isNeeded};
}

// The content of a user table is one level below `data`, in `resource`. `store` may be any
// callable that accepts that content, which is a list of rows or, for ACCOUNT_STATS, a single
// record.
template <class Root>
WebTable MakeUserTable(eRESOURCE_INDEX index, eLogIndex event, std::string rootName, auto store)
{
    const auto read = [=](const YxNetResponse& response) -> WebTable::Store
    {
        auto resource = ReadResource<Root>(response, rootName);
        if (!resource)
            return {};
        return [store, rows = std::move(*resource)] { store(rows); };
    };
    // `isNeeded` is left at WebTable's default, so every user table is needed.
    return {WebPaths::ResourceData, int32_t(index), event, read};
}

// Turns a method that adds one row into a store for a whole list. Row is usually deduced from the
// method. For chests it must be named, because AddChestInventoryItem is overloaded:
// StoreAccountStats calls it with a slot and a string.
template <class Row> auto AddRowsAsItems(void (YxInventory::*add)(const Row&, YxInvenItem::State))
{
    return [add](const std::vector<Row>& rows)
    {
        // This only adds. Items whose rows are no longer in the reply aren't removed here.
        for (const Row& row : rows)
            (YxInventory::Get().*add)(row, YxInvenItem::State::Default);
    };
}

// In a full load this runs first, because ACCOUNT_STATS heads UserTables(). The character is thus
// equipped before the CHARACTER rows are added.
void StoreAccountStats(const R_ACCOUNT_STATS& stats)
{
    YxLog::Nor("OnResourceAccountDataDownload OK");
    YxUserInfo::Get().Account().SetAccountLevelInfo(stats.level, stats.exp);
    YxInventory& inventory = YxInventory::Get();
    inventory.CurrentEquipmentIndex = stats.use_inventory;
    inventory.EquipCharacter(stats.use_character);
    int slot = 0;
    // Slots count from 0, so rche_index_1 goes to slot 0 and rche_index_4 to slot 3. Empty strings
    // aren't skipped, so each of the four slots gets a call.
    for (const std::string& chests :
         {stats.rche_index_1, stats.rche_index_2, stats.rche_index_3, stats.rche_index_4})
        inventory.AddChestInventoryItem(slot++, chests);
}

// Passes no messages to Data(), so an empty reply is logged with the request's path instead of a
// root name.
WebTable::Store ReadBalance(const YxNetResponse& response)
{
    const auto data = response.Data<RootObjectAuthGoods>();
    if (!data || !data->value)
        return {};
    return [goods = *data->value]
    {
        YxLog::Nor("----- OnUpdateGoods ----");
        YxLog::Nor("star:", goods.star);
        YxLog::Nor("gold:", goods.gold);
        YxUserInfo::Get().Account().SetGold(goods.gold);
        // What the reply calls `star` is the account's diamond balance.
        YxUserInfo::Get().Account().SetDiamond(goods.star);
    };
}
}    // namespace

// The enumerators are imported inside each function because eSHARE_INDEX and eRESOURCE_INDEX have
// names in common, such as CAR and CHIP.
const std::vector<WebTable>& SharedTables()
{
    using enum eSHARE_INDEX;
    using enum eLogIndex;
    using Cache = YxDataManager;
    using Lists = YxShareData;
    // A destination in Cache is a setter, one in Lists the address of a static list. Only CAR,
    // CHARACTER, CAR_SET and CHANNEL are needed; the others may arrive empty. The third name
    // replaces the default prefix: for MAP, a reply without rows logs "MAP-mappingList.data.value
    // null ", while an empty reply logs "RootObjectMAP null ".
    static const std::vector<WebTable> tables = {
        MakeSharedTable<RootShareCAR>(
            CAR, SHARE_DOWNLOAD_CAR, &Cache::SetBodyItemData,
            {.handler = "OnCarShareDataDownload", .root = "RootShareCAR", .isNeeded = true}),
        MakeSharedTable<RootShareCHARACTER>(CHARACTER, SHARE_DOWNLOAD_CHARACTER,
                                            &Cache::SetCharacterItemData,
                                            {.handler = "OnCharacterShareDataDownload",
                                             .root = "RootShareCHARACTER",
                                             .isNeeded = true}),
        MakeSharedTable<RootShareSPOILER>(SPOILER, SHARE_DOWNLOAD_SPOILER,
                                          &Cache::SetSpoilerItemData,
                                          {"OnSpoilerShareDataDownload", "RootShareSPOILER"}),
        MakeSharedTable<RootShareTIRE>(TIRE, SHARE_DOWNLOAD_TIRE, &Cache::SetWheelItemData,
                                       {"OnTireShareDataDownload", "RootShareTIRE"}),
        MakeSharedTable<RootShareCARSET>(
            CAR_SET, SHARE_DOWNLOAD_CAR_SET, &Cache::SetCarSetItemData,
            {"OnCarSetShareDataDownload", "RootShareCARSET", "carset-", true}),
        MakeSharedTable<RootSharePAINT>(PAINT, SHARE_DOWNLOAD_PAINT, &Lists::sPaintList,
                                        {"OnPaintShareDataDownload", "RootSharePAINT"}),
        MakeSharedTable<RootShareSKILL>(SKILL, SHARE_DOWNLOAD_SKILL, &Lists::sSkillList,
                                        {"OnSkillShareDataDownload", "RootShareSKILL"}),
        MakeSharedTable<RootSharetLEVEL>(LEVEL, SHARE_DOWNLOAD_LEVEL, &Lists::sLevelList,
                                         {"OnLevelShareDataDownload", "RootSharetLEVEL"}),
        MakeSharedTable<RootShareCHIP>(CHIP, SHARE_DOWNLOAD_CHIP, &Cache::SetChipItemData,
                                       {"OnChipShareDataDownload", "RootShareCHIP"}),
        MakeSharedTable<RootShareMAP>(MAP, SHARE_DOWNLOAD_MAP, &Cache::SetTrackData,
                                      {"OnMapShareDataDownload", "RootObjectMAP", "MAP-"}),
        MakeSharedTable<RootShareLEAGUE>(LEAGUE, SHARE_DOWNLOAD_LEAGUE, &Cache::SetLeagueData,
                                         {"OnLeagueShareDataDownload", "RootShareLEAGUE"}),
        MakeSharedTable<RootShareCHEST>(CHEST, SHARE_DOWNLOAD_CHEST, &Cache::SetChestItemData,
                                        {"OnChestShareDataDownload", "RootShareCHEST"}),
        MakeSharedTable<RootShareCHEST_UNIT>(
            CHEST_UNIT, SHARE_DOWNLOAD_CHEST_UNIT, &Lists::sChestUnitList,
            {"OnChestUnitShareDataDownload", "RootShareCHEST_UNIT"}),
        MakeSharedTable<RootShareSHOP>(SHOP, SHARE_DOWNLOAD_SHOP, &Lists::sShopList,
                                       {"OnShopShareDataDownload", "RootShareSHOP"}),
        MakeSharedTable<RootSharePET>(PET, SHARE_DOWNLOAD_PET, &Lists::sPetList,
                                      {"OnPetShareDataDownload", "RootSharePET"}),
        MakeSharedTable<RootShareTOPIC>(
            TOPIC, SHARE_DOWNLOAD_TOPIC, &Lists::sTopicList,
            {"OnTopicShareDataDownload", "RootShareTOPIC", "ShareTOPIC-"}),
        MakeSharedTable<RootShareChannel>(
            CHANNEL, SHARE_DOWNLOAD_CHANNEL, &Lists::sChannelList,
            {"OnChannelShareDataDownload", "RootShareChannel", "RootShareChannel - ", true}),
        MakeSharedTable<RootShareCOUNTRY>(COUNTRY, SHARE_DOWNLOAD_COUNTRY, &Lists::sCountryList,
                                          {"OnCountryShareDataDownload", "RootShareCOUNTRY"}),
        MakeSharedTable<RootObjectLeagueOpenTime>(
            LEAGUE_OPEN, SHARE_DOWNLOAD_LEAGUE_OPEN, &Cache::SetGameModeOpenTimeData,
            {"OnLeagueOpenShareDataDownload", "RootObjectLeagueOpen"})};
    return tables;
}

const std::vector<WebTable>& UserTables()
{
    using enum eRESOURCE_INDEX;
    using enum eLogIndex;
    // The order matters when all are stored: INVENTORY is last, so the equipment sets are set
    // after the items have been added. PAINT is requested and checked like the others, but its
    // rows are dropped.
    static const std::vector<WebTable> tables = {
        MakeUserTable<RootObjectR_ACCOUNT_STATS>(ACCOUNT_STATS, RESOURCE_DOWNLOAD_ACCOUNT_STATS,
                                                 "RootObjectR_ACCOUNT_STATS", StoreAccountStats),
        MakeUserTable<RootObjectR_CAR>(CAR, RESOURCE_DOWNLOAD_CAR, "RootObjectR_CAR",
                                       AddRowsAsItems(&YxInventory::AddBodyInventoryItem)),
        MakeUserTable<RootObjectR_PAINT>(PAINT, RESOURCE_DOWNLOAD_PAINT, "RootObjectR_PAINT",
                                         [](const auto& unusedPaints) {}),
        MakeUserTable<RootObjectRCHARACTER>(
            CHARACTER, RESOURCE_DOWNLOAD_CHARACTER, "RootObjectRCHARACTER",
            AddRowsAsItems(&YxInventory::AddCharacterInventoryItem)),
        MakeUserTable<RootObjectR_CHEST>(
            CHEST, RESOURCE_DOWNLOAD_CHEST, "RootObjectR_CHEST",
            AddRowsAsItems<R_CHEST>(&YxInventory::AddChestInventoryItem)),
        MakeUserTable<RootObjectR_CHIP>(CHIP, RESOURCE_DOWNLOAD_CHIP, "RootObjectR_CHIP",
                                        AddRowsAsItems(&YxInventory::AddChipInventoryItem)),
        MakeUserTable<RootObjectR_SPOILER>(SPOILER, RESOURCE_DOWNLOAD_SPOILER,
                                           "RootObjectR_SPOILER",
                                           AddRowsAsItems(&YxInventory::AddSpoilerInventoryItem)),
        MakeUserTable<RootObjectR_TIRE>(TIRE, RESOURCE_DOWNLOAD_TIRE, "RootObjectR_TIRE",
                                        AddRowsAsItems(&YxInventory::AddWheelInventoryItem)),
        MakeUserTable<RootObjectR_INVENTORY>(
            INVENTORY, RESOURCE_DOWNLOAD_INVENTORY, "RootObjectR_INVENTORY",
            [](const auto& sets) { YxInventory::Get().SetEquipmentsList(sets); })};
    return tables;
}

const WebTable& UserTable(eRESOURCE_INDEX index)
{
    // Finds the entry by its key, so the position in the list is free to differ from the enum's
    // value. Both calls of UserTables() return the same vector, which makes the iterators
    // comparable.
    const auto found =
        std::ranges::find(UserTables(), std::optional(int32_t(index)), &WebTable::key);
    // The index must have an entry in UserTables(). The assert checks this only in builds without
    // NDEBUG.
    assert(found != UserTables().end() && "there is no such user table");
    return *found;
}

const WebTable& GoodsTable()
{
    // There is one balance per account, so the table has no key, and requesting it logs no startup
    // event.
    static const WebTable table = {WebPaths::UpdateGoods, std::nullopt, std::nullopt, ReadBalance};
    return table;
}

const WebTable& LeagueOpenUpdateTable()
{
    // Has the same key and setter as LEAGUE_OPEN in SharedTables(), but no startup event, and its
    // own names so that the log tells the two apart. It isn't needed either, so an empty reply is
    // accepted.
    static const WebTable table = MakeSharedTable<RootObjectLeagueOpenTime>(
        eSHARE_INDEX::LEAGUE_OPEN, std::nullopt, &YxDataManager::SetGameModeOpenTimeData,
        {"OnLeagueOpenShareDataDownloadForUpdate", "RootObjectLeagueOpen",
         "OnLeagueOpenShareDataDownloadForUpdate-"});
    return table;
}
}    // namespace game::YxNetwork

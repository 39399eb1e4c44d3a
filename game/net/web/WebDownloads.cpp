// Downloads the shared and user tables after the sign-in, and reloads the garage when it may be out
// of date.
#include "game/core/logs/LogManager.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"

namespace game::YxNetwork
{
namespace
{
// Fractions of the loading bar.
constexpr float ProgressBeforeSharedTables = 0.1f;
constexpr float ProgressBeforeUserTables = 0.5f;
// The shared tables move the bar from 0.1 to 0.5, where the user tables take over and move it to
// 0.9.
constexpr float ProgressPerStage = 0.4f;
}    // namespace

void YxNetworkLoadData::RequestTable(const WebTable& table, YxNetRequest::Handler handler)
{
    // A table without a key is requested with an empty JSON object.
    Post(table.path, table.key ? Body().Encrypted("key", *table.key).Text() : "{}",
         std::move(handler));
}

void YxNetworkLoadData::GetShareData()
{
    YxLog::Nor("GetShareData start");
    RequestMissingTables(std::make_shared<TableDownload>(SharedTables()), DownloadStage::Shared);
}

void YxNetworkLoadData::GetResourceData()
{
    YxLog::Nor("GetResourceData start");
    m_Callbacks->UpdateLoadingProgress(ProgressBeforeUserTables);
    RequestMissingTables(std::make_shared<TableDownload>(UserTables()), DownloadStage::User);
}

// Serves the first request and the retry alike: tables already loaded or still requested are
// skipped.
void YxNetworkLoadData::RequestMissingTables(Download download, DownloadStage stage)
{
    for (const size_t table : download->TakeMissingTables())
    {
        LogManager::Get().SendLog(download->Table(table).event.value());
        RequestTable(download->Table(table),
                     Then(&YxNetworkLoadData::OnTableDownload, download, table, stage));
    }
}

void YxNetworkLoadData::OnTableDownload(Response response, Download download, size_t table,
                                        DownloadStage stage)
{
    // If two tables fail, the first makes the count 1 and offers the retry. The second makes it 2
    // and shows nothing, but the retry requests both.
    if (!download->Receive(table, response))
    {
        // One retry popup covers all tables that fail before the player closes it.
        if (download->MissingCount() == 1)
            RetryStep(response, Then(&YxNetworkLoadData::RequestMissingTables, download, stage));
        return;
    }
    const bool isShared = stage == DownloadStage::Shared;
    // With two of four shared tables loaded, the bar is at 0.1 + 0.4 * 0.5 = 0.3.
    m_Callbacks->UpdateLoadingProgress(
        (isShared ? ProgressBeforeSharedTables : ProgressBeforeUserTables) +
        ProgressPerStage * download->LoadedFraction());
    if (!download->IsComplete())
        return;

    // The old data is cleared only now that every reply is usable, so a failed download leaves it
    // in place.
    isShared ? YxDataManager::Get().ClearAllData() : YxInventory::Get().ClearInventory();
    download->Store();
    isShared ? GetResourceData() : m_Callbacks->StartConnectServer();
}

// Postpones the reload while a change is pending, because the server could send tables from before
// or after the change.
void YxNetworkLoadData::ReloadGarage()
{
    m_IsGarageStale = m_PendingChangeCount > 0;
    if (m_IsGarageStale)
        return;
    std::vector<WebTable> tables = UserTables();
    tables.push_back(GoodsTable());
    m_Reload = std::make_shared<TableDownload>(tables);
    for (const size_t table : m_Reload->TakeMissingTables())
        RequestTable(tables[table], Then(&YxNetworkLoadData::OnGarageTable, m_Reload, table));
}

void YxNetworkLoadData::OnGarageTable(Response response, Download download, size_t table)
{
    // The reload was cancelled by PostChange or replaced by a newer one, so its late replies must
    // not touch the garage.
    if (download != m_Reload)
        return;
    // The result can be ignored here: a failed table isn't requested again on its own, but leaves
    // the download incomplete once the last reply is in.
    download->Receive(table, response);
    if (download->IsUnderWay())
        return;
    m_Reload = nullptr;
    m_IsGarageStale = !download->IsComplete();
    if (m_IsGarageStale)
    {
        // Stops a poll that may still be running, so that two don't run side by side.
        Stop(&YxNetworkLoadData::PollServer);
        Start(&YxNetworkLoadData::PollServer);
        return;
    }
    YxInventory::Get().ClearInventory();
    download->Store();
    OnGarageReloadedListeners();
}

// Sends requests until the server answers again. Post() then reloads the garage.
engine::Routine YxNetworkLoadData::PollServer()
{
    constexpr float Pause = 3;
    while (m_IsGarageStale)
    {
        co_await engine::RealSeconds(Pause);
        // Checks the flag again, because the garage may have been reloaded during the pause. While
        // other requests are pending, their replies can show that the server is back.
        if (m_IsGarageStale && m_Transport.PendingCount() == 0)
            RequestTable(GoodsTable(), [](Response) {});
    }
}

void YxNetworkLoadData::UpdateLeagueOpenShareData()
{
    RequestTable(LeagueOpenUpdateTable(),
                 [this](Response response)
                 {
                     // If the reply can't be read, the old data stays and the listeners aren't
                     // called.
                     if (const WebTable::Store store = LeagueOpenUpdateTable().read(response))
                     {
                         store();
                         OnResponseUpdateLeagueOpenShareDataListeners();
                     }
                 });
}
}    // namespace game::YxNetwork

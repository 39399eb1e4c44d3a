// The tables that the client downloads: how to request, read and store each.
#pragma once

#include "game/core/logs/YxLog.h"
#include "game/core/logs/eLogIndex.h"
#include "game/net/web/YxNetResponse.h"
#include "game/protocol/web/WebNumbers.h"

namespace game::YxNetwork
{
struct WebTable
{
    using Store = std::function<void()>;    // stores the rows that were read

    const char* path;
    std::optional<int32_t> key;
    std::optional<eLogIndex> event;    // logged when the table is requested at startup
    // Reads the reply. If it has no rows, logs that and returns an empty Store.
    std::function<Store(const YxNetResponse&)> read;
    bool isNeeded = true;    // if false, an empty reply is accepted
};

// In the order in which they are requested and stored.
const std::vector<WebTable>& SharedTables();
const std::vector<WebTable>& UserTables();

const WebTable& UserTable(eRESOURCE_INDEX index);    // one of UserTables()
const WebTable& GoodsTable();                        // gold and stars
const WebTable& LeagueOpenUpdateTable();

// Reads the rows of a user table. If the reply has none, logs that and returns null.
template <class Root> auto ReadResource(const YxNetResponse& response, const std::string& rootName)
{
    const std::string noRowsMessage = rootName + " resource null ";
    auto data = response.Data<Root>(rootName + " null ", noRowsMessage);
    if (data && !data->resource)
        YxLog::Err(noRowsMessage);
    return data ? std::move(data->resource) : std::nullopt;
}
}    // namespace game::YxNetwork

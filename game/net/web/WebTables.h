// The tables that the client downloads: how each is asked for, read, and stored.
#pragma once

#include "game/core/logs/YxLog.h"
#include "game/core/logs/eLogIndex.h"
#include "game/net/web/YxNetResponse.h"
#include "game/protocol/web/WebNumbers.h"

namespace game::YxNetwork
{
struct WebTable
{
    using Store = std::function<void()>;    // hands the rows to their place

    const char* path;
    std::optional<int32_t> key;
    std::optional<eLogIndex> event;    // of its download at the start
    // Nothing, with a line, for a reply without the rows.
    std::function<Store(const YxNetResponse&)> read;
    bool isNeeded = true;    // else the game goes on without it if the reply is empty
};

// Each in the order of asking and storing.
const std::vector<WebTable>& SharedTables();
const std::vector<WebTable>& UserTables();

const WebTable& UserTable(eRESOURCE_INDEX index);    // one of those
const WebTable& GoodsTable();                        // gold and stars
const WebTable& LeagueOpenUpdateTable();

// The rows of a user table; none, with a line, if the reply has none.
template <class Root> auto ReadResource(const YxNetResponse& response, const std::string& rootName)
{
    const std::string noRows = rootName + " resource null ";
    auto data = response.Data<Root>(rootName + " null ", noRows);
    if (data && !data->resource)
        YxLog::Err(noRows);
    return data ? std::move(data->resource) : std::nullopt;
}
}    // namespace game::YxNetwork

// A group of tables that are requested together. They are stored in order once all have arrived, or
// not at all.
#pragma once

#include "game/net/web/WebTables.h"

namespace game::YxNetwork
{
class TableDownload
{
public:
    explicit TableDownload(const std::vector<WebTable>& tables);

    const WebTable& Table(size_t table) const { return m_Entries[table].table; }

    // Returns the tables that are neither loaded nor requested, and marks them as requested.
    std::vector<size_t> TakeMissingTables();
    // Returns false, and marks the table as missing again, if the reply can't be used. For tables
    // that the game doesn't need, an empty reply is enough.
    bool Receive(size_t table, const YxNetResponse& response);

    size_t MissingCount() const { return CountOf(State::Missing); }
    float LoadedFraction() const { return float(CountOf(State::Loaded)) / float(m_Entries.size()); }
    bool IsUnderWay() const { return CountOf(State::Requested) > 0; }
    bool IsComplete() const { return CountOf(State::Loaded) == m_Entries.size(); }
    void Store() const;

private:
    enum class State
    {
        Missing,
        Requested,
        Loaded
    };
    struct Entry
    {
        WebTable table;
        State state = State::Missing;
        WebTable::Store store{};
    };

    size_t CountOf(State state) const;

    std::vector<Entry> m_Entries;
};
}    // namespace game::YxNetwork

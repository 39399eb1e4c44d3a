/*
 * Moves each table of a group from missing to requested to loaded, and back to missing if its
 * reply can't be used. Receive keeps a function that stores the table's data, and Store runs these
 * functions in the order of the list.
 */
#include "game/net/web/TableDownload.h"

namespace game::YxNetwork
{
TableDownload::TableDownload(const std::vector<WebTable>& tables)
{
    for (const WebTable& table : tables)
        m_Entries.push_back({table});
}

std::vector<size_t> TableDownload::TakeMissingTables()
{
    std::vector<size_t> missing;
    for (size_t table = 0; table < m_Entries.size(); ++table)
        if (m_Entries[table].state == State::Missing)
        {
            m_Entries[table].state = State::Requested;
            missing.push_back(table);
        }
    return missing;
}

bool TableDownload::Receive(size_t table, const YxNetResponse& response)
{
    Entry& entry = m_Entries[table];
    entry.store = entry.table.read(response);
    // The function that does nothing makes the table count as loaded and lets Store call every
    // entry without a check.
    if (!entry.store && !entry.table.isNeeded && response.Is(YxNetResponse::Outcome::Empty))
        entry.store = [] {};
    entry.state = entry.store ? State::Loaded : State::Missing;
    return entry.state == State::Loaded;
}

void TableDownload::Store() const
{
    assert(IsComplete());
    for (const Entry& entry : m_Entries)
        entry.store();
}

size_t TableDownload::CountOf(State state) const
{
    return size_t(std::ranges::count(m_Entries, state, &Entry::state));
}
}    // namespace game::YxNetwork

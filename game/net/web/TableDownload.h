// Tables that are asked for together, and stored together once all have come: in their own order,
// whatever that of the replies, and never half of them.
#pragma once

#include "game/net/web/WebTables.h"

namespace game::YxNetwork
{
class TableDownload
{
public:
    explicit TableDownload(const std::vector<WebTable>& tables);

    const WebTable& Table(size_t table) const { return m_Entries[table].table; }

    // Those that have neither come nor are on their way, as they are from now on.
    std::vector<size_t> TakeMissing();
    // False if the reply doesn't hold the table, and the game needs it: that is missing again.
    bool Receive(size_t table, const YxNetResponse& response);

    size_t MissingCount() const { return CountOf(State::Missing); }
    float Share() const { return float(CountOf(State::Come)) / float(m_Entries.size()); }
    bool IsUnderWay() const { return CountOf(State::OnItsWay) > 0; }
    bool IsComplete() const { return CountOf(State::Come) == m_Entries.size(); }
    void Store() const;

private:
    enum class State
    {
        Missing,
        OnItsWay,
        Come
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

// The rows of a table in file order, with a lookup by key that doesn't allocate.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

namespace game
{
template <class Row, auto Key> class TableRows
{
    using KeyType = std::remove_cvref_t<decltype(std::declval<Row>().*Key)>;
    using LookupKey =
        std::conditional_t<std::is_same_v<KeyType, std::string>, std::string_view, KeyType>;

    struct Hash : std::hash<LookupKey>
    {
        using is_transparent = void;
    };

public:
    const Row* Find(LookupKey key) const
    {
        const auto found = m_RowIndices.find(key);
        return found == m_RowIndices.end() ? nullptr : &m_Rows[found->second];
    }
    bool Contains(LookupKey key) const { return m_RowIndices.contains(key); }

    auto begin() const { return m_Rows.begin(); }
    auto end() const { return m_Rows.end(); }
    auto begin() { return m_Rows.begin(); }
    auto end() { return m_Rows.end(); }
    size_t size() const { return m_Rows.size(); }
    bool empty() const { return m_Rows.empty(); }

    // Returns false, adding nothing, if the key exists already.
    bool Add(Row row)
    {
        if (!m_RowIndices.emplace(row.*Key, m_Rows.size()).second)
            return false;
        m_Rows.push_back(std::move(row));
        return true;
    }

private:
    std::vector<Row> m_Rows;
    std::unordered_map<KeyType, size_t, Hash, std::equal_to<>> m_RowIndices;
};

// The rows with this GroupID, in table order.
template <class Rows> auto RowsOfGroup(const Rows& rows, int groupId)
{
    std::vector<decltype(&*rows.begin())> group;
    for (const auto& row : rows)
        if (row.GroupID == groupId)
            group.push_back(&row);
    return group;
}
}    // namespace game

// A map that iterates in insertion order. Setting an existing key keeps its position. Pointers to
// values stay valid until the value is removed, and values may be added while iterating.
#pragma once

#include <list>
#include <map>
#include <utility>

namespace engine
{
template <class Key, class Value> class OrderedMap
{
public:
    using Entry = std::pair<const Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries)
    {
        for (const auto& [key, value] : entries)
            Set(key, value);
    }
    OrderedMap(const OrderedMap& other) : m_Entries(other.m_Entries) { StoreIterators(); }
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept
    {
        Swap(other);
        return *this;
    }

    Value* Find(const Key& key)
    {
        const auto found = m_Iterators.find(key);
        return found == m_Iterators.end() ? nullptr : &found->second->second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Has(const Key& key) const { return m_Iterators.contains(key); }

    Value& Set(const Key& key, Value value) { return (*this)[key] = std::move(value); }

    // Adds a default value for a new key.
    Value& operator[](const Key& key)
    {
        const auto [place, isNew] = m_Iterators.try_emplace(key);
        if (isNew)
            place->second = m_Entries.emplace(m_Entries.end(), key, Value());
        return place->second->second;
    }

    bool Remove(const Key& key)    // false if there is no such key
    {
        const auto found = m_Iterators.find(key);
        if (found == m_Iterators.end())
            return false;
        m_Entries.erase(found->second);
        m_Iterators.erase(found);
        return true;
    }

    void Clear()
    {
        m_Iterators.clear();
        m_Entries.clear();
    }

    size_t Count() const { return m_Entries.size(); }
    bool IsEmpty() const { return m_Entries.empty(); }

    auto begin() { return m_Entries.begin(); }
    auto end() { return m_Entries.end(); }
    auto begin() const { return m_Entries.begin(); }
    auto end() const { return m_Entries.end(); }

private:
    using Entries = std::list<Entry>;

    void StoreIterators()
    {
        for (auto place = m_Entries.begin(); place != m_Entries.end(); ++place)
            m_Iterators.emplace(place->first, place);
    }
    void Swap(OrderedMap& other)
    {
        m_Entries.swap(other.m_Entries);
        m_Iterators.swap(other.m_Iterators);
    }

    Entries m_Entries;
    std::map<Key, typename Entries::iterator> m_Iterators;
};

// A map with two keys: each first key has an ordered map of its own.
template <class First, class Second, class Value>
class TwoKeyMap : public OrderedMap<First, OrderedMap<Second, Value>>
{
public:
    using OrderedMap<First, OrderedMap<Second, Value>>::Find;
    using OrderedMap<First, OrderedMap<Second, Value>>::Has;
    using OrderedMap<First, OrderedMap<Second, Value>>::Remove;

    Value* Find(const First& first, const Second& second)
    {
        auto* const inner = this->Find(first);
        return inner ? inner->Find(second) : nullptr;
    }
    const Value* Find(const First& first, const Second& second) const
    {
        return const_cast<TwoKeyMap*>(this)->Find(first, second);
    }
    Value& Set(const First& first, const Second& second, Value value)
    {
        return (*this)[first].Set(second, std::move(value));
    }
    bool Has(const First& first, const Second& second) const { return Find(first, second); }

    // False if there is no such value. The first key stays, even if its map is now empty.
    bool Remove(const First& first, const Second& second)
    {
        auto* const inner = this->Find(first);
        return inner && inner->Remove(second);
    }
};
}    // namespace engine

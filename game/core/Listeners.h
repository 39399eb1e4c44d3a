#pragma once

#include "engine/object/Component.h"

#include <cstring>

namespace game
{
// The log message for a listener whose method can't be called with the event's arguments.
std::string DescribeCallError(std::string_view method, engine::CallResult result);
void LogWrongArgument(const engine::Component& listener, const engine::MemberKey& method);

// A component's method that takes one value. Cheap to copy.
template <class Argument> class Handler
{
public:
    template <class Owner, class Base, class Parameter>
    static Handler Of(const Owner&, void (Base::*method)(Parameter))
    {
        static_assert(std::is_base_of_v<Base, Owner>);
        Handler handler;
        handler.m_Method = engine::MemberKey(method);
        handler.m_Call =
            [](engine::Component& owner, const engine::MemberKey& key, Argument argument)
        {
            void (Base::*method)(Parameter);
            std::memcpy(&method, key.bytes.data(), sizeof method);
            (static_cast<Owner&>(owner).*method)(argument);
        };
        return handler;
    }

    void operator()(engine::Component& owner, Argument argument) const
    {
        m_Call(owner, m_Method, argument);
    }
    // Calls the method. If it rejects its argument by throwing, the error is only logged.
    void CallOrLog(engine::Component& owner, Argument argument) const
    {
        try
        {
            (*this)(owner, argument);
        }
        catch (const std::invalid_argument&)
        {
            LogWrongArgument(owner, m_Method);
        }
        catch (const std::out_of_range&)
        {
            LogWrongArgument(owner, m_Method);
        }
    }
    bool operator==(const Handler& other) const { return m_Method == other.m_Method; }

private:
    engine::MemberKey m_Method;
    void (*m_Call)(engine::Component&, const engine::MemberKey&, Argument) = nullptr;
};

// The listeners of one event, in the order in which they were added. They may be added and removed
// during a call: removed ones are skipped, added ones wait for the next call. Destroyed ones are
// dropped.
template <class Handler> class ListenerList
{
public:
    void Add(engine::Component& listener, const Handler& handler)
    {
        RemoveDestroyed();
        m_Entries.push_back({listener, handler});
    }

    size_t Count() const { return m_Entries.size(); }

    bool Has(const engine::Component& listener) const
    {
        return std::ranges::any_of(m_Entries, [&](const Entry& entry)
                                   { return entry.listener.Id() == listener.InstanceId(); });
    }

    // Removes all entries of the listener, and returns how many there were.
    int Remove(const engine::Component& listener)
    {
        int count = 0;
        for (Entry& entry : m_Entries)
            if (entry.listener.Get() == &listener)
            {
                entry.listener = nullptr;
                ++count;
            }
        RemoveDestroyed();
        return count;
    }

    void Clear()
    {
        for (Entry& entry : m_Entries)
            entry.listener = nullptr;
        RemoveDestroyed();
    }

    // Calls `call` with each listener and its handler. An exception ends the loop.
    template <class Call> void ForEach(Call&& call)
    {
        const CallScope scope(*this);
        const size_t count = m_Entries.size();
        for (size_t i = 0; i < count; ++i)
        {
            const Entry entry = m_Entries[i];
            if (engine::Component* const listener = entry.listener.Get())
                call(*listener, entry.handler);
        }
    }

private:
    struct Entry
    {
        engine::Handle<engine::Component> listener;
        Handler handler;
    };

    struct CallScope
    {
        explicit CallScope(ListenerList& calledList) : list(calledList)
        {
            ++list.m_RunningCallCount;
        }
        ~CallScope()
        {
            --list.m_RunningCallCount;
            list.RemoveDestroyed();
        }
        ListenerList& list;
    };

    void RemoveDestroyed()
    {
        if (m_RunningCallCount == 0)
            std::erase_if(m_Entries, [](const Entry& entry) { return !entry.listener; });
    }

    std::vector<Entry> m_Entries;
    int m_RunningCallCount = 0;    // ForEach calls in progress, which can be nested
};
}    // namespace game

// A channel of the event bus: all events with a single value of one type.
#pragma once

#include "game/core/Listeners.h"

namespace game
{
template <class T> class YxEventJeneric
{
public:
    // False if the component already listens to this name; its first registration is kept.
    bool AddListener(engine::Component& listener, std::string_view name,
                     const Handler<const T&>& action)
    {
        auto& listeners = m_DicEvent.try_emplace(std::string(name)).first->second;
        if (listeners.Has(listener))
            return false;
        listeners.Add(listener, action);
        return true;
    }

    void Broadcast(std::string_view name, const T& value)
    {
        const auto found = m_DicEvent.find(name);
        if (found != m_DicEvent.end() && !name.empty())
            found->second.ForEach([&value](engine::Component& listener, const auto& action)
                                  { action.CallOrLog(listener, value); });
    }

    void EventRemove(const engine::Component& listener, std::string_view name)
    {
        const auto found = m_DicEvent.find(name);
        if (found != m_DicEvent.end())
            found->second.Remove(listener);
    }

    size_t CountListeners() const
    {
        size_t count = 0;
        for (const auto& [name, listeners] : m_DicEvent)
            count += listeners.Count();
        return count;
    }

    void EventAllRemove()
    {
        for (auto& [name, listeners] : m_DicEvent)
            listeners.Clear();    // keeps the list itself, as a broadcast may be using it
    }

private:
    std::map<std::string, ListenerList<Handler<const T&>>, std::less<>> m_DicEvent;
};
}    // namespace game

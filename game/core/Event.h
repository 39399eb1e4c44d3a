// Typed events of the bus: the name and the value types are defined in one place, and the compiler
// checks senders and listeners.
//
//     inline constexpr Event<int32_t> RetireCount{"Event_RetireSetCount"};    // seconds left
//
//     RetireCount.Subscribe(*this, &YxIngameUIRetireCount::Event_RetireSetCount);
//     RetireCount.Send(3);
//
// Define an event in a small header of the lowest area that uses it. Content can send the same
// events by name, through YxEventManager.
#pragma once

#include "engine/reflect/CallWith.h"
#include "game/core/YxEventManager.h"

namespace game
{
template <class... Values, class Base, class... Parameters>
constexpr void CheckListener(void (Base::*)(Parameters...))
{
    static_assert(std::is_same_v<std::tuple<std::remove_cvref_t<Parameters>...>,
                                 std::tuple<std::remove_cvref_t<Values>...>>,
                  "the listener's method doesn't accept the event's values");
}

// Wraps a method as a handler for the bus.
template <class... Values, class Owner, class Base, class... Parameters>
NamedHandler MakeHandler(Owner& owner, void (Base::*method)(Parameters...))
{
    CheckListener<Values...>(method);
    return [&owner, method](std::span<const engine::Value> values)
    {
        return engine::CallWith<Parameters...>(values,
                                               [&](auto&... each) { (owner.*method)(each...); });
    };
}

template <class... Values> class Event
{
public:
    constexpr explicit Event(const char* name) : m_Name(name) {}

    // The braces prevent conversions such as string to bool or float to int.
    template <class... Given> void Send(Given&&... values) const
    {
        Broadcast({std::forward<Given>(values)}...);
    }

    // A component can register once for each event. Later calls are ignored.
    template <class Owner, class Base, class... Parameters>
    void Subscribe(Owner& listener, void (Base::*method)(Parameters...)) const
    {
        CheckListener<Values...>(method);
        if constexpr (HasChannel<Values...>)
            YxEventManager::Init().AddListener(listener, m_Name, method);
        else
            Subscribe(listener, listener, method);
    }
    // Like Subscribe above, but calls a method of `group`, an object that belongs to the component.
    template <class Group, class Base, class... Parameters>
    void Subscribe(engine::Component& listener, Group& group,
                   void (Base::*method)(Parameters...)) const
    {
        static_assert(!HasChannel<Values...>, "groups can't hear events with a single plain value");
        YxEventManager::Init().AddListener(listener, m_Name, MakeHandler<Values...>(group, method));
    }

    void Unsubscribe(const engine::Component& listener) const
    {
        if constexpr (HasChannel<Values...>)
            YxEventManager::Init().EventRemove<Values...>(listener, m_Name);
        else
            YxEventManager::Init().EventRemove(listener, m_Name);
    }

private:
    void Broadcast(const Values&... values) const
    {
        if constexpr (HasChannel<Values...>)
            YxEventManager::Init().Broadcast(m_Name, values...);
        else
            YxEventManager::Init().Broadcast(m_Name, Arguments(values...));
    }

    const char* m_Name;
};

// An event between screens. Its listeners are removed with the scene, not after the race. A
// listener that is registered twice is called twice. RemoveEventListener(*this) removes a screen's
// listeners from all screen events.
template <class... Values> class ScreenEvent
{
public:
    constexpr explicit ScreenEvent(const char* name) : m_Name(name) {}

    template <class... Given> void Send(Given&&... values) const
    {
        YxEventManager::Init().SendEventMessage(m_Name, ToValues({std::forward<Given>(values)}...));
    }

    template <class Owner, class Base, class... Parameters>
    void Subscribe(Owner& listener, void (Base::*method)(Parameters...)) const
    {
        YxEventManager::Init().AddEventListener(m_Name, listener,
                                                MakeHandler<Values...>(listener, method));
    }

private:
    static auto ToValues(const Values&... values) { return Arguments(values...); }

    const char* m_Name;
};
}    // namespace game

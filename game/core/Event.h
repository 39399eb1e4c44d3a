// Events of the bus with a type: the name and the kinds of the values stand in one place, and the
// compiler checks who sends and who hears them.
//
//     inline constexpr Event<int32_t> RetireCount{"Event_RetireSetCount"};    // seconds left
//
//     RetireCount.Hear(*this, &YxIngameUIRetireCount::Event_RetireSetCount);
//     RetireCount.Send(3);
//
// An event stands in a small header of the lowest area that sends or hears it. A name that comes
// from content reaches the same listeners through the bus itself.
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
                  "the listener's method takes other values than the event has");
}

// The method as the bus calls it by name.
template <class... Values, class Owner, class Base, class... Parameters>
NamedHandler HandlerOf(Owner& owner, void (Base::*method)(Parameters...))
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

    // The braces let no text pass for a flag, and no fraction for a whole number.
    template <class... Given> void Send(Given&&... values) const
    {
        Broadcast({std::forward<Given>(values)}...);
    }

    // A component hears an event once, with the method that came first.
    template <class Owner, class Base, class... Parameters>
    void Hear(Owner& listener, void (Base::*method)(Parameters...)) const
    {
        CheckListener<Values...>(method);
        if constexpr (HasChannel<Values...>)
            YxEventManager::Init().AddListener(listener, m_Name, method);
        else
            Hear(listener, listener, method);
    }
    // With a method of a group that the component holds.
    template <class Group, class Base, class... Parameters>
    void Hear(engine::Component& listener, Group& group, void (Base::*method)(Parameters...)) const
    {
        static_assert(!HasChannel<Values...>, "groups hear no single plain value");
        YxEventManager::Init().AddListener(listener, m_Name, HandlerOf<Values...>(group, method));
    }

    void Forget(const engine::Component& listener) const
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

// An event between screens: it ends with the scene, not with the race. Who hears it twice is called
// twice. Screens stop hearing all of them with RemoveEventListener(*this).
template <class... Values> class ScreenEvent
{
public:
    constexpr explicit ScreenEvent(const char* name) : m_Name(name) {}

    template <class... Given> void Send(Given&&... values) const
    {
        YxEventManager::Init().SendEventMessage(m_Name, Boxed({std::forward<Given>(values)}...));
    }

    template <class Owner, class Base, class... Parameters>
    void Hear(Owner& listener, void (Base::*method)(Parameters...)) const
    {
        YxEventManager::Init().AddEventListener(m_Name, listener,
                                                HandlerOf<Values...>(listener, method));
    }

private:
    static auto Boxed(const Values&... values) { return Arguments(values...); }

    const char* m_Name;
};
}    // namespace game

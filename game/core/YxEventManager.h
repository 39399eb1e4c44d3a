// The event bus: connects parts of the game that don't know each other. Events are delivered before
// the sending function returns.
//
// If a listener throws, the delivery stops and the exception reaches the sender. For events with a
// single value and for notifications about a car, std::invalid_argument and std::out_of_range are
// only logged, and the delivery continues.
//
// Code uses typed events (game/core/Event.h). Use this class for event names that come from
// content, and for notifications about a car:
//
//     YxEventManager::Init().Broadcast(button.m_EventName);
//
//     YxEventManager::Init().AddListenerVehicle(car, *this, &YxCarAni::OnVehicleNoti);
//     YxEventManager::Init().ObserverVehicle(car, notification);
#pragma once

#include "game/core/YxEventJeneric.h"

#include <tuple>

namespace game
{
struct YxVehicleNotify;

// Wraps values as the arguments of a call by name.
template <class... T> std::array<engine::Value, sizeof...(T)> Arguments(T&&... values)
{
    return {engine::Value(std::forward<T>(values))...};
}

using NamedHandler = std::function<engine::CallResult(std::span<const engine::Value> arguments)>;

template <class Value, class... Kinds>
concept OneOf = (std::same_as<Value, Kinds> || ...);

// Events with a single value of one of these types are sent through a YxEventJeneric.
template <class... Values> constexpr bool HasChannel = false;
template <
    OneOf<int32_t, bool, std::string, float, glm::vec2, glm::vec3, engine::SceneObject*> Value>
constexpr bool HasChannel<Value> = true;

class YxEventManager
{
public:
    static YxEventManager& Init();    // the only instance

    // --- events by method name ---
    // The event has the name of the listener's method, which the listener's class lists in its
    // DESCRIBE.

    // False if the component has no such method or is already registered.
    bool AddListener(engine::Component& listener, std::string_view methodName);
    // Accepts any method, even if the listener's class doesn't list it. Event.h creates the
    // handler.
    bool AddListener(engine::Component& listener, std::string_view name, NamedHandler handler);
    // Listeners whose method takes other arguments are skipped, with an error in the log. False if
    // there is no listener.
    bool Broadcast(std::string_view methodName, std::span<const engine::Value> arguments = {});
    void EventRemove(const engine::Component& listener, std::string_view methodName);

    // --- events with a single value ---
    // The listener's method can have any name. Events with the same name but different types of
    // value are separate events. Object pointers may be null, and are only valid during the call.

    // False if the component is already registered.
    template <class Owner, class Base, class Parameter>
    bool AddListener(Owner& listener, std::string_view name, void (Base::*action)(Parameter))
    {
        using Kind = std::remove_cvref_t<Parameter>;
        return Channel<Kind>().AddListener(listener, name,
                                           Handler<const Kind&>::Of(listener, action));
    }
    template <class Kind> void EventRemove(const engine::Component& listener, std::string_view name)
    {
        Channel<Kind>().EventRemove(listener, name);
    }
    void Broadcast(std::string_view name, int32_t value) { m_EventInt.Broadcast(name, value); }
    void Broadcast(std::string_view name, bool value) { m_EventBool.Broadcast(name, value); }
    void Broadcast(std::string_view name, float value) { m_EventFloat.Broadcast(name, value); }
    void Broadcast(std::string_view name, const char* value)
    {
        m_EventString.Broadcast(name, value);
    }
    void Broadcast(std::string_view name, const std::string& value)
    {
        m_EventString.Broadcast(name, value);
    }
    void Broadcast(std::string_view name, const glm::vec2& value)
    {
        m_EventVec2.Broadcast(name, value);
    }
    void Broadcast(std::string_view name, const glm::vec3& value)
    {
        m_EventVec3.Broadcast(name, value);
    }
    void Broadcast(std::string_view name, engine::SceneObject* value)
    {
        m_EventTra.Broadcast(name, value);
    }

    // --- notifications about one car ---
    // A listener that is registered twice is called twice.

    using VehicleHandler = Handler<const YxVehicleNotify&>;

    template <class Owner, class Base>
    void AddListenerVehicle(const engine::SceneObject& car, Owner& listener,
                            void (Base::*action)(const YxVehicleNotify&))
    {
        AddListenerVehicle(car, listener, VehicleHandler::Of(listener, action));
    }
    void AddListenerVehicle(const engine::SceneObject& car, engine::Component& listener,
                            const VehicleHandler& action);

    // Listeners that are added during the call are called, too. If a listener removes itself, the
    // next one misses this notification.
    void ObserverVehicle(const engine::SceneObject& car, const YxVehicleNotify& notification);
    void ObserverVehicle(int32_t carId, const YxVehicleNotify& notification);

    // If the listener is registered twice, one registration remains.
    template <class Owner, class Base>
    void EventRemoveVehicle(const engine::SceneObject& car, Owner& listener,
                            void (Base::*action)(const YxVehicleNotify&))
    {
        EventRemoveVehicle(car, listener, VehicleHandler::Of(listener, action));
    }
    void EventRemoveVehicle(const engine::SceneObject& car, const engine::Component& listener,
                            const VehicleHandler& action);

    // --- event messages between screens ---
    // An event is named after the listener's method that it calls. A listener that is registered
    // twice is called twice.
    bool AddEventListener(std::string_view key, engine::Component& target);
    void AddEventListener(std::string_view key, engine::Component& target, NamedHandler handler);
    // Throws if a target's method takes other arguments.
    void SendEventMessage(std::string_view key, std::span<const engine::Value> arguments = {});
    void RemoveEventListener(std::string_view key, const engine::Component& target);
    void RemoveEventListener(const engine::Component& target);    // for all keys
    // Called before a scene is unloaded.
    void RemoveAllEventListeners();

    // Calls the method of one component, whether or not it is registered. Does nothing if it is
    // null or has no such method. Throws if the method takes other arguments.
    static void SendEventMessage(engine::Component* target, std::string_view methodName,
                                 std::span<const engine::Value> arguments = {});
    template <class T>
    requires(
        !std::is_convertible_v<
            const T&,
            std::span<const engine::Value>>) static void SendEventMessage(engine::Component* target,
                                                                          std::string_view
                                                                              methodName,
                                                                          const T& argument)
    {
        SendEventMessage(target, methodName, Arguments(argument));
    }

    // Removes all listeners except those added with AddEventListener. Called after a race.
    void EventAllRemove();

    // Counts listeners of all kinds, including destroyed ones that haven't been removed yet. If the
    // number grows with each visit to a screen, a listener is never removed.
    size_t CountListeners() const;

private:
    using NamedListeners = std::map<std::string, ListenerList<NamedHandler>, std::less<>>;

    struct VehicleListener
    {
        engine::Handle<engine::Component> listener;
        VehicleHandler action;
    };

    static auto Channels(auto& bus)
    {
        return std::tie(bus.m_EventInt, bus.m_EventBool, bus.m_EventString, bus.m_EventFloat,
                        bus.m_EventVec2, bus.m_EventVec3, bus.m_EventTra);
    }
    template <class Kind> YxEventJeneric<Kind>& Channel()
    {
        return std::get<YxEventJeneric<Kind>&>(Channels(*this));
    }

    YxEventJeneric<int32_t> m_EventInt;
    YxEventJeneric<bool> m_EventBool;
    YxEventJeneric<std::string> m_EventString;
    YxEventJeneric<float> m_EventFloat;
    YxEventJeneric<glm::vec2> m_EventVec2;
    YxEventJeneric<glm::vec3> m_EventVec3;
    YxEventJeneric<engine::SceneObject*> m_EventTra;
    NamedListeners m_DicEvent;
    std::unordered_map<int32_t, std::vector<VehicleListener>> m_DicEventVehicle;    // by car id
    int m_RunningVehicleCallCount = 0;    // running ObserverVehicle calls, which can be nested
    NamedListeners m_EventListeners;
};
}    // namespace game

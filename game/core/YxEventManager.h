// The event bus: how parts of the game meet that don't know one another. Everything is delivered
// before the send returns. An error in a listener's code ends the pass and reaches the sender; only
// who is handed one value or a car's notification may refuse it, with std::invalid_argument or
// std::out_of_range, and then the pass goes on after a line in the log.
//
// Code sends and hears through events with a type (game/core/Event.h); names that come from content
// are called here:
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
struct YxVehicleNotify;    // game/vehicle

// The boxed arguments of a call by name.
template <class... T> std::array<engine::Value, sizeof...(T)> Arguments(T&&... values)
{
    return {engine::Value(std::forward<T>(values))...};
}

// Calls a listener with the boxed arguments of a call by name.
using NamedHandler = std::function<engine::CallResult(std::span<const engine::Value> arguments)>;

template <class Value, class... Kinds>
concept OneOf = (std::same_as<Value, Kinds> || ...);

// A single value of one of these kinds has a channel of its own.
template <class... Values> constexpr bool HasChannel = false;
template <
    OneOf<int32_t, bool, std::string, float, glm::vec2, glm::vec3, engine::SceneObject*> Value>
constexpr bool HasChannel<Value> = true;

class YxEventManager
{
public:
    static YxEventManager& Init();    // the one bus

    // --- by method name: the event bears the name of the listener's method, which the listener's
    // class lists in its DESCRIBE ---

    // False if the component has no such method, or listens already.
    bool AddListener(engine::Component& listener, std::string_view methodName);
    // With any method, which needn't be listed: Event.h makes the handler.
    bool AddListener(engine::Component& listener, std::string_view name, NamedHandler handler);
    // A listener whose method takes other arguments is passed over with an error line. False if
    // nobody listens.
    bool Broadcast(std::string_view methodName, std::span<const engine::Value> arguments = {});
    void EventRemove(const engine::Component& listener, std::string_view methodName);

    // --- one value, to any method of the listener that takes it. The same name with a value of
    // another kind is another event. An object may be none, and is valid for the call only ---

    // False if the component listens already.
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

    // --- what happens to one car, to those who watch it. Who registers twice is called twice ---

    using VehicleHandler = Handler<const YxVehicleNotify&>;

    template <class Owner, class Base>
    void AddListenerVehicle(const engine::SceneObject& car, Owner& listener,
                            void (Base::*action)(const YxVehicleNotify&))
    {
        AddListenerVehicle(car, listener, VehicleHandler::Of(listener, action));
    }
    void AddListenerVehicle(const engine::SceneObject& car, engine::Component& listener,
                            const VehicleHandler& action);

    // Walks the car's list by position as it is at each step: who is added meanwhile is called in
    // the same pass, and who follows a listener that removes itself misses this notification.
    void ObserverVehicle(const engine::SceneObject& car, const YxVehicleNotify& notification);
    void ObserverVehicle(int32_t carId, const YxVehicleNotify& notification);

    // Takes out one registration.
    template <class Owner, class Base>
    void EventRemoveVehicle(const engine::SceneObject& car, Owner& listener,
                            void (Base::*action)(const YxVehicleNotify&))
    {
        EventRemoveVehicle(car, listener, VehicleHandler::Of(listener, action));
    }
    void EventRemoveVehicle(const engine::SceneObject& car, const engine::Component& listener,
                            const VehicleHandler& action);

    // --- event messages between screens: by method name, too, but they end with the scene. Who
    // registers twice is called twice ---

    bool AddEventListener(std::string_view key, engine::Component& target);
    void AddEventListener(std::string_view key, engine::Component& target, NamedHandler handler);
    // Throws if a target's method takes other arguments.
    void SendEventMessage(std::string_view key, std::span<const engine::Value> arguments = {});
    void RemoveEventListener(std::string_view key, const engine::Component& target);
    void RemoveEventListener(const engine::Component& target);    // from every key
    void RemoveAllEventListeners();                               // before a scene is unloaded

    // To one component, which needn't have registered. None, or one without the method, hears
    // nothing. Throws if the method takes other arguments.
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

    // After a race: forgets all listeners but those of event messages.
    void EventAllRemove();

    // Of every kind, with those that have died since a list was last used. If it grows from one
    // visit of a screen to the next, somebody never leaves.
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
    int m_VehiclePasses = 0;    // one notification often leads to another
    NamedListeners m_EventListeners;
};
}    // namespace game

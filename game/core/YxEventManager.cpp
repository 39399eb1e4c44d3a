#include "game/core/YxEventManager.h"

#include "engine/object/NamedMethod.h"
#include "engine/object/SceneObject.h"

namespace game
{
namespace
{
// Null if the listener's class doesn't list the method.
NamedHandler FindHandler(engine::Component& listener, std::string_view name)
{
    const engine::NamedMethod method(listener.Class(), name);
    if (!method)
        return nullptr;
    return [&listener, method](std::span<const engine::Value> arguments)
    { return method.Call(listener, arguments); };
}

void CallOrThrow(const NamedHandler& handler, std::string_view name,
                 std::span<const engine::Value> arguments)
{
    const engine::CallResult result = handler(arguments);
    if (result != engine::CallResult::Done)
        throw std::invalid_argument(DescribeCallError(name, result));
}
}    // namespace

YxEventManager& YxEventManager::Init()
{
    static YxEventManager bus;
    return bus;
}

// --- by method name ---

bool YxEventManager::AddListener(engine::Component& listener, std::string_view methodName)
{
    NamedHandler method = FindHandler(listener, methodName);
    return method && AddListener(listener, methodName, std::move(method));
}

bool YxEventManager::AddListener(engine::Component& listener, std::string_view name,
                                 NamedHandler handler)
{
    auto& listeners = m_DicEvent.try_emplace(std::string(name)).first->second;
    if (listeners.Has(listener))
        return false;
    listeners.Add(listener, std::move(handler));
    return true;
}

bool YxEventManager::Broadcast(std::string_view methodName,
                               std::span<const engine::Value> arguments)
{
    const auto found = m_DicEvent.find(methodName);
    if (found == m_DicEvent.end())
        return false;
    bool hasListener = false;
    found->second.ForEach(
        [&](engine::Component&, const NamedHandler& handler)
        {
            hasListener = true;
            const engine::CallResult result = handler(arguments);
            if (result != engine::CallResult::Done)
                engine::LogError(DescribeCallError(methodName, result));
        });
    return hasListener;
}

void YxEventManager::EventRemove(const engine::Component& listener, std::string_view methodName)
{
    const auto found = m_DicEvent.find(methodName);
    if (found != m_DicEvent.end())
        found->second.Remove(listener);
}

// --- one car ---

void YxEventManager::AddListenerVehicle(const engine::SceneObject& car, engine::Component& listener,
                                        const VehicleHandler& action)
{
    m_DicEventVehicle[car.InstanceId()].push_back({listener, action});
}

void YxEventManager::ObserverVehicle(const engine::SceneObject& car,
                                     const YxVehicleNotify& notification)
{
    ObserverVehicle(car.InstanceId(), notification);
}

void YxEventManager::ObserverVehicle(int32_t carId, const YxVehicleNotify& notification)
{
    struct CallScope
    {
        explicit CallScope(int& runningCallCount) : running(runningCallCount) { ++running; }
        ~CallScope() { --running; }
        int& running;
    };

    bool hasDestroyed = false;
    {
        const CallScope scope(m_RunningVehicleCallCount);
        for (size_t i = 0;; ++i)
        {
            // Looks up the list each time, because the previous listener may have changed it.
            const auto found = m_DicEventVehicle.find(carId);
            if (found == m_DicEventVehicle.end() || i >= found->second.size())
                break;
            const VehicleListener entry = found->second[i];
            if (engine::Component* const listener = entry.listener.Get())
                entry.action.CallOrLog(*listener, notification);
            else
                hasDestroyed = true;
        }
    }
    // Destroyed listeners are only removed when no call is in progress, because calls iterate by
    // position.
    if (hasDestroyed && m_RunningVehicleCallCount == 0)
        std::erase_if(m_DicEventVehicle[carId],
                      [](const VehicleListener& entry) { return !entry.listener; });
}

void YxEventManager::EventRemoveVehicle(const engine::SceneObject& car,
                                        const engine::Component& listener,
                                        const VehicleHandler& action)
{
    const auto found = m_DicEventVehicle.find(car.InstanceId());
    if (found == m_DicEventVehicle.end())
        return;
    const auto entry = std::ranges::find_if(
        found->second, [&](const VehicleListener& each)
        { return each.listener.Id() == listener.InstanceId() && each.action == action; });
    if (entry != found->second.end())
        found->second.erase(entry);
}

// --- event messages ---

bool YxEventManager::AddEventListener(std::string_view key, engine::Component& target)
{
    NamedHandler method = FindHandler(target, key);
    if (!method)
        return false;
    AddEventListener(key, target, std::move(method));
    return true;
}

void YxEventManager::AddEventListener(std::string_view key, engine::Component& target,
                                      NamedHandler handler)
{
    m_EventListeners.try_emplace(std::string(key)).first->second.Add(target, std::move(handler));
}

void YxEventManager::SendEventMessage(std::string_view key,
                                      std::span<const engine::Value> arguments)
{
    const auto found = m_EventListeners.find(key);
    if (found == m_EventListeners.end())
        return;
    found->second.ForEach([&](engine::Component&, const NamedHandler& handler)
                          { CallOrThrow(handler, key, arguments); });
}

void YxEventManager::SendEventMessage(engine::Component* target, std::string_view methodName,
                                      std::span<const engine::Value> arguments)
{
    if (!target)
        return;
    if (const NamedHandler method = FindHandler(*target, methodName))
        CallOrThrow(method, methodName, arguments);
}

void YxEventManager::RemoveEventListener(std::string_view key, const engine::Component& target)
{
    const auto found = m_EventListeners.find(key);
    if (found != m_EventListeners.end())
        found->second.Remove(target);
}

void YxEventManager::RemoveEventListener(const engine::Component& target)
{
    for (auto& [key, targets] : m_EventListeners)
        targets.Remove(target);
}

void YxEventManager::RemoveAllEventListeners()
{
    for (auto& [key, targets] : m_EventListeners)
        targets.Clear();
}

size_t YxEventManager::CountListeners() const
{
    size_t count = 0;
    for (const NamedListeners* const lists : {&m_DicEvent, &m_EventListeners})
        for (const auto& [name, listeners] : *lists)
            count += listeners.Count();
    for (const auto& [car, listeners] : m_DicEventVehicle)
        count += listeners.size();
    return count + std::apply([](const auto&... channels)
                              { return (channels.CountListeners() + ...); },
                              Channels(*this));
}

void YxEventManager::EventAllRemove()
{
    std::apply([](auto&... channels) { (channels.EventAllRemove(), ...); }, Channels(*this));
    for (auto& [name, listeners] : m_DicEvent)
        listeners.Clear();
    m_DicEventVehicle.clear();
}
}    // namespace game

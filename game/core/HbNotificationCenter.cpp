#include "game/core/HbNotificationCenter.h"

namespace game
{
HbNotificationCenter& HbNotificationCenter::instance()
{
    static HbNotificationCenter centre;
    return centre;
}

void HbNotificationCenter::RemoveObserver(const engine::Component& observer, std::string_view name)
{
    const auto found = notifications.find(name);
    if (found != notifications.end())
        found->second.Remove(observer);
}

void HbNotificationCenter::PostNotification(std::string_view notification,
                                            const engine::Value& value)
{
    const auto found = notifications.find(notification);
    if (found != notifications.end())
        found->second.ForEach([&value](engine::Component& observer, const auto& function)
                              { function(observer, value); });
}

void HbNotificationCenter::ClearAll()
{
    for (auto& [name, observers] : notifications)
        observers.Clear();
}
}    // namespace game

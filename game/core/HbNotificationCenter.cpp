/*
 * Keeps a list of observers for each notification name and calls that list when the name is
 * posted. Posting or removing a name that nobody has registered does nothing.
 */
#include "game/core/HbNotificationCenter.h"

#include "game/core/logs/YxLog.h"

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
    if (found == notifications.end())
        return;
    // Writes one log line for each registration removed.
    for (int removed = found->second.Remove(observer); removed > 0; --removed)
        YxLog::Nor("HbNotificationCenter - RemoveObserver :Observer");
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
    // Empties the lists but keeps them in the map, so references to them stay valid.
    for (auto& [name, observers] : notifications)
        observers.Clear();
}
}    // namespace game

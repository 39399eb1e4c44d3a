// A simple event bus, whose notifications have a name and one value of any type. The game still
// posts to it, but only tests observe it.
#pragma once

#include "game/core/Listeners.h"

namespace game
{
class HbNotificationCenter
{
public:
    static HbNotificationCenter& instance();

    // An observer that is registered twice is called twice.
    template <class Owner, class Base>
    void AddObserver(Owner& observer, void (Base::*function)(const engine::Value&),
                     std::string_view name)
    {
        notifications.try_emplace(std::string(name))
            .first->second.Add(observer, Handler<const engine::Value&>::Of(observer, function));
    }
    void RemoveObserver(const engine::Component& observer, std::string_view name);
    void PostNotification(std::string_view notification, const engine::Value& value = {});
    void ClearAll();

private:
    std::map<std::string, ListenerList<Handler<const engine::Value&>>, std::less<>> notifications;
};
}    // namespace game

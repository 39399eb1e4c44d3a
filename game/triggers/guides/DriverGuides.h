// Invisible gates that change how computer drivers steer. The gates' colliders are touchOnly, so
// that cars drive through them.
#pragma once

#include "game/track/YxWayPointManager.h"

namespace game
{
// Switches the steering help of computer drivers on or off.
class HbRoadSteerHelp : public engine::Component
{
    COMPONENT(HbRoadSteerHelp, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    bool m_OnSteerHelp = false;
};

// Switches computer drivers to a particular waypoint line when they touch this object.
class HbForceWPoint : public engine::Component
{
    COMPONENT(HbForceWPoint, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    YxWayPointManager::SET m_WPoint = YxWayPointManager::SET::S_0;
};
}    // namespace game

// Unseen gates that lead computer drivers into pipes and portals. Their colliders are touchOnly.
#pragma once

#include "game/track/YxWayPointManager.h"

namespace game
{
// Switches their steering help on or off.
class HbRoadSteerHelp : public engine::Component
{
    COMPONENT(HbRoadSteerHelp, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    bool m_OnSteerHelp = false;
};

// Puts them on one waypoint line, which they keep for 5 s at least.
class HbForceWPoint : public engine::Component
{
    COMPONENT(HbForceWPoint, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    YxWayPointManager::SET m_WPoint = YxWayPointManager::SET::S_0;
};
}    // namespace game

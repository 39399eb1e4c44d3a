// The race master is large, so it is split by topic: each topic is a small class with its own state
// and steps, and the master holds one of each. A topic's fields can be set in the master's
// template, and its routines started with the master's Start("Name").
#pragma once

#include "engine/object/Component.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxGameMaster;

class RaceTopic
{
public:
    explicit RaceTopic(YxGameMaster& master) : m_Master(master) {}
    RaceTopic(const RaceTopic&) = delete;
    RaceTopic& operator=(const RaceTopic&) = delete;

protected:
    using Event = YxVehicleEvent::Type;

    YxGameMaster& m_Master;
};
}    // namespace game

// On a piece of road that belongs to no segment: what kind of road it is.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class RoadTag : public engine::Component
{
    COMPONENT(RoadTag, engine::Component)

public:
    std::string m_Tag = "Untagged";    // "ROAD_PHY_STICK" and "ROAD_CYLINDER" mean something
};
}    // namespace game

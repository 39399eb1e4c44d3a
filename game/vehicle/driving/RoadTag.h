// Gives a type to a piece of road that isn't part of a track segment.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class RoadTag : public engine::Component
{
    COMPONENT(RoadTag, engine::Component)

public:
    std::string m_Tag = "Untagged";    // only "ROAD_PHY_STICK" and "ROAD_CYLINDER" have an effect
};
}    // namespace game

// The older kind of side strip, which older scenes may contain. It works like the newer kind, but
// is used only by segments that have none of those. Baking the track converts it.
#pragma once

#include "game/track/YxRoadSidePlane.h"

namespace game
{
class HbRoadSidePlane : public YxRoadSidePlane
{
    COMPONENT(HbRoadSidePlane, YxRoadSidePlane)
};
}    // namespace game

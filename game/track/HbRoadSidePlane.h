// The older kind of side strip, as scenes of before may hold it. It works like the newer one, but a
// segment asks it only when it has none of those, and the bake turns it into one.
#pragma once

#include "game/track/YxRoadSidePlane.h"

namespace game
{
class HbRoadSidePlane : public YxRoadSidePlane
{
    COMPONENT(HbRoadSidePlane, YxRoadSidePlane)
};
}    // namespace game

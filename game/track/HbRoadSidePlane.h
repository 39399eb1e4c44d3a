// An older kind of side strip, which older scenes may contain. Segments use it only if they have no
// YxRoadSidePlane; baking the track then converts it to one.
#pragma once

#include "game/track/YxRoadSidePlane.h"

namespace game
{
class HbRoadSidePlane : public YxRoadSidePlane
{
    COMPONENT(HbRoadSidePlane, YxRoadSidePlane)
};
}    // namespace game

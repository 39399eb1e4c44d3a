// The side strip of older scenes. A road segment uses these strips only if it has no
// YxRoadSidePlane; baking the segment then converts them to YxRoadSidePlane.
#pragma once

#include "game/track/YxRoadSidePlane.h"

namespace game
{
class HbRoadSidePlane : public YxRoadSidePlane
{
    COMPONENT(HbRoadSidePlane, YxRoadSidePlane)
};
}    // namespace game

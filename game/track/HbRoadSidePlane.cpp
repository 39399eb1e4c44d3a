#include "game/track/HbRoadSidePlane.h"

namespace game
{
DESCRIBE(HbRoadSidePlane)
}    // namespace game

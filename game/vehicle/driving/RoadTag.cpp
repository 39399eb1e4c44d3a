#include "game/vehicle/driving/RoadTag.h"

namespace game
{
DESCRIBE(RoadTag, m_Tag)
}    // namespace game

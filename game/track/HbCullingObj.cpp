#include "game/track/HbCullingObj.h"

namespace game
{
DESCRIBE(HbCullingObj, m_bVisible)
}    // namespace game

/*
 * Describes the record's four time and radius values to reflection.
 */
#include "game/items/PatternInfo.h"

namespace game
{
DESCRIBE(PatternInfo, m_ActiveDuration, m_ActiveTimes, m_ActiveRadius, m_DispearTime)
}    // namespace game

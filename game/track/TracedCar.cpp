/*
 * Lists the car's four shortcut fields for the engine's reflection.
 */
#include "game/track/TracedCar.h"

namespace game
{
DESCRIBE(TracedCar, m_EnterShortcutRoadRatio, m_IsCalculatedEnterShortcutRoad,
         m_IsEnterShortcutRoad, m_TargetShortcutRoadNumber)
}    // namespace game

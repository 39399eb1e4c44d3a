/*
 * Describes the item and its authored prefab; its behaviour comes from TargetCheckingItem.
 */
#include "game/patterns/binder/YxItemBindTarget.h"

namespace game
{
DESCRIBE(YxItemBindTarget, m_PrefabBinder)
}    // namespace game

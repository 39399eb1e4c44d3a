// The binding shot. It only takes aim and never throws its lasso. Not available in races.
#pragma once

#include "game/patterns/families/TargetCheckingItem.h"

namespace game
{
class YxItemBindTarget : public TargetCheckingItem
{
    COMPONENT(YxItemBindTarget, TargetCheckingItem)

public:
    Prefab m_PrefabBinder;
};
}    // namespace game

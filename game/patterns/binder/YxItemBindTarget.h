// The binding shot. It only takes aim and never throws its lasso. Not available in races.
#pragma once

#include "game/patterns/families/AimTestItem.h"

namespace game
{
class YxItemBindTarget : public AimTestItem
{
    COMPONENT(YxItemBindTarget, AimTestItem)

public:
    Prefab m_PrefabBinder;
};
}    // namespace game

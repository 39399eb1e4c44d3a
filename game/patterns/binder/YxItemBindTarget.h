// The binding shot. It only takes aim: no lasso is thrown yet. Not available in races.
#pragma once

#include "game/patterns/families/AimedTrial.h"

namespace game
{
class YxItemBindTarget : public AimedTrial
{
    COMPONENT(YxItemBindTarget, AimedTrial)

public:
    Prefab m_PrefabBinder;
};
}    // namespace game

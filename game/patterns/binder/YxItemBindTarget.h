// The binding shot. It only checks its targets and throws no binder. No race hands it out.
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

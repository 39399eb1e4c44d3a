// The binding shot. It only checks its targets: it throws no binder, and no race hands it out.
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

// A player who has played for a while, without any server: the cache is filled from the local
// server's tables, and he owns every second thing of them.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class MadeUpAccount : public engine::Component
{
    COMPONENT(MadeUpAccount, engine::Component)

protected:
    void OnCreate() override;
};
}    // namespace game

// An account that has been played for a while, without a server: item types come from the local
// server's tables, and the player owns every second one.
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

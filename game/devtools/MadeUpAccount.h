// Sets up a sample player who has played for a while, without a server. Item types are read from
// the local server's table files, and the player owns every second one.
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

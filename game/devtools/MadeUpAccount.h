// Sets up a sample player who has played for a while, without a server. Item types are read from
// the local server's table files. The player owns every second car and driver, and some chips.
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

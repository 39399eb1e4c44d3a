// A script helper that sends the game to the background and immediately brings it back.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class PhoneCall : public engine::Component
{
    COMPONENT(PhoneCall, engine::Component)

protected:
    void OnStart() override;
};
}    // namespace game

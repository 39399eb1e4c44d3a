// A helper of scripts: sends the game to the background, and brings it back at once.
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

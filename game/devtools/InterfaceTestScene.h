// The base of scenes in which developers try screens without title or server. Cache and inventory
// are empty afterwards.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class InterfaceTestScene : public engine::Component
{
    COMPONENT(InterfaceTestScene, engine::Component)

protected:
    void OnCreate() override;
    void OnDestroy() override;
};
}    // namespace game

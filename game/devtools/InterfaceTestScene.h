// Base class of scenes for trying out screens without the title screen or a server. Clears the
// cached data and the inventory when it ends.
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

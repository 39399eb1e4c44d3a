// The base of scenes in which developers try screens without title or server. It does for them what
// the game's input manager does: the input gate, and the back key. Cache and inventory are empty
// afterwards.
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
    void LateFrame(float seconds) override;
};
}    // namespace game

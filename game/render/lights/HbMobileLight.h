// A light that follows the player's kart.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbMobileLight : public engine::Component
{
    COMPONENT(HbMobileLight, engine::Component)

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    engine::Handle<engine::SceneObject> m_Target;    // if unset, the local car once it exists
    float distance = 3;                              // metres behind the target
    float height = 3;
    float Horrizon = 0;    // metres to the target's right
    float damping = 5;     // the higher, the closer the light follows
};
}    // namespace game

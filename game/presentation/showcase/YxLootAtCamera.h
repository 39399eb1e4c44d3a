// Points its object in the direction from the player's kart to the race camera.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxLootAtCamera : public engine::Component
{
    COMPONENT(YxLootAtCamera, engine::Component)

protected:
    void OnStart() override;    // disables itself without a kart or camera
    void Frame(float seconds) override;

private:
    engine::Handle<engine::Component> m_YxVehicleCamera;
    engine::Handle<engine::Component> m_YxVehicleBase;
};
}    // namespace game

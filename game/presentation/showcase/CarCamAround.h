// Makes a camera circle a kart on a showroom's floor, which is at height 0.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class CarCamAround : public engine::Component
{
    COMPONENT(CarCamAround, engine::Component)

public:
    engine::Handle<engine::SceneObject> target;

protected:
    void LateFrame(float seconds) override;

private:
    float distance = 5;    // metres
    float heightDamping = 2;
    float rot = 0;    // seconds since the circling started
};
}    // namespace game

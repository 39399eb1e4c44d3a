// Pulls a car up to a point and lets it glide down slowly from there.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxVehicleBase;

class YxTriggerBeautyOfParagliding : public engine::Component
{
    COMPONENT(YxTriggerBeautyOfParagliding, engine::Component)

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    // Lifts the car toward m_Target_Up. Runs as a routine of the car, not of this trigger.
    engine::Routine CoroutineStartUp(engine::Handle<YxVehicleBase> car);

    // Lifted cars fly toward this object, in a direction halfway between the straight line to it
    // and its up direction.
    engine::Handle<engine::SceneObject> m_Target_Up;
};
}    // namespace game

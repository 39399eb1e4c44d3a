// Pulls a car up to a point and lets it glide from there, at less than half its weight.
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
    // The car runs this routine.
    engine::Routine CoroutineStartUp(engine::Handle<YxVehicleBase> car);

    // Lifts cars toward this point. Their direction is halfway between the direct line and the
    // point's up direction.
    engine::Handle<engine::SceneObject> m_Target_Up;
};
}    // namespace game

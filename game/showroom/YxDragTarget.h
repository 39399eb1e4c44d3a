// The showroom's turntable: it follows a drag, and coasts after a fast one.
#pragma once

#include "engine/object/Component.h"
#include "game/core/motion/YxEasing.h"

namespace game
{
class YxCharacterDisplayModel;
class YxVehicleDisplayModel;

class YxDragTarget : public engine::Component
{
    COMPONENT(YxDragTarget, engine::Component)

public:
    // To the right, in degrees. Refused while a model makes its entrance.
    bool OnDrag(float degrees);

    void StartDragEndMomentum(float degreesPerFrame);
    void StopDragEndMomentum() { Stop(&YxDragTarget::OnDragEndMomentum); }
    bool IsRotating() const { return IsRoutineRunning("OnDragEndMomentum"); }    // it coasts

private:
    engine::Routine OnDragEndMomentum(float dragAmount);
    void Turn(float degrees);

    float dragMomentumDuration = 1;    // seconds
    YxEasing::Type easeType = YxEasing::Type::EaseOut;
    engine::Handle<YxCharacterDisplayModel> characterModel;
    engine::Handle<YxVehicleDisplayModel> vehicleModel;
};
}    // namespace game

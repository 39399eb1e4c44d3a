// The showroom's turntable: it follows drags, and coasts after a fast one.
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
    // Spins the models by `degrees`; positive values move their near side to the right. Does
    // nothing and returns false while a model plays its show clip.
    bool OnDrag(float degrees);

    void StartDragEndMomentum(float degreesPerFrame);
    void StopDragEndMomentum() { Stop(&YxDragTarget::OnDragEndMomentum); }
    // Whether the turntable is coasting.
    bool IsRotating() const { return IsRoutineRunning("OnDragEndMomentum"); }

private:
    engine::Routine OnDragEndMomentum(float dragAmount);
    void Rotate(float degrees);

    float dragMomentumDuration = 1;    // seconds
    YxEasing::Type easeType = YxEasing::Type::EaseOut;
    engine::Handle<YxCharacterDisplayModel> characterModel;
    engine::Handle<YxVehicleDisplayModel> vehicleModel;
};
}    // namespace game

/*
 * Rotates the turntable around its vertical axis, by one drag step at a time or in a routine that
 * repeats the last step with fading strength.
 */
#include "game/showroom/YxDragTarget.h"

#include "engine/object/World.h"
#include "game/showroom/YxCharacterDisplayModel.h"
#include "game/showroom/YxVehicleDisplayModel.h"

namespace game
{
DESCRIBE(YxDragTarget, dragMomentumDuration, easeType, characterModel, vehicleModel,
         OnDragEndMomentum)

bool YxDragTarget::OnDrag(float degrees)
{
    if ((characterModel && characterModel->IsShowing()) ||
        (vehicleModel && vehicleModel->IsShowing()))
        return false;
    Rotate(degrees);
    return true;
}

void YxDragTarget::StartDragEndMomentum(float degreesPerFrame)
{
    // Two routines at once would add up their rotations.
    StopDragEndMomentum();
    Start(&YxDragTarget::OnDragEndMomentum, degreesPerFrame);
}

engine::Routine YxDragTarget::OnDragEndMomentum(float dragAmount)
{
    // With a duration of 0 the loop never runs, so the division by it is never reached.
    for (float timer = 0; timer < dragMomentumDuration;)
    {
        Rotate(dragAmount * (1 - YxEasing::Interpolate(easeType, timer / dragMomentumDuration)));
        timer += engine::World::Get().Time().FrameTime();
        co_await engine::NextFrame();
    }
}

void YxDragTarget::Rotate(float degrees)
{
    // Normalizing keeps rounding errors from building up over many small turns.
    Object().SetLocalRotation(
        glm::normalize(Object().LocalRotation() * engine::AngleAxis(-degrees, engine::Up)));
}
}    // namespace game

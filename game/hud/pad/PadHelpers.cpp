/*
 * Small helpers shared by the race pad's elements, for finding the local car, placing and showing
 * objects, and playing effects.
 */
#include "game/hud/pad/PadHelpers.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/widget/tweeners/WidgetTweeners.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
YxVehicleRemoteController* LocalCar()
{
    // Null if there is no local car or it is of another class, so callers have to check.
    return dynamic_cast<YxVehicleRemoteController*>(YxGameGlobals::GetVehicleLOCAL());
}

void AttachForKeyPad(engine::SceneObject& button,
                     const Handles<engine::SceneObject>& parentsByKeyPad, KeyPad keyPad)
{
    // A key pad type without a parent leaves the button where it is.
    if (size_t(keyPad) < parentsByKeyPad.size())
        button.SetParent(parentsByKeyPad[size_t(keyPad)].Get(), engine::Keep::LocalPlacement);
}

void ShowAll(const Handles<engine::SceneObject>& objects, bool areShown)
{
    for (const auto& object : objects)
        object->SetActive(areShown);
}

void Replay(engine::ParticleSystem& effect)
{
    // Stopping first makes an effect that is still playing start over.
    effect.Stop();
    effect.Play();
}

void EaseAlpha(engine::SceneObject& object, float from, float to, float seconds)
{
    auto& fade = engine::Tweener::Prepare<engine::AlphaTweener>(object, seconds);
    fade.from = from;
    fade.to = to;
    fade.ease = engine::Ease::QuadIn;
    fade.Launch();
}
}    // namespace game

#include "game/patterns/Steps.h"

#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
engine::Routine RaceSeconds(float seconds)
{
    const float start = YxGameGlobals::GetRealTime();
    while (YxGameGlobals::GetRealTime() - start <= seconds)
        co_await engine::PhysicsStep();
}

float StepTime()
{
    return engine::World::Get().Time().StepTime();
}

YxVehicleBase* InRace(const engine::Handle<YxVehicleBase>& car)
{
    return car && car->Object().IsActiveInTree() ? car.Get() : nullptr;
}

bool IsLocal(const YxVehicleBase* car)
{
    return car && car->IsVehicleLocal();
}

void PlayFor(const YxVehicleBase* car, SOUND_FX sound)
{
    if (IsLocal(car))
        YxGameGlobals::Sound().PlaySoundFx(sound);
}

void NotifyIfSimulated(YxVehicleBase* car, YxVehicleEvent::Type type)
{
    if (car && car->IsLocalSimulate())
        car->Notify(type);
}

void Attach(engine::SceneObject& object, const YxVehicleBase* car)
{
    if (!car)
        return;
    object.SetParent(&car->Object());
    object.SetLocalPosition(glm::vec3(0));
    object.SetLocalRotation(engine::NoRotation);
}

void Detach(engine::SceneObject& object)
{
    if (object.Parent())
        object.SetParent(nullptr);
}

static void Release(const Effects& effects, const YxVehicleBase* on)
{
    constexpr float LongestFade = 2;    // seconds
    for (const auto& effect : effects)
    {
        if (!effect)
            continue;
        Detach(effect->Object());
        Attach(effect->Object(), on);
        effect->Object().Destroy(LongestFade);
    }
}

void SetOff(const Effects& effects, const YxVehicleBase* on)
{
    Release(effects, on);
    PSParticleArray(effects, true);
}

void LetFade(const Effects& effects)
{
    Release(effects, nullptr);
    PSParticleArray(effects, false);
}
}    // namespace game

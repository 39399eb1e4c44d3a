/*
 * Shared building blocks for patterns and items: waiting and fading by the race clock, car checks
 * that accept null, attaching objects to cars, and playing effects and sounds once. PlayEffectOnce
 * for a car uses the overload with a position and passes the new object to PlayOwnSound, while
 * DetachAndPlay and DetachAndStop share DetachAndDestroy. PlayOwnSound keeps a handle to the
 * latest source, which all its callers share. The two routines compare the clock with their start
 * time, so uneven steps don't add up to an error.
 */
#include "game/patterns/Steps.h"

#include "engine/audio/AudioSource.h"
#include "engine/object/Template.h"
#include "engine/render/Material.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/settings/YxInGameOption.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
engine::Routine RaceSeconds(float seconds)
{
    const float start = YxGameGlobals::GetRealTime();
    // Because of `<=`, a wait of 0 seconds still takes a physics step if the clock hasn't moved
    // since `start`.
    while (YxGameGlobals::GetRealTime() - start <= seconds)
        co_await engine::PhysicsStep();
}

float StepTime()
{
    return engine::World::Get().Time().StepTime();
}

YxVehicleBase* InRace(const engine::Handle<YxVehicleBase>& car)
{
    // A car that still exists but is inactive in the tree counts as gone, too.
    return car && car->Object().IsActiveInTree() ? car.Get() : nullptr;
}

bool IsLocal(const YxVehicleBase* car)
{
    return car && car->IsVehicleLocal();
}

void PlayIfLocal(const YxVehicleBase* car, SOUND_FX sound)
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
    // This keeps the object where it is in the world, so its local placement must be reset
    // afterwards.
    object.SetParent(&car->Object());
    object.SetLocalPosition(glm::vec3(0));
    object.SetLocalRotation(engine::NoRotation);
}

void AttachToBody(engine::SceneObject& object, const YxVehicleBase* car)
{
    Attach(object, car);
    // Attach has already placed the object, so a car without a body root still carries it at its
    // origin.
    engine::SceneObject* const body = car ? car->m_Chassis->m_KeyRoot.Get() : nullptr;
    if (!body)
        return;
    object.SetParent(body, engine::Keep::LocalPlacement);
    // Cancels the root's offset: if that is (0, 0.5, 0), the object gets (0, -0.5, 0) relative to
    // the root. The rotation set by Attach remains, because LocalPlacement keeps it.
    object.SetLocalPosition(-car->m_Chassis->m_LocalPosMainRoot);
}

void Detach(engine::SceneObject& object)
{
    if (object.Parent())
        object.SetParent(nullptr);
}

bool HasEnoughValues(const engine::Component& item, std::span<const float> values, size_t needed)
{
    if (values.size() < needed)
        engine::Warn(item.Object().Name() + ": a use with only " + std::to_string(values.size()) +
                     " of " + std::to_string(needed) + " build-up values is ignored");
    return values.size() >= needed;
}

void SwitchEffect(const engine::Handle<engine::SceneObject>& effect, bool isOn)
{
    if (effect)
        effect->SetActive(isOn);
}

static void DetachAndDestroy(const Effects& effects, const YxVehicleBase* on)
{
    constexpr float MaxFadeSeconds = 2;
    for (const auto& effect : effects)
    {
        if (!effect)
            continue;
        // Keeps the offset from the old parent: an effect 1 m above it ends up 1 m above the car's
        // origin.
        if (on)
            effect->Object().SetParent(&on->Object(), engine::Keep::LocalPlacement);
        else
            Detach(effect->Object());
        effect->Object().Destroy(MaxFadeSeconds);
    }
}

void DetachAndPlay(const Effects& effects, const YxVehicleBase* on)
{
    // The effects can still be played after this call, because their destruction is delayed by
    // MaxFadeSeconds.
    DetachAndDestroy(effects, on);
    PSParticleArray(effects, true);
}

void DetachAndStop(const Effects& effects)
{
    DetachAndDestroy(effects, nullptr);
    PSParticleArray(effects, false);
}

engine::SceneObject* PlayEffectOnce(const std::shared_ptr<engine::Template>& effect,
                                    const glm::vec3& position, const glm::quat& rotation,
                                    const glm::vec3& velocity)
{
    engine::SceneObject* const burst = Instantiate(effect, position, rotation);
    if (!burst)
        return nullptr;
    YxInGameOption::Get().SetParticleSystem(*burst);
    for (engine::ParticleSystem* system : burst->GetAllInSubtree<engine::ParticleSystem>())
    {
        // Set before the emission, so that the burst starts with this velocity.
        system->SetWorldVelocity(velocity);
        system->EmitOnce();
    }
    return burst;
}

void PlayEffectOnce(const std::shared_ptr<engine::Template>& effect, const YxVehicleBase& car)
{
    // The burst isn't attached to the car. It starts at the body, turned like the car's object,
    // and gets the velocity that the car has now.
    engine::SceneObject* const burst =
        PlayEffectOnce(effect, car.BodyPosition(), car.Object().Rotation(), car.Velocity());
    if (burst && IsLocal(&car))
        PlayOwnSound(*burst);
}

void PlayOwnSound(engine::SceneObject& object)
{
    engine::AudioSource* const source = object.Get<engine::AudioSource>();
    if (!source)
        return;
    // Keep the newest copy, because an older one may be cut short: when two paints hit the same
    // car, the second replaces the first.
    constexpr float MaxSecondsApart = 0.05f;
    static engine::Handle<engine::AudioSource> s_Latest;
    // For example, a copy that is 0.03 s into the sound is stopped, while one at 0.2 s plays on
    // along with the new one.
    if (s_Latest && s_Latest->GetSound() == source->GetSound() &&
        s_Latest->Time() < MaxSecondsApart)
        s_Latest->Stop();
    s_Latest = source;
    source->SetVolume(YxGameGlobals::m_SoundVolmn_EFF);
    source->Play();
}

// Gives the object its own copies of its materials, made transparent, and returns them.
static std::vector<std::shared_ptr<engine::Material>>
MakeMaterialsTransparent(engine::SceneObject& object)
{
    std::vector<std::shared_ptr<engine::Material>> materials;
    for (engine::MeshRenderer* mesh : object.GetAllInSubtree<engine::MeshRenderer>())
        for (size_t slot = 0; slot < mesh->MaterialCount(); ++slot)
            if (const auto material = mesh->OwnMaterial(slot))
            {
                // Opaque blending ignores alpha, so these materials need another shader, and unlit
                // ones stay unlit. Materials that already blend keep their shader but are returned
                // as well.
                if (const engine::MaterialAppearance appearance = material->Appearance();
                    appearance.blending == engine::Blending::Opaque)
                    material->SetShader(appearance.shader == engine::ShaderKind::Unlit
                                            ? "Unlit/Transparent"
                                            : "Transparent");
                materials.push_back(material);
            }
    return materials;
}

engine::Routine FadeAway(engine::SceneObject& object, float seconds)
{
    // Collected once, so meshes added during the fade are not included. The loop below needs the
    // materials but no longer the object.
    const auto materials = MakeMaterialsTransparent(object);
    const float start = YxGameGlobals::GetRealTime();
    for (;;)
    {
        const float time = YxGameGlobals::GetRealTime() - start;
        for (const auto& material : materials)
        {
            engine::Colour colour = material->GetColour();
            // Calculated from the elapsed time, not from the previous alpha: 0.5 s into a fade of
            // 2 s, it is 0.75. If `seconds` is 0, the comparison prevents a division by zero, and
            // the first pass already sets 0.
            colour.a = time < seconds ? 1 - time / seconds : 0;
            material->Add("_Color", colour);
        }
        if (time >= seconds)
            co_return;
        co_await engine::NextFrame();
    }
}
}    // namespace game

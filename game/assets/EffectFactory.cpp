/*
 * Each function passes its own cache variable and a name to Make, which loads the template if
 * needed and places a new copy in the scene. The body and muffler effects then go through
 * WithReducedParticles, which changes the copy and not the shared template. The variables keep
 * their templates until the program ends.
 */
#include "game/assets/EffectFactory.h"

#include "game/assets/ResourceLoader.h"
#include "game/settings/YxInGameOption.h"

using namespace engine;

namespace game
{
namespace
{
std::shared_ptr<Template> ms_ObjectShadowEffect;
std::shared_ptr<Template> ms_ObjectShadowEffect_Bike;
std::shared_ptr<Template> ms_ObjectDriftEffect;
std::shared_ptr<Template> ms_ObjectSkidMark;
std::shared_ptr<Template> ms_ObjectBodyEffect;
std::shared_ptr<Template> ms_ObjectMufflerEffect;

// A failed load leaves `cached` null, so the next call tries again.
SceneObject* Make(std::shared_ptr<Template>& cached, const std::string& name)
{
    if (!cached)
        cached = ResourceLoader::Load<Template>("VehicleEffect/" + name);
    return Instantiate(cached);
}

// Passes null through, because SetParticleSystem takes a reference and needs an existing object.
SceneObject* WithReducedParticles(SceneObject* effect)
{
    if (effect)
        YxInGameOption::Get().SetParticleSystem(*effect);
    return effect;
}
}    // namespace

SceneObject* EffectFactory::InstantiateShadowEffect()
{
    return Make(ms_ObjectShadowEffect, "EFFECT_SHADOW");
}

SceneObject* EffectFactory::InstantiateShadowEffectBike()
{
    return Make(ms_ObjectShadowEffect_Bike, "EFFECT_SHADOW_BIKE");
}

SceneObject* EffectFactory::InstantiateDriftEffect()
{
    return Make(ms_ObjectDriftEffect, "EFFECT_DRIFT");
}

SceneObject* EffectFactory::InstantiateSkidMark()
{
    return Make(ms_ObjectSkidMark, "SkidMark");
}

SceneObject* EffectFactory::InstantiateBodyEffect(bool usesDriftEffectSystem)
{
    return WithReducedParticles(Make(
        ms_ObjectBodyEffect, usesDriftEffectSystem ? m_ConstEffectBodyNameWhenUseDriftEffectSystem
                                                   : m_ConstEffectBodyName));
}

SceneObject* EffectFactory::InstantiateMufflerEffect(std::string_view slot)
{
    // The slot becomes the end of the name: "1" would give "EFFECT_MUFFLER1".
    return WithReducedParticles(
        Make(ms_ObjectMufflerEffect, std::string(m_ConstEffectMufflerName).append(slot)));
}
}    // namespace game

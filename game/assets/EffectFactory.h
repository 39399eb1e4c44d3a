// Makes the effects that cars and items put together at run time. Each template is loaded once and
// then stays for the whole run. None where it is missing: go without that effect.
#pragma once

#include <string_view>

namespace engine
{
class SceneObject;
}

namespace game
{
class EffectFactory
{
public:
    static constexpr const char* m_ConstEffectBodyName = "EFFECT_BODY";
    static constexpr const char* m_ConstEffectBodyNameWhenUseDriftEffectSystem = "EFFECT_BODY2";
    static constexpr const char* m_ConstEffectMufflerName = "EFFECT_MUFFLER";

    static engine::SceneObject* InstantiateShadowEffect();
    static engine::SceneObject* InstantiateShadowEffectBike();
    static engine::SceneObject* InstantiateDriftEffect();
    static engine::SceneObject* InstantiateSkidMark();

    // With as few particles as the picture quality wants. The first call that finds its template
    // decides for all later ones.
    static engine::SceneObject* InstantiateBodyEffect(bool usesDriftEffectSystem);
    static engine::SceneObject* InstantiateMufflerEffect(std::string_view slot);
};
}    // namespace game

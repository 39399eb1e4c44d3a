// Creates the effects that are added to cars and items at run time. Each template is loaded once
// and kept. If a template is missing, its function returns null, and callers do without the effect.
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

    // Both effects have fewer particles at lower graphics quality. Each function chooses its
    // template on the first successful call, and ignores its argument from then on.
    static engine::SceneObject* InstantiateBodyEffect(bool usesDriftEffectSystem);
    static engine::SceneObject* InstantiateMufflerEffect(std::string_view slot);
};
}    // namespace game

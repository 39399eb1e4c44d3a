// Attached to a track's sun light. Darkens it for a while, as in a thunderstorm.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbMainLightControl : public engine::Component
{
    COMPONENT(HbMainLightControl, engine::Component)

public:
    // Dims the light to a share of its original intensity, and restores it after `InDuration`
    // seconds of race time. A call while it is dark continues from the current intensity.
    void DarkenLight(float InDuration, float InDarkPercent);

protected:
    void OnStart() override;

private:
    engine::Routine CoroutineDarken(float duration);

    float m_Intencity = 1;                    // the light's original intensity
    float m_DarkenPercentForIntencity = 1;    // 0.3 means 30 % of m_Intencity
};
}    // namespace game

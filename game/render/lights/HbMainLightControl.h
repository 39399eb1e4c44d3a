// Attached to a track's sun light. Darkens the light for a while, as in a thunderstorm.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbMainLightControl : public engine::Component
{
    COMPONENT(HbMainLightControl, engine::Component)

public:
    // Dims the light to InDarkPercent of its original intensity (0.3 means 30 %), and brightens it
    // again after `InDuration` seconds of race time. If the light is still dimmed by an earlier
    // call, continues from its current intensity.
    void DarkenLight(float InDuration, float InDarkPercent);

protected:
    void OnStart() override;

private:
    engine::Routine CoroutineDarken(float duration);

    float m_Intencity = 1;                    // the light's original intensity
    float m_DarkenPercentForIntencity = 1;    // 0.3 means 30 % of m_Intencity
};
}    // namespace game

// Sits on the sun of a track and darkens it for a while: the sky of a thunderstorm.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbMainLightControl : public engine::Component
{
    COMPONENT(HbMainLightControl, engine::Component)

public:
    // Down to a share of the light's own intensity, and back up once that many seconds of the race
    // have passed. A call while it is dark goes on from where the light is.
    void DarkenLight(float InDuration, float InDarkPercent);

protected:
    void OnStart() override;

private:
    engine::Routine CoroutineDarken(float duration);

    float m_Intencity = 1;                    // the light's own intensity
    float m_DarkenPercentForIntencity = 1;    // 0.3 is 30 % of it
};
}    // namespace game

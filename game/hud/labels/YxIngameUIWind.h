// Speed lines over the whole screen while the local car drives close to its usual top speed or
// faster.
#pragma once

#include "engine/math/Random.h"
#include "engine/widget/Widget.h"

namespace game
{
class YxVehicleBase;

class YxIngameUIWind : public engine::Component
{
    COMPONENT(YxIngameUIWind, engine::Component)

public:
    float NextAlpha(float alpha, float kilometresPerHour, float topSpeed);

protected:
    void OnStart() override;
    void LateFrame(float seconds) override;

private:
    engine::Handle<engine::Widget> m_UISpriteWind;
    engine::Handle<YxVehicleBase> m_Local;
    // A separate generator, so that a race runs the same with and without a display.
    engine::Random m_FlickerRandom;
};
}    // namespace game

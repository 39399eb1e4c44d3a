// Speed lines over the whole screen, when the local car is at and beyond its usual top speed.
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
    float NextAlpha(float alpha, float kilometresPerHour, float topSpeed);    // a frame later

protected:
    void OnStart() override;
    void LateFrame(float seconds) override;

private:
    engine::Handle<engine::Widget> m_UISpriteWind;
    engine::Handle<YxVehicleBase> m_Local;
    engine::Random m_Flicker;    // its own: a race runs the same with and without a picture
};
}    // namespace game

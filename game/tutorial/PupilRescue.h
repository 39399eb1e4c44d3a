// Puts a pupil back onto the road who doesn't get on: a kart that has been turned towards a fence
// bounces off it for minutes, unless somebody steers. It hangs on the tutorial's runner.
#pragma once

#include "engine/math/Math.h"
#include "engine/object/Component.h"

namespace game
{
class PupilRescue : public engine::Component
{
    COMPONENT(PupilRescue, engine::Component)

protected:
    void Frame(float seconds) override;

private:
    float m_Patience = 5;    // seconds
    float m_LeastWay = 5;    // metres in that time

    float m_ToGoal = engine::Infinity;    // metres, when he last got on
    float m_Seconds = 0;                  // since then
};
}    // namespace game

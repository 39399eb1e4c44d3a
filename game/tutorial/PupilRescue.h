// Puts a player who is stuck back on the road: without steering, a kart that faces a fence can
// bounce off it for minutes. Belongs on the TutorialManager's object.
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
    float m_MaxSeconds = 5;     // seconds
    float m_MinProgress = 5;    // minimum metres of progress in that time

    float m_ToGoal = engine::Infinity;    // metres to the goal at the last progress
    float m_Seconds = 0;                  // since the last progress
};
}    // namespace game

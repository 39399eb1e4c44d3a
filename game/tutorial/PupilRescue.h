// Puts a player who is stuck in a tutorial race back on the road: without steering, a kart that
// faces a fence can bounce off it for minutes. Belongs on the TutorialManager's object.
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
    float m_MaxSeconds = 5;     // seconds without progress until the car is reset
    float m_MinProgress = 5;    // metres toward the finish line that count as progress

    // Distance to the finish line at the last progress or reset.
    float m_MetresToFinish = engine::Infinity;
    float m_SecondsWithoutProgress = 0;    // since the last progress or reset
};
}    // namespace game

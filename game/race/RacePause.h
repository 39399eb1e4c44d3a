// Pauses everything in the race, and measures how long it was paused.
#pragma once

#include "game/race/RaceTopic.h"

namespace game
{
class RacePause : public RaceTopic
{
    GROUP(RacePause)

public:
    using RaceTopic::RaceTopic;

    void OnPause(bool isPause);    // ignored in races against other players online
    void OnForcedPause(bool isPause);

    double PausedTime() const;    // real seconds, including the current pause

private:
    double m_PauseStartTime = 0;
};
}    // namespace game

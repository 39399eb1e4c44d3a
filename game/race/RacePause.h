// Stops all that belongs to the race, and books the time that it stood still.
#pragma once

#include "game/race/RaceTopic.h"

namespace game
{
class RacePause : public RaceTopic
{
    GROUP(RacePause)

public:
    using RaceTopic::RaceTopic;

    void OnPause(bool isPause);    // unless others race here
    void OnForcedPause(bool isPause);

    double PausedTime() const;    // real seconds, those of the present pause included

private:
    double m_PauseStartTime = 0;
};
}    // namespace game

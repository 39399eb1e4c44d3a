// The best times stored on this device, for each track and mode of online races and time attacks.
#pragma once

namespace game
{
// The best time for the current race's track and mode, in seconds; 0 if there is none.
float StoredBestTime();
void StoreIfBest(float seconds);    // ignores invalid times

float StoredTimeAttackTime(int32_t trackIndex);    // seconds; 0 if there is none
}    // namespace game

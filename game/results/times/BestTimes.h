// The best time that this device keeps for each track and mode of online races and time attacks.
#pragma once

namespace game
{
// For the race that is running, in seconds; 0 is none.
float StoredBestTime();
void OfferBestTime(float seconds);    // kept if it is a time, and the best

float StoredTimeAttack(int32_t trackIndex);    // the same for a time attack on any track
}    // namespace game

// The best time that this device keeps for each track and mode of online races and time attacks.
#pragma once

namespace game
{
// Both for the race that is running, in seconds; 0 is none.
float StoredBestTime();
void OfferBestTime(float seconds);    // kept if it is a time, and the best
}    // namespace game

// The time that this device keeps for each track and mode of online races. It is the first that was
// driven there: a later one doesn't replace it.
#pragma once

namespace game
{
// Both for the track and mode of the player's room, in seconds; 0 is none.
float StoredBestTime();
void OfferBestTime(float seconds);
}    // namespace game

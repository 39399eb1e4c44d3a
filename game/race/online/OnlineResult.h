// The end of an online race: reports the player's time, and receives everyone's from the server.
#pragma once

#include "game/protocol/ciphers/Bytes.h"
#include "game/race/RaceTopic.h"

namespace game
{
class OnlineResult : public RaceTopic
{
    GROUP(OnlineResult)

public:
    using RaceTopic::RaceTopic;

    // Sends a time in milliseconds, or GameResult::Retired.
    void SendGameResult(uint32_t milliseconds, bool isBot) const;

    // --- notices from the server, in their usual order ---
    void OnGoalInNT(const Bytes& body);
    void OnShowingResultNT(const Bytes& body);
    void OnShowLeagueResultUINT(const Bytes& body);
    void OnGameFinishNT();

    // Records the car in `slot` as the next to finish. The game doesn't call this function.
    void GoalFromServer(int slot);

private:
    void LogWin() const;
};
}    // namespace game

// The end of an online race: the player reports his time, and the server tells everybody's.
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

    // In milliseconds, or GameResult::Retired.
    void SendGameResult(uint32_t currentLapTime, bool isBot) const;

    // --- the server's notices, in their order ---
    void OnGoalInNT(const Bytes& body);
    void OnShowingResultNT(const Bytes& body);
    void OnShowLeagueResultUINT(const Bytes& body);
    void OnGameFinishNT();

    // For a server that tells the goals one by one: the car of this slot is the next at home.
    void GoalFromServer(int slot);

private:
    void ReportWin() const;
};
}    // namespace game

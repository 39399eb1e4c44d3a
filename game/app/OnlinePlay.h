// Online races without a window or menus, for tests and benchmarks: asks for a match or a run
// against the clock, is ready once the room is full, lets the computer drive, and writes the result
// on the console. There "go" (Enter) begins a race, and "leave" (Backspace) leaves queue, room or
// race.
//
//     waiting                          for Enter
//     queued, cancelled, ready, left
//     seat 2                           in the room, from 0
//     winner RED                       or BLUE, or NONE; only of team races
//     rank 1 seat 2 person 83.456 Ann  or "computer"; "retired" in place of the seconds
//     rating 1000 1012 races 7         before and after, and how many he has driven
//     record 93.210 laps 31.500 ...    of the track, before a run; or "record none"
//     run 92.000 laps 31.000 ... best  the last word only for his best one
#pragma once

#include "game/net/lobby/RoomNeighbours.h"
#include "game/race/IngameScene.h"

namespace game
{
class YxTrackData;

struct OnlineSettings
{
    eGameMode mode = eGameMode::SPEED;    // or ITEMTEAM, or TIMEATTACK
    int races = 1;                        // then the program ends
    bool waitsForEnter = false;           // before each race
};

class OnlinePlay : public engine::Component
{
    COMPONENT(OnlinePlay, engine::Component)

public:
    // It outlives all scenes. The track of `race` is that of a time attack: its scene or its index.
    static OnlinePlay& Create(const OnlineSettings& settings, const RaceSettings& race);

    std::shared_ptr<RoomNeighbours> Rooms();    // for the lobby
    void Begin();                               // once the game server knows the player
    void LoadRace();

protected:
    void Frame(float seconds) override;

private:
    void Listen();
    engine::Routine Play();
    engine::Routine AddWrittenHud();
    void LeaveTrack();
    engine::Routine AwaitAnswer();

    // --- against others ---
    engine::Routine RaceAgainstOthers();
    engine::Routine FindRoom();
    engine::Routine Leave();
    void WriteRanking() const;
    engine::Routine SettleRating();

    // --- against the clock ---
    const YxTrackData* ChosenTrack() const;
    engine::Routine ReadRecord();
    engine::Routine RunAgainstClock();

    OnlineSettings m_Settings;
    RaceSettings m_Race;

    bool m_IsListening = false;
    bool m_IsWaitingForEnter = false;
    bool m_WantsToLeave = false;
    bool m_IsAnswered = false;    // the request that is under way
    bool m_HasMatchFailed = false;
};
}    // namespace game

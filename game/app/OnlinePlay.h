// Online races without a window or menus, for tests and benchmarks: requests a match or a time
// attack, reports ready once the room is full, and lets the computer drive. With `--console on`,
// typing "go" starts a race, and "leave" leaves the queue, room or race. Prints these lines:
//
//     waiting                          until "go" is typed
//     queued, cancelled, ready, left
//     seat 2                           the seat in the room, starting at 0
//     winner RED                       or BLUE or NONE; only in team races
//     rank 1 seat 2 person 83.456 Ann  or "computer"; "retired" instead of the time
//     rating 1000 1012 races 7         before and after, and the races driven so far
//     record 93.210 laps 31.500 ...    the track record, before a run; or "record none"
//     run 92.000 laps 31.000 ... best  "best" only for a new personal best
#pragma once

#include "game/net/lobby/RoomCallbacks.h"
#include "game/race/IngameScene.h"

namespace game
{
class YxTrackData;

struct OnlineSettings
{
    eGameMode mode = eGameMode::SPEED;    // or ITEMTEAM, or TIMEATTACK
    int races = 1;                        // quits after this many races
    bool waitsForEnter = false;           // before each race
};

class OnlinePlay : public engine::Component
{
    COMPONENT(OnlinePlay, engine::Component)

public:
    // Creates a component that survives all scene changes. `race` names the track of a time attack,
    // by scene or index.
    static OnlinePlay& Create(const OnlineSettings& settings, const RaceSettings& race);

    // Creates the callbacks for SignIn::Begin. They load the race when a room starts it.
    std::shared_ptr<RoomCallbacks> CreateRoomCallbacks();
    void Begin();    // call this after signing in to the game server
    void LoadRace();

protected:
    void Frame(float seconds) override;

private:
    void Listen();
    engine::Routine Play();
    engine::Routine AddConsoleHud();
    void LeaveTrack();
    engine::Routine AwaitAnswer();

    // --- online races ---
    engine::Routine RaceAgainstOthers();
    engine::Routine FindRoom();
    engine::Routine Leave();
    void WriteRanking() const;
    engine::Routine WriteRating();

    // --- time attack ---
    const YxTrackData* ChosenTrack() const;
    engine::Routine ReadRecord();
    engine::Routine RunTimeAttack();

    OnlineSettings m_Settings;
    RaceSettings m_RaceSettings;

    bool m_IsListening = false;
    bool m_IsWaitingForEnter = false;
    bool m_WantsToLeave = false;
    bool m_IsAnswered = false;    // whether the pending request has been answered
    bool m_HasMatchFailed = false;
};
}    // namespace game

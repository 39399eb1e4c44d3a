// The HUD of races started with --online, which have no window: prints race states, items, attacks,
// time gaps and messages to the console, in lines that programs can parse. Seats count from 0,
// times are in seconds.
//
//     state ON_GAME
//     holds 2 0 101       seat 2 has item 101 in its first slot; 0 if empty
//     attack 2 3 101      seat 2 has hit seat 3 with item 101
//     warded 2 3 101      seat 3 has warded off item 101 from seat 2
//     gap +0.250          gap to the track's record, after a lap
//     message Msg_...
#pragma once

#include "engine/object/Component.h"
#include "game/context/RaceHud.h"

namespace game
{
class ConsoleHud : public engine::Component, public RaceHud
{
    COMPONENT(ConsoleHud, engine::Component)

public:
    static void Write(const std::string& line);    // flushes, so that pipes get the line at once
    static std::string TimeText(float seconds);    // "retired" if infinite

    void SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item) override;
    void ShowAttack(const YxVehicleBase* user, const YxVehicleBase& target, const TagSkill& skill,
                    bool isWardedOff) override;
    void ShowTimeAttackTimeGuide(bool isBehind, float gap) override;
    void ShowResult() override;

protected:
    void OnCreate() override;
    void PhysicsStep(float seconds) override;
    void OnDestroy() override;

private:
    void ChangeGameState(const std::string& state);
};
}    // namespace game

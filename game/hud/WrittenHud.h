// The display of a race without a window: a line on the console for all that a player would notice.
// The lines are for programs to read. Seats count from 0, times are seconds.
//
//     state ON_GAME
//     holds 2 0 101       seat 2 has item 101 in its first place; 0 is none
//     attack 2 3 101      seat 2 has struck seat 3 with it
//     gap +0.250          to the track's record, after a lap
//     message Msg_...
#pragma once

#include "engine/object/Component.h"
#include "game/context/RaceHud.h"

namespace game
{
class WrittenHud : public engine::Component, public RaceHud
{
    COMPONENT(WrittenHud, engine::Component)

public:
    static void Write(const std::string& line);    // at once, also into a pipe
    static std::string TimeText(float seconds);    // "retired" for none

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

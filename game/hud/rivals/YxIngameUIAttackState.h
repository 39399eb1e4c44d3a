// The attack feed: tells the player whom he has struck, one notice at a time. Each slides in, stays
// and slides out; a burst of them hurries those that wait.
#pragma once

#include "engine/object/SceneObject.h"

#include <deque>

namespace game
{
struct TagSkill;
class YxIngameUIAttackStateContain;
class YxVehicleBase;

class YxIngameUIAttackState : public engine::Component
{
    COMPONENT(YxIngameUIAttackState, engine::Component)

public:
    void SetAttackState(const YxVehicleBase& struck, const TagSkill& skill);

protected:
    void Frame(float seconds) override;

private:
    enum class ContainState
    {
        Action,    // sliding in, or shown
        End        // sliding out
    };
    struct Notice
    {
        engine::Handle<YxIngameUIAttackStateContain> entry;
        ContainState state;
        float secondsLeft;
    };

    void StartContainAction(float seconds);    // the one that has waited longest
    void EndContainAction(Notice& notice) const;

    engine::Handle<YxIngameUIAttackStateContain> AttackStateContain;    // only copied
    engine::Handle<engine::SceneObject> ParentContain;
    glm::vec3 ActionStartPos{0};                         // before it slides in
    glm::vec3 ActionEndPos{0};                           // after it has slid out
    glm::vec3 ActionStartScale{1}, ActionEndScale{1};    // hidden and shown
    float ActionStartAlpha = 0, ActionEndAlpha = 1;
    float ACTION_TIME = 0.35f;          // seconds in each state
    float ACTION_TWEEN_TIME = 0.15f;    // of a slide

    std::deque<engine::Handle<YxIngameUIAttackStateContain>> WaitContainData;
    std::vector<Notice> ActionContainData;
};
}    // namespace game

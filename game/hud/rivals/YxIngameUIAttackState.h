// The attack feed: tells the player which rivals their attacks have hit. Each notice slides in,
// stays and slides out. When two are waiting, those on the screen slide out at once.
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

    void StartContainAction(float seconds);    // shows the notice that has waited longest
    void EndContainAction(Notice& notice) const;

    engine::Handle<YxIngameUIAttackStateContain> AttackStateContain;    // only used as a template
    engine::Handle<engine::SceneObject> ParentContain;
    glm::vec3 ActionStartPos{0};    // where notices slide in from
    glm::vec3 ActionEndPos{0};      // where notices slide out to
    // A notice's scale while hidden and while shown.
    glm::vec3 ActionStartScale{1}, ActionEndScale{1};
    float ActionStartAlpha = 0, ActionEndAlpha = 1;
    // Seconds that a notice spends in each state. A notice that appears while others slide out
    // stays in the state Action twice as long.
    float ACTION_TIME = 0.35f;
    float ACTION_TWEEN_TIME = 0.15f;    // duration of each slide, in seconds

    std::deque<engine::Handle<YxIngameUIAttackStateContain>> WaitContainData;
    std::vector<Notice> ActionContainData;
};
}    // namespace game

/*
 * Queues a notice for each hit and runs it through two timed states, shown and sliding out, before
 * destroying it. SetAttackState adds to the waiting queue, and Frame counts down the notices on
 * the screen and takes the next one once none is left there. A second waiting notice speeds this
 * up by ending those shown.
 */
#include "game/hud/rivals/YxIngameUIAttackState.h"

#include "engine/object/World.h"
#include "game/hud/rivals/YxIngameUIAttackStateContain.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIAttackState, AttackStateContain, ParentContain, ActionStartPos, ActionEndPos,
         ActionStartScale, ActionEndScale, ActionStartAlpha, ActionEndAlpha, ACTION_TIME,
         ACTION_TWEEN_TIME)
REQUIRED(YxIngameUIAttackState, AttackStateContain, ParentContain)

void YxIngameUIAttackState::SetAttackState(const YxVehicleBase& struck, const TagSkill& skill)
{
    auto& entry = *engine::Instantiate(&AttackStateContain->Object(), ParentContain.Get())
                       ->Get<YxIngameUIAttackStateContain>();
    entry.Set(struck, skill.Icon);
    WaitContainData.push_back(entry);
    // A lone notice starts at once on an empty screen; otherwise it waits until Frame finds the
    // screen empty.
    if (WaitContainData.size() == 1)
    {
        if (ActionContainData.empty())
            StartContainAction(ACTION_TIME);
        return;
    }
    for (Notice& shown : ActionContainData)
        EndContainAction(shown);
    // The newest notice stays in the queue. If A is shown, B waits and C arrives, A slides out, B
    // starts with 0.7 s at the default times, and C waits.
    while (WaitContainData.size() > 1)
        StartContainAction(2 * ACTION_TIME);
}

void YxIngameUIAttackState::StartContainAction(float seconds)
{
    const engine::Handle<YxIngameUIAttackStateContain> entry = WaitContainData.front();
    WaitContainData.pop_front();
    entry->Slide({ActionStartPos, ActionStartScale, ActionStartAlpha},
                 {glm::vec3(0), ActionEndScale, ActionEndAlpha}, ACTION_TWEEN_TIME);
    ActionContainData.push_back({entry, ContainState::Action, seconds});
}

void YxIngameUIAttackState::EndContainAction(Notice& notice) const
{
    // Keeps a notice that is already leaving from restarting its slide and its timer.
    if (notice.state == ContainState::End)
        return;
    // Starts from the current position, so a slide-in that is cut short doesn't jump. The scales
    // and alphas are those of the entrance, reversed.
    notice.entry->Slide({notice.entry->Object().LocalPosition(), ActionEndScale, ActionEndAlpha},
                        {ActionEndPos, ActionStartScale, ActionStartAlpha}, ACTION_TWEEN_TIME);
    notice.state = ContainState::End;
    // Must be no shorter than the slide, or the entry would be destroyed before it is out.
    notice.secondsLeft = ACTION_TIME;
}

// At most one notice changes its state per frame.
void YxIngameUIAttackState::Frame(float)
{
    if (ActionContainData.empty() && !WaitContainData.empty())
        StartContainAction(ACTION_TIME);
    for (auto notice = ActionContainData.begin(); notice != ActionContainData.end(); ++notice)
    {
        if (notice->secondsLeft > 0)
        {
            notice->secondsLeft -= engine::World::Get().Time().UnscaledFrameTime();
            continue;
        }
        if (notice->state == ContainState::Action)
            return EndContainAction(*notice);
        notice->entry->Object().Destroy();
        // Erasing invalidates the iterator, so the loop must end here.
        ActionContainData.erase(notice);
        return;
    }
}
}    // namespace game

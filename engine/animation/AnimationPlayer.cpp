/*
 * Advances all animation players of a world once per frame, and calls the methods named by the
 * events in their clips. The players share one list, which the first of them creates and hooks
 * into the phase Clips. In that phase each running player first advances and then calls its due
 * events. QueueEvents only collects these in m_DueEvents, because a called method may change or
 * destroy the player.
 */
#include "engine/animation/AnimationPlayer.h"

namespace engine
{
DESCRIBE(AnimationPlayer)

void AnimationPlayer::OnCreate()
{
    // The callback holds the only lasting reference, so the list disappears with its world, and
    // the first player in the next world creates a new one.
    static std::weak_ptr<Players> s_Players;    // owned by the world
    std::shared_ptr<Players> players = s_Players.lock();
    if (!players)
    {
        players = std::make_shared<Players>();
        s_Players = players;
        World::Get().AddPhaseCallback(Phase::Clips, [players] { players->Advance(); });
    }
    players->all.emplace_back(this);
}

void AnimationPlayer::Players::Advance()
{
    // Destroyed players are removed only here, before the loop. Called methods may add or destroy
    // players during it, hence the index instead of iterators.
    std::erase_if(all, [](const auto& player) { return !player; });
    const float seconds = World::Get().Time().FrameTime();
    for (size_t i = 0; i < all.size(); ++i)
        if (all[i] && all[i]->IsRunning())
        {
            all[i]->Advance(seconds);
            // The player may be gone after this call, so nothing may use it afterwards.
            all[i]->CallEvents();
        }
}

void AnimationPlayer::QueueEvents(const Clip& clip, float from, float timeStep, bool isLoop,
                                  bool begins)
{
    for (const ClipEvent& event : clip.events)
    {
        // Time until the event in the direction of play. In a looping clip of 2 s, a step of 0.2
        // from 1.9 reaches an event at 0.05: -1.85 + 2 = 0.15, which is within the step.
        float ahead = timeStep < 0 ? from - event.time : event.time - from;
        // An event exactly at the start of a step belonged to the end of the step before, so it
        // only counts when the clip begins.
        const bool isBehind = ahead < 0 || (ahead == 0 && !begins);
        if (isBehind && isLoop)
            ahead += clip.length;
        if ((!isBehind || (isLoop && ahead > 0)) && ahead <= std::abs(timeStep))
            m_DueEvents.push_back(event);
    }
}

// Calls the methods of the queued events. Runs after Advance, as the methods may play another clip
// or destroy the player.
void AnimationPlayer::CallEvents()
{
    // The handle becomes null if a method destroys the object, and is checked again for each
    // event. The queue is emptied first, so events that are queued meanwhile wait for the next
    // call.
    const Handle<SceneObject> object = Object();
    for (const ClipEvent& event : std::exchange(m_DueEvents, {}))
    {
        const Value record[] = {event};
        for (Component* component : object ? object->Components() : std::vector<Component*>())
            CallGuarded(event.call,
                        [&]
                        {
                            // A method may take the event as its parameter or take none, so a
                            // wrong count leads to a second attempt without arguments.
                            if (component->Call(event.call, record) == CallResult::WrongCount)
                                component->Call(event.call);
                        });
    }
}
}    // namespace engine

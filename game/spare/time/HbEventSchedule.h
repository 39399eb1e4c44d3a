// What one component wants to be called for, and when. HbEventScheduler keeps one for each.
#pragma once

#include "engine/object/Component.h"
#include "game/core/DateTime.h"

namespace game
{
// The methods are listed ones without parameters; one that the listener lacks is passed over. A
// failure in one is logged, and counts as its call.
struct EventNode
{
    engine::Handle<engine::Component> Listener;
    DateTime EventActiveTick;    // the end
    std::string EndMethodName;
    TimeSpan Interval{};
    std::string IntervalMethodName = {};    // empty: no calls before the end
    DateTime nextIntervalTick = DateTime::min();

    bool EventCheck();    // makes the call that is due; true when the event is finished
    void IntervalEventCheck();
};

// The called methods may add and remove events: who was added waits for the next update.
class HbEventSchedule
{
public:
    // With the overlap check it takes the place of the event that Remove would find for its name.
    void Add(EventNode newEvent, bool overlapCheck);
    // The first event whose end method has this text in its name.
    void Remove(std::string_view endMethodName);
    void Clear() { m_ActivatedEvents.clear(); }
    bool IsEmpty() const { return m_ActivatedEvents.empty(); }

    void Update();

private:
    std::vector<std::shared_ptr<EventNode>> m_ActivatedEvents;
};
}    // namespace game

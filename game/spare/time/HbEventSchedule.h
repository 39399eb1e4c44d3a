// The scheduled calls of one component. HbEventScheduler keeps one HbEventSchedule for each
// listener.
#pragma once

#include "engine/object/Component.h"
#include "game/core/DateTime.h"

namespace game
{
// An event that calls methods of its listener. They must be listed in the listener's DESCRIBE and
// have no parameters. Missing methods are ignored, and exceptions are only logged.
struct EventNode
{
    engine::Handle<engine::Component> Listener;
    DateTime EventActiveTick;    // when the event ends
    std::string EndMethodName;
    TimeSpan Interval{};
    std::string IntervalMethodName = {};    // empty: no calls before the end
    DateTime nextIntervalTick = DateTime::min();

    bool EventCheck();    // makes the calls that are due; returns true when the event is over
    void IntervalEventCheck();
};

// The called methods may add and remove events. New events wait for the next update.
class HbEventSchedule
{
public:
    // If `overlapCheck` is true, first calls Remove with the new event's end method.
    void Add(EventNode newEvent, bool overlapCheck);
    // Removes the first event whose end method's name contains this text.
    void Remove(std::string_view endMethodName);
    void Clear() { m_ActivatedEvents.clear(); }
    bool IsEmpty() const { return m_ActivatedEvents.empty(); }

    void Update();

private:
    std::vector<std::shared_ptr<EventNode>> m_ActivatedEvents;
};
}    // namespace game

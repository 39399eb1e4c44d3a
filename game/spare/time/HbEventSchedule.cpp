/*
 * Checks the events of one listener against YxRealTime and calls the listener's methods by name.
 * Update runs EventCheck for each event and drops those that are over. Before its end time an
 * event can make interval calls; from then on it makes only the end call.
 */
#include "game/spare/time/HbEventSchedule.h"

#include "game/core/YxEventManager.h"
#include "game/core/YxRealTime.h"
#include "game/core/logs/YxLog.h"

namespace game
{
namespace
{
void Call(engine::Component* listener, const std::string& method)
{
    engine::CallGuarded("the timed event " + method,
                        [&] { YxEventManager::SendEventMessage(listener, method); });
}
}    // namespace

bool EventNode::EventCheck()
{
    // An event whose listener is gone ends without a call.
    if (!Listener)
    {
        YxLog::Normal(YxLog::E_Category::Event, "[Event] - Listener(null) : ", EndMethodName);
        return true;
    }
    if (YxRealTime::NowRealTime() < EventActiveTick)
    {
        IntervalEventCheck();
        return false;
    }
    Call(Listener.Get(), EndMethodName);
    return true;
}

void EventNode::IntervalEventCheck()
{
    if (IntervalMethodName.empty() || YxRealTime::NowRealTime() < nextIntervalTick)
        return;
    Call(Listener.Get(), IntervalMethodName);
    // Counted from now, not from the planned time, so a late check delays later calls instead of
    // causing several in a row.
    nextIntervalTick = AddClamped(YxRealTime::NowRealTime(), Interval);
}

void HbEventSchedule::Add(EventNode newEvent, bool overlapCheck)
{
    if (overlapCheck)
        Remove(newEvent.EndMethodName);
    m_ActivatedEvents.push_back(std::make_shared<EventNode>(std::move(newEvent)));
}

void HbEventSchedule::Remove(std::string_view endMethodName)
{
    // "OnChest" also finds "OnChestReady", and an empty text finds the first event.
    const auto found = std::ranges::find_if(
        m_ActivatedEvents, [&](const auto& event)
        { return event->EndMethodName.find(endMethodName) != std::string::npos; });
    if (found != m_ActivatedEvents.end())
        m_ActivatedEvents.erase(found);
}

void HbEventSchedule::Update()
{
    // Iterates over a copy, because a called method may change the list. The shared pointers keep
    // an event alive even if its own call removes it.
    for (const std::shared_ptr<EventNode>& event : std::vector(m_ActivatedEvents))
    {
        // An earlier call in this pass may have removed the event.
        const bool isStillWanted = std::ranges::count(m_ActivatedEvents, event) > 0;
        if (isStillWanted && event->EventCheck())
            std::erase(m_ActivatedEvents, event);
    }
}
}    // namespace game

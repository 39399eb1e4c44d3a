/*
 * Stores timed calls for listeners and checks them from a routine. The Add overloads lead to the
 * last one, which files the event under the listener's instance id. CheckSchedules calls Tick
 * after each wait, which updates the schedules and then drops the empty ones. The map is static,
 * so it belongs to no single scheduler and outlives them.
 */
#include "game/spare/time/HbEventScheduler.h"

#include "engine/base/OrderedMap.h"
#include "game/core/YxRealTime.h"

namespace game
{
DESCRIBE(HbEventScheduler, CheckSchedules)

namespace
{
// The schedules, by the instance id of their listener. Only Tick removes schedules, so that none is
// destroyed during its own update.
engine::OrderedMap<int32_t, HbEventSchedule> s_ActivatedSchedule;

void Tick()
{
    for (auto& [listener, schedule] : s_ActivatedSchedule)
        schedule.Update();

    // The ids are collected first, because removing entries would disturb the loop over the map.
    std::vector<int32_t> idle;
    for (const auto& [listener, schedule] : s_ActivatedSchedule)
        if (schedule.IsEmpty())
            idle.push_back(listener);
    for (const int32_t listener : idle)
        s_ActivatedSchedule.Remove(listener);
}
}    // namespace

void HbEventScheduler::Add(int64_t reservationSecond, std::string endMethodName,
                           engine::Component& listener, bool overlapCheck)
{
    // An empty interval method means that only the end call is made.
    Add(0, {}, reservationSecond, std::move(endMethodName), listener, overlapCheck);
}

void HbEventScheduler::Add(DateTime endDateTime, std::string endMethodName,
                           engine::Component& listener, bool overlapCheck)
{
    Add(0, {}, endDateTime, std::move(endMethodName), listener, overlapCheck);
}

void HbEventScheduler::Add(int64_t intervalSecond, std::string intervalMethodName,
                           int64_t reservationSecond, std::string endMethodName,
                           engine::Component& listener, bool overlapCheck)
{
    // The delay counts from this call, not from the next check.
    const DateTime end =
        AddClamped(YxRealTime::NowRealTime(), TimeSpanFromSeconds(double(reservationSecond)));
    Add(intervalSecond, std::move(intervalMethodName), end, std::move(endMethodName), listener,
        overlapCheck);
}

void HbEventScheduler::Add(int64_t intervalSecond, std::string intervalMethodName,
                           DateTime endDateTime, std::string endMethodName,
                           engine::Component& listener, bool overlapCheck)
{
    // Creates the listener's schedule if it has none. The event's nextIntervalTick keeps its
    // default, the earliest date, so the first interval call is due at the next check.
    s_ActivatedSchedule[listener.InstanceId()].Add({listener, endDateTime, std::move(endMethodName),
                                                    TimeSpanFromSeconds(double(intervalSecond)),
                                                    std::move(intervalMethodName)},
                                                   overlapCheck);
}

void HbEventScheduler::RemoveListener(const engine::Component& listener)
{
    // The emptied schedule stays in the map until Tick removes it, so a method called by an event
    // can use this on its own listener.
    if (HbEventSchedule* const schedule = s_ActivatedSchedule.Find(listener.InstanceId()))
        schedule->Clear();
}

void HbEventScheduler::RemoveAt(const engine::Component& listener, std::string_view endMethodName)
{
    if (HbEventSchedule* const schedule = s_ActivatedSchedule.Find(listener.InstanceId()))
        schedule->Remove(endMethodName);
}

void HbEventScheduler::OnCreate()
{
    Start(&HbEventScheduler::CheckSchedules);
}

engine::Routine HbEventScheduler::CheckSchedules()
{
    while (true)
    {
        co_await engine::Seconds(TIME_UPDATE_INTERVAL);
        Tick();
    }
}
}    // namespace game

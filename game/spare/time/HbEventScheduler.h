// Calls a method of a component at a given YxRealTime. Can also call another method at intervals
// until then, starting immediately:
//
//     HbEventScheduler::Add(1, "ShowTimeLeft", chest.opensAt, "OnChestReady", *this, true);
//
// Events are checked ten times a second, and only while a scheduler exists in a scene. See
// HbEventSchedule.h for the rules.
#pragma once

#include "game/spare/time/HbEventSchedule.h"

namespace game
{
class HbEventScheduler : public engine::Component
{
    COMPONENT(HbEventScheduler, engine::Component)

public:
    static constexpr float TIME_UPDATE_INTERVAL = 0.1f;    // seconds

    // Calls `endMethodName` after `reservationSecond` seconds, or at `endDateTime`.
    static void Add(int64_t reservationSecond, std::string endMethodName,
                    engine::Component& listener, bool overlapCheck);
    static void Add(DateTime endDateTime, std::string endMethodName, engine::Component& listener,
                    bool overlapCheck);
    static void Add(int64_t intervalSecond, std::string intervalMethodName,
                    int64_t reservationSecond, std::string endMethodName,
                    engine::Component& listener, bool overlapCheck);
    static void Add(int64_t intervalSecond, std::string intervalMethodName, DateTime endDateTime,
                    std::string endMethodName, engine::Component& listener, bool overlapCheck);

    static void RemoveListener(const engine::Component& listener);
    static void RemoveAt(const engine::Component& listener, std::string_view endMethodName);

protected:
    void OnCreate() override;

private:
    engine::Routine CheckSchedules();
};
}    // namespace game

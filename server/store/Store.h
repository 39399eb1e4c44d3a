// The server's data: its tables, the players' database, and the clock.
#pragma once

#include "engine/base/System.h"
#include "engine/math/Random.h"
#include "server/store/Database.h"
#include "server/store/Tables.h"

#include <chrono>

namespace server
{
using Time = std::chrono::system_clock::time_point;
using Uuid = int32_t;    // an account's id

class Store
{
public:
    static constexpr char FileName[] = "players.sqlite";

    // Throws, with a message for the log, if the tables or the folder's database are unusable.
    explicit Store(const std::filesystem::path& folder);

    // The current time, in UTC, so that daylight saving time doesn't affect timers. Changing the
    // machine's clock while the server runs has no effect. Clients measure time in the same way.
    Time Now() const { return m_StopwatchZero + engine::TimeIncludingSleep(); }
    int64_t NowInSeconds() const;    // since 1970, as stored in the database
    void Skip(std::chrono::seconds span) { m_StopwatchZero += span; }    // for tests

    bool RollSucceeds(double percent) { return random.Range(0, 9'999) < percent * 100; }
    template <class T> const T& PickRandom(const std::vector<T>& choices)
    {
        return choices.at(size_t(random.Range(0, int32_t(choices.size()) - 1)));
    }

    Tables tables;
    Database database;
    engine::Random random;

private:
    void LimitChestTimers();

    Time m_StopwatchZero = std::chrono::system_clock::now() - engine::TimeIncludingSleep();
};

std::string ToDateText(int64_t seconds);    // "2020-05-04 13:30:00"
}    // namespace server

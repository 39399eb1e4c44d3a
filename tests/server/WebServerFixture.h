// The web server's rules without sockets: tests can advance the clock and change the tables.
#pragma once

#include "engine/base/Log.h"
#include "server/rules/Accounts.h"
#include "server/rules/Garage.h"
#include "server/web/WebServer.h"
#include "tests/server/Guest.h"

#include <gtest/gtest.h>

using namespace server;
using namespace std::chrono_literals;
using engine::Format;
using enum eRESOURCE_INDEX;

// Gives a test its own store in a new folder, a web server on top of it and one guest whose
// requests reach WebServer::Answer as plain function calls. The helpers change the guest's garage
// and races through the rules classes, without a request. The tables are those of the store, so a
// changed table also applies to the server's rules.
class WebServerTest : public testing::Test
{
protected:
    WebServerTest()
    {
        store.database.Run("PRAGMA synchronous = OFF");
        // A fixed seed makes random draws the same in every run.
        store.random.Seed(7);
        tables.chips = {};
        // Makes four chips, with the indexes 101, 102, 201 and 202.
        for (const int socket : {1, 2})
            for (const int grade : {1, 2})
                tables.chips.push_back({.index = 100 * socket + grade,
                                        .is_use = 1,
                                        .grade = grade,
                                        .slot_type = socket});
    }

    Guest NewGuest()
    {
        return {settings, [this](const HttpRequest& request) { return web.Answer(request); }};
    }
    Garage OwnGarage() { return {store, me.uuid}; }
    int64_t NewChip(int32_t dataIndex) { return OwnGarage().Add(CHIP, dataIndex).index; }
    int64_t FirstKartSetIndex() { return me.Column(INVENTORY).front(); }
    // Earns the difference, which is negative if the guest has too much: from 300 to 100 it earns
    // -200.
    void SetGold(int32_t gold) { OwnGarage().Earn(gold - OwnGarage().Balance().gold); }

    uint64_t RaceAlone(League league = League::Speed)
    {
        Leagues(store).RecordRace({++lastRaceNumber, league, {{.uuid = me.uuid}}});
        return lastRaceNumber;
    }

    // Compares all that the guest owns before and after, so a request that is refused but has
    // already changed something fails the test.
    void ExpectRefusal(ERROR_CODE code, const std::function<Answer()>& request, int status = 200)
    {
        const std::string before = me.Everything();
        const Answer answer = request();
        EXPECT_EQ(engine::EnumName(answer.code), engine::EnumName(code)) << answer.text;
        EXPECT_EQ(answer.status, status) << answer.text;
        EXPECT_EQ(answer.data.Write(), R"({"is_success":false})");
        EXPECT_EQ(me.Everything(), before) << answer.text;
    }

    // Members are built in this order: the store needs the folder, the server needs the store and
    // settings, and the guest's requests need the server.
    engine::LogCapture log;
    game::ServerSettings settings = game::ServerSettings::Read().value();
    const std::filesystem::path folder = NewFolder();
    Store store{folder};
    Tables& tables = store.tables;
    WebServer web{store, settings};
    Guest me = NewGuest();
    // The first race gets 2^63 + 1, which is too big for a signed 64-bit integer.
    uint64_t lastRaceNumber = 1ull << 63;
};

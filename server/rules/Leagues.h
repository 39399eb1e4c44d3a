// League races and what follows from them: counts, ratings, rankings, rewards.
#pragma once

#include "game/protocol/web/GarageRecords.h"
#include "server/rules/League.h"
#include "server/store/Store.h"

namespace server
{
// A race as the game server has seen it end.
struct LeagueRace
{
    struct Person
    {
        Uuid uuid = 0;
        int32_t slot = 0;
        int32_t rank = 0;        // among the people; 0 only for a winner
        int32_t teamRank = 0;    // 1 won, 2 lost, 0 without teams
        bool hasRetired = false;
        bool hasLeft = false;    // retired too, and gets no reward
    };

    uint64_t number = 0;    // grows from room to room, also after a restart
    League league = League::Speed;
    std::vector<Person> people;    // computer drivers had the other seats
};

class Leagues
{
public:
    static constexpr int RankingLength = 100;

    explicit Leagues(Store& store) : m_Store(store), m_Database(store.database) {}

    void Enrol(Uuid uuid);
    bool IsOpen(League league) const;

    // Every player of a room asks, and all get the same.
    std::vector<AIPlayerInfo> Bots(int count, uint64_t matchingNumber) const;

    // For the game server; a transaction of its own. A race of six people is rated at once.
    // Computer drivers run on each player's own device, so after a race with one, or with a leaver,
    // each player reports the order that he saw. A leaver reports nothing: he is rated here, as the
    // last. Whoever still owes the report of his race before this one is rated for that without it.
    // The same race a second time changes nothing.
    void RecordRace(const LeagueRace& race, Database::IfLocked ifLocked = Database::IfLocked::Wait);

    // The highest number of a race so far; 0 for none.
    uint64_t LastRace() const;

    // That report: where the computer drivers came home on the caller's device. Only his rating is
    // stored; a repeat gets the first answer.
    Data_BotResultInfo Report(Uuid caller, uint64_t race, std::vector<Result_BotRequestInfo> cars);

    // For his last race, once. It may be asked before the report, so the place doesn't count.
    LeagueModeGameRewardsData PayReward(Uuid uuid);

    // When he signs in: the game may have ended before it could report that race and ask for its
    // reward.
    void CloseLastRace(Uuid uuid);

    int32_t Rating(Uuid uuid, League league) const;
    int32_t ClassOf(int32_t rating) const;    // the lowest, for one below all
    NetMyLeagueInfo Standing(Uuid uuid) const;
    std::vector<NetUserRankingInfo> Ranking(League league) const;
    std::vector<R_PROFILE> Profile(Uuid uuid) const;

private:
    std::vector<Result_BotRequestInfo> PeopleOf(uint64_t race) const;
    // His last race up to that one, unless it is rated.
    void RateWithoutReport(Uuid uuid, uint64_t latest);
    Data_BotResultInfo Rate(Uuid uuid, uint64_t race, League league,
                            const std::vector<Result_BotRequestInfo>& cars);
    int32_t Rank(Uuid uuid, League league) const;    // 0 for one who hasn't raced there
    int32_t DrawChest();

    Store& m_Store;
    Database& m_Database;
};
}    // namespace server

// League races and their consequences: statistics, ratings, rankings and rewards.
#pragma once

#include "game/protocol/web/GarageRecords.h"
#include "server/rules/League.h"
#include "server/store/Store.h"

namespace server
{
// The result of a race, as seen by the game server.
struct LeagueRace
{
    struct Person
    {
        Uuid uuid = 0;
        int32_t slot = 0;
        int32_t rank = 0;        // among human players, from 0; from 1 if none of them won
        int32_t teamRank = 0;    // 1 won, 2 lost, 0 without teams
        bool hasRetired = false;
        bool hasLeft = false;    // counts as retired, and gets no reward
    };

    uint64_t number = 0;    // increases from room to room, even across restarts
    League league = League::Speed;
    std::vector<Person> people;    // without computer drivers
};

class Leagues
{
public:
    static constexpr int RankingLength = 100;

    explicit Leagues(Store& store) : m_Store(store), m_Database(store.database) {}

    void CreateRatings(Uuid uuid);
    bool IsOpen(League league) const;

    // Returns computer drivers. All players in a room request them and get the same ones.
    std::vector<AIPlayerInfo> Bots(int count, uint64_t matchingNumber) const;

    // Stores a race's result, in its own transaction. Recording the same race again changes
    // nothing. Players who haven't reported their previous race are now rated for it without a
    // report.
    //
    // After a race without computer drivers or leavers, everybody is rated immediately. Otherwise,
    // each player reports the order they saw, because each device simulates the computer drivers
    // itself. Leavers report nothing, so they are rated here, as last.
    void RecordRace(const LeagueRace& race, Database::IfLocked ifLocked = Database::IfLocked::Wait);

    // The highest race number so far; 0 if none.
    uint64_t LastRace() const;

    // Handles a player's report: how the computer drivers finished on the caller's device. Only the
    // caller's rating is stored. Repeated reports get the first answer.
    Data_BotResultInfo Report(Uuid caller, uint64_t race, std::vector<Result_BotRequestInfo> cars);

    // Pays the reward for the player's last race, once. The request may arrive before the report,
    // so the reward doesn't depend on the rank.
    LeagueModeGameRewardsData PayReward(Uuid uuid);

    // Called at sign-in, because the client may have exited before it could report its last race
    // and request the reward.
    void CloseLastRace(Uuid uuid);

    int32_t Rating(Uuid uuid, League league) const;
    int32_t ClassOf(int32_t rating) const;    // the lowest class if the rating is below all classes
    NetMyLeagueInfo Standing(Uuid uuid) const;
    std::vector<NetUserRankingInfo> Ranking(League league) const;
    std::vector<R_PROFILE> Profile(Uuid uuid) const;

private:
    std::vector<Result_BotRequestInfo> PeopleOf(uint64_t race) const;
    // Rates the player's last race whose number is at most `latest`, unless it has been rated.
    void RateWithoutReport(Uuid uuid, uint64_t latest);
    Data_BotResultInfo Rate(Uuid uuid, uint64_t race, League league,
                            const std::vector<Result_BotRequestInfo>& cars);
    int32_t Rank(Uuid uuid, League league) const;    // 0 if the player hasn't raced in this league
    int32_t PickRandomChest();

    Store& m_Store;
    Database& m_Database;
};
}    // namespace server

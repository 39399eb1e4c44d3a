/*
 * Reports the local result to the server and applies the server's answers to the cars, the ranking
 * and the room. A first finisher starts the retire countdown, the result notice then sets final
 * times, ranks and the winning team, and the last notice ends the race if necessary and leaves the
 * room. The path depends on computer drivers: without them the server's ranks are used, with them
 * the ranks come from the times on this device.
 */
#include "game/race/online/OnlineResult.h"

#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/race/YxGameMaster.h"
#include "game/race/online/Notice.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/wire/schema/Race.h"

namespace Result = TRVNetwork::Room::Result;

namespace game
{
DESCRIBE(OnlineResult)

// Computer drivers race differently on each device, so the server knows the complete finishing
// order only in rooms without computer drivers.
static bool HasNoBots()
{
    // Also false without an active room, which OnShowLeagueResultUINT relies on.
    return YxPlayerManager::ActiveRoom() && YxPlayerManager::ActiveRoom()->BotPlayerCount() == 0;
}

void OnlineResult::SendGameResult(uint32_t milliseconds, bool isBot) const
{
    YxLog::Nor("[SendResult] CurrentLapTime:", milliseconds);
    // The distance is that of the local car, even if the result is a computer driver's. Without a
    // local car it is 0.
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    YxGameGlobals::Network().SendPacket_ReqGameResult(
        {.milliseconds = milliseconds,
         .isBot = isBot,
         .slot = isBot ? 0 : OnlineRace::LocalSlot(),
         .metres = local ? local->m_Progress->m_CurrentDistance : 0});
}

void OnlineResult::OnGoalInNT(const Bytes& body)
{
    const auto goal = ReadNotice<Result::Client::Response>(body, "OnGoalInNT");
    if (!goal)
        return;
    YxLog::Nor("Myslot : ", OnlineRace::LocalSlot());
    YxLog::Nor("golnin index:", int(goal->IndexAtRoom()), " LapTime:", goal->LapTime(),
               " IsFirstUser:", goal->IsFirstUser());
    // IndexAtRoom counts from one here, so local slot 2 matches index 3. Retired is a marker and
    // not a time, so it must not reach the display. A time of 83456 is shown as 83.456 seconds.
    if (goal->IndexAtRoom() == OnlineRace::LocalSlot() + 1 &&
        goal->LapTime() != GameResult::Retired)
    {
        YxLog::Nor("fix UI laptime : ", goal->LapTime());
        YxGameGlobals::Hud().BestTime(ToSeconds(goal->LapTime()));
    }
    // Applies to whichever player finished first, including the local one.
    if (goal->IsFirstUser())
        m_Master.m_Goal.StartRetireCount();
}

void OnlineResult::OnShowingResultNT(const Bytes& body)
{
    const YxNetwork::VerifiedTable<Result::Server::Response> results(body);
    if (!results)
        return LogDroppedNotice("OnShowingResultNT");
    LogManager::Get().SendLog(eLogIndex::GAME_END);
    // Read once, so that all cars and the ranking after the loop follow the same rule.
    const bool hasNoBots = HasNoBots();
    DqTeamColor winners = DqTeamColor::NONE;
    if (results->Arguments())
        for (const Result::Server::Arguments* result : *results->Arguments())
        {
            // Counts from one in the notice, from zero in the game.
            const int slot = result->IndexAtRoom() - 1;
            if (slot == OnlineRace::LocalSlot() && result->IsWinner())
                LogWin();
            YxVehicleBase* const car = m_Master.GetVehicleFromPlayerSlotID(slot);
            if (car && result->IsWinner())
                winners = car->m_Team;
            // In rooms with computer drivers, a computer driver that replaced a leaver keeps the
            // time recorded on this device.
            if (!car || (!hasNoBots && IsBot(*car) && !result->FinishTheCourse()))
                continue;
            // Infinity is greater than any real time, so a car that didn't finish compares as
            // slower than those that did.
            car->m_Progress.SetFinalRecord(result->FinishTheCourse() ? ToSeconds(result->LapTime())
                                                                     : engine::Infinity);
            // The server's ranking counts from zero, so 0 becomes final rank 1. With computer
            // drivers, the server's number is used only to retire cars that didn't finish, and
            // RankByTime orders the field afterwards.
            if (hasNoBots)
                car->m_Progress.SetFinalRank(result->Ranking() + 1);
            else if (!result->FinishTheCourse())
                m_Master.m_Ranking.Retire(*car, result->Ranking());
        }
    // If all rivals are computer drivers and the server names no winner, the winning team
    // determined on this device stands.
    if (winners != DqTeamColor::NONE || m_Master.HasHumanRivals())
        m_Master.m_TeamWin = winners;
    // Has to follow the loop, which stores the times that are compared here.
    if (!hasNoBots)
        m_Master.m_Goal.RankByTime();
    for (const engine::Handle<YxVehicleBase>& car : m_Master.m_Ranking.TakeCurrentRankList())
        YxLog::Nor("slot:", car->m_PlayerSlot, " FinalRank", car->m_Progress->m_FinalRank,
                   " FinalRecord:", car->m_Progress->m_FinalRecord);
    // From here on, OnlineRace stops synchronizing cars and ignores item and skill notices.
    m_Master.m_IsGameFinish = true;
}

void OnlineResult::LogWin() const
{
    // Modes other than these two send no win entry.
    if (m_Master.IsGameMode(eGameMode::ITEMTEAM))
    {
        YxLog::Nor("local win item");
        LogManager::Get().SendLog(eLogIndex::LEAGUE_ITEM_WIN);
    }
    else if (m_Master.IsGameMode(eGameMode::SPEED))
    {
        YxLog::Nor("local win speed");
        LogManager::Get().SendLog(eLogIndex::LEAGUE_SPEED_WIN);
    }
}

void OnlineResult::OnShowLeagueResultUINT(const Bytes& body)
{
    if (!HasNoBots())
        return;
    const auto ratings = ReadNotice<Result::League::Response>(body, "OnShowLeagueResultUINT");
    if (!ratings || !ratings->Arguments())
        return;
    // Can't be null, because HasNoBots has already found an active room.
    YxRoomData& room = *YxPlayerManager::ActiveRoom();
    for (const Result::League::Arguments* playerRating : *ratings->Arguments())
    {
        // Null if the player has no rating for this kind of race; the loop below then changes
        // nothing.
        const auto* const league =
            m_Master.IsTeamMode() ? playerRating->LeagueItem() : playerRating->LeagueSpeed();
        // Players are matched by Uuid, because a rating doesn't rely on a slot here. A rating for
        // someone who isn't in the room is ignored.
        for (const std::optional<YxRoomPlayer>& player : room)
            if (league && player && player->Uuid() == playerRating->Uuid())
                room.SetRatingInfo(player->m_Slot, league->Rating());
    }
}

// Asks to leave the room, because the server's reply opens the result screen. After a lost
// connection, the retire countdown may still be running, so the race must end first.
void OnlineResult::OnGameFinishNT()
{
    if (m_Master.IsOnGame())
        m_Master.m_Goal.EndRace();
    YxGameGlobals::Network().SendPacket_ReqLeaveRoom();
}

void OnlineResult::GoalFromServer(int slot)
{
    YxVehicleBase* const car = m_Master.GetVehicleFromPlayerSlotID(slot);
    if (!car)
        return;
    car->m_Progress.SetRankOnRace(std::numeric_limits<int>::max());
    // The time is this device's current race time, since the function receives only a slot.
    m_Master.m_Goal.RecordFinish(*car, m_Master.GetRaceTime());
    // In team mode the ceremony always takes place, otherwise only if GetRetired is false.
    if (m_Master.IsTeamMode() || !m_Master.m_Goal.GetRetired())
        m_Master.GoalCeremony(*car);
}
}    // namespace game

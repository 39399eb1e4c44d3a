/*
 * Leads from the end of a race to its result popups. ShowResult chooses between three paths: a
 * local race goes straight to ShowResult2, a player who left an online race gets only the penalty
 * popup, and other online races first request the rating and the rewards. The reply handlers store
 * what arrived and count it, and the last reply calls ShowResult2. m_RewardPopupInfo links these
 * steps: RequestRatingAndRewards creates it, the replies and CompleteRewardPopupInfo fill it, and
 * its presence decides whether a reward popup follows the result.
 */
#include "game/hud/result/ResultRoad.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/hud/result/YxIngameUIResult.h"
#include "game/hud/result/YxIngameUIReward.h"
#include "game/net/login/YxLogin.h"
#include "game/player/YxUserInfo.h"
#include "game/presentation/camera/CameraEvents.h"
#include "game/race/RaceEvents.h"
#include "game/race/online/OnlineRace.h"
#include "game/results/LeaveRace.h"
#include "game/results/places/GameResultPopupUI.h"
#include "game/results/times/GameResultPopupUI_TimeAttack.h"
#include "game/screens/ServerWait.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
// OnStart uses both panels without a null check, so they must be set. The screen position has a
// default and may be left out.
DESCRIBE(ResultRoad, m_UIResult, m_UIReward, m_CarScreenPosition)
REQUIRED(ResultRoad, m_UIResult, m_UIReward)

namespace
{
const YxGM::CarList& FinalOrder()
{
    return YxGameGlobals::m_ScriptGM->GetCurrentRankList();
}

eGameMode ModeOfResult()
{
    // The room's mode takes precedence. Without an active room, the race master's mode is used.
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    return room ? room->CurrentGameMode() : YxGameGlobals::m_ScriptGM->GetGameMode();
}

bool HasComputerDrivers()
{
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    return room && room->BotPlayerCount() > 0;
}

bool HasPlayerWon()
{
    // A player without a car counts as not having won.
    const YxVehicleBase* const own = YxGameGlobals::GetVehicleLOCAL();
    return own && YxGameGlobals::m_ScriptGM->HasWon(*own);
}
}    // namespace

void ResultRoad::OnStart()
{
    m_UIResult->Object().SetActive(false);
    m_UIReward->Object().SetActive(false);
    RetireCount.Subscribe(*this, &ResultRoad::OnRetireCount);
}

void ResultRoad::OnDestroy()
{
    RetireCount.Unsubscribe(*this);
}

// Updates the player's rating before this race changes it, because the reward popup shows the old
// and the new one. The stored rating may be out of date, for example if the player has abandoned
// another race.
void ResultRoad::OnRetireCount(int32_t)
{
    RetireCount.Unsubscribe(*this);    // the event repeats every second
    Web* const web = ServerWait::WebClient();
    // Nothing here waits for the reply. A race with computer drivers is left out because its
    // rating comes through RequestBotRatingInfo instead.
    if (web && YxGameGlobals::OnMultiPlay() && !HasComputerDrivers())
        web->RequestLeagueRankingList();
}

void ResultRoad::ShowResult()
{
    // ShowTimeAttackResult uses the same flag, so whichever of the two is called first decides the
    // result, and later calls to either do nothing.
    if (std::exchange(m_HasBegun, true))
        return;
    if (!YxGameGlobals::OnMultiPlay())
        ShowResult2();
    else if (OnlineRace::IsLeaver())
        ShowLeaverPenalty();
    else
        RequestRatingAndRewards();
}

// The back key also leads to the lobby, as there is nothing else to do here.
void ResultRoad::ShowLeaverPenalty()
{
    BasicPopupUI::PopupInfo penalty;
    penalty.mainText = "Msg_LeaveGameRoomPenalty";
    // The button is ignored, since each response has the same effect.
    penalty.buttonResponseCallback = [](PopupUI::ButtonReponse) { LeaveRaceForLobby(); };
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(penalty));
}

// --- the two requests, whose replies come in either order ---

void ResultRoad::RequestRatingAndRewards()
{
    // Created before the check for a web client, so that the reward popup still appears without
    // one. It then shows an unchanged rating.
    m_RewardPopupInfo.emplace();
    Web* const web = ServerWait::WebClient();
    if (!web)
        return ShowResult2();
    // Set before anything is sent, because CountReply compares the two counters. With both
    // requests already expected, a very early first reply can't show the result on its own. For
    // the same reason, the listeners below are added before their requests.
    m_GameEndRequestCount = 2;
    m_GameEndResponseCount = 0;

    // The game server rates a race without computer drivers. For any other race, this device
    // reports the order to the web server.
    if (HasComputerDrivers())
    {
        web->OnCompleteReceiveBotRating.Add({this, &ResultRoad::OnReceiveBotRatingInfo});
        web->RequestBotRatingInfo();
    }
    else
    {
        web->OnResponseLeagueRankingListListeners.Add({this, &ResultRoad::OnReceiveMyLeagueInfo});
        web->RequestLeagueRankingList();
    }
    web->OnCompleteReceiveLeagueModeGameRewards.Add(
        {this, &ResultRoad::OnReceiveLeagueModeGameRewards});
    web->RequestLeagueModeGameRewards();
}

void ResultRoad::OnReceiveMyLeagueInfo(bool hasArrived)
{
    // Without this, a later ranking list would be counted too. Two lists would make the count 2
    // and show the result before the rewards had arrived.
    YxGlobals::login->m_LoadData->OnResponseLeagueRankingListListeners.Remove(
        {this, &ResultRoad::OnReceiveMyLeagueInfo});
    // A failed request still counts as a reply. It only leaves the flag false, so the popups
    // aren't held up.
    m_HasNewRating = hasArrived;
    CountReply();
}

void ResultRoad::OnReceiveBotRatingInfo(bool hasArrived)
{
    YxGlobals::login->m_LoadData->OnCompleteReceiveBotRating.Remove(
        {this, &ResultRoad::OnReceiveBotRatingInfo});
    m_HasNewRating = hasArrived;
    CountReply();
}

void ResultRoad::OnReceiveLeagueModeGameRewards(int32_t gold, int32_t chestSlot)
{
    YxGlobals::login->m_LoadData->OnCompleteReceiveLeagueModeGameRewards.Remove(
        {this, &ResultRoad::OnReceiveLeagueModeGameRewards});
    // Relies on RequestRatingAndRewards having created the popup data before it added this
    // listener.
    m_RewardPopupInfo->gold = gold;
    m_RewardPopupInfo->rewardChestSlot = chestSlot;
    CountReply();
}

void ResultRoad::CountReply()
{
    // The order of the replies doesn't matter: the first makes the count 1, and the second makes
    // it 2 and shows the result.
    if (++m_GameEndResponseCount == m_GameEndRequestCount)
        ShowResult2();
}

// --- the popups ---

// Clears the race screen and moves the player's car into view beside the results, which are on the
// right.
void ResultRoad::PrepareScreenForResult()
{
    ClearRaceScreen();
    CarPositionRequested.Send(m_CarScreenPosition);
}

void ResultRoad::ShowResult2()
{
    constexpr bool Queued = true;
    PrepareScreenForResult();
    GameResultPopupUI::PopupInfo result;
    result.rankedList = FinalOrder();
    result.isWinner = HasPlayerWon();
    result.teamOnTop = YxGameGlobals::m_ScriptGM->GetTeamOnTop();
    result.hasWinningTeam = YxGameGlobals::m_ScriptGM->m_TeamWin != DqTeamColor::NONE;
    result.resultType = ModeOfResult();
    // The same condition as the early return below, so the result popup announces a reward popup
    // exactly when one is queued behind it.
    result.showRewardPopupAfter = m_RewardPopupInfo.has_value();
    YxUIMgr::Get()->ShowPopup<GameResultPopupUI>(std::move(result), Queued);
    if (!m_RewardPopupInfo)
        return;
    // Must come before the popup is requested, as the replies filled in only the gold and the
    // chest slot.
    CompleteRewardPopupInfo();
    YxUIMgr::Get()->ShowPopup<GameResultRewardPopupUI>(*m_RewardPopupInfo, Queued);
}

void ResultRoad::CompleteRewardPopupInfo()
{
    GameResultRewardPopupUI::PopupInfo& reward = *m_RewardPopupInfo;
    reward.gameMode = ModeOfResult();
    // If the new rating hasn't arrived, prevRating is still from an earlier race.
    const LeagueInfo& league = YxUserInfo::Get().League().GetUserLeagueInfo(reward.gameMode);
    // If the stored ratings are 1200 before and 1225 now, a new rating shows 1200 to 1225. If none
    // arrived, both values are 1225 and the popup shows no change.
    reward.currentRating = m_HasNewRating ? league.prevRating : league.rating;
    reward.newRating = league.rating;

    const YxVehicleBase* const own = YxGameGlobals::GetVehicleLOCAL();
    // Without a car, the rank, character and win keep their defaults, but the ratings above are
    // already set and the popup still appears.
    if (!own)
        return;
    const int finalRank = own->m_Progress->m_FinalRank;
    reward.characterIndex = own->m_AvatarTopID;
    // The largest int means that the car has no final rank. The position in the current order is
    // used then, which may be -1.
    reward.ranking = finalRank != std::numeric_limits<int>::max() ? finalRank : GetPlayerRank();
    reward.isWinner = HasPlayerWon();
}

int ResultRoad::GetPlayerRank()
{
    const YxGM::CarList& cars = FinalOrder();
    const auto own =
        std::ranges::find_if(cars, [](const auto& car) { return car && car->IsVehicleLocal(); });
    // The list starts at index 0 and ranks at 1, so a car at index 2 is third.
    return own == cars.end() ? -1 : int(own - cars.begin()) + 1;
}

void ResultRoad::ShowTimeAttackResult(const std::vector<float>& laps, float seconds)
{
    if (std::exchange(m_HasBegun, true))
        return;
    // This path sends no requests and has no reward popup, so its single popup isn't queued.
    PrepareScreenForResult();
    GameResultPopupUI_TimeAttack::PopupInfo result;
    result.laptimeList = laps;
    result.resultType = ModeOfResult();
    result.resultLapTime = seconds;
    YxUIMgr::Get()->ShowPopup<GameResultPopupUI_TimeAttack>(std::move(result));
}
}    // namespace game

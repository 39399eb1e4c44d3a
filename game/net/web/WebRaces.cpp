// Requests before and after races: opening times, computer drivers, ratings, rankings and tutorial
// progress.
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/web/WebPaths.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game::YxNetwork
{
namespace
{
// Upper limit for one nickname request. RequesAllUserInfo splits longer rankings: 23 entries give
// three requests with 10, 10 and 3 ids.
constexpr size_t MaxNamesPerRequest = 10;

// Lists the cars by rank, and marks cars without a final time as retired. If such a car has no
// final rank either, the lower-ranked cars of its team are also marked as retired. In races without
// teams, this affects all lower-ranked cars.
std::vector<Result_BotRequestInfo> FinishingOrder(const YxGM& master, const YxRoomData& room)
{
    // The server gets this list in the order of the current rank list. Building it can also change
    // the cars, since SetFinalRecord below writes to the cars themselves although master is const.
    std::vector<Result_BotRequestInfo> order;
    std::optional<DqTeamColor> retiredTeam;
    for (const engine::Handle<YxVehicleBase>& car : master.GetCurrentRankList())
    {
        // An empty handle is skipped without leaving a gap, because ranks are counted from the
        // entries added so far.
        if (!car)
            continue;
        // 0 means that there is no team result. In an item team race, cars of the winning team get
        // 1 and the others 2, whatever their own rank.
        const int32_t teamRank = room.CurrentGameMode() != eGameMode::ITEMTEAM ? 0
                                 : car->m_Team == master.m_TeamWin             ? 1
                                                                               : 2;
        // An empty optional equals no team, so nothing is marked until a car without a final rank
        // has been found. This must come before hasRetired is read, so that a car marked here is
        // also reported as retired.
        if (retiredTeam == car->m_Team)
            car->m_Progress.SetFinalRecord(engine::Infinity);
        const bool hasRetired = std::isinf(car->m_Progress->m_FinalRecord);
        // The largest int stands for a missing final rank. A car with an infinite record that does
        // have a rank is reported as retired, but doesn't affect the cars behind it.
        if (hasRetired && car->m_Progress->m_FinalRank == std::numeric_limits<int>::max())
            retiredTeam = car->m_Team;
        const YxRoomPlayer* const player = room.GetRoomPlayerBySlot(car->m_PlayerSlot);
        // The rank starts at 0, because the size is taken before the entry is added: the third car
        // listed gets rank 2. A car whose slot has no room player is sent with uuid 0 and rating
        // 0.
        order.push_back({.index = car->m_PlayerSlot,
                         .is_retire = hasRetired,
                         .rank = int32_t(order.size()),
                         .team_rank = teamRank,
                         .uuid = player ? player->Uuid() : 0,
                         .rating = player ? player->m_Rating : 0});
    }
    return order;
}
}    // namespace

// --- is the league open? ---

void YxNetworkLoadData::GetLeagueOpen(bool isSpeedMode)
{
    // Kept in a member because SendLeagueOpen is called again for repeats, which pass on nothing
    // but the number of timeouts.
    m_isLeagueOpenSpeed = isSpeedMode;
    SendLeagueOpen(0);
}

// The number of timeouts so far travels with the request and comes back to OnJSonGetLeagueOpen, so
// no member has to be reset between two calls.
void YxNetworkLoadData::SendLeagueOpen(int timeoutCount)
{
    YxLog::Nor("GetLeagueOpen");
    Post(WebPaths::LeagueOpen, Body().Add("is_speed", m_isLeagueOpenSpeed).Text(),
         Then(&YxNetworkLoadData::OnJSonGetLeagueOpen, timeoutCount), {.isEncrypted = false});
}

// Listeners get true or false when the server has answered, and nullopt when the state of the
// league is unknown.
void YxNetworkLoadData::OnJSonGetLeagueOpen(Response response, int timeoutCount)
{
    using enum YxNetResponse::Outcome;
    // A timeout is first repeated without asking the player. The count goes up before the
    // comparison, so if MaxTimeouts were 3, the third timeout in a row would end the silent
    // repeats.
    if (response.Is(TimedOut) && ++timeoutCount < MaxTimeouts)
        return SendLeagueOpen(timeoutCount);
    // A retry chosen by the player starts again at 0, with the full number of silent repeats. If
    // the player declines, the listeners still get an answer and don't wait forever.
    if (response.Is(TimedOut) || response.Is(ErrorStatus))
        return ReqAgain([this] { SendLeagueOpen(0); },
                        [this] { OnResponseGetLeagueOpenListeners(std::nullopt); });

    const auto root = response.Response<RootObjectLeagueIsOpen>();
    if (!root)
    {
        ShowFailure(response);
        return OnResponseGetLeagueOpenListeners(std::nullopt);
    }
    YxLog::Nor("----- DeserializeGetLeagueOpen ----", response.Text());
    // A readable reply without data counts as closed, not as unknown, so the listeners get false
    // here rather than nullopt.
    const bool isOpen = root->data && root->data->is_success;
    OnResponseGetLeagueOpenListeners(isOpen);
    YxLog::Nor("isOpen ", isOpen);
}

// --- computer drivers ---

void YxNetworkLoadData::RequestAIPlayerList(eGameMode gameMode, int32_t botCount,
                                            int32_t matchNumber)
{
    YxLog::Nor("RequestBotInfo");
    // The server is sent this one value as both is_item and is_team, so a mode other than ITEMTEAM
    // sends 0 for both.
    const int32_t isItemTeam = gameMode == eGameMode::ITEMTEAM;
    const auto roomNumber = []
    {
        const YxRoomData* const room = YxPlayerManager::ActiveRoom();
        return room ? room->ServerRoomNumber() : 0;
    };
    // The room number is read once now and once more when the reply arrives. It is 0 without a
    // room, which needs no special case in the comparison.
    const auto handle = [this, roomNumber, roomAtRequest = roomNumber()](Response response)
    {
        // A reply for another room is dropped without calling the listeners. If there was no room
        // either time, both numbers are 0 and the handler runs, which copes with a missing room
        // itself.
        if (roomNumber() == roomAtRequest)    // otherwise the player has left that room
            OnResponseAIPlayerList(response);
    };
    Post(WebPaths::AIPlayerList,
         Body()
             .Add("is_item", isItemTeam)
             .Add("is_team", isItemTeam)
             .Add("bot_count", botCount)
             .Add("matching_number", matchNumber)
             .Text(),
         handle);
}

void YxNetworkLoadData::OnResponseAIPlayerList(Response response)
{
    YxLog::Nor("OnResponseAIPlayerList Start");
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    // Checked before the reply is read, so a failed request does no harm once the room is full: no
    // computer drivers are needed and the listeners get true.
    if (room && room->PlayerCount() == YxRoomData::s_MaxPlayerCount)
        // Players have filled the room since the request.
        return OnResponseAIPlayerListListeners(true);

    const auto bots = response.Data<RootObject_AIPlayerList>();
    if (!bots || !bots->is_success)
    {
        ShowFailure(response);
        return OnResponseAIPlayerListListeners(false);
    }

    const int count = int(bots->list.size());
    // The number of drivers received must equal the number the room expects. Otherwise no driver
    // is added, and the game closes after the player confirms the message.
    if (!room || room->BotPlayerCount() != count)
    {
        YxLog::War("룸데이타 없음 혹은 봇카운트가 맞지 않음");
        if (room)
            YxLog::War("BotCount: ", room->BotPlayerCount(), " Received Count: ", count);
        m_Callbacks->ShowMessage("Msg_CommonError_ExitGame",
                                 SkipIfOutdated([this] { m_Callbacks->ExitAfterWait(); }));
        // The listeners are told at once, without waiting for the player to close the message.
        return OnResponseAIPlayerListListeners(false);
    }
    // More players may have joined since the request, so there may be more bots than empty slots.
    auto bot = bots->list.begin();
    // Drivers go into the empty slots from the lowest up, and the iterator moves on only when a
    // slot is filled. With slots 0 and 2 taken, three drivers get slots 1, 3 and 4. The loop ends
    // when either slots or drivers run out, and drivers left over are dropped.
    for (int slot = 0; slot < YxRoomData::s_MaxPlayerCount && bot != bots->list.end(); ++slot)
        if (!room->GetRoomPlayerBySlot(slot))
            room->AddRoomPlayer(
                YxRoomPlayer::CreateAIPlayerFromServer(*bot++, room->CurrentGameMode(), slot));
    OnResponseAIPlayerListListeners(true);
}

void YxNetworkLoadData::RequestBotRatingInfo()
{
    YxLog::Nor("RequestBotRatingInfo");
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Without a room, a game master or ranked cars there is nothing to rate. The listeners get
    // false straight away and no request is sent.
    if (!room || !master || master->GetCurrentRankList().empty())
        return OnCompleteReceiveBotRating(false);

    const eGameMode mode = room->CurrentGameMode();
    // True when computer drivers fill every slot but one. An item team race is then sent with
    // is_team_play false, although the entries from FinishingOrder keep their team ranks of 1 or
    // 2.
    const bool isAlone = room->BotPlayerCount() == YxRoomData::s_MaxPlayerCount - 1;
    Post(WebPaths::BotRatingInfo,
         Body()
             .Add("identifying_number", room->ServerRoomNumber())
             .Add("is_team_play", mode == eGameMode::ITEMTEAM && !isAlone)
             .Add("is_use_item", mode != eGameMode::SPEED)
             .Add("rating_result", FinishingOrder(*master, *room))
             .Text(),
         Then(&YxNetworkLoadData::OnReponseBotRatingInfo));
}

void YxNetworkLoadData::OnReponseBotRatingInfo(Response response)
{
    const auto root = response.Response<RootObject_BotResultInfo>();
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    // The room is checked too, because the player may have left it while the request was under
    // way, and the ratings are stored in it.
    if (!root || !root->data || !root->data->elo_results || !room)
    {
        if (root)
            YxLog::Nor("*** OnReponseBotRatingInfo :", response.Text());
        ShowFailureOrDisconnectPopup(response);
        return OnCompleteReceiveBotRating(false);
    }
    YxUserInfo& user = YxUserInfo::Get();
    for (const Result_BotResultInfo& result : *root->data->elo_results)
    {
        if (result.uuid == user.Account().AccountUID())
        {
            // Store the rating from before the race first, so that it becomes the previous rating.
            // The rating stored so far may be out of date, for example if the player has abandoned
            // another race.
            user.League().UpdateUserLeagueInfo(room->CurrentGameMode(), result.before_rating);
            user.League().UpdateUserLeagueInfo(room->CurrentGameMode(), result.after_rating);
        }
        // The request sent the car's slot as index, and the reply's index leads back to that place
        // in the room. This is done for the player's own result as well as for the others.
        room->SetRatingInfo(result.index, result.after_rating);
    }
    // Called after the loop, so that listeners find the new ratings already stored.
    OnCompleteReceiveBotRating(true);
}

// --- where the player stands in the leagues ---

void YxNetworkLoadData::RequestLeagueRankingList()
{
    YxLog::Nor("RequestLeagueRankingList");
    Post(WebPaths::LeagueRanking, "{}", Then(&YxNetworkLoadData::OnReponseLeagueRankingList));
}

void YxNetworkLoadData::OnReponseLeagueRankingList(Response response)
{
    const auto ranking =
        ReadResource<RootObject_LeagueRankingList>(response, "RootObject_LeagueRankingList");
    if (ranking)
    {
        // The player's own rank may be missing from a good reply. The stored league info then
        // stays as it is, and the two top lists are still replaced.
        if (ranking->my_rank)
            YxUserInfo::Get().League().UpdatUserLeagueInfo(*ranking->my_rank);
        YxDataManager::Get().SetLeagueRankingData(eGameMode::SPEED, ranking->top_ranker_speed);
        YxDataManager::Get().SetLeagueRankingData(eGameMode::ITEMTEAM, ranking->top_ranker_item);
    }
    else if (!OnResponseLeagueRankingListListeners.IsEmpty() ||
             !OnResponseLeagueInfoListeners.IsEmpty())
        // Without listeners, the failure isn't shown, so that no popup interrupts a race.
        ShowFailure(response);
    // Both groups are told, since this reply carries the top lists as well as the player's own
    // standing. The second group is also served by the profile and league info requests below.
    OnResponseLeagueRankingListListeners(ranking.has_value());
    OnResponseLeagueInfoListeners(ranking.has_value());
}

void YxNetworkLoadData::RequestMyProfileInfo()
{
    // The profile is fetched as a resource table, chosen by its index, rather than through a path
    // of its own.
    Post(WebPaths::ResourceData, Body().Encrypted("key", int64_t(eRESOURCE_INDEX::PROFILE)).Text(),
         Then(&YxNetworkLoadData::OnResponsedMyProfileInfo));
}

void YxNetworkLoadData::OnResponsedMyProfileInfo(Response response)
{
    // Each row updates one game mode: room_attribute 1 stands for ITEMTEAM, and other values are
    // taken as SPEED. An empty table changes nothing but still counts as success.
    const auto rows = ReadResource<RootObjectR_PROFILE>(response, "RootObjectR_PROFILE");
    if (rows)
        for (const R_PROFILE& row : *rows)
            YxUserInfo::Get().League().UpdateUserLeagueInfo(
                row.room_attribute == 1 ? eGameMode::ITEMTEAM : eGameMode::SPEED, row);
    else
        ShowFailureOrDisconnectPopup(response);
    OnResponseLeagueInfoListeners(rows.has_value());
}

void YxNetworkLoadData::RequestMyLeagueInfo()
{
    YxLog::Nor("RequestMyLeagueInfo");
    Post(WebPaths::MyLeagueInfo, "{}", Then(&YxNetworkLoadData::OnReponseMyLeagueInfo));
}

void YxNetworkLoadData::OnReponseMyLeagueInfo(Response response)
{
    const auto data = response.Data<RootObject_MyLeagueInfo>();
    // A reply that can be read but has no rating counts as a failure, so the listeners get false
    // and a popup is shown.
    const bool hasArrived = data && data->rating;
    if (hasArrived)
        YxUserInfo::Get().League().UpdatUserLeagueInfo(*data->rating);
    else
        ShowFailureOrDisconnectPopup(response);
    OnResponseLeagueInfoListeners(hasArrived);
}

// --- time attack ---

void YxNetworkLoadData::RequestTimeAttackRankingList(int32_t iCurrentTrackIndex)
{
    YxLog::Nor("3.request user info");
    YxLog::Nor("GetTimeAttackRankingUserList track id : ", iCurrentTrackIndex);
    // Numbers the rankings requested. The nickname requests carry this number, so that late names
    // for an earlier ranking can be told apart.
    ++m_RankingRequestCount;
    Post(WebPaths::TimeAttackRanking, Body().Add("map_index", iCurrentTrackIndex).Text(),
         Then(&YxNetworkLoadData::OnGetTimeAttackRankingList));
}

void YxNetworkLoadData::OnGetTimeAttackRankingList(Response response)
{
    YxDataManager& cache = YxDataManager::Get();
    const auto data = response.Data<RootObjectTIME_ATTACK_RANKING>();
    if (data && data->is_success && data->track_one_times)
    {
        // The track index is taken from the reply. If a later request fails, this value is
        // unchanged and is what the menu is given.
        m_iSelectedMapIndex = data->track_one_times->map_index;
        cache.SetTimeAttackRankData(m_iSelectedMapIndex, data->rank_list);
        cache.SetTimeAttackTopRankData(*data->track_one_times);
        YxLog::Nor("4.request user info");
        // Returns without telling the menu, which hears of the ranking when the nicknames arrive.
        return RequesAllUserInfo(data->rank_list);
    }

    // Clear the record, so that no run is compared with another track's record.
    cache.SetTimeAttackTopRankData({});
    // This case shows no popup and doesn't call OnTimeAttackRankingFailed. A successful reply
    // without track_one_times goes to the other branch and is treated as a failure.
    if (data && !data->is_success)    // no records on this track yet
        YxLog::War("data NULL...NEED destroy rank scroll view  ");
    else
    {
        ShowFailure(response);
        OnTimeAttackRankingFailed();
    }
    OnUTimeAttackRankingInit(m_iSelectedMapIndex);
}

// Sends one request even for an empty ranking, since the menu waits for the answer.
void YxNetworkLoadData::RequesAllUserInfo(const std::vector<RankList>& ranking)
{
    // Cleared once before the first request, not in the reply handler, where a later batch would
    // wipe out the names of an earlier one.
    YxDataManager::Get().ClearAllUserInfoData();
    size_t next = 0;
    do
    {
        std::vector<int32_t> uuids;
        while (next < ranking.size() && uuids.size() < MaxNamesPerRequest)
            uuids.push_back(ranking[next++].uuid);
        YxLog::Nor("RequestTimeAttackRankerNickName");
        // The requests are posted one after another without waiting for answers, so their replies
        // have to be handled independently of each other.
        Post(WebPaths::TimeAttackRankerNickName, Body().Add("uuid_array", uuids).Text(),
             Then(&YxNetworkLoadData::OnGetTimeAttackRankerNickName, m_RankingRequestCount));
    } while (next < ranking.size());
}

void YxNetworkLoadData::OnGetTimeAttackRankerNickName(Response response, int ranking)
{
    // For example, names requested for ranking 5 are ignored once ranking 6 has been requested.
    if (ranking != m_RankingRequestCount)
        return;    // a newer ranking has been requested
    if (const auto names = response.Data<RootObjectUserSimpleInfo>())
        YxDataManager::Get().SetAllUserInfoData(names->user_simple_info);
    else
        ShowFailure(response);
    // Runs for each batch, even a failed one: the ranking itself is already stored, and the menu
    // can show it without those names. Three batches refresh the menu three times.
    OnUTimeAttackRankingInit(m_iSelectedMapIndex);
}

// --- tutorial ---

void YxNetworkLoadData::SetTutorialState(int32_t tutorialTID)
{
    YxLog::Nor("SetTutorialState");
    // Stored before sending, so that a retry can send the same value again.
    TutorialTID = tutorialTID;
    Post(WebPaths::SetTutorial, Body().Add("is_tutorial", tutorialTID).Text(),
         Then(&YxNetworkLoadData::OnJSonSetTutorialState));
}

void YxNetworkLoadData::OnJSonSetTutorialState(Response response)
{
    // If the player doesn't want to retry, this tutorial part is repeated after the next sign-in.
    if (!response.IsSuccess())
        return ReqAgain([this] { SetTutorialState(TutorialTID); }, [] {});
    // The reply is just logged. The player's progress isn't changed from it.
    if (const auto data =
            response.Data<RootObjectTutorialSet>({}, "RootObjectTutorialSet data null"))
    {
        YxLog::Nor("----- DeserializeTutorialState ----", response.Text());
        YxLog::Nor("is tutorial :", data->is_tutorial);
    }
}
}    // namespace game::YxNetwork

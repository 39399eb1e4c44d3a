// The web client: every request that the game makes of its web servers.
//
//     YxNetworkLoadData& web = *YxGlobals::login->m_LoadData;
//     web.OnPurchaseListeners.Add({this, &ShopMenuUI::OnPurchase});
//     web.ReqBuyItem(eSHOP_TYPE::CAR_SET, offer.index);
//
// Each request ends exactly once for whoever waits, in a later frame, and a failure has been shown
// to the player by then. What may have cost or paid something is never sent again: the garage is
// read anew. After a sign-out, a new start of the sign-in, or when the server no longer knows the
// session, older replies and popups do nothing.
//
// The steps stand in a file for each topic: WebSignIn, WebDownloads, WebGarage and WebRaces.
#pragma once

#include "engine/object/Component.h"
#include "game/context/GameMode.h"
#include "game/net/web/RequestBody.h"
#include "game/net/web/TableDownload.h"
#include "game/net/web/WebNeighbours.h"
#include "game/net/web/YxNetRequest.h"
#include "game/protocol/web/GarageRecords.h"
#include "game/protocol/web/RankingRecords.h"

namespace game::YxNetwork
{
class YxNetworkLoadData : public engine::Component
{
    COMPONENT(YxNetworkLoadData, engine::Component)

public:
    void Initialize(YxLogin& login, std::shared_ptr<WebNeighbours> neighbours);
    YxNetRequest& Transport() { return m_Transport; }

    static bool CheckNetworkReachability();
    static std::string GetErrorTextKey(int32_t code);

    // Their OK calls the listeners, and the login then ends the application.
    void ShowDisconnectPopup() { ShowDisconnectPopupWithCustomMessage("Msg_UnstableNetwork"); }
    void ShowDisconnectPopupWithCustomMessage(const std::string& textKey);
    engine::CallbackList<> OnNetworkDisconnectListeners;

    // --- signing in. The title asks for the front server and waits for the first flag; with the
    // SDK it then waits for the second. StartLogin leads on to WebNeighbours::StartConnectServer
    // ---
    void RequestGetFrontServer(bool isMatch);
    bool m_IsSuccessGetFrontInfo = false;
    bool m_IsSuccessConnectSDK = false;
    void StartLogin();
    void RequestWebLogout();
    void ClearData();    // the channels

    // The publisher's SDK calls these two by their names.
    void GetOIDRequestToken(std::string oidToken);
    void CallPopup(std::string message);
    static std::string GetDeviceID();

    // --- the garage ---
    void UpdateGoods();
    void RequestRefreshInventory();    // the equipment sets
    // After a lost reply, when all that the player owns has been read anew.
    engine::CallbackList<> OnGarageReloadedListeners;

    // Puts an item into a slot of a set. The slot INVENTORY makes that set's car the one in use.
    void ReqChangeParts(int64_t inventory_index, eRESOURCE_INDEX e_resource_index,
                        int64_t target_index);
    engine::CallbackList<eRESOURCE_INDEX> OnEquipItemSuccess;
    engine::CallbackList<> OnEquipItemFailed;

    void RequestEnchantChipIdList(const std::vector<int64_t>& ListChipId);    // three become one
    engine::CallbackList<int32_t> OnEnchantSuccess;    // the new chip's data id
    engine::CallbackList<> OnEnchantFailed;

    void ReqBuyItem(eSHOP_TYPE shopType, int32_t shop_index);
    engine::CallbackList<bool> OnPurchaseListeners;    // whether it is in the garage now

    void RequestChestOpen(int64_t chestInventoryIndex, int32_t price);
    engine::CallbackList<const std::vector<NetChestItems>*>
        OnResponseRequestChestOpenListeners;    // or none

    // Gives a chest to open at the price 0, or none and the key of a text to show.
    using CouponCallback = engine::Callback<const ChestCoupon*, const std::string&>;
    void GetUseCoupon(const std::string& inCouponSN, CouponCallback finish);
    CouponCallback OnResponseGetUseCouponListeners;    // the latest, for all replies

    // --- leagues. A listener's flag says whether anything came ---
    void UpdateLeagueOpenShareData();    // the opening times; a failure tells nobody
    engine::CallbackList<> OnResponseUpdateLeagueOpenShareDataListeners;

    void GetLeagueOpen(bool isSpeed);
    engine::CallbackList<std::optional<bool>>
        OnResponseGetLeagueOpenListeners;    // open, if it is known

    void RequestAIPlayerList(eGameMode gameMode, int32_t botCount, int32_t matchNumber);
    engine::CallbackList<bool> OnResponseAIPlayerListListeners;    // they are in the room

    void RequestBotRatingInfo();    // reports the order of the race that has just ended
    engine::CallbackList<bool> OnCompleteReceiveBotRating;

    void RequestLeagueModeGameRewards();
    engine::CallbackList<int32_t, int32_t>
        OnCompleteReceiveLeagueModeGameRewards;    // gold, chest slot; -1: none

    void RequestLeagueRankingList();
    void RequestMyProfileInfo();
    void RequestMyLeagueInfo();
    engine::CallbackList<bool>
        OnResponseLeagueRankingListListeners;                    // after the first of the three
    engine::CallbackList<bool> OnResponseLeagueInfoListeners;    // after each

    // --- time attack and tutorial ---
    void RequestTimeAttackRankingList(int32_t iCurrentTrackIndex);
    // Once for each batch of names, with the track of the last ranking that came.
    engine::CallbackList<int32_t> OnUTimeAttackRankingInit;
    engine::CallbackList<> OnTimeAttackRankingFailed;    // before that, if no ranking came

    void SetTutorialState(int32_t tutorialTID);

protected:
    void OnDestroy() override;

private:
    using Response = const YxNetResponse&;
    static constexpr int MostTimeOuts = 3;    // in a row; then the player is asked

    // --- what all requests share ---
    RequestBody Body() const;
    void Post(std::string_view path, std::string body, YxNetRequest::Handler handler,
              ReplyForm form = {});
    // The retry popup. With a way to give up the player may choose it.
    void ReqAgain(std::function<void()> request, std::function<void()> giveUp = {});
    // The same for a step of the sign-in; but no retry makes another game's server understand.
    void RetryStep(Response response, std::function<void()> step);
    void BeTurnedAway();
    void TellForeignServer();
    static std::string FailureTextKey(Response response);
    void ShowFailure(Response response);
    void ShowFailureOrDisconnect(Response response);
    void ForgetRequests();

    // A step of this client with its further arguments, to be called while it still matters.
    template <class... Parameters, class... Arguments>
    auto Then(void (YxNetworkLoadData::*step)(Parameters...), Arguments... arguments)
    {
        return WhileCurrent([=, this](const auto&... first)
                            { (this->*step)(first..., arguments...); });
    }
    auto WhileCurrent(auto call)
    {
        return [client = engine::Handle<YxNetworkLoadData>(this), run = m_Run,
                call](const auto&... arguments)
        {
            if (client && client->m_Run == run)
                call(arguments...);
        };
    }

    // --- WebSignIn.cpp ---
    void OnGetFrontServer(Response response);
    void SendOIDTokenToServer(std::string oidToken, std::string deviceId, int timeOuts);
    void OnOIDToken(Response response, std::string oidToken, std::string deviceId, int timeOuts);
    void SaveUser() const;
    void LoadGuestID();
    void RequestGuestID();
    void OnLoadGuestID(Response response);
    void SignInAsGuest(const std::string& id);
    void AskCentre(const char* command, const std::string& uid, YxNetRequest::Handler handler);
    void WhiteListInfo();
    void OnWhiteListInfo(Response response);
    void WhiteListNotice();
    void OnWhiteListNotice(Response response);
    void StartWebLogin();
    void OnWebLogin(Response response);

    // --- WebDownloads.cpp ---
    using Download = std::shared_ptr<TableDownload>;
    enum class DownloadStage
    {
        Shared,
        User
    };
    void RequestTable(const WebTable& table, YxNetRequest::Handler handler);
    void GetShareData();
    void GetResourceData();
    void RequestMissingTables(Download download, DownloadStage stage);
    void OnTableDownload(Response response, Download download, size_t table, DownloadStage stage);
    void ReloadGarage();
    engine::Routine AwaitServer();
    void OnGarageTable(Response response, Download download, size_t table);

    // --- WebGarage.cpp ---
    void PostChange(std::string_view path, std::string body, YxNetRequest::Handler handler,
                    ReplyForm form = {});
    void FailChange(Response response, bool isRefused);
    void ReadWhatIsOld(ERROR_CODE refusal);
    void RefreshTable(const WebTable& table, std::function<void()> then = {});
    void OnChangeParts(Response response, int64_t set, eRESOURCE_INDEX slot, int64_t target);
    void OnEnchantChip(Response response);
    void OnEnchantChipDataDownload(Response response, DataEnchantNewChip chip);
    void OnBuyItemCharacter(Response response);
    void OnBuyItemCarSet(Response response);
    template <class Root> auto ReadPurchase(Response response, std::string_view noRoot);
    void EndPurchase(bool isBought);
    void OnResponseRequestChestOpen(Response response, int32_t price);
    void OnResponseRequestLeagueModeGameRewards(Response response);
    void OnJSonGetUseCoupon(Response response);

    // --- WebRaces.cpp ---
    void SendLeagueOpen(int timeOuts);
    void OnJSonGetLeagueOpen(Response response, int timeOuts);
    void OnResponseAIPlayerList(Response response);
    void OnReponseBotRatingInfo(Response response);
    void OnReponseLeagueRankingList(Response response);
    void OnResponsedMyProfileInfo(Response response);
    void OnReponseMyLeagueInfo(Response response);
    void OnGetTimeAttackRankingList(Response response);
    void RequesAllUserInfo(const std::vector<RankList>& ranking);
    void OnGetTimeAttackRankerNickName(Response response, int ranking);
    void OnJSonSetTutorialState(Response response);

    engine::Handle<YxLogin> m_Login;
    std::shared_ptr<WebNeighbours> m_Neighbours;
    YxNetRequest m_Transport;
    int m_Run = 0;                    // of the sign-in; what an earlier one has asked is dropped
    uint32_t m_iReqAgainCount = 0;    // retry popups so far

    Download m_Reload;               // of the garage, while it runs
    bool m_IsGarageStale = false;    // a reload is owed, as soon as the server answers again
    int m_ChangesUnderWay = 0;

    bool m_isMatch = false;
    bool m_IsGuestDoubtful = false;    // if his id is refused, one that is taken replaces it
    bool m_isLeagueOpenSpeed = false;
    int32_t m_iSelectedMapIndex = 0;
    int m_TimeAttackRankings = 0;    // asked for so far
    int32_t TutorialTID = 0;         // the last group reported
};
}    // namespace game::YxNetwork

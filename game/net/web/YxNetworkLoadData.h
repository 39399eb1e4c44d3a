// The web client: requests to the game's web server and the publisher's centre server.
//
//     YxNetworkLoadData& web = *YxGlobals::login->m_LoadData;
//     web.OnPurchaseListeners.Add({this, &ShopMenuUI::OnPurchase});
//     web.ReqBuyItem(eSHOP_TYPE::CAR_SET, offer.index);
//
// Unless noted otherwise, each request notifies its listeners exactly once, in a later frame. By
// then, a failure has been shown to the player. Requests that may have cost or earned something are
// never repeated: the garage is reloaded instead. Replies to requests from before a new sign-in are
// ignored.
//
// Implemented by topic in WebSignIn, WebDownloads, WebGarage and WebRaces.
#pragma once

#include "engine/object/Component.h"
#include "game/context/GameMode.h"
#include "game/net/web/RequestBody.h"
#include "game/net/web/TableDownload.h"
#include "game/net/web/WebCallbacks.h"
#include "game/net/web/YxNetRequest.h"
#include "game/protocol/web/GarageRecords.h"
#include "game/protocol/web/RankingRecords.h"

namespace game::YxNetwork
{
class YxNetworkLoadData : public engine::Component
{
    COMPONENT(YxNetworkLoadData, engine::Component)

public:
    void Initialize(YxLogin& login, std::shared_ptr<WebCallbacks> callbacks);
    YxNetRequest& Transport() { return m_Transport; }

    static bool CheckNetworkReachability();
    static std::string GetErrorTextKey(int32_t code);

    // Closing these popups calls OnNetworkDisconnectListeners; YxLogin then quits the application.
    void ShowDisconnectPopup() { ShowDisconnectPopupWithCustomMessage("Msg_UnstableNetwork"); }
    void ShowDisconnectPopupWithCustomMessage(const std::string& textKey);
    engine::CallbackList<> OnNetworkDisconnectListeners;

    // --- signing in ---
    // The title scene requests the front server's address, then waits for m_IsSuccessGetFrontInfo
    // and, with the SDK, for m_IsSuccessConnectSDK. StartLogin then leads to StartConnectServer.
    void RequestGetFrontServer(bool isMatch);
    bool m_IsSuccessGetFrontInfo = false;
    bool m_IsSuccessConnectSDK = false;
    void StartLogin();
    void RequestWebLogout();
    void ClearData();    // clears the list of channels

    // The publisher's SDK calls GetOIDRequestToken and CallPopup by name.
    void GetOIDRequestToken(std::string oidToken);
    void CallPopup(std::string message);
    static std::string GetDeviceID();

    // --- the garage ---
    void UpdateGoods();
    void RequestRefreshInventory();    // reloads the equipment sets
    // Called when everything the player owns has been reloaded because it may have been out of
    // date.
    engine::CallbackList<> OnGarageReloadedListeners;

    // Puts an item into a slot of an equipment set. With the slot INVENTORY, switches to that set,
    // and the item must be the set's car.
    void ReqChangeParts(int64_t inventory_index, eRESOURCE_INDEX e_resource_index,
                        int64_t target_index);
    engine::CallbackList<eRESOURCE_INDEX> OnEquipItemSuccess;
    engine::CallbackList<> OnEquipItemFailed;

    // Merges three chips into one.
    void RequestEnchantChipIdList(const std::vector<int64_t>& ListChipId);
    engine::CallbackList<int32_t> OnEnchantSuccess;    // gets the new chip's data id
    engine::CallbackList<> OnEnchantFailed;

    void ReqBuyItem(eSHOP_TYPE shopType, int32_t shop_index);
    engine::CallbackList<bool> OnPurchaseListeners;    // true if the purchase is in the garage now

    void RequestChestOpen(int64_t chestInventoryIndex, int32_t price);
    // Called with null if the chest couldn't be opened.
    engine::CallbackList<const std::vector<NetChestItems>*> OnResponseRequestChestOpenListeners;

    // Called with a chest that opens for free, or with null and the key of an error text.
    using CouponCallback = engine::Callback<const ChestCoupon*, const std::string&>;
    void GetUseCoupon(const std::string& inCouponSN, CouponCallback finish);
    // The callback of the latest request. It also receives the replies to earlier requests.
    CouponCallback OnResponseGetUseCouponListeners;

    // --- leagues. A listener's flag says whether data arrived ---
    void UpdateLeagueOpenShareData();    // reloads the opening times; failures aren't reported
    engine::CallbackList<> OnResponseUpdateLeagueOpenShareDataListeners;

    void GetLeagueOpen(bool isSpeedMode);
    // Called with true if the league is open, or with null if that is unknown.
    engine::CallbackList<std::optional<bool>> OnResponseGetLeagueOpenListeners;

    void RequestAIPlayerList(eGameMode gameMode, int32_t botCount, int32_t matchNumber);
    // Called with true if the room is full now. Not called if the player has left that room.
    engine::CallbackList<bool> OnResponseAIPlayerListListeners;

    // Sends the finishing order of the last race to the web server. If there was no race, calls the
    // listeners at once.
    void RequestBotRatingInfo();
    engine::CallbackList<bool> OnCompleteReceiveBotRating;

    void RequestLeagueModeGameRewards();
    // Called with the gold and the chest's slot; -1 means none. If the server refuses the reward,
    // the player isn't told.
    engine::CallbackList<int32_t, int32_t> OnCompleteReceiveLeagueModeGameRewards;

    void RequestLeagueRankingList();
    void RequestMyProfileInfo();
    void RequestMyLeagueInfo();
    // Called after RequestLeagueRankingList.
    engine::CallbackList<bool> OnResponseLeagueRankingListListeners;
    // Called after RequestLeagueRankingList, RequestMyProfileInfo and RequestMyLeagueInfo.
    engine::CallbackList<bool> OnResponseLeagueInfoListeners;

    // --- time attack and tutorial ---
    void RequestTimeAttackRankingList(int32_t iCurrentTrackIndex);
    // Called after each request for some of the ranked players' names, or once if there is no
    // ranking. The value is the track of the last ranking that arrived.
    engine::CallbackList<int32_t> OnUTimeAttackRankingInit;
    engine::CallbackList<> OnTimeAttackRankingFailed;

    void SetTutorialState(int32_t tutorialTID);

protected:
    void OnDestroy() override;

private:
    using Response = const YxNetResponse&;
    // Some requests are resent after a timeout. After this many timeouts in a row, the player is
    // asked whether to retry.
    static constexpr int MaxTimeouts = 3;

    // --- shared by all requests ---
    RequestBody Body() const;
    void Post(std::string_view path, std::string body, YxNetRequest::Handler handler,
              ReplyOptions options = {});
    // Shows the retry popup. With `giveUp`, the player can also cancel.
    void ReqAgain(std::function<void()> request, std::function<void()> giveUp = {});
    // Offers to retry a step of the sign-in. If the server belongs to another game, tells the
    // player so instead, since retrying wouldn't help.
    void RetryStep(Response response, std::function<void()> step);
    void OnSessionRejected();
    void ShowForeignServerError();
    static std::string FailureTextKey(Response response);
    void ShowFailure(Response response);
    void ShowFailureOrDisconnectPopup(Response response);
    void CancelPendingRequests();

    // Turns a method of this client, plus extra arguments, into a handler that does nothing once
    // CancelPendingRequests has been called.
    template <class... Parameters, class... Arguments>
    auto Then(void (YxNetworkLoadData::*step)(Parameters...), Arguments... arguments)
    {
        return SkipIfOutdated([=, this](const auto&... first)
                              { (this->*step)(first..., arguments...); });
    }
    auto SkipIfOutdated(auto call)
    {
        return [client = engine::Handle<YxNetworkLoadData>(this), cancelCount = m_CancelCount,
                call](const auto&... arguments)
        {
            if (client && client->m_CancelCount == cancelCount)
                call(arguments...);
        };
    }

    // --- WebSignIn.cpp ---
    void OnGetFrontServer(Response response);
    void SendOIDTokenToServer(std::string oidToken, std::string deviceId, int timeoutCount);
    void OnOIDToken(Response response, std::string oidToken, std::string deviceId,
                    int timeoutCount);
    void SaveUser() const;
    void LoadGuestID();
    void RequestGuestID();
    void OnLoadGuestID(Response response);
    void SignInAsGuest(const std::string& id);
    void RequestFromCentreServer(const char* command, const std::string& uid,
                                 YxNetRequest::Handler handler);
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
    engine::Routine PollServer();
    void OnGarageTable(Response response, Download download, size_t table);

    // --- WebGarage.cpp ---
    void PostChange(std::string_view path, std::string body, YxNetRequest::Handler handler,
                    ReplyOptions options = {});
    void OnChangeFailed(Response response, bool isRefused);
    void ReloadStaleData(ERROR_CODE refusal);
    void RefreshTable(const WebTable& table, std::function<void()> onRefreshed = {});
    void OnChangeParts(Response response, int64_t set, eRESOURCE_INDEX slot, int64_t target);
    void OnEnchantChip(Response response);
    void OnEnchantChipDataDownload(Response response, DataEnchantNewChip chip);
    void OnBuyItemCharacter(Response response);
    void OnBuyItemCarSet(Response response);
    template <class Root> auto ReadPurchase(Response response, std::string_view missingRootMessage);
    void EndPurchase(bool isBought);
    void OnResponseRequestChestOpen(Response response, int32_t price);
    void OnResponseRequestLeagueModeGameRewards(Response response);
    void OnJSonGetUseCoupon(Response response);

    // --- WebRaces.cpp ---
    void SendLeagueOpen(int timeoutCount);
    void OnJSonGetLeagueOpen(Response response, int timeoutCount);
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
    std::shared_ptr<WebCallbacks> m_Callbacks;
    YxNetRequest m_Transport;
    int m_CancelCount = 0;            // increased to ignore the replies to all pending requests
    uint32_t m_iReqAgainCount = 0;    // retry popups shown

    Download m_Reload;               // the running reload of the garage, or null
    bool m_IsGarageStale = false;    // reload the garage as soon as the server answers again
    int m_PendingChangeCount = 0;

    bool m_isMatch = false;
    bool m_IsGuestIdUnverified = false;    // if the server refuses this guest id, request a new one
    bool m_isLeagueOpenSpeed = false;
    int32_t m_iSelectedMapIndex = 0;
    int m_RankingRequestCount = 0;
    int32_t TutorialTID = 0;    // the last tutorial group reported to the server
};
}    // namespace game::YxNetwork

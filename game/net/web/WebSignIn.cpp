// Signs in to the web server: finds the front server, identifies the player (by guest id, or by SDK
// token and white list), then opens the session. No step fails silently: the player can retry, or
// is told the reason.
#include "engine/base/Device.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxShareData.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/SharedRules.h"
#include "game/protocol/web/WebPaths.h"
#include "game/settings/YxSaveGame.h"
#include "game/settings/YxServerTime.h"

namespace game::YxNetwork
{
namespace
{
// Key of the guest id in YxPrefs. The second copy is stored by YxSaveGame as m_userID, and
// SaveUser writes both for guests.
constexpr char GuestIdKey[] = "guestlogin_id_";

// Reads the guest id, which is stored in two files in case one is damaged or deleted. Prefers an id
// in the local server's format: any other may be damaged, or come from another server.
std::string StoredGuestId()
{
    // Gives 2 for an id in the expected format, 1 for other text and 0 for an empty string.
    const auto trustLevel = [](const std::string& id)
    { return LooksLikeSecretId(id) + !id.empty(); };
    // On a tie the first entry wins, so the copy in YxPrefs is preferred. If that copy is damaged
    // (1) and the saved one has the right format (2), the saved one is used. The result is empty
    // only if both copies are.
    return std::ranges::max({YxPrefs::GetString(GuestIdKey),
                             YxSaveGame::Load("m_userID", YxSaveGame::DefaultFile, std::string())},
                            {}, trustLevel);
}

void StoreWorkingServer(const FrontServerInfo& info)
{
    NWorkingServer server;
    server.binding_ip = info.external_binding_ip;
    server.binding_port = info.binding_port;
    server.current_user = info.current_user;
    server.index = info.index;
    server.max_user = info.max_user;
    server.server_id = info.server_id;
    server.status = info.status;
    YxShareData::CurrentWorkingServer = server;
    // Replaces the whole list, so the server just received is its single entry, under its own id.
    YxShareData::ActiveWorkingServerList = {{server.server_id, server}};
}
}    // namespace

void YxNetworkLoadData::RequestGetFrontServer(bool isMatch)
{
    // Replies still under way from an earlier attempt must not carry on the old sign-in beside the
    // new one.
    CancelPendingRequests();
    m_Transport.ClearHttpHeader();
    // Reset before the connection check, so that an early return doesn't leave the success of an
    // earlier attempt behind.
    m_IsSuccessGetFrontInfo = false;
    if (!CheckNetworkReachability())
        return ShowDisconnectPopup();
    // Kept for a retry of this step, and for StartLogin, which uses it to choose between the white
    // list and the guest sign-in.
    m_isMatch = isMatch;
    YxLog::Nor("RequestGetFrontServer");
    Post(WebPaths::GetFrontServer, "{}", Then(&YxNetworkLoadData::OnGetFrontServer));
}

void YxNetworkLoadData::OnGetFrontServer(Response response)
{
    // Failures part ways here: a lost connection ends in the disconnect popup, while a reply that
    // can't be read lets the player repeat the step. A readable reply without server info also
    // gets the popup, since its content is unusable.
    if (response.IsDisconnect())
        return ShowDisconnectPopup();
    const auto root = response.Response<RootObjectFrontServerInfo>("mappingList null ");
    if (!root)
        return RetryStep(response, [this] { RequestGetFrontServer(m_isMatch); });
    YxLog::Nor("----- DeserailzeGetFrontServer ----", response.Text());
    if (!root->data || !root->data->info)
    {
        YxLog::Err(root->data ? "mappingList.data.info null " : "mappingList.data null ");
        return ShowDisconnectPopup();
    }

    const FrontServerInfo& info = *root->data->info;
    YxLog::Nor("server_id :", info.server_id, " binding_port :", info.binding_port,
               " route_front_server_ip :", info.route_front_server_ip,
               " route_switch_server_ip :", info.route_switch_server_ip);
    // The port is taken over in every case, but the address only if the server names one.
    // Otherwise the address already set stays in use.
    m_Login->m_front_server_port = info.binding_port;
    if (!info.route_front_server_ip.empty())
        m_Login->m_front_web_server_ip = info.route_front_server_ip;
    StoreWorkingServer(info);

    // Status 0 means that the server is down. Its details are stored even so, but the player gets
    // the bulletin, and confirming that closes the game. When it is up, this method starts no
    // further step and just leaves the flag set.
    m_IsSuccessGetFrontInfo = info.status != 0;
    YxLog::Nor(m_IsSuccessGetFrontInfo ? "alive server" : "dead server");
    if (!m_IsSuccessGetFrontInfo)
        WhiteListNotice();
}

// --- through the publisher ---

std::string YxNetworkLoadData::GetDeviceID()
{
    const engine::Device& device = engine::ThisDevice();
    // On other platforms the id is empty, and requests send it that way.
    return device.platform == engine::Platform::Android ? device.id : "";
}

void YxNetworkLoadData::CallPopup(std::string message)
{
    // Without the SDK, the message is neither logged nor shown.
    if (!m_Login->UseYxSdk)
        return;
    YxLog::Nor(message);
    m_Callbacks->ShowMessage(message, {});
}

void YxNetworkLoadData::GetOIDRequestToken(std::string oidToken)
{
    YxLog::Nor("GetOIDRequestToken: a token has arrived");
    // A token that arrives when the player is no longer at the title isn't sent. The game restarts
    // instead, so that the sign-in begins from the title.
    if (!m_Callbacks->IsAtTitle())
        return m_Callbacks->Restart();
    YxLog::Nor("_device_id ", GetDeviceID());
    SendOIDTokenToServer(std::move(oidToken), GetDeviceID(), 0);
}

// Token and device id are passed along with the request and its reply, because no member keeps
// them. Repeats and retries thus send the same pair.
void YxNetworkLoadData::SendOIDTokenToServer(std::string oidToken, std::string deviceId,
                                             int timeoutCount)
{
    Post(WebPaths::OIDTokenSend,
         Body().Add("oid_token", oidToken).Add("device_id", deviceId).Text(),
         Then(&YxNetworkLoadData::OnOIDToken, oidToken, deviceId, timeoutCount));
}

void YxNetworkLoadData::OnOIDToken(Response response, std::string oidToken, std::string deviceId,
                                   int timeoutCount)
{
    // Asks the player, and then starts again with a timeout count of 0. It captures by reference,
    // so it must be called before this method returns.
    const auto retry = [&]
    { RetryStep(response, Then(&YxNetworkLoadData::SendOIDTokenToServer, oidToken, deviceId, 0)); };
    // Timeouts are repeated silently until the count reaches MaxTimeouts, and then the player is
    // asked. Other failed requests end in the disconnect popup below.
    if (response.Is(YxNetResponse::Outcome::TimedOut))
        return ++timeoutCount < MaxTimeouts ? SendOIDTokenToServer(oidToken, deviceId, timeoutCount)
                                            : retry();
    if (!response.IsSuccess())
        return ShowDisconnectPopup();
    if (!m_Login->UseYxSdk)
        return;

    YxLog::Nor("----- DeserailzeOIDToken -prev Decode ");
    YxLog::Nor("----- DeserailzeOIDToken ----");
    const auto data = response.Data<RootObjectOIDToken>("mappingList.data null ");
    if (!data)
        return retry();
    // For replies that were read but can't be used. Sending the same token again wouldn't help, so
    // there is a message but no retry. The arguments form the line for the error log.
    const auto refuse = [&](const auto&... line)
    {
        ShowDisconnectPopupWithCustomMessage("Msg_CommonError_Token");
        YxLog::Err(line...);
    };
    if (!data->is_success)
        return refuse("data success Failed = ", data->value ? data->value->message : 0);
    // Tested from the outside in, so that no missing part is dereferenced. An account without a
    // user id is refused before anything is stored.
    if (!data->value || !data->value->data || data->value->data->userid.empty())
        return refuse("data.value is null");

    const Data2RootObjectOIDToken& account = *data->value->data;
    Credentials& player = m_Login->m_Credentials;
    player.m_userID = account.userid;
    player.m_nickName = account.nickname.value_or("");
    // The user is saved before the nickname is checked. If the nickname is missing, the id and an
    // empty nickname are stored, but the sign-in is still refused.
    SaveUser();
    YxLog::Nor("OID Loging");
    YxLog::Nor("m_userID : ");
    YxLog::Nor("m_nickName : ", player.m_nickName);
    // Tests whether the field is there, not whether it has text: an empty nickname is accepted.
    if (!account.nickname)
        return refuse("m_nickName is null");
    // Reached only after all the checks above, so the flag means that both the user id and the
    // nickname field have arrived.
    m_IsSuccessConnectSDK = true;
    YxLog::Nor("SUCCESS CONNECT SDK");
}

void YxNetworkLoadData::SaveUser() const
{
    // Ids from the SDK aren't written under the guest key, so a guest id stored there is kept.
    if (!m_Login->UseYxSdk)
        YxPrefs::SetString(GuestIdKey, m_Login->m_Credentials.m_userID);
    YxSaveGame::Save("m_userID", m_Login->m_Credentials.m_userID);
    YxSaveGame::Save("m_nickName", m_Login->m_Credentials.m_nickName);
}

void YxNetworkLoadData::StartLogin()
{
    m_Login->m_WhiteListMode = true;
    // A player from the SDK already has a user id by now and needs just the white list check. A
    // guest first has to find or request an id.
    if (m_isMatch || m_Login->UseYxSdk)
        WhiteListInfo();
    else
        LoadGuestID();
}

// --- as a guest ---

void YxNetworkLoadData::LoadGuestID()
{
    // Deletes the stored guest id and goes on to request a new one, without looking at the copy in
    // the save file.
    if (m_Login->m_CreateNewID)
    {
        YxPrefs::DeleteKey(GuestIdKey);
        YxLog::Nor("Normal Login");
    }
    else
    {
        YxLog::Nor("No_CreateNewID");
        if (const std::string id = StoredGuestId(); !id.empty())
        {
            YxLog::Nor("Guest Login");
            // An id in another format is tried, but marked. SignInAsGuest then doesn't save it,
            // and OnWebLogin may replace it if the server refuses it.
            m_IsGuestIdUnverified = !LooksLikeSecretId(id);
            return SignInAsGuest(id);
        }
        YxLog::Nor("New  Login");
    }
    RequestGuestID();
}

void YxNetworkLoadData::RequestGuestID()
{
    Post(WebPaths::Guestlogin, "{}", Then(&YxNetworkLoadData::OnLoadGuestID));
}

void YxNetworkLoadData::OnLoadGuestID(Response response)
{
    const auto data = response.Data<RootObjectGuestID>();
    // An empty id is treated like a failed reply. The retry goes back to LoadGuestID, so the
    // stored ids are looked at again.
    if (!data || data->guest_id.empty())
        return RetryStep(response, [this] { LoadGuestID(); });
    YxLog::Nor("----- OnLoadGuestID ----");
    SignInAsGuest(data->guest_id);
}

void YxNetworkLoadData::SignInAsGuest(const std::string& id)
{
    m_Login->m_Credentials.m_userID = id;
    // While the flag is set, the stored copies are left alone until the server has accepted an id.
    // This also holds for a new id requested after a refusal.
    if (!m_IsGuestIdUnverified)
        SaveUser();
    StartWebLogin();
}

// --- the centre server ---

void YxNetworkLoadData::RequestFromCentreServer(const char* command, const std::string& uid,
                                                YxNetRequest::Handler handler)
{
    const ServerSettings& settings = m_Login->Settings();
    // The white list and the bulletin are fetched from the same path. The server tells them apart
    // by cmd, and uid says for whom or what the request is made.
    m_Transport.RequestYxServer(Body()
                                    .Add("gid", settings.centre_gid)
                                    .Add("aid", settings.centre_aid)
                                    .Add("time", settings.centre_time)
                                    .Add("cmd", command)
                                    .Add("uid", uid)
                                    .Text(),
                                WebPaths::WhiteListInfo, std::move(handler));
}

void YxNetworkLoadData::WhiteListInfo()
{
    YxLog::Nor("WhiteList Mode ON : ");
    RequestFromCentreServer("getServerList", m_Login->m_Credentials.m_userID,
                            Then(&YxNetworkLoadData::OnWhiteListInfo));
}

void YxNetworkLoadData::OnWhiteListInfo(Response response)
{
    const auto data = response.Data<RootObjectWhiteServerList>({}, "mappingList.data.value null ");
    // A failed check neither admits nor rejects the player: it is offered again until there is an
    // answer.
    if (!data)
        return ReqAgain([this] { WhiteListInfo(); });
    YxLog::Nor("isWhite ", data->isWhite);
    YxLog::Nor("whiteType ", data->whiteType);
    // Players on the list go on to the web sign-in. The others get the bulletin, after which the
    // game closes.
    data->isWhite ? StartWebLogin() : WhiteListNotice();
}

void YxNetworkLoadData::WhiteListNotice()
{
    // Uses a uid from the settings instead of the player's, as this is also called when the front
    // server is down, before any player is known.
    RequestFromCentreServer("getBulletin", m_Login->Settings().centre_bulletin_uid,
                            Then(&YxNetworkLoadData::OnWhiteListNotice));
}

void YxNetworkLoadData::OnWhiteListNotice(Response response)
{
    std::optional<Bulletin> bulletin;
    // A result other than 0 leaves the bulletin empty, just like a failed reply or missing data,
    // and all of these lead to the same retry below.
    if (const auto root = response.Response<RootObjectWhiteNotice>(); root && root->result == 0)
    {
        YxLog::Nor("!!! whitelist notice !!!");
        if (root->data)
            bulletin = Bulletin::Read(root->data->content);
        else
            YxLog::Err("mappingList.data.value null ");
    }
    if (!bulletin)
        return ReqAgain([this] { WhiteListNotice(); });
    m_Callbacks->ShowBulletin(*bulletin, SkipIfOutdated([this] { m_Callbacks->Exit(); }));
}

// --- the session ---

void YxNetworkLoadData::StartWebLogin()
{
    Credentials& player = m_Login->m_Credentials;
    player.m_Password = m_Login->Settings().password;
    YxLog::Nor("LoadWebLogin user_id ");
    if (m_Login->UseYxSdk)
        YxLog::Nor("LoadWebLogin nickname ", player.m_nickName);
    else
    {
        // A guest has no nickname, so the id is sent in its place. OnWebLogin removes it again if
        // the server returns it as the nickname.
        player.m_nickName = player.m_userID;
        YxLog::Nor("LoadWebLogin Guest nickname ");
    }
    if (engine::ThisDevice().platform == engine::Platform::Android)
        YxLog::Nor("android device id : ", GetDeviceID());

    m_Transport.Request(Body()
                            .Encrypted("user_id", player.m_userID)
                            .Encrypted("password", player.m_Password)
                            .Add("nick_name", player.m_nickName)
                            .Encrypted("grade", "0")
                            .Add("device_type", "1")
                            .Add("platform", "1")
                            .Encrypted("device_id", GetDeviceID())
                            .Text(),
                        WebPaths::WebLogin, Then(&YxNetworkLoadData::OnWebLogin));
    LogManager::Get().SendLog(eLogIndex::WEBLOGIN_REQUEST);
}

void YxNetworkLoadData::OnWebLogin(Response response)
{
    // An unreadable reply doesn't mean that the id was refused.
    const bool isRefused = response.Is(YxNetResponse::Outcome::ErrorStatus)
                               ? response.IsFromUnknownServer()
                               : response.RefusalCode() != 0;
    // An unverified stored id that is refused is replaced by a new one without asking the player.
    // The new id isn't saved yet, so it differs from StoredGuestId; if it is refused too, this
    // condition fails and the requests don't go round in circles.
    if (isRefused && m_IsGuestIdUnverified && m_Login->m_Credentials.m_userID == StoredGuestId())
        return RequestGuestID();
    // Comes after the check above, so that a refused old guest id leads to a new id rather than to
    // the handling of a rejected session.
    if (response.IsSessionRejected())
        return OnSessionRejected();

    constexpr char NoAccountMessage[] = "mappingList.data.value null ";
    // Just reports the failure. The method goes on, finds no data and offers the retry below.
    if (response.Is(YxNetResponse::Outcome::ErrorStatus))
        LogManager::Get().SendLog(eLogIndex::WEBLOGIN_FAILED);
    const auto data = response.Data<RootObjectAccount>(
        response.HasBody() ? "RootAccountInfo null " : "DeserilizeWebLogin jsondata-empty",
        NoAccountMessage);
    // Session id and account are both required, but goods may be missing. Nothing of the session
    // has been stored yet, so StartWebLogin can simply run again.
    if (!data || !data->value || data->value->session_id.empty() || !data->value->sessionData ||
        !data->value->sessionData->account)
    {
        if (data)
            YxLog::Err(NoAccountMessage);
        return RetryStep(response, [this] { StartWebLogin(); });
    }

    const ValueAccount& session = *data->value;
    // A copy, because the nickname may be changed before it is stored.
    Account account = *session.sessionData->account;
    // Some servers store a guest's id as the nickname.
    if (account.nick_name == m_Login->m_Credentials.m_userID)
        account.nick_name = "";
    // Reads and clears the flag in one step. The server has now accepted the id, so it can replace
    // both stored copies.
    if (std::exchange(m_IsGuestIdUnverified, false))
        SaveUser();
    LogManager::Get().SendLog(eLogIndex::WEBLOGIN_SUCCESS);
    YxLog::Nor("---weblogin  uuid ", account.uuid);
    YxLog::Nor("---weblogin  userid ");
    YxLog::Nor("---weblogin  nickName ", account.nick_name.value_or(""));
    m_Login->m_uuid = account.uuid;
    m_Login->m_Credentials.m_sessiond_id = session.session_id;
    // Set before GetShareData at the end, so that the session is in place when the next step
    // begins.
    m_Transport.SetSession(session.session_id);
    // Chests need the server's clock even before the game server sends it.
    if (const DateTime now = ParseDateTime(session.session_register_time); now != EarliestDate)
        YxServerTime::Get().Refresh(now);

    // Without goods in the reply, a default Goods supplies the gold and stars.
    const Goods goods = session.sessionData->goods.value_or(Goods());
    YxUserInfo::Get().Account().SetAccountInfo(account);
    YxUserInfo::Get().Account().SetUserMoneyInfo(goods.gold, goods.star);
    // The next tutorial part is one after the part stored by the server: 0 gives 1 and 3 gives 4.
    // A negative value also gives 1. The upper limit leaves room for the addition, so INT32_MAX
    // stays INT32_MAX instead of overflowing.
    m_Login->m_TutorialGID = std::clamp(account.is_tutorial, 0, INT32_MAX - 1) + 1;
    YxLog::Nor("YxGlobals.login.m_TutorialTID ", m_Login->m_TutorialGID);
    YxLog::Nor("LoadShareData");
    // Ends the sign-in and goes on with loading the shared data. It comes last, after session,
    // account and tutorial part have been set.
    GetShareData();
}

void YxNetworkLoadData::RequestWebLogout()
{
    YxLog::Nor("RequestWebLogout");
    // Must come before the logout request, which would otherwise be cancelled along with the older
    // ones.
    CancelPendingRequests();
    // Reports only a lost connection. Other failures don't matter, because the game restarts and
    // opens a new session.
    m_Transport.Request(" ", WebPaths::authLogout,
                        SkipIfOutdated(
                            [this](Response response)
                            {
                                if (response.IsDisconnect())
                                    ShowDisconnectPopup();
                            }));
}

void YxNetworkLoadData::ClearData()
{
    // Empties just the channel list. The working server chosen by StoreWorkingServer stays in
    // YxShareData.
    YxShareData::sChannelList.clear();
}
}    // namespace game::YxNetwork

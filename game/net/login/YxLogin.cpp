/*
 * Connects to the game server, signs in there and deals with the outcome. Create builds the object
 * that carries the login, the web client, the hub and the lobby. StartConnectServer then sets the
 * address and runs ConnectAtStart, which connects, sends the sign-in request and subscribes to
 * notices without waiting for the answer. The answer arrives later in OnLoginAk, which passes it
 * to the lobby during a move between servers, and otherwise to OnSignedIn, OnRejected or a message
 * that ends the game.
 */
#include "game/net/login/YxLogin.h"

#include "engine/object/World.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/LoginEvents.h"
#include "game/net/notices/YxMqttReceiver.h"
#include "game/net/socket/WireLog.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxShareData.h"
#include "game/settings/YxServerTime.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Session.h"

namespace game
{
DESCRIBE(YxLogin, m_OfflineMode, CdnAddress, m_switch_server_ip, ReqAgainSecondStep, ConnectAtStart)

using namespace YxNetwork;
using enum YxNetworkInterface::CONNECTION_TYPE;

// Shows the message. In the title scene, closing it restarts the game, which would otherwise wait
// forever. Elsewhere, the lobby is moving the player to another server, and handles the failure
// itself.
static void ShowConnectionFailure(const std::shared_ptr<WebCallbacks>& screens,
                                  const std::string& textKey)
{
    // The callback holds the screens weakly, because a strong pointer kept with the message could
    // make the screens keep themselves alive. If they are gone by the time it runs, nothing is
    // restarted.
    screens->ShowMessage(textKey,
                         [weak = std::weak_ptr(screens)]
                         {
                             if (const auto remainingScreens = weak.lock();
                                 remainingScreens && remainingScreens->IsAtTitle())
                                 remainingScreens->Restart();
                         });
}

YxLogin& YxLogin::Create(ServerSettings settings, std::shared_ptr<WebCallbacks> callbacks,
                         std::shared_ptr<RoomCallbacks> rooms)
{
    engine::SceneObject& object = engine::SceneObject::Create("YxLogin");
    engine::World::Get().KeepAcrossScenes(object);
    YxLogin& login = object.Add<YxLogin>();
    // Values derived from the settings must be read above the std::move below, which leaves the
    // strings of the parameter in an unspecified state.
    login.m_CreateNewID = settings.create_new_id;
    login.UseYxSdk = settings.use_sdk;
    login.m_liveMode = settings.live_mode;
    login.m_publisher_private_key = settings.publisher_private_key;
    login.m_front_web_server_ip = settings.front_web_server;
    login.CdnAddress = settings.PackageAddress();
    YxGlobals::noticePopupUrl = settings.NoticePageUrl();
    login.m_Settings = std::move(settings);
    login.m_Callbacks = callbacks;
    LogManager::Get().SetSdkSwitch(login.UseYxSdk);

    auto& web = object.Add<YxNetworkLoadData>();
    web.Initialize(login, std::move(callbacks));
    web.ClearData();
    web.OnNetworkDisconnectListeners.Add({&login, &YxLogin::OnNetworkDisconnect});
    login.m_LoadData = web;

    if (!YxGlobals::PlayerM)
        object.Add<YxPlayerManager>();
    auto& hub = object.Add<YxNetworkInterface>();
    hub.Initialize(login);
    hub.OnNetworkDisconnectListeners.Add({&login, &YxLogin::OnNetworkDisconnect});
    object.Add<YxNetworkLobby>().Initialize(login, std::move(rooms));
    // The login and UIServices share this receiver. OnDestroy compares the two pointers to find
    // out whether the banner still uses it.
    UIServices::notices = login.m_MqttReceiver = std::make_shared<YxMqttReceiver>();
    return login;
}

void YxLogin::OnCreate()
{
    YxGlobals::login = this;
}

void YxLogin::OnDestroy()
{
    LogManager::Get().SetSdkSwitch(false);
    // The exchange gives up the login's own reference while comparing. Notices are replaced only
    // if they still come from this login's receiver, so one installed by somebody else stays. A
    // plain NoticeReceiver takes over, so that the pointer isn't left null.
    if (UIServices::notices == std::exchange(m_MqttReceiver, nullptr))
        UIServices::notices = std::make_shared<NoticeReceiver>();
}

void YxLogin::OnNetworkDisconnect()
{
    // Both the web client and the hub report a lost connection here. A disabled login ignores it.
    if (IsEnabled())
        m_Callbacks->Exit();
}

// --- requests to the game server ---

void YxLogin::StartConnectServer()
{
    YxGlobals::net_interface->m_ConnectStatus = true;
    SetGameServerAddress();
    m_Callbacks->UpdateLoadingProgress(0.95f);
    // An attempt that is still running is stopped first, so that two routines don't connect and
    // sign in side by side.
    StopConnecting();
    Start(&YxLogin::ConnectAtStart);
}

void YxLogin::StopConnecting()
{
    Stop(&YxLogin::ConnectAtStart);
}

engine::Routine YxLogin::ConnectAtStart()
{
    // This returns once the request is sent, not once it is answered, so notices may start before
    // the account is accepted. A failure has already been shown by ConnectGameServer, so the
    // routine just ends.
    co_await ConnectGameServer();
    if (!YxGlobals::net_interface->IsConnected(Game_Server))
        co_return;
    YxLog::War("Connect GameServer");
    if (m_MqttReceiver)
        m_MqttReceiver->Init(m_Settings.notice_broker, m_Settings.notice_port);
}

void YxLogin::SetGameServerAddress()
{
    // Without a current server, the hub keeps the address it was given before.
    if (const auto& server = YxShareData::CurrentWorkingServer)
        YxGlobals::net_interface->SetTCPConnectionInfo(
            {Game_Server, server->binding_ip, server->binding_port});
}

engine::Routine YxLogin::ConnectGameServer()
{
    co_await YxGlobals::net_interface->ConnectAsync(Game_Server);
    if (!YxGlobals::net_interface->IsConnected(Game_Server))
    {
        LogManager::Get().SendLog(eLogIndex::FAILED_CONNECT_GAME_SERVER);
        YxLog::Err("Failed ::Connect GameServer");
        ShowConnectionFailure(m_Callbacks, "Msg_ServerConnectError_GameServer");
        co_return;
    }
    // Only sends the request. OnLoginAk receives the result, so a caller that finds the hub
    // connected can't conclude that the player is signed in.
    LoginGameServer(ELogInKind::ELogInKindGeneral);
}

// The kind decides how the server treats an account that is still connected: General is the normal
// attempt, and DisconnectAndLogin, used by ReLoginGameServer, closes the other connection. The
// session id comes from the web server, so that sign-in has to come first.
void YxLogin::LoginGameServer(ELogInKind kind)
{
    namespace Login = TRVNetwork::Login::Parameter;
    YxLog::Nor("LoginGameServer ", m_liveMode ? "natvive_LiveMode" : "native_DevMode");
    TableBuilder request;
    const auto arguments = Login::CreateArgumentsDirect(
        request, uint8_t(kind), 0, m_switch_server_ip.c_str(), m_Credentials.m_sessiond_id.c_str(),
        m_publisher_private_key.c_str(), m_Settings.client_game_id.c_str(),
        ClientVersionType().c_str());
    YxGlobals::net_interface->SendPacket_GameLogin(
        request.Finish(Login::CreateRequest(request, 0, arguments)));
}

void YxLogin::ReLogin()
{
    YxLog::Err("re  StartConnectServer");
    StartConnectServer();
}

engine::Routine YxLogin::ReqAgainSecondStep()
{
    co_await engine::RealSeconds(2);
    YxLog::Nor("ReqAgain login");
    // The send lock is cleared before the new request, since the earlier one may have left it set.
    YxGlobals::net_interface->Unlock();
    LoginGameServer(ELogInKind::ELogInKindGeneral);
}

void YxLogin::OnDisconnect()
{
    YxGlobals::net_interface->Unlock();
    YxGlobals::net_interface->m_ConnectStatus = false;
}

// --- the game server's answers ---

void YxLogin::OnLoginAk(ByteView body)
{
    using enum EAuthenticationResult;
    const VerifiedTable<TRVNetwork::Login::Parameter::Response> answer{body};
    // A success without an account counts as unreadable, because OnSignedIn needs the account's
    // uuid. A rejection is readable without one.
    const bool isReadable =
        answer && (answer->Account() || answer->Result() != int32_t(EAuthenticationResultOK));
    if (!isReadable)
        LogDropped("the answer to the sign-in");
    // The -1 for an unreadable answer must stay outside the range of known results, since the
    // success branch below reads the answer without checking it again.
    const EAuthenticationResult result{isReadable ? answer->Result() : -1};
    // During a move between servers, the lobby only learns whether it worked. The rejection count,
    // the SignedIn event and the messages below are skipped.
    if (YxGlobals::netLobby->IsLoginFromLobby)
        return YxGlobals::netLobby->LoginComplete(result == EAuthenticationResultOK);

    YxLog::Nor("OnLoginAk AuthResult ", result);
    // Results outside the known range can't be retried sensibly, so they end the game at once,
    // while known failures go through OnRejected.
    if (result < EAuthenticationResultOK || result > EAuthenticationResultInternalFail)
    {
        YxLog::Err("Etc Login Result : ", int(result));
        ShowMessageAndExit("Msg_CommonError_ExitGame");
    }
    else if (result != EAuthenticationResultOK)
    {
        YxLog::Err("LoginResult : ", result);
        OnRejected();
    }
    else
        OnSignedIn(answer->Account()->Uuid(), TextOf(answer->ServerTime()));
}

void YxLogin::OnSignedIn(uint64_t uuid, std::string_view serverTime)
{
    YxServerTime::Get().Refresh(ParseDateTime(serverTime));
    YxGlobals::is_logined = true;
    // Starting again from zero gives a later sign-in its own second attempt.
    m_iReqAgainCount = 0;
    m_uuid = uuid;
    YxLog::Nor("     ----- Ok Login ----- uuid ", uuid);
    LogManager::Get().SendLog(eLogIndex::LOADING_END);
    SignedIn.Send();

    // The relay is started after SignedIn is sent, so listeners to that event can't rely on UDP
    // being ready.
    if (!YxGlobals::net_interface->StartUDP(m_Settings.relay_port))
    {
        YxLog::Err("StartUDP Faii!");
        ShowMessageAndExit("Msg_Error_Common_ExitGame");
    }
}

// The first rejection may just mean that the account is still connected, from another device or
// from this one. Then the second attempt closes that connection.
void YxLogin::OnRejected()
{
    // Counted before the tests: the first rejection makes it 1 and signs in again, the second
    // makes it 2 and ends the game. A success in between sets it back to 0.
    ++m_iReqAgainCount;
    if (m_iReqAgainCount == 1)
        ReLoginGameServer();
    if (m_iReqAgainCount == 2)
        ShowMessageAndExit("Msg_LoginError_ReloginFail");
}

void YxLogin::ReLoginGameServer()
{
    LogManager::Get().SendLog(eLogIndex::LOGIN_FAILED);
    YxLog::Nor("ReqAgain disconnect");
    LoginGameServer(ELogInKind::ELogInKindDisconnectAndLogin);
    // The empty callback means that closing this message does nothing. The request is already on
    // its way over the open connection, and its answer comes back through OnLoginAk.
    m_Callbacks->ShowMessage("Msg_LoginError_RequestAgain", {});
}

void YxLogin::OnGameServerExceedMaxSession()
{
    YxLog::War("Receive Packet ..... OnGameServerExceedMaxSession");
    YxGlobals::net_interface->DisconnectTCP(Game_Server);
    ShowConnectionFailure(m_Callbacks, "Msg_ServerConnectError_Full");
}

void YxLogin::OnSwitchServerExceedMaxSession()
{
    YxLog::War("Receive Packet ..... OnSwitchServerExceedMaxSession");
    YxGlobals::net_interface->DisconnectTCP(Switch_Server);
}

void YxLogin::ShowMessageAndExit(const std::string& textKey)
{
    // The message may outlast the login, so the callback holds a handle and checks it before use.
    m_Callbacks->ShowMessage(textKey,
                             [login = engine::Handle<YxLogin>(this)]
                             {
                                 if (login)
                                     login->m_Callbacks->ExitAfterWait();
                             });
}
}    // namespace game

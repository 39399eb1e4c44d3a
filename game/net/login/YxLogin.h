// Signs in to the game server once the player is signed in to the web server, and holds the account
// and the servers' addresses. It lives as long as the application, as YxGlobals::login.
#pragma once

#include "engine/object/Component.h"
#include "game/net/lobby/RoomCallbacks.h"
#include "game/net/login/Credentials.h"
#include "game/net/web/WebCallbacks.h"
#include "game/protocol/ServerSettings.h"
#include "game/protocol/ciphers/Bytes.h"
#include "game/wire/Results.h"

namespace game
{
namespace YxNetwork
{
class YxNetworkLoadData;
}
class YxMqttReceiver;

class YxLogin : public engine::Component
{
    COMPONENT(YxLogin, engine::Component)

public:
    // Creates the login, the web client, the hub, the lobby and, if there is none yet, the player
    // manager, on an object that survives all scene changes.
    static YxLogin&
    Create(ServerSettings settings, std::shared_ptr<WebCallbacks> callbacks,
           std::shared_ptr<RoomCallbacks> rooms = std::make_shared<RoomCallbacks>());

    const ServerSettings& Settings() const { return m_Settings; }
    WebCallbacks& Callbacks() const { return *m_Callbacks; }
    std::string ClientVersionType() const { return m_liveMode ? "1000000003" : "1000000001"; }

    engine::Handle<YxNetwork::YxNetworkLoadData> m_LoadData;
    std::shared_ptr<YxMqttReceiver> m_MqttReceiver;

    // --- the game server ---
    // A successful sign-in sends the event SignedIn and connects to the relay. Failures are shown
    // to the player.
    void StartConnectServer();    // call this once all of the web server's tables are loaded
    void StopConnecting();
    void ReLogin();    // the same as StartConnectServer
    // Signs in again after two seconds, on the open connection.
    engine::Routine ReqAgainSecondStep();
    // Makes the hub stop handling messages, and clears its send lock.
    void OnDisconnect();

    // The steps of StartConnectServer, also used when moving to another server.
    void SetGameServerAddress();
    engine::Routine ConnectGameServer();    // also signs in; check the hub's IsConnected afterwards
    void LoginGameServer(YxNetwork::ELogInKind kind);

    // These handle messages that the hub has received.
    void OnLoginAk(ByteView body);
    void OnGameServerExceedMaxSession();
    void OnSwitchServerExceedMaxSession();    // never called by the game

    // --- from the settings ---
    bool m_CreateNewID = false;    // creates a new guest at each sign-in
    bool UseYxSdk = false;
    bool m_liveMode = false;
    std::string m_publisher_private_key;

    // --- other options ---
    bool m_OfflineMode = false;
    std::string CdnAddress;            // where packages are downloaded from
    std::string m_switch_server_ip;    // sent as this device's address; never set

    // --- from the servers ---
    std::string m_front_web_server_ip;    // host:port; initially from the settings
    int m_front_server_port = 0;          // the game server's port; never read
    bool m_WhiteListMode = false;
    uint64_t m_uuid = 36;
    int m_TutorialGID = 0;    // the tutorial group to run next
    Credentials m_Credentials;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    engine::Routine ConnectAtStart();
    void OnNetworkDisconnect();
    void OnSignedIn(uint64_t uuid, std::string_view serverTime);
    void ReLoginGameServer();
    void OnRejected();
    void ShowMessageAndExit(const std::string& textKey);

    ServerSettings m_Settings;
    std::shared_ptr<WebCallbacks> m_Callbacks;
    int m_iReqAgainCount = 0;    // rejected sign-ins since the last success
};
}    // namespace game

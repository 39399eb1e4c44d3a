// Who is signed in, and where; and the sign-in at the game server, which follows that at the web
// server. It lives as long as the application, as YxGlobals::login.
#pragma once

#include "engine/object/Component.h"
#include "game/net/lobby/RoomNeighbours.h"
#include "game/net/login/Credentials.h"
#include "game/net/web/WebNeighbours.h"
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
    // With the web client, the hub, the lobby and, if there is none, the player manager, on an
    // object that outlives all scenes.
    static YxLogin&
    Create(ServerSettings settings, std::shared_ptr<WebNeighbours> neighbours,
           std::shared_ptr<RoomNeighbours> rooms = std::make_shared<RoomNeighbours>());

    const ServerSettings& Settings() const { return m_Settings; }
    WebNeighbours& Neighbours() const { return *m_Neighbours; }
    std::string ClientVersionType() const { return m_liveMode ? "1000000003" : "1000000001"; }

    engine::Handle<YxNetwork::YxNetworkLoadData> m_LoadData;
    std::shared_ptr<YxMqttReceiver> m_MqttReceiver;

    // --- the game server. Success sends the event message "OnLoginSuccess" and starts the relay; a
    // failure is shown to the player ---
    void StartConnectServer();    // when all tables of the web server are there
    void StopConnecting();
    void ReLogin();                          // the same
    engine::Routine ReqAgainSecondStep();    // after two seconds, on the open connection
    void OnDisconnect();                     // the hub takes no more messages, and awaits no answer

    // Its steps, which a move to another server takes, too.
    void AimAtWorkingServer();
    engine::Routine ConnectGameServer();    // and signs in; the hub knows whether it IsConnected
    void LoginGameServer(YxNetwork::ELogInKind kind);

    // For the hub.
    void OnLoginAk(ByteView body);
    void OnGameServerExceedMaxSession();
    void OnSwitchServerExceedMaxSession();

    // --- from the settings ---
    bool m_CreateNewID = false;    // a new guest at each sign-in
    bool UseYxSdk = false;
    bool m_liveMode = false;
    std::string m_publisher_private_key;

    // --- from the template ---
    bool m_OfflineMode = false;
    std::string CdnAddress;            // of the packages
    std::string m_switch_server_ip;    // told to the game server as this device's address

    // --- from the servers ---
    std::string m_front_web_server_ip;    // host:port; at first that of the settings
    int m_front_server_port = 0;          // of the game server
    bool m_WhiteListMode = false;
    uint64_t m_uuid = 36;
    int m_TutorialGID = 0;    // the group to run next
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
    std::shared_ptr<WebNeighbours> m_Neighbours;
    int m_iReqAgainCount = 0;    // rejections since the last success
};
}    // namespace game

// Who is signed in, and where. It lives as long as the application, as YxGlobals::login.
#pragma once

#include "engine/object/Component.h"
#include "game/net/web/WebNeighbours.h"
#include "game/protocol/ServerSettings.h"

namespace game
{
namespace YxNetwork
{
class YxNetworkLoadData;
}

class YxLogin : public engine::Component
{
    COMPONENT(YxLogin, engine::Component)

public:
    // With its web client, on an object that outlives all scenes.
    static YxLogin& Create(ServerSettings settings, std::shared_ptr<WebNeighbours> neighbours);

    const ServerSettings& Settings() const { return m_Settings; }
    std::string ClientVersionType() const { return m_liveMode ? "1000000003" : "1000000001"; }

    engine::Handle<YxNetwork::YxNetworkLoadData> m_LoadData;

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

    // --- never to be logged or shown. The user id is an account's only secret, and a guest's
    // nickname is that id: screens show the name of YxUserInfo's account ---
    std::string m_userID;
    std::string m_nickName;
    std::string m_Password;
    std::string m_sessiond_id;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnNetworkDisconnect();

    ServerSettings m_Settings;
    std::shared_ptr<WebNeighbours> m_Neighbours;
};
}    // namespace game

#include "game/net/login/YxLogin.h"

#include "engine/object/World.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/net/web/YxNetworkLoadData.h"

namespace game
{
DESCRIBE(YxLogin, m_OfflineMode, CdnAddress, m_switch_server_ip)

YxLogin& YxLogin::Create(ServerSettings settings, std::shared_ptr<WebNeighbours> neighbours)
{
    engine::SceneObject& object = engine::SceneObject::Create("YxLogin");
    engine::World::Get().KeepForEver(object);
    YxLogin& login = object.Add<YxLogin>();
    login.m_CreateNewID = settings.create_new_id;
    login.UseYxSdk = settings.use_sdk;
    login.m_liveMode = settings.live_mode;
    login.m_publisher_private_key = settings.publisher_private_key;
    login.m_front_web_server_ip = settings.front_web_server;
    login.m_Settings = std::move(settings);
    login.m_Neighbours = neighbours;
    LogManager::Get().SetSdkSwitch(login.UseYxSdk);

    auto& web = object.Add<YxNetwork::YxNetworkLoadData>();
    web.Initialize(login, std::move(neighbours));
    web.ClearData();
    web.OnNetworkDisconnectListeners.Add({&login, &YxLogin::OnNetworkDisconnect});
    login.m_LoadData = web;
    return login;
}

void YxLogin::OnCreate()
{
    YxGlobals::login = this;
}

void YxLogin::OnDestroy()
{
    LogManager::Get().SetSdkSwitch(false);
}

void YxLogin::OnNetworkDisconnect()
{
    if (IsEnabled())
        m_Neighbours->Exit();
}
}    // namespace game

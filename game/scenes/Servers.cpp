/*
 * Brings up the networking and then the first scene. StartGame sets the download screens and the
 * content folder, lets Create build the login object, and loads the scene only if that succeeded.
 * Create settles the server settings first, since the login object is built from them. The
 * resulting component sits on the login's object, where it keeps a local server alive.
 */
#include "game/scenes/Servers.h"

#include "engine/content/Content.h"
#include "engine/object/World.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/StandInSdk.h"
#include "game/net/login/YxLogin.h"
#include "game/net/race/RaceLink.h"
#include "game/protocol/Packed.h"
#include "game/scenes/DownloadScreens.h"
#include "game/scenes/WebScreens.h"

namespace game
{
DESCRIBE(Servers)

Servers* Servers::Create(std::span<const std::string> overrides,
                         std::shared_ptr<WebCallbacks> screens,
                         std::shared_ptr<RoomCallbacks> rooms)
{
    std::optional<ServerSettings> settings = ServerSettings::Read(overrides);
    if (!settings)
        return nullptr;
    std::shared_ptr<LocalServer> local;
    if (!settings->isServerOverridden)
    {
        local = LocalServer::Start(*settings, LocalServer::DefaultFolder());
        if (!local)
            return nullptr;
        // The local server's settings replace those read above, so that the login object is
        // created with the ones in use.
        settings = local->Settings();
    }

    LogManager::Get().SetSdk(std::make_unique<StandInSdk>());
    engine::SceneObject& object =
        YxLogin::Create(std::move(*settings), std::move(screens), std::move(rooms)).Object();
    object.Add<RaceLink>();
    Servers& servers = object.Add<Servers>();
    // Until here, only the local variable holds the server. It is null if the settings name
    // another one.
    servers.m_Local = std::move(local);
    return &servers;
}

void Servers::OnCreate()
{
    // The listener list is static, so OnDestroy must remove this same pair before the component
    // goes away.
    YxSceneMgr::SceneUnloadedListeners.Add({this, &Servers::OnSceneUnloaded});
}

void Servers::OnDestroy()
{
    YxSceneMgr::SceneUnloadedListeners.Remove({this, &Servers::OnSceneUnloaded});
}

// Unloading a scene closes all popups, even one that has just reported the loss of the game server.
// Clearing m_IsCheckOnce makes that popup appear again. In the lobby, LobbyScene shows it instead.
void Servers::OnSceneUnloaded(SceneType, SceneType entered)
{
    if (entered != SceneType::Lobby)
        YxGlobals::net_interface->m_IsCheckOnce = false;
}

bool StartGame(std::span<const std::string> overrides)
{
    // Static because BundleMgr keeps its address after this function returns.
    static DownloadScreens downloads;
    BundleMgr::Screens = &downloads;
    engine::Content::SetFolder(PackedFolders::OfThisBuild().BuiltIn());
    if (!Servers::Create(overrides, std::make_shared<WebScreens>(), std::make_shared<RoomScenes>()))
        return false;
    const bool isLoaded = engine::World::Get().LoadScene("Global") != nullptr;
    if (!isLoaded)
        engine::LogError("There is no scene Global, so the game can't start");
    return isLoaded;
}
}    // namespace game

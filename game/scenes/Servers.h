// The servers that the game uses: those set by the player, or a local server that stops with the
// game.
#pragma once

#include "engine/object/Component.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/lobby/RoomCallbacks.h"
#include "game/net/web/WebCallbacks.h"
#include "game/protocol/LocalServer.h"

namespace game
{
class Servers : public engine::Component
{
    COMPONENT(Servers, engine::Component)

public:
    // Creates YxGlobals::login and everything that belongs to it, without signing in. `overrides`
    // are passed to ServerSettings. Logs an error and returns null if `overrides` are invalid or
    // the local server doesn't start.
    static Servers* Create(std::span<const std::string> overrides,
                           std::shared_ptr<WebCallbacks> screens,
                           std::shared_ptr<RoomCallbacks> rooms);

    // Null if the settings specify another server.
    LocalServer* Local() const { return m_Local.get(); }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnSceneUnloaded(SceneType left, SceneType entered);

    std::shared_ptr<LocalServer> m_Local;
};

// Starts the whole game: the servers, then the scene "Global", which leads to the title. Also
// switches to the packed content of this build.
bool StartGame(std::span<const std::string> overrides = {});
}    // namespace game

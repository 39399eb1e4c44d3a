// The servers that the game talks to: those that the player has named, or else a local one that
// ends with the game.
#pragma once

#include "engine/object/Component.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/lobby/RoomNeighbours.h"
#include "game/net/web/WebNeighbours.h"
#include "game/protocol/LocalServer.h"

namespace game
{
class Servers : public engine::Component
{
    COMPONENT(Servers, engine::Component)

public:
    // Makes YxGlobals::login and all that comes with it; nobody is signed in yet. `overrides` are
    // those of ServerSettings. None, with a line, if they are wrong or the server doesn't start.
    static Servers* Create(std::span<const std::string> overrides,
                           std::shared_ptr<WebNeighbours> screens,
                           std::shared_ptr<RoomNeighbours> rooms);

    LocalServer* Local() const { return m_Local.get(); }    // none if the player has named another

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnSceneUnloaded(SceneType left, SceneType entered);

    std::shared_ptr<LocalServer> m_Local;
};

// The game as a player starts it: the servers, and "Global", which leads on to the title. From now
// on the content is what the build has packed.
bool StartGame(std::span<const std::string> overrides = {});
}    // namespace game

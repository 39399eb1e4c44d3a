// What comes before the first race until there is a title screen: it starts the local server unless
// the player has named one, signs in behind a loading bar, and shows what the servers have to say.
#pragma once

#include "engine/object/Component.h"
#include "game/net/lobby/RoomNeighbours.h"
#include "game/protocol/LocalServer.h"

namespace game
{
class SignIn : public engine::Component
{
    COMPONENT(SignIn, engine::Component)

public:
    struct Options
    {
        std::vector<std::string> overrides;    // of ServerSettings
        bool hasWindow = true;                 // else popups go to the console
        // With them he signs in at the game server, too.
        std::shared_ptr<RoomNeighbours> rooms{};
    };

    // False, with a line, if the settings are wrong or the server doesn't start.
    static bool Begin(const Options& options, std::function<void()> onSignedIn);

    void Restart();
    void OnTablesLoaded();

private:
    void OnLoginSuccess();
    void Finish();
    engine::Routine RunRoad();

    std::shared_ptr<LocalServer> m_Server;    // none if the player has named another
    bool m_NeedsGameServer = false;
    std::function<void()> m_OnSignedIn;
    engine::Handle<engine::SceneObject> m_Backdrop;
};
}    // namespace game

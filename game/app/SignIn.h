// The sign-in of `--online`, which has no title and needs no tap: behind a loading bar, or on the
// console.
#pragma once

#include "engine/object/Component.h"
#include "game/net/lobby/RoomNeighbours.h"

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
        std::shared_ptr<RoomNeighbours> rooms;
    };

    // False, with a line, if the settings are wrong or the server doesn't start.
    static bool Begin(const Options& options, std::function<void()> onSignedIn);

private:
    engine::Routine RunRoad();
    void OnLoginSuccess();
    void OnRestart();

    std::function<void()> m_OnSignedIn;
    engine::Handle<engine::SceneObject> m_Backdrop;
};
}    // namespace game

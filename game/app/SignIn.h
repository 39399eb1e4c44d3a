// Signs in for `--online`, where there is no title screen. Popups are printed on the console.
#pragma once

#include "engine/object/Component.h"
#include "game/net/lobby/RoomCallbacks.h"

namespace game
{
class SignIn : public engine::Component
{
    COMPONENT(SignIn, engine::Component)

public:
    // Logs and returns false if the settings are invalid or the server doesn't start.
    static bool Begin(const std::vector<std::string>& settings,
                      std::shared_ptr<RoomCallbacks> rooms, std::function<void()> onSignedIn);

private:
    engine::Routine RunSignIn();
    void OnLoginSuccess();
    void OnRestart();

    std::function<void()> m_OnSignedIn;
};
}    // namespace game

// What comes before the first race until there is a title screen: it starts the local server unless
// the player has named one, signs in behind a loading bar, and shows what the web client has to
// say.
#pragma once

#include "engine/object/Component.h"
#include "game/protocol/LocalServer.h"

namespace game
{
class SignIn : public engine::Component
{
    COMPONENT(SignIn, engine::Component)

public:
    // `overrides` are those of ServerSettings. False, with a line, if the settings are wrong or the
    // server doesn't start.
    static bool Begin(std::span<const std::string> overrides, std::function<void()> onSignedIn);

    void Restart();
    void Finish();

private:
    engine::Routine RunRoad();

    std::shared_ptr<LocalServer> m_Server;    // none if the player has named another
    std::function<void()> m_OnSignedIn;
    engine::Handle<engine::SceneObject> m_Backdrop;
};
}    // namespace game

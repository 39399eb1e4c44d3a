// What the lobby needs from the scenes and menus, which belong to a higher layer.
#pragma once

#include <functional>
#include <string>

namespace game
{
class RoomCallbacks
{
public:
    virtual ~RoomCallbacks() = default;

    // Shows a message in the menus. Its OK button and the back key close it.
    virtual void ShowLobbyMessage(const std::string& textKey, std::function<void()> onClosed);

    // If the race started without the player because the game was in the background, leaves the
    // room and returns true.
    virtual bool LeaveIfStartMissed() const { return false; }
    virtual void ChangeToIngameScene(const std::string& sceneName) {}    // shows the loading screen
};
}    // namespace game

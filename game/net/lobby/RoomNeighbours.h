// What the lobby needs of the scenes and the menus, which stand above it.
#pragma once

#include <functional>
#include <string>

namespace game
{
class RoomNeighbours
{
public:
    virtual ~RoomNeighbours() = default;

    // A message among the menus, which its OK and the back key close.
    virtual void ShowLobbyMessage(const std::string& textKey, std::function<void()> onClosed);

    virtual bool AlreadyStarted() const { return false; }    // the room's menu, if it is open
    virtual void ChangeToIngameScene(const std::string& sceneName) {}    // with the loading screen
};
}    // namespace game

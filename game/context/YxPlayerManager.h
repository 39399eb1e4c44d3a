// Holds the room that the player is in, from the menus through the race to the result.
#pragma once

#include "engine/object/Component.h"
#include "game/context/YxRoomData.h"

namespace game
{
class YxPlayerManager : public engine::Component
{
    COMPONENT(YxPlayerManager, engine::Component)

public:
    YxRoomData& CreateGameRoom(eGameMode mode);    // in place of the former
    void RemoveGameRoom() { m_GameRoomData.Reset(); }
    YxRoomData& GameRoomData() { return m_GameRoomData; }
    bool IsGameRoomActive() const { return m_GameRoomData.IsValid(); }

    bool IsHost = false;    // the local player hosts the room

protected:
    void OnCreate() override;

private:
    YxRoomData m_GameRoomData;
};
}    // namespace game

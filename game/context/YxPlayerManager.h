// Holds the player's room from the menus through the race to the results.
#pragma once

#include "engine/object/Component.h"
#include "game/context/YxRoomData.h"

namespace game
{
class YxPlayerManager : public engine::Component
{
    COMPONENT(YxPlayerManager, engine::Component)

public:
    // There is no room before the first call. Later calls clear and reuse the same object.
    YxRoomData& CreateGameRoom(eGameMode mode);
    void RemoveGameRoom();
    YxRoomData* GameRoomData() { return m_GameRoomData ? &*m_GameRoomData : nullptr; }
    bool IsGameRoomActive() const { return m_GameRoomData && m_GameRoomData->IsValid(); }
    static YxRoomData* ActiveRoom();    // the player's current room, or null

    // Null without a room, or if the slot is empty.
    const YxRoomPlayer* GetRoomPlayerLocal() const;
    YxRoomPlayer* GetRoomPlayerFromSlot(int slot);
    int GetRoomPlayerCount() const { return m_GameRoomData ? m_GameRoomData->PlayerCount() : -1; }
    void SetHostBySlot(int slot);

    bool IsHost = false;    // true if the local player hosts the room
    // True if the player's last time attack was a new personal best.
    bool m_IsTimeAttackRankRenewal = false;

protected:
    void OnCreate() override;

private:
    std::optional<YxRoomData> m_GameRoomData;
};
}    // namespace game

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
    // There is no room before the first is created; from then on it is always the same one,
    // emptied.
    YxRoomData& CreateGameRoom(eGameMode mode);
    void RemoveGameRoom();
    YxRoomData* GameRoomData() { return m_GameRoomData ? &*m_GameRoomData : nullptr; }
    bool IsGameRoomActive() const { return m_GameRoomData && m_GameRoomData->IsValid(); }
    static YxRoomData* ActiveRoom();    // the player's, wherever he is; none outside one

    // None without a room, or for an empty slot.
    const YxRoomPlayer* GetRoomPlayerLocal() const;
    YxRoomPlayer* GetRoomPlayerFromSlot(int slot);
    int GetRoomPlayerCount() const { return m_GameRoomData ? m_GameRoomData->PlayerCount() : -1; }
    void SetHostBySlot(int slot);

    bool IsHost = false;                       // the local player hosts the room
    bool m_IsTimeAttackRankRenewal = false;    // his last run against the clock bettered his rank

protected:
    void OnCreate() override;

private:
    std::optional<YxRoomData> m_GameRoomData;
};
}    // namespace game

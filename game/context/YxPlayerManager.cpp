/*
 * Keeps one room object and reuses it for each new room. The look-ups pass through to that room,
 * and return null as long as none has been created.
 */
#include "game/context/YxPlayerManager.h"

#include "game/data/YxGlobals.h"

namespace game
{
DESCRIBE(YxPlayerManager)

void YxPlayerManager::OnCreate()
{
    YxGlobals::PlayerM = this;
}

YxRoomData& YxPlayerManager::CreateGameRoom(eGameMode mode)
{
    // Resetting in place keeps the room's address, so pointers from GameRoomData stay usable. The
    // mode must be set afterwards, because the reset would clear it.
    if (m_GameRoomData)
        m_GameRoomData->Reset();
    else
        m_GameRoomData.emplace();
    m_GameRoomData->SetGameMode(mode);
    return *m_GameRoomData;
}

void YxPlayerManager::RemoveGameRoom()
{
    // The object remains, so GameRoomData still isn't null after this. Use ActiveRoom to check for
    // a current room.
    if (m_GameRoomData)
        m_GameRoomData->Reset();
}

YxRoomData* YxPlayerManager::ActiveRoom()
{
    YxPlayerManager* const players = YxGlobals::PlayerM.Get();
    return players && players->IsGameRoomActive() ? players->GameRoomData() : nullptr;
}

const YxRoomPlayer* YxPlayerManager::GetRoomPlayerLocal() const
{
    return m_GameRoomData ? m_GameRoomData->LocalPlayer() : nullptr;
}

YxRoomPlayer* YxPlayerManager::GetRoomPlayerFromSlot(int slot)
{
    return m_GameRoomData ? m_GameRoomData->GetRoomPlayerBySlot(slot) : nullptr;
}

void YxPlayerManager::SetHostBySlot(int slot)
{
    if (YxRoomPlayer* const player = GetRoomPlayerFromSlot(slot))
        player->m_IsHost = true;
}
}    // namespace game

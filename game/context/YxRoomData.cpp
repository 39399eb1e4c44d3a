#include "game/context/YxRoomData.h"

namespace game
{
// --- one player ---

void YxRoomPlayer::ChangeAIPlayer(int driver)
{
    m_PlayerType = DqPlayerType::AI;
    m_AITableID = driver;
}

void YxRoomPlayer::ChangePlayer()
{
    m_PlayerType = DqPlayerType::REMOTE;
    m_AITableID = 0;
}

std::string YxRoomPlayer::ToString() const
{
    return "Slot: " + std::to_string(m_Slot) + " IsHost: " + (m_IsHost ? "True" : "False") +
           " Nickname: " + m_Nickname;
}

// --- the room ---

const YxRoomPlayer* YxRoomData::GetRoomPlayerBySlot(int slot) const
{
    const bool isThere = slot >= 0 && slot < s_MaxPlayerCount && m_RoomPlayers[slot];
    return isThere ? &*m_RoomPlayers[slot] : nullptr;
}
YxRoomPlayer* YxRoomData::GetRoomPlayerBySlot(int slot)
{
    return const_cast<YxRoomPlayer*>(std::as_const(*this).GetRoomPlayerBySlot(slot));
}
const YxRoomPlayer* YxRoomData::LocalPlayer() const
{
    return GetRoomPlayerBySlot(m_LocalSlot);
}

void YxRoomData::AddRoomPlayer(YxRoomPlayer player)
{
    const int slot = player.m_Slot;
    if (slot < 0 || slot >= s_MaxPlayerCount)
        return;
    if (player.IsLocal())
        m_LocalSlot = slot;
    if (player.m_PlayerType == DqPlayerType::AI)
        player.m_IsReadyInRoom = true;
    if (!m_RoomPlayers[slot])
        ++m_PlayerCount;
    m_RoomPlayers[slot] = std::move(player);
    if (m_PlayerCount == s_MaxPlayerCount)
        std::exchange(OnGameRoomFullListener, {})();
}

void YxRoomData::RemovePlayerFromSlot(int slot)
{
    if (YxRoomPlayer* const player = GetRoomPlayerBySlot(slot))
    {
        player->ChangeAIPlayer(1);
        player->m_IsReadyInRoom = true;
    }
}

void YxRoomData::SetPlayerReady(int slot, bool isReady)
{
    if (YxRoomPlayer* const player = GetRoomPlayerBySlot(slot))
        player->m_IsReadyInRoom = isReady;
}

int YxRoomData::ReadyCount() const
{
    return int(std::ranges::count_if(m_RoomPlayers, [](const auto& player)
                                     { return player && player->m_IsReadyInRoom; }));
}

void YxRoomData::RefreshBotPlayerCount()
{
    m_BotPlayerCount =
        int(std::ranges::count_if(m_RoomPlayers, [](const auto& player)
                                  { return player && player->m_PlayerType == DqPlayerType::AI; }));
}
}    // namespace game

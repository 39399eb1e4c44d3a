/*
 * Keeps the players of a room by slot, along with its status, ratings and counts. Access to a
 * player goes through GetRoomPlayerBySlot, which checks the slot, so calls with an invalid or
 * empty slot do nothing or return null. AddRoomPlayer maintains the player count, while the bot
 * count is correct only after RefreshBotPlayerCount.
 */
#include "game/context/YxRoomData.h"

#include "game/core/logs/DeveloperConsole.h"
#include "game/core/logs/YxLog.h"

namespace game
{
void YxRoomData::Reset()
{
    YxLog::Nor("player Reset");
    *this = {};
}

std::string YxRoomData::ToString() const
{
    return engine::Format("CurrentStatus: {0}\nMatchRoom #: {1}\nPlayerCount: {2}\nBotCount: {3}",
                          engine::EnumName(m_Status), m_MatchRoomNumber, m_PlayerCount,
                          m_BotPlayerCount);
}

void YxRoomData::SetCurrentStatus(Status status)
{
    // Set before the message is built, so that the console shows the new status.
    m_Status = status;
    if (DeveloperConsole* const console = DeveloperConsole::Get())
        console->AddMessage(ToString());
}

int YxRoomData::GetRatingInfo(int slot) const
{
    return IsValidSlot(slot) ? m_RatingInfo[slot] : 0;
}

void YxRoomData::SetRatingInfo(int slot, int rating)
{
    if (IsValidSlot(slot))
        m_RatingInfo[slot] = rating;
}

// --- players ---

const YxRoomPlayer* YxRoomData::GetRoomPlayerBySlot(int slot) const
{
    return IsValidSlot(slot) && m_RoomPlayers[slot] ? &*m_RoomPlayers[slot] : nullptr;
}
YxRoomPlayer* YxRoomData::GetRoomPlayerBySlot(int slot)
{
    return const_cast<YxRoomPlayer*>(std::as_const(*this).GetRoomPlayerBySlot(slot));
}
YxRoomPlayer* YxRoomData::GetRoomPlayerByServerSlot(int serverSlot)
{
    // The server counts slots from 1: its slot 1 is slot 0 here, and its slot 0 gives null.
    return serverSlot >= 1 ? GetRoomPlayerBySlot(serverSlot - 1) : nullptr;
}
const YxRoomPlayer* YxRoomData::LocalPlayer() const
{
    return GetRoomPlayerBySlot(m_LocalSlot);
}

void YxRoomData::AddRoomPlayer(YxRoomPlayer player)
{
    YxLog::Nor("AddRoomPlayer ", player.ToString());
    // Read before the player is moved into the array below.
    const int slot = player.m_Slot;
    if (!IsValidSlot(slot))
        return;
    if (player.IsLocal())
        m_LocalSlot = slot;
    // Computer players are ready at once, so ReadyCount includes them.
    if (player.m_PlayerType == DqPlayerType::AI)
        player.m_IsReadyInRoom = true;
    // A player who replaces another in the same slot doesn't raise the count.
    if (m_RoomPlayers[slot])
        YxLog::Nor("Player overriden at slot ", slot);
    else
        ++m_PlayerCount;
    m_RoomPlayers[slot] = std::move(player);
    YxLog::Nor("Player Count: ", m_PlayerCount);
    YxLog::Nor("OnGameRoomFullListener is null: ", OnGameRoomFullListener.IsEmpty());
    // The listener is taken out before it is called, so it runs only once, and it can register a
    // new listener without losing it when the call returns.
    if (m_PlayerCount == s_MaxPlayerCount)
        std::exchange(OnGameRoomFullListener, {})();
}

void YxRoomData::RemovePlayerFromSlot(int slot)
{
    if (YxRoomPlayer* const player = GetRoomPlayerBySlot(slot))
    {
        // The slot stays occupied and m_PlayerCount doesn't change, because the player is
        // converted in place instead of being erased.
        player->ChangeAIPlayer(1);
        player->m_IsReadyInRoom = true;
    }
}

void YxRoomData::SetPlayerReady(int slot, bool isReady)
{
    if (YxRoomPlayer* const player = GetRoomPlayerBySlot(slot))
        player->m_IsReadyInRoom = isReady;
}

void YxRoomData::SetPlayerReady(const YxRoomPlayer* player, bool isReady)
{
    // Goes by the slot, so this changes the room's own player even if `player` points to a copy.
    if (player)
        SetPlayerReady(player->m_Slot, isReady);
}

void YxRoomData::ChangePlayerUDPPortFromSlot(int slot, int32_t port)
{
    if (YxRoomPlayer* const player = GetRoomPlayerBySlot(slot))
        player->SetUDPPort(port);
}

int YxRoomData::ReadyCount() const
{
    // With two computer players and one of three people ready, this returns 3.
    return int(std::ranges::count_if(m_RoomPlayers, [](const auto& player)
                                     { return player && player->m_IsReadyInRoom; }));
}

void YxRoomData::RefreshBotPlayerCount()
{
    // AddRoomPlayer and RemovePlayerFromSlot don't update this count, so call this after them and
    // before ToString or SetCurrentStatus reports it.
    m_BotPlayerCount =
        int(std::ranges::count_if(m_RoomPlayers, [](const auto& player)
                                  { return player && player->m_PlayerType == DqPlayerType::AI; }));
}
}    // namespace game

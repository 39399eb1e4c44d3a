// A room: up to six players by slot, and the mode and track of their race.
#pragma once

#include "engine/base/Callback.h"
#include "game/context/YxRoomPlayer.h"
#include "game/data/YxTrackData.h"

#include <optional>

namespace game
{
class YxRoomData
{
public:
    static constexpr int s_MaxPlayerCount = 6;

    DESCRIBED_NESTED_ENUM(Status, Standby, MatchmakingRequested, MatchmakingSuccess,
                          MatchmakingFailed, InGameRoomMenu, RequestCreateRoom, ResponseRoomCreated,
                          RequestJoinRoom, ResponseRoomJoined, RoomJoinedNT, LoadingGame,
                          GameStarted, MatchmakingQueued, MatchmakingCancelled)

    void Reset();
    std::string ToString() const;
    bool IsValid() const { return m_CurrentGameMode != eGameMode::NONE; }

    eGameMode CurrentGameMode() const { return m_CurrentGameMode; }
    void SetGameMode(eGameMode mode) { m_CurrentGameMode = mode; }
    Status CurrentStatus() const { return m_Status; }
    void SetCurrentStatus(Status status);
    const std::optional<YxTrackData>& TrackData() const { return m_TrackData; }
    void SetTrackData(std::optional<YxTrackData> track) { m_TrackData = std::move(track); }
    int GetTrackLapCount() const { return m_TrackData ? m_TrackData->LapCount() : 1; }
    bool IsLeaver() const { return m_IsLeaver; }
    void SetLeaverStatus(bool isLeaver) { m_IsLeaver = isLeaver; }

    // --- set by the server ---
    bool IsHost() const { return m_IsHost; }    // the local player created the room
    void SetHost(bool isHost) { m_IsHost = isHost; }
    uint64_t ServerRoomNumber() const { return m_ServerRoomNumber; }
    void SetServerRoomNumber(uint64_t number) { m_ServerRoomNumber = number; }
    int MatchRoomNumber() const { return m_MatchRoomNumber; }
    void SetMatchRoomNumber(int number) { m_MatchRoomNumber = number; }
    // League ratings for the result screens. Always 0 for slots that don't exist.
    int GetRatingInfo(int slot) const;
    void SetRatingInfo(int slot, int rating);

    // --- players ---
    // Puts the player into their slot, replacing anyone there.
    void AddRoomPlayer(YxRoomPlayer player);
    // Hands the slot to a computer driver.
    void RemovePlayerFromSlot(int slot);
    void SetPlayerReady(int slot, bool isReady);
    void SetPlayerReady(const YxRoomPlayer* player, bool isReady);
    void ChangePlayerUDPPortFromSlot(int slot, int32_t port);

    // Null if the slot is empty or doesn't exist. Valid until the room changes.
    YxRoomPlayer* GetRoomPlayerBySlot(int slot);
    const YxRoomPlayer* GetRoomPlayerBySlot(int slot) const;
    YxRoomPlayer* GetRoomPlayerByServerSlot(int serverSlot);    // server slots start at 1
    const YxRoomPlayer* LocalPlayer() const;

    // All slots in order, including empty ones.
    auto begin() const { return m_RoomPlayers.begin(); }
    auto end() const { return m_RoomPlayers.end(); }

    int PlayerCount() const { return m_PlayerCount; }    // includes players who have left
    int ReadyCount() const;
    // The latest count of computer drivers, or the expected one until the room fills.
    int BotPlayerCount() const { return m_BotPlayerCount; }
    void SetBotPlayerCount(int count) { m_BotPlayerCount = count; }
    void RefreshBotPlayerCount();

    // Called when all slots are filled, and then cleared.
    engine::CallbackList<> OnGameRoomFullListener;

private:
    static bool IsValidSlot(int slot) { return slot >= 0 && slot < s_MaxPlayerCount; }

    eGameMode m_CurrentGameMode = eGameMode::NONE;
    Status m_Status = Status::Standby;
    std::optional<YxTrackData> m_TrackData;
    std::array<std::optional<YxRoomPlayer>, s_MaxPlayerCount> m_RoomPlayers;
    std::array<int, s_MaxPlayerCount> m_RatingInfo{};
    bool m_IsHost = false;
    uint64_t m_ServerRoomNumber = 0;
    int m_MatchRoomNumber = 0;
    int m_LocalSlot = -1;
    int m_PlayerCount = 0;
    int m_BotPlayerCount = 0;
    bool m_IsLeaver = false;
};
}    // namespace game

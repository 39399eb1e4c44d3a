// A room: up to six players by slot, the mode and the track that they will race.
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
    std::string ToString() const;    // status and counts, in four lines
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

    // --- what the server has told ---
    bool IsHost() const { return m_IsHost; }    // the local player has created the room
    void SetHost(bool isHost) { m_IsHost = isHost; }
    uint64_t ServerRoomNumber() const { return m_ServerRoomNumber; }
    void SetServerRoomNumber(uint64_t number) { m_ServerRoomNumber = number; }
    int MatchRoomNumber() const { return m_MatchRoomNumber; }
    void SetMatchRoomNumber(int number) { m_MatchRoomNumber = number; }
    // League ratings for the result screens; a slot that doesn't exist has 0, and keeps it.
    int GetRatingInfo(int slot) const;
    void SetRatingInfo(int slot, int rating);

    // --- players ---
    // Into the player's slot, in the place of whoever was there.
    void AddRoomPlayer(YxRoomPlayer player);
    // A computer driver takes over.
    void RemovePlayerFromSlot(int slot);
    void SetPlayerReady(int slot, bool isReady);
    void SetPlayerReady(const YxRoomPlayer* player, bool isReady);
    void ChangePlayerUDPPortFromSlot(int slot, int32_t port);

    // None for a slot that is empty or doesn't exist. Valid until the room changes.
    YxRoomPlayer* GetRoomPlayerBySlot(int slot);
    const YxRoomPlayer* GetRoomPlayerBySlot(int slot) const;
    YxRoomPlayer* GetRoomPlayerByServerSlot(int serverSlot);    // which counts from 1
    const YxRoomPlayer* LocalPlayer() const;

    // All slots in their order, the empty ones, too.
    auto begin() const { return m_RoomPlayers.begin(); }
    auto end() const { return m_RoomPlayers.end(); }

    int PlayerCount() const { return m_PlayerCount; }    // who left counts on
    int ReadyCount() const;
    int BotPlayerCount() const { return m_BotPlayerCount; }    // that are there or awaited
    void SetBotPlayerCount(int count) { m_BotPlayerCount = count; }
    void RefreshBotPlayerCount();

    // Called once, when all slots have been filled.
    engine::CallbackList<> OnGameRoomFullListener;

private:
    static bool IsSlot(int slot) { return slot >= 0 && slot < s_MaxPlayerCount; }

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

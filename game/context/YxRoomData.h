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

    enum class Status : int32_t
    {
        Standby,
        MatchmakingRequested,
        MatchmakingSuccess,
        MatchmakingFailed,
        InGameRoomMenu,
        RequestCreateRoom,
        ResponseRoomCreated,
        RequestJoinRoom,
        ResponseRoomJoined,
        RoomJoinedNT,
        LoadingGame,
        GameStarted
    };

    void Reset() { *this = {}; }
    bool IsValid() const { return m_CurrentGameMode != eGameMode::NONE; }

    eGameMode CurrentGameMode() const { return m_CurrentGameMode; }
    void SetGameMode(eGameMode mode) { m_CurrentGameMode = mode; }
    Status CurrentStatus() const { return m_Status; }
    void SetCurrentStatus(Status status) { m_Status = status; }
    const std::optional<YxTrackData>& TrackData() const { return m_TrackData; }
    void SetTrackData(std::optional<YxTrackData> track) { m_TrackData = std::move(track); }
    int GetTrackLapCount() const { return m_TrackData ? m_TrackData->LapCount() : 1; }
    bool IsLeaver() const { return m_IsLeaver; }
    void SetLeaverStatus(bool isLeaver) { m_IsLeaver = isLeaver; }

    // --- players ---
    // Into the player's slot, in the place of whoever was there.
    void AddRoomPlayer(YxRoomPlayer player);
    // A computer driver takes over.
    void RemovePlayerFromSlot(int slot);
    void SetPlayerReady(int slot, bool isReady);

    // None for a slot that is empty or doesn't exist. Valid until the room changes.
    YxRoomPlayer* GetRoomPlayerBySlot(int slot);
    const YxRoomPlayer* GetRoomPlayerBySlot(int slot) const;
    const YxRoomPlayer* LocalPlayer() const;

    int PlayerCount() const { return m_PlayerCount; }    // who left counts on
    int ReadyCount() const;
    int BotPlayerCount() const { return m_BotPlayerCount; }    // that are there or awaited
    void SetBotPlayerCount(int count) { m_BotPlayerCount = count; }
    void RefreshBotPlayerCount();

    // Called once, when all slots have been filled.
    engine::CallbackList<> OnGameRoomFullListener;

private:
    eGameMode m_CurrentGameMode = eGameMode::NONE;
    Status m_Status = Status::Standby;
    std::optional<YxTrackData> m_TrackData;
    std::array<std::optional<YxRoomPlayer>, s_MaxPlayerCount> m_RoomPlayers;
    int m_LocalSlot = -1;
    int m_PlayerCount = 0;
    int m_BotPlayerCount = 0;
    bool m_IsLeaver = false;
};
}    // namespace game

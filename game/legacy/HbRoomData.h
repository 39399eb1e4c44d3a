// A room of the older protocol. The current class is YxRoomData.
#pragma once

#include "game/context/GameMode.h"
#include "game/records/ChannelRecords.h"
#include "game/records/MissionRecords.h"

namespace game
{
enum class LwCreateMode
{
    NONE,
    WITH_TOGETHER,
    WITH_FRIEND,
    PRACTICE,
    CAREER,
    MAX
};

enum class PLAY_MODE
{
    FRIEND,
    LEAGUE,
    DAILY,
    EVENT,
    TIMEATTACK
};

class HbRoomData
{
public:
    static HbRoomData CreateDefaultRoomData() { return {}; }

    // Derives the mode from the play mode and the track's row in the item database.
    static eGameMode GetGameModeOfCurrentTrack(int32_t iTrackID, PLAY_MODE ePlayMode);
    // True if the latest call of GetGameModeOfCurrentTrack with PLAY_MODE::FRIEND was for a speed
    // track.
    static bool GetIsSpeed() { return m_bIsSpeed; }

    bool IsLocal(int slot) const { return slot == m_SlotLocal; }
    bool IsHost(int slot) const { return slot == m_SlotHost; }
    bool IsLocalHost() const { return IsHost(m_SlotLocal); }

    void StartGame() { m_StartedGame = true; }
    void EndGame() { m_StartedGame = false; }
    bool IsStartedGame() const { return m_StartedGame; }

    int GetTrackMaxLapCount() const;                // for m_TrackID; 0 if the track is unknown
    std::vector<int32_t> GetTrackIDList() const;    // without those that represent a random track

    void SetMyTimeAttackRecordTime(float currentTime, float bestTime);
    void GetMyTimeAttackRecordTime(float& currentTime, float& bestTime) const;
    // Nullopt leaves the corresponding list unchanged.
    void SetTimeAttackRecordRankList(std::optional<std::vector<std::string>> names,
                                     std::optional<std::vector<float>> times);
    // Until names and times have both been set, returns false and three empty entries per list.
    bool GetTimeAttackRecordRankList(std::vector<std::string>& names,
                                     std::vector<float>& times) const;

    uint64_t m_RoomID = 1;
    int32_t m_SlotLocal = 0;
    int32_t m_SlotHost = 0;
    int32_t m_TrackID = 89999999;
    int32_t m_SelectedTrackID = 0;
    LwCreateMode m_CreateMode = LwCreateMode::WITH_TOGETHER;
    eGameMode m_GameMode = eGameMode::ITEM;
    bool m_IsEventCoinMode = false;
    LwNetClass::LwChannelType m_ChannelType = LwNetClass::LwChannelType::NONE;
    LwNetClass::Array<LwNetClass::LwTrackInfo> m_TrackInfoArray;
    bool m_StartEnabled = false;
    bool m_GameMatchingMode = false;
    uint64_t m_GamePlayID = 0;

private:
    static inline bool m_bIsSpeed = false;
    bool m_StartedGame = false;
    std::optional<std::vector<std::string>> m_ArrayTimeAttackRankName;
    std::optional<std::vector<float>> m_ArrayTimeAttackRankTime;
    float m_fMyCurrentTimeAttackRecordTime = 0;
    float m_fMyBestTimeAttackRecordTime = 0;
};
}    // namespace game

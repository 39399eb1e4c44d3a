// Records a run of the player's car, keeps one on the device, and plays it back sample by sample.
//
// Recording:       initRecord, setGhostStats, startRecording, pushData each step, endRecording,
//                  then save if isBestRecord
// Playing it back: load, then getGhostDataWithTime each step until it gives none
#pragma once

#include "game/race/ghost/HbGhostData.h"

#include <array>
#include <filesystem>
#include <optional>

namespace game
{
struct tagGhostInfo
{
    int32_t trackID = 0;
    float recordTime = 0;    // seconds
};

class HbGhost
{
public:
    static HbGhost& getInstance();
    void clear();    // forgets both the record that is being made and the loaded one

    // --- recording ---
    void initRecord();    // with the car of the older inventory
    // For its track and its driver; none unless one is being made.
    HbGhostData* RecordData() { return m_RecordData ? &*m_RecordData : nullptr; }
    void setGhostStats(float speed, float accel, float turbo, float handle);
    void startRecording() { m_IsRecording = m_RecordData.has_value(); }
    void pushData(const SyncData& motion, const StateData& state);
    void endRecording(float recordTime);
    bool isRecording() const { return m_IsRecording; }
    bool isBestRecord() const;    // against the loaded one, which must be of the same track
    // Then clears. False, with a line, if it isn't stored; the old file is still there then.
    bool save();

    // --- the stored record. There is one for all tracks, and it tells its own ---
    bool hasLastRecord() const;
    void load();
    bool isLoaded() const { return m_Data.has_value(); }
    tagGhostInfo getGhostInfo();    // loads it if none is loaded

    bool checkDataNull() const { return !m_Data; }
    bool checkRecordNull() const { return !m_RecordData; }
    bool checkNull() const { return checkDataNull() || checkRecordNull(); }

    // --- playing back ---
    // The next sample, or its neighbour if the run is ahead of the record or behind; none at the
    // end. Valid until another record is loaded.
    const HbGhostDataUnit* getGhostDataWithTime(float time);
    // Highest speed, acceleration, handling and turbo.
    std::optional<std::array<float, 4>> getGhostStats() const;
    // As the factory takes them: body, spoiler, wheels, 0, paint.
    std::optional<std::array<int32_t, 5>> getGhostParts() const;
    int32_t getGhostCharacterTopID() const { return m_Data ? m_Data->m_CharacterTopID : 0; }
    int32_t getBodyID() const { return m_Data ? m_Data->m_BodyID : 0; }
    int32_t getWhellID() const { return m_Data ? m_Data->m_WheelID : 0; }
    int32_t getSpoilerID() const { return m_Data ? m_Data->m_SpoilerID : 0; }
    DqAvatarClass getGhostAvatarClass() const
    {
        return m_Data ? m_Data->m_AvatarClass : DqAvatarClass::RIO;
    }

    static std::filesystem::path File();

private:
    std::optional<HbGhostData> m_Data;          // loaded
    std::optional<HbGhostData> m_RecordData;    // being made
    bool m_IsRecording = false;
    size_t m_Node = 0;    // the sample that was handed out last
};
}    // namespace game

// Records a run of the player's car, stores one run on the device, and replays it sample by sample.
//
// Recording:       load, initRecord, setGhostStats, startRecording, pushData each step,
//                  endRecording, then save if isBestRecord
// Playing it back: load, then getGhostDataWithTime each step until it returns null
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
    void clear();    // drops both the run being recorded and the loaded one

    // --- recording ---
    void initRecord();    // creates an empty recording for the car equipped in HbInventory
    // The run being recorded, for setting its track and driver. Null if there is none.
    HbGhostData* RecordedRun() { return m_RecordData ? &*m_RecordData : nullptr; }
    void setGhostStats(float speed, float accel, float turbo, float handle);
    void startRecording() { m_IsRecording = m_RecordData.has_value(); }
    void pushData(const SyncData& motion, const StateData& state);
    void endRecording(float recordTime);
    bool isRecording() const { return m_IsRecording; }
    // True if the recorded run beats the loaded one on the same track, or if none is loaded.
    bool isBestRecord() const;
    // Saves the recorded run. If that fails, logs the reason, keeps the old file and returns false.
    // Calls clear in both cases.
    bool save();

    // --- the stored run. There is only one for all tracks; it contains its track's id ---
    bool hasLastRecord() const;
    void load();
    bool isLoaded() const { return m_Data.has_value(); }
    tagGhostInfo getGhostInfo();    // loads the run if necessary

    bool checkDataNull() const { return !m_Data; }
    bool checkRecordNull() const { return !m_RecordData; }
    bool checkNull() const { return checkDataNull() || checkRecordNull(); }

    // --- playing back ---
    // Returns the next sample. If that is over 0.1 s away from `time`, returns a closer neighbour
    // instead. Null at the end of the run. The pointer is valid until load or clear is called.
    const HbGhostDataUnit* getGhostDataWithTime(float time);
    // Top speed, acceleration, handling and turbo.
    std::optional<std::array<float, 4>> getGhostStats() const;
    // In YxFactory's order: body, spoiler, wheels, 0, paint.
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
    std::optional<HbGhostData> m_Data;          // the loaded run
    std::optional<HbGhostData> m_RecordData;    // the run being recorded
    bool m_IsRecording = false;
    size_t m_Node = 0;    // index of the last returned sample
};
}    // namespace game

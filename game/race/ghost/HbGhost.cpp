/*
 * Keeps two separate runs, the loaded one in m_Data and the one being recorded in m_RecordData,
 * and uses a single file for storage through PackGhost and UnpackGhost. initRecord opens a run for
 * samples; save closes, packs and writes it. isBestRecord compares the two runs, so load has to
 * come before it. Playback moves through m_Data with m_Node, which load resets. save and clear
 * empty both runs, so a saved run must be loaded again before it can be played.
 */
#include "game/race/ghost/HbGhost.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/legacy/HbInventory.h"
#include "game/race/ghost/GhostFile.h"

namespace game
{
HbGhost& HbGhost::getInstance()
{
    static HbGhost instance;
    return instance;
}

std::filesystem::path HbGhost::File()
{
    return engine::PersistentFolder() / "GhostRecord/Record.rec";
}

void HbGhost::clear()
{
    YxLog::Nor("HbGhost::clear()");
    *this = {};
}

// --- recording ---

void HbGhost::initRecord()
{
    // An existing recording is kept with its car and samples; a new one needs save or clear first.
    if (m_RecordData)
    {
        YxLog::Nor("HbGhost::initRecord() => It's already init");
        return;
    }
    const HbInventory& inventory = YxGlobals::s_ScriptInventoryM();
    const VehicleEquipment& car = inventory.m_Vehicle;
    HbGhostData& run = m_RecordData.emplace();
    run.m_BodyID = car.getOriginalBodyItemID();
    run.m_WheelID = car.getOriginalWheelItemID();
    run.m_SpoilerID = car.getOriginalSpoilerItemID();
    run.m_PaintID = inventory.m_Owned.GetPaintPartsItemID(car.getCurrentBodyItemUID());
    // Until this call, HbGhostData::pushData refuses samples.
    run.init();
}

// Takes turbo before handling, whereas getGhostStats returns handling before turbo.
void HbGhost::setGhostStats(float speed, float accel, float turbo, float handle)
{
    if (!m_RecordData)
        return;
    m_RecordData->m_MaxSpeed = speed;
    m_RecordData->m_Accel = accel;
    m_RecordData->m_Turbo = turbo;
    m_RecordData->m_Handle = handle;
}

void HbGhost::pushData(const SyncData& motion, const StateData& state)
{
    // Depends on there being a recording, not on m_IsRecording. m_SendRate isn't set and stays 0.
    if (m_RecordData)
        m_RecordData->pushData({.m_AnimVehicleID = state.m_AnimVehicleID,
                                .m_AnimCharacterID = state.m_AnimCharacterID,
                                .m_OnBoostState = state.m_OnBoostState,
                                .m_Time = motion.m_Time,
                                .m_Position = motion.m_Position,
                                .m_Rotation = motion.m_Rotation,
                                .m_Velocity = motion.m_Velocity,
                                .m_AngularVel = motion.m_AngularVel});
}

void HbGhost::endRecording(float recordTime)
{
    // Only the first call after startRecording sets the time. The flag is true only while
    // m_RecordData exists: startRecording derives it from there, and clear resets both.
    if (std::exchange(m_IsRecording, false))
        m_RecordData->m_RecordTime = recordTime;
}

bool HbGhost::isBestRecord() const
{
    // With nothing loaded the answer is true, even if nothing was recorded. With a loaded run but
    // no recording it is false.
    if (checkNull())
        return checkDataNull();
    if (m_Data->m_TrackID != m_RecordData->m_TrackID)
    {
        YxLog::Nor("HbGhost::isBestRecord() => No Same GetTrackID");
        return false;
    }
    // An equal time isn't better: against a stored 61.5 s, 61.5 s gives false and 61.4 s gives
    // true.
    const bool isBest = m_Data->m_RecordTime > m_RecordData->m_RecordTime;
    YxLog::Nor(isBest ? "HbGhost::isBestRecord() => It's best time : "
                      : "HbGhost::isBestRecord() => It's not best time : ",
               m_RecordData->m_RecordTime, " (", m_Data->m_RecordTime, ")");
    return isBest;
}

bool HbGhost::save()
{
    std::optional<std::string> bytes;
    if (m_RecordData)
    {
        // Closed before packing, so the stored m_IsInit is false.
        m_RecordData->close();
        bytes = PackGhost(*m_RecordData);
    }
    const bool isSaved = bytes && engine::WriteFile(File(), *bytes);
    if (isSaved)
        YxLog::Nor("HbGhost::save() => Ghost data saved. (", File().string(), ")");
    else
        engine::Warn(File().string() + ": the ghost isn't saved, " +
                     (bytes          ? "the file can't be written"
                      : m_RecordData ? "the run is too long"
                                     : "nothing was recorded"));
    // Must follow the warning, which still looks at m_RecordData.
    clear();
    return isSaved;
}

// --- the stored record ---

bool HbGhost::hasLastRecord() const
{
    YxLog::Nor("HbGhost::hasLastRecord() => filename : ", File().filename().string());
    // Tells only that a file exists; load may still reject it.
    return engine::FileExists(File());
}

void HbGhost::load()
{
    // Dropped first, so a missing or invalid file doesn't leave the previous ghost in place.
    m_Data.reset();
    m_Node = 0;
    if (!engine::FileExists(File()))
    {
        YxLog::Nor("HbGhost::load() => Not found ghost file.");
        return;
    }
    // On an error, file_size returns the largest number, so the file isn't read.
    std::error_code unreadable;
    if (std::filesystem::file_size(File(), unreadable) <= MaxGhostBytes)
        m_Data = UnpackGhost(engine::ReadFile(File()).value_or(""));
    if (m_Data)
        YxLog::Nor("HbGhost::load() => Ghost loaded. (", File().string(), ")");
    else
        engine::Warn(File().string() + ": this isn't a valid ghost, the race has none");
}

tagGhostInfo HbGhost::getGhostInfo()
{
    if (!hasLastRecord())
    {
        YxLog::Nor("HbGhost::getGhostInfo() => It has not ghost infomation.");
        return {};
    }
    // A run already in memory is used without reading the file again. If loading fails, the result
    // is track 0 with time 0.
    if (!m_Data)
        load();
    return m_Data ? tagGhostInfo{m_Data->m_TrackID, m_Data->m_RecordTime} : tagGhostInfo();
}

// --- playing back ---

const HbGhostDataUnit* HbGhost::getGhostDataWithTime(float time)
{
    // Written as m_Node + 1 because size() - 1 would wrap around for an empty list. A run with a
    // single sample also gives null at once.
    if (!m_Data || m_Node + 1 >= m_Data->m_DataList.size())
        return nullptr;
    const std::vector<HbGhostDataUnit>& samples = m_Data->m_DataList;
    const auto timeDifference = [&](size_t node) { return std::abs(samples[node].m_Time - time); };
    ++m_Node;
    constexpr float MaxTimeDifference = 0.1f;    // seconds
    // Corrects the step by one sample at most. Take samples at 0, 0.2, 0.4 and 0.6 s. With m_Node
    // at 0, a time of 0.45 s steps to 0.2, is 0.25 s off and goes on to 0.4. With m_Node at 1, a
    // time of 0.22 s steps to 0.4 and back to 0.2, so the same sample is returned again.
    if (const float difference = timeDifference(m_Node);
        difference > MaxTimeDifference && m_Node + 1 < samples.size())
    {
        const float before = timeDifference(m_Node - 1);
        const float after = timeDifference(m_Node + 1);
        if (before < difference && before < after)
            --m_Node;
        else if (after < before && after < difference)
            ++m_Node;
    }
    return &samples[m_Node];
}

std::optional<std::array<float, 4>> HbGhost::getGhostStats() const
{
    if (!m_Data)
        return std::nullopt;
    return std::array{m_Data->m_MaxSpeed, m_Data->m_Accel, m_Data->m_Handle, m_Data->m_Turbo};
}

std::optional<std::array<int32_t, 5>> HbGhost::getGhostParts() const
{
    if (!m_Data)
        return std::nullopt;
    // The 0 keeps the paint at index 4, as in YxRoomPlayer::m_ArrayVehicleParts.
    return std::array{m_Data->m_BodyID, m_Data->m_SpoilerID, m_Data->m_WheelID, 0,
                      m_Data->m_PaintID};
}
}    // namespace game

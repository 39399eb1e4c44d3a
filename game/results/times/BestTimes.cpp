/*
 * Keeps best times in YxPrefs, one entry for each key. BestTimeKey builds the key from the current
 * room and game mode, while StoredTimeAttackTime needs only a track index and so works outside a
 * race. Values are checked by IsRaceTime both when read and before they are written, so an
 * impossible one counts as no time.
 */
#include "game/results/times/BestTimes.h"

#include "engine/base/Format.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/YxPrefs.h"

namespace game
{
// Used for the current race and for lookups by track, so both reach the same entry. Track 3 gives
// "InGameBestTime_TimeAttack3". Changing the text would lose the times already stored.
static std::string TimeAttackKey(int32_t trackIndex)
{
    return "InGameBestTime_TimeAttack" + std::to_string(trackIndex);
}

// Null if there is no track, and in offline races other than time attacks.
static std::optional<std::string> BestTimeKey()
{
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || !room || !room->TrackData())
        return std::nullopt;
    const int32_t track = room->TrackData()->Index();
    if (master->IsGameMode(eGameMode::TIMEATTACK))
        return TimeAttackKey(track);
    if (!YxGameGlobals::OnMultiPlay())
        return std::nullopt;
    return engine::Format("InGameBestTime_{0}_{1}", engine::EnumName(master->GetGameMode()), track);
}

// Rejects the 0 of an incomplete response and values from a damaged file.
static bool IsRaceTime(float seconds)
{
    constexpr float Hour = 3600;    // the clock can't show more
    // Both limits are excluded, and NaN fails the comparisons too.
    return seconds > 0 && seconds < Hour;
}

static float ReadStoredTime(const std::string& key)
{
    const float stored = YxPrefs::GetFloat(key);
    return IsRaceTime(stored) ? stored : 0;
}

float StoredBestTime()
{
    const std::optional<std::string> key = BestTimeKey();
    return key ? ReadStoredTime(*key) : 0;
}

float StoredTimeAttackTime(int32_t trackIndex)
{
    return ReadStoredTime(TimeAttackKey(trackIndex));
}

void StoreIfBest(float seconds)
{
    const std::optional<std::string> key = BestTimeKey();
    const float best = StoredBestTime();
    // A best of 0 means that nothing valid is stored, so the first valid time is written. With
    // 62.5 stored, 62.4 replaces it, but another 62.5 does not.
    if (key && IsRaceTime(seconds) && (best == 0 || seconds < best))
        YxPrefs::SetFloat(*key, seconds);
}
}    // namespace game

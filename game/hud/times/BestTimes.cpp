#include "game/hud/times/BestTimes.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxRoomData.h"
#include "game/core/YxPrefs.h"
#include "game/race/online/OnlineRace.h"

namespace game
{
// None for an offline race against others.
static std::optional<std::string> BestTimeKey()
{
    const YxRoomData* const room = OnlineRace::Room();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || !room || !room->TrackData())
        return std::nullopt;
    const std::string track = std::to_string(room->TrackData()->Index());
    if (master->IsGameMode(eGameMode::TIMEATTACK))
        return "InGameBestTime_TimeAttack" + track;
    if (!YxGameGlobals::OnMultiPlay())
        return std::nullopt;
    return "InGameBestTime_" + engine::EnumName(master->GetGameMode()) + "_" + track;
}

// Not so the 0 of a short answer, nor what a damaged file holds.
static bool IsRaceTime(float seconds)
{
    constexpr float Hour = 3600;    // the clock shows no more
    return seconds > 0 && seconds < Hour;
}

float StoredBestTime()
{
    const std::optional<std::string> key = BestTimeKey();
    const float stored = key ? YxPrefs::GetFloat(*key) : 0;
    return IsRaceTime(stored) ? stored : 0;
}

void OfferBestTime(float seconds)
{
    const std::optional<std::string> key = BestTimeKey();
    const float best = StoredBestTime();
    if (key && IsRaceTime(seconds) && (best == 0 || seconds < best))
        YxPrefs::SetFloat(*key, seconds);
}
}    // namespace game

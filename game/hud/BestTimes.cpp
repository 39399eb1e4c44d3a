/*
 * Keeps one time per track and mode in YxPrefs. Reading and writing both get their key from
 * BestTimeKey, so they agree on the room; without a key, reading gives 0 and writing does nothing.
 */
#include "game/hud/BestTimes.h"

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
    if (!room || !room->TrackData())
        return std::nullopt;
    const std::string track = std::to_string(room->TrackData()->Index());
    // Comes before the multiplayer check, so time attack has a key offline too. Track 7 gives
    // "InGameBestTime_TimeAttack7".
    if (room->CurrentGameMode() == eGameMode::TIMEATTACK)
        return "InGameBestTime_TimeAttack" + track;
    if (!YxGameGlobals::OnMultiPlay())
        return std::nullopt;
    return "InGameBestTime_" + engine::EnumName(room->CurrentGameMode()) + "_" + track;
}

float StoredBestTime()
{
    const std::optional<std::string> key = BestTimeKey();
    return key ? YxPrefs::GetFloat(*key) : 0;
}

void OfferBestTime(float seconds)
{
    if (const std::optional<std::string> key = BestTimeKey(); key && StoredBestTime() == 0)
        YxPrefs::SetFloat(*key, seconds);
}
}    // namespace game

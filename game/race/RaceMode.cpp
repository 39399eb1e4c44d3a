/*
 * Holds one constant table for each kind of race, and the functions that tell the displays what is
 * happening. RaceModeOf turns an eGameMode into a reference to one of the five tables, whose
 * announce function is called with the current RaceMoment. The functions read the race's state
 * from the master and send events, but change nothing in it themselves. A table names only the
 * fields that differ from the defaults in RaceMode, in the order of their declaration, as
 * designated initializers require.
 */
#include "game/race/RaceMode.h"

#include "game/core/HbNotificationCenter.h"
#include "game/items/skills/SkillEvents.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"

namespace game
{
namespace
{
// --- what each mode announces ---

void AnnounceNothing(RaceMoment, YxGameMaster&) {}

void AnnounceSpeed(RaceMoment moment, YxGameMaster& master)
{
    switch (moment)
    {
    case RaceMoment::Goal:
        DriftGaugeShown.Send(false);
        RetireCountReset.Send(0);
        FinalTime.Send(master.m_Progress.m_Record);
        break;
    // Hides and resets the same displays as at the goal, because the race can get here without
    // one, as when the retire countdown runs out. No final time is sent here.
    case RaceMoment::Ending:
        DriftGaugeShown.Send(false);
        RetireCountReset.Send(0);
        break;
    case RaceMoment::RaceOver:
        RaceOverShown.Send(master.m_Goal.GetRetired());
        break;
    default:
        break;
    }
}

// From the start on, the same as a race for speed.
void AnnounceItem(RaceMoment moment, YxGameMaster& master)
{
    switch (moment)
    {
    case RaceMoment::Film:
        TouchesTaken.Send(false);
        break;
    case RaceMoment::Waiting:
        TouchesTaken.Send(false);
        DriftGaugeShown.Send(true);
        // The notice is shown only if this flag is set, but the count always hides it.
        if (master.m_Begin.m_OnWaitLoadDone)
            WaitsForPlayers.Send(true);
        break;
    case RaceMoment::Count:
        WaitsForPlayers.Send(false);
        break;
    default:
        AnnounceSpeed(moment, master);
    }
}

// Most of its displays listen to the older notification centre.
void AnnounceStandAlone(RaceMoment moment, YxGameMaster& master)
{
    // The switch has no default and handles every RaceMoment, so a new moment needs a case here if
    // this mode is to announce it.
    HbNotificationCenter& centre = HbNotificationCenter::instance();
    const RaceProgress& progress = master.m_Progress;
    switch (moment)
    {
    case RaceMoment::Film:
    case RaceMoment::Ending:
        centre.PostNotification("UI_HIDE");
        centre.PostNotification("UI_ENABLE_TOUCHHANDLER", false);
        break;
    case RaceMoment::Waiting:
        WaitsForPlayers.Send(true);
        WaitsForPlayers.Send(false);
        break;
    case RaceMoment::Count:
        centre.PostNotification("UI_SET_NUM_OF_PLAYER", master.CountVehicles());
        centre.PostNotification("UI_SET_NUM_OF_LAPS", master.m_TotalLaps);
        centre.PostNotification("UI_SHOW");
        centre.PostNotification("UI_SHOW_COUNTDOWN");
        centre.PostNotification("UI_ENABLE_TOUCHHANDLER", true);
        centre.PostNotification("UI_SET_CUR_LAP", 0);
        break;
    case RaceMoment::Start:
        ItemBoxesUnlocked.Send();
        break;
    case RaceMoment::Lap:
        // Laps are counted from 0 here, and -1 stands for the final lap. In a race of three laps,
        // completing the first sends 0 and completing the second sends -1. The time below is the
        // last in the list, so the lap must be recorded before this moment is announced.
        centre.PostNotification("UI_SHOW_CUR_LAP",
                                progress.LapsLeft() == 1 ? -1 : progress.m_CurrentLap - 1);
        centre.PostNotification("UI_SET_CUR_LAPTIME", progress.m_ListMylapTime.back());
        centre.PostNotification("UI_SET_BEST_LAPTIME", progress.m_BestLapTime);
        // The bonus is due after every lap but the last, when no road is left to use it on.
        if (progress.LapsLeft() != 0)
            SkillBonusDue.Send(YxCharSkills::TYPE::LAP_BOOSTER);
        break;
    case RaceMoment::Goal:
        centre.PostNotification("UI_SET_FINAL_TIME", progress.m_Record);
        centre.PostNotification("UI_SET_CUR_RANK", master.m_Ranking.GetLocalRank());
        // The last lap counted from 0, so 2 in a race of three laps.
        centre.PostNotification("UI_SET_CUR_LAP", master.m_TotalLaps - 1);
        break;
    case RaceMoment::RaceOver:
        centre.PostNotification("UI_SHOW_RACEOVER", master.m_Goal.GetRetired());
        break;
    case RaceMoment::Result:
        centre.PostNotification("UI_SHOW_RESULT");
        break;
    }
}

// --- the modes ---

constexpr RaceMode Item{.name = "ITEM",
                        .nameAtStart = "ITEM",
                        .announce = AnnounceItem,
                        .endsWithoutServer = true,
                        .restsAfterFilm = true,
                        .accelerator = RaceMode::Press::AtStart};

// Announces nothing through RaceMoment. It is the only mode whose gauge shows items as well as
// nitro, and the only one whose camera is ready at once.
constexpr RaceMode ItemTeam{.name = "ITEMTEAM",
                            .nameAtStart = "ITEMTEAM",
                            .announce = AnnounceNothing,
                            .isForRooms = true,
                            .holdsWhileWaiting = true,
                            .cameraReady = RaceMode::Ready::AtOnce,
                            .gauge = RaceMode::Gauge::NitroAndItems};

constexpr RaceMode Speed{.name = "SPEED",
                         .nameAtStart = "SPEED",
                         .announce = AnnounceSpeed,
                         .isForRooms = true,
                         .restsAfterFilm = true,
                         .holdsWhileWaiting = true,
                         .cameraReady = RaceMode::Ready::AfterFilm,
                         .gauge = RaceMode::Gauge::Nitro,
                         .accelerator = RaceMode::Press::AtStart};

// Counts as solo but still has opponents, since hasOpponents keeps its default of true. The log
// calls it by a different name at the start.
constexpr RaceMode StandAlone{.name = "STANDALONE",
                              .nameAtStart = "SINGLE",
                              .announce = AnnounceStandAlone,
                              .isSolo = true,
                              .isStandAlone = true,
                              .restsAfterFilm = true,
                              .accelerator = RaceMode::Press::AfterCount};

// The only mode without opponents. Like ItemTeam, it announces nothing and never has the
// accelerator pressed for the player.
constexpr RaceMode AgainstClock{.name = "TIMEATTACK",
                                .nameAtStart = "TimeAttack",
                                .announce = AnnounceNothing,
                                .hasOpponents = false,
                                .isSolo = true,
                                .holdsWhileWaiting = true,
                                .cameraReady = RaceMode::Ready::AfterFilm,
                                .gauge = RaceMode::Gauge::Nitro};
}    // namespace

// The tables are constants that live as long as the program, so the reference can be kept.
// LEAGUE_SPEED, for example, returns the same table as SPEED. A mode without a case here races as
// Item, so a new mode that should differ needs its own case.
const RaceMode& RaceModeOf(eGameMode mode)
{
    switch (mode)
    {
    case eGameMode::SPEED:
    case eGameMode::LEAGUE_SPEED:
    case eGameMode::GRANDPRIX_SPEED:
    case eGameMode::DAILYTRACK_SPEED:
        return Speed;
    case eGameMode::ITEMTEAM:
        return ItemTeam;
    case eGameMode::STANDALONE:
    case eGameMode::PRACTICE:
        return StandAlone;
    case eGameMode::TIMEATTACK:
        return AgainstClock;
    default:
        return Item;
    }
}
}    // namespace game

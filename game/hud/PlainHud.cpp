/*
 * Draws the race screen as text, frame by frame, out of values that were pushed in before. The
 * setters and event handlers store a value or start a timed announcement; LateFrame reads them and
 * writes the picture. OnCreate makes this the HUD in use and subscribes to two sources, the event
 * manager and the notification centre. Once ShowOver has run, LateFrame leaves the driving picture
 * out and shows the ranking, the run or the leaver's notice.
 */
#include "game/hud/PlainHud.h"

#include "engine/render/Screen.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/hud/BestTimes.h"
#include "game/hud/PlainText.h"
#include "game/patterns/aim/YxPatternCrossHairs.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleBase.h"

using engine::Colour;
using namespace game::plain;

namespace game
{
DESCRIBE(PlainHud)

namespace
{
// 83.456 seconds give 1 minute and a rest of 23.456, written as 1:23.46; the width of five pads
// 5.5 to 0:05.50. The time must be finite, since infinity has no int value: ShowRanking tests for
// that first.
std::string TimeText(float seconds)
{
    char text[32];
    std::snprintf(text, sizeof text, "%d:%05.2f", int(seconds) / 60, std::fmod(seconds, 60.0f));
    return text;
}

std::string LapText(int lap, int laps)
{
    return Text("FText_HudLap", lap, laps);
}

// Casts without a test, so m_ScriptGM must be set and must be a YxGameMaster. LateFrame checks
// that it is set before asking for WAITING, a place it can reach without a local car.
const YxGameMaster& Master()
{
    return static_cast<const YxGameMaster&>(*YxGameGlobals::m_ScriptGM);
}
}    // namespace

void PlainHud::OnCreate()
{
    YxLocalization::Get().Initialize();
    YxGameGlobals::Use(this);
    // Inactive objects are searched too, because GuideReticle switches the reticle's interface off
    // while nobody aims.
    m_Reticle = Object().GetInSubtree<YxPatternCrossHairs>(engine::Search::WithInactive);
    YxEventManager& events = YxEventManager::Init();
    events.AddListener(*this, "ShowCount", &PlainHud::ShowCount);
    events.AddListener(*this, "UpdateStartBooster", &PlainHud::UpdateStartBooster);
    events.AddListener(*this, "Event_RetireSetCount", &PlainHud::Event_RetireSetCount);
    events.AddListener(*this, "Event_RetireSetActive", &PlainHud::Event_RetireSetActive);
    events.AddListener(*this, "ChangeGameState", &PlainHud::ChangeGameState);
    events.AddListener(*this, "ShowOffLineMessage", &PlainHud::ShowOffLineMessage);
    HbNotificationCenter& centre = HbNotificationCenter::instance();
    centre.AddObserver(*this, &PlainHud::UI_SHOW, "UI_SHOW");
    centre.AddObserver(*this, &PlainHud::UI_HIDE, "UI_HIDE");
    centre.AddObserver(*this, &PlainHud::UI_SHOW_CUR_LAP, "UI_SHOW_CUR_LAP");
    centre.AddObserver(*this, &PlainHud::UI_SET_BEST_LAPTIME, "UI_SET_BEST_LAPTIME");
}

void PlainHud::OnDestroy()
{
    // The cast gives the null the type of a HUD pointer, so that it is the HUD that gets cleared.
    YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
}

// --- what it is told ---

void PlainHud::ShowRank(int rank, int cars)
{
    m_Place = std::to_string(rank) + "/" + std::to_string(cars);
}

void PlainHud::ShowCurrentLap(int lap, int laps)
{
    // Laps count from 1 here. Lap 2 of 3 gets the lap text and lap 3 of 3 the final one; a race of
    // one lap is on its final lap from the start.
    Announce(lap == laps ? Text("Text_HudFinalLap") : LapText(lap, laps));
}

void PlainHud::UI_SHOW_CUR_LAP(const engine::Value&)
{
    // The value that comes with the notification is not used. The master's lap counts from 0,
    // hence the 1 added.
    ShowCurrentLap(Master().m_Progress.m_CurrentLap + 1, Master().m_TotalLaps);
}

void PlainHud::UI_SET_BEST_LAPTIME(const engine::Value& seconds)
{
    SetBestLapTime(seconds.Get<float>());
}

// There is no queue: a new text replaces the old one along with the time it had left. LateFrame
// counts that time down.
void PlainHud::Announce(std::string text, float seconds)
{
    m_Announced = std::move(text);
    m_AnnouncedLeft = seconds;
}

void PlainHud::ShowCount(float left)
{
    // Rounded up, so 2.3 seconds left show 3 and 0.4 show 1. At 0 or below the start text appears,
    // and the sound gets 0 rather than a negative count.
    const int count = int(std::ceil(left));
    Announce(count > 0 ? std::to_string(count) : Text("Text_HudGo"), 1);
    YxGameGlobals::Sound().PlayCountdown(std::max(count, 0));
}

// 2 comes as long as it may be fired.
void PlainHud::UpdateStartBooster(int32_t state)
{
    m_IsStartBoosterOffered = state == 2;
}

void PlainHud::Event_RetireSetCount(int32_t left)
{
    m_RetireCount = std::to_string(left);
}
// An empty m_RetireCount is what hides the count. Switching it on therefore does nothing yet: the
// text comes with the next Event_RetireSetCount.
void PlainHud::Event_RetireSetActive(bool active)
{
    if (!active)
        m_RetireCount.clear();
}

// The modes announce the end of a race each in its own way, or not at all: the states are the same.
void PlainHud::ChangeGameState(const std::string&)
{
    const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    const GameState state = Master().GetGameState();
    // Relies on the order of the enumerators: each state from GOAL_IN on hides the driving
    // picture.
    if (state >= GameState::GOAL_IN)
        m_IsShown = false;
    // Rank and record are read at this moment, so they must be final before the change of state is
    // told.
    if (state == GameState::GOAL_IN && car)
        Announce(Text("FText_HudPlace", car->m_Progress.m_FinalRank, Master().CountVehicles(),
                      TimeText(car->m_Progress.m_FinalRecord)),
                 8);
    if (state == GameState::ENDING)
        Announce(Master().m_Goal.GetRetired() ? Text("Text_HudTimeUp") : Text("Text_HudRaceOver"),
                 4.5f);
}

// Reads the stored time before offering the new one, so the picture keeps the time there was to
// beat. BestTime_TimeAttack works the other way round and shows the outcome of the offer.
void PlainHud::BestTime(float seconds)
{
    m_StoredTime = StoredBestTime();
    OfferBestTime(seconds);
}

void PlainHud::PrevBestTime_TimeAttack()
{
    m_StoredTime = StoredBestTime();
}

void PlainHud::BestTime_TimeAttack(float seconds)
{
    OfferBestTime(seconds);
    m_StoredTime = StoredBestTime();
}

void PlainHud::ShowTimeAttackTimeGuide(bool isBehind, float gap)
{
    // The sign carries who leads: a gap of 0.25 becomes 0.25 when behind and -0.25 when ahead. A
    // gap of 0 shows nothing and also ends one still on display.
    m_Gap = isBehind ? gap : -gap;
    m_GapLeft = gap != 0 ? 3 : 0;
}

void PlainHud::ShowTimeAttackResult(const std::vector<float>& laps, float seconds)
{
    // LateFrame tells a run from a race by whether this list holds laps, so it must be filled for
    // the run to be shown.
    m_RunLaps = laps;
    m_RunTime = seconds;
    ShowOver();
}

void PlainHud::ShowResult()
{
    m_HasLeft = OnlineRace::IsLeaver();
    ShowOver();
}

void PlainHud::ShowOver()
{
    // Nothing in this class sets it back, so the end picture stays as long as this object does.
    m_IsOver = true;
    if (engine::SceneObject* const dim = Object().FindPath("Dim"))
        dim->SetActive(true);    // the ranking is read against it
}

// --- the picture ---

void PlainHud::LateFrame(float seconds)
{
    if (YxSceneMgr::IsChangingScene())    // its texts would lie over fader and loading screen
        return;
    if (m_IsOver)
    {
        if (m_HasLeft)
            Write(Text("Msg_LeaveGameRoomPenalty"), 0.5f, 0.4f, 0.06f, Warning);
        else if (m_RunLaps.empty())
            ShowRanking();
        else
            ShowRun();
        // With a scene manager there is a lobby to return to; without one the race can just be run
        // again.
        Write(Text(YxSceneMgr::Get() ? "Text_HudToLobby" : "Text_HudAgain"), 0.5f, 0.725f, 0.04f,
              White);
        // A message may arrive at any time, but it is kept until the race is over and drawn here.
        Write(m_Message, 0.5f, 0.82f, 0.04f, Warning);
        return;
    }
    if (YxVehicleBase* car = YxGameGlobals::GetVehicleLOCAL())
    {
        // Called even while the driving picture is hidden: with isRacing false it drops the lock,
        // stops its sound and puts the reticle away.
        FollowAim(*car, m_IsShown);
        if (m_IsShown)
            ShowDriving(*car);
    }
    ShowPassiveSkill();
    m_AnnouncedLeft -= seconds;
    // One place on the screen serves three texts, and the first that applies wins. An announcement
    // goes on running out behind the wrong-way warning: 1.5 seconds covered for 1 leave 0.5 to be
    // seen.
    if (m_IsWrongWay)
        Write(Text("Text_Reverse"), 0.5f, 0.25f, 0.1f, Warning);
    else if (m_AnnouncedLeft > 0)
        Write(m_Announced, 0.5f, 0.25f, 0.1f, Gold);
    else if (YxGameGlobals::m_ScriptGM && Master().IsGameState(GameState::WAITING))
        Write(Text("Text_HudWaitingForOthers"), 0.5f, 0.25f, 0.06f, White);
    if (!m_RetireCount.empty())
        Write(m_RetireCount, 0.5f, 0.12f, 0.08f, Warning);
    // The sign is written by hand and TimeText gets the absolute value, so -65.25 reads -1:05.25.
    m_GapLeft -= seconds;
    if (m_GapLeft > 0)
        Write((m_Gap > 0 ? "+" : "-") + TimeText(std::abs(m_Gap)), 0.5f, 0.37f, 0.07f,
              m_Gap > 0 ? Warning : Colour{0.45f, 1, 0.55f, 1});
}

void PlainHud::ShowRanking() const
{
    constexpr float Line = 0.075f;
    constexpr float Size = 0.055f;
    float down = 0.2f;
    int place = 0;
    if (Master().IsTeamMode() && Master().m_TeamWin != DqTeamColor::NONE)
        Write(Master().m_TeamWin == DqTeamColor::RED ? Text("Text_HudRedWins")
                                                     : Text("Text_HudBlueWins"),
              0.5f, 0.08f, 0.08f, Gold);
    for (const auto& car : Master().GetCurrentRankList())
    {
        const Name name(car.Get());
        const Colour& colour = car->IsVehicleLocal() ? Gold : White;
        // Infinity stands for a car without a finishing time; it gets the DNF text.
        const float record = car->m_Progress.m_FinalRecord;
        Write(std::to_string(++place), 0.33f, down, Size, colour, 0);
        Write(name.text, 0.38f, down, Size, Master().IsTeamMode() ? name.colour : colour, 0);
        Write(record < engine::Infinity ? TimeText(record) : Text("Text_DNF"), 0.67f, down, Size,
              colour, 1);
        down += Line;
    }
}

void PlainHud::ShowRun() const
{
    const bool isRecord = YxGlobals::PlayerM && YxGlobals::PlayerM->m_IsTimeAttackRankRenewal;
    if (isRecord)
        Write(Text("Text_HudNewBest"), 0.5f, 0.1f, 0.06f, Gold);
    Write(TimeText(m_RunTime), 0.5f, 0.2f, 0.12f, isRecord ? Gold : White);
    for (size_t lap = 0; lap < m_RunLaps.size(); ++lap)
    {
        const float down = 0.4f + 0.075f * float(lap);
        Write(LapText(int(lap) + 1, int(m_RunLaps.size())), 0.38f, down, 0.055f, White, 0);
        Write(TimeText(m_RunLaps[lap]), 0.62f, down, 0.055f, White, 1);
    }
}

void PlainHud::ShowDriving(const YxVehicleBase& car) const
{
    Write(m_Place, 0.02f, 0.03f, 0.1f, Gold);
    Write(LapText(Master().m_Progress.m_CurrentLap + 1, Master().m_TotalLaps), 0.98f, 0.03f, 0.045f,
          White);
    Write(TimeText(m_Time), 0.98f, 0.085f, 0.045f, White);
    // 0 means that there is no time yet, for the best lap as for the stored time.
    if (m_BestLap > 0)
        Write(Text("FText_HudBest", TimeText(m_BestLap)), 0.98f, 0.14f, 0.03f, White);
    if (m_StoredTime > 0)
        Write(Text("FText_HudStoredTime", TimeText(m_StoredTime)), 0.98f, 0.18f, 0.03f, White);
    if (YxGameGlobals::OnMultiPlay())
        Write(m_Ping, 0.98f, 0.84f, 0.03f, White);

    Write(std::to_string(int(m_Speed)) + " km/h", 0.98f, 0.88f, 0.08f, White);
    if (Master().NeedRaceItemSystem())
        ShowItems(car);
    else
        ShowGauge(car);
    if (m_IsStartBoosterOffered)
        Write(Text("Text_HudStartBoost"), 0.5f, 0.4f, 0.06f, Gold);
}

void PlainHud::ShowGauge(const YxVehicleBase& car) const
{
    constexpr int Marks = 30;
    const int level = car.m_DriftGauge.m_DriftGaugeLevel;
    // A share of 0.5 gives 15 bars and 15 dots; from level 3 on the gauge is drawn full whatever
    // the share. The share must stay within 0 and 1, because a negative count turns into a huge
    // one as size_t.
    const int filled = int((level < 3 ? m_Gauge : 1) * Marks);
    Write(std::string(size_t(filled), '|') + std::string(size_t(Marks - filled), '.'), 0.5f, 0.92f,
          0.04f, Gold);
    if (level > 0)
        Write(Text("FText_HudBoost", level), 0.5f, 0.86f, 0.045f, Gold);
}
}    // namespace game

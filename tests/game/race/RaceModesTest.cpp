// The events that each race mode sends to the display, the music and the player's car.
#include "game/core/HbNotificationCenter.h"
#include "game/race/RaceEvents.h"
#include "tests/game/race/RaceFixture.h"

using namespace engine;
using namespace game;

namespace
{
// All recorders append to this one text, so it shows the order of events across the different
// senders. It outlives a single test, which is why EventsOfRace() clears it first.
std::string s_CallLog;

// Records the events of a given name from YxEventManager and HbNotificationCenter.
class EventRecorder : public Component
{
    COMPONENT(EventRecorder, Component)

public:
    // Registers a handler for each kind of value that a sender may pass, plus one at the
    // notification centre. The handlers receive the value but not the name, so each component
    // keeps one name and must be given only one.
    void ListenTo(const std::string& name)
    {
        m_Name = name;
        YxEventManager::Init().AddListener(*this, name, &EventRecorder::Flag);
        YxEventManager::Init().AddListener(*this, name, &EventRecorder::Number<int32_t>);
        YxEventManager::Init().AddListener(*this, name, &EventRecorder::Number<float>);
        HbNotificationCenter::instance().AddObserver(*this, &EventRecorder::Post, name);
    }

private:
    // Both values are logged, as switching something off is an event as well: true for
    // EVENT_GUI_WAITPLAYER gives "EVENT_GUI_WAITPLAYER+ ", false gives "EVENT_GUI_WAITPLAYER- ".
    void Flag(bool value) { s_CallLog += m_Name + (value ? "+ " : "- "); }
    // The number itself is left out, so the expected texts don't depend on exact times or counts.
    template <class T> void Number(T) { s_CallLog += m_Name + " "; }
    void Post(const Value&) { s_CallLog += "(" + m_Name + ") "; }

    std::string m_Name;
};
DESCRIBE(EventRecorder)

class DisplayRecorder : public Component, public RaceHud, public RaceSound
{
    COMPONENT(DisplayRecorder, Component)

public:
    void ShowUI(bool shown) override { s_CallLog += shown ? "show " : "hide "; }
    void ShowGameOver() override { s_CallLog += "freeze "; }
    void ShowResult() override { s_CallLog += "places "; }
    void ShowTimeAttackResult(const std::vector<float>&, float) override { s_CallLog += "times "; }
    void StopBGM() override { s_CallLog += "silence "; }
    // Begins a new line, so everything logged afterwards belongs to this state. A state without
    // events leaves just "WAITING: ", with its trailing space, which the expected texts must
    // contain.
    void ChangeGameState(const std::string& state) { s_CallLog += "\n" + state + ": "; }
    // Cars may report this type in other states too, so only a report during GOAL_IN is logged.
    void OnVehicleNoti(const YxVehicleNotify& notification)
    {
        if (notification.m_Type == YxVehicleEvent::Type::STATE_ACTIVATED &&
            YxGameGlobals::m_ScriptGM->IsGameState(GameState::GOAL_IN))
            s_CallLog += "notice ";
    }

protected:
    void OnCreate() override
    {
        // The object implements both interfaces. The casts select which of them each call
        // registers.
        YxGameGlobals::Use(static_cast<RaceHud*>(this));
        YxGameGlobals::Use(static_cast<RaceSound*>(this));
        GameStateChanged.Subscribe(*this, &DisplayRecorder::ChangeGameState);
        for (const char* name :
             {"UI_ENABLE_TOUCHHANDLER", "EVENT_GUI_ENABLE_DRIFT_GAUGE", "EVENT_GUI_WAITPLAYER",
              "UI_HIDE", "UI_SHOW", "UI_SET_NUM_OF_LAPS", "UI_SET_CUR_LAP", "UI_SET_CUR_RANK",
              "UI_SHOW_CUR_LAP", "UI_SET_RETIRECOUNT", "UI_SET_FINAL_TIME", "UI_SHOW_RACEOVER",
              "UI_SHOW_RESULT"})
            Object().Add<EventRecorder>().ListenTo(name);
    }
    // Takes back both registrations, as the globals would otherwise keep pointing at a destroyed
    // component.
    void OnDestroy() override
    {
        YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
        YxGameGlobals::Use(static_cast<RaceSound*>(nullptr));
    }
};
DESCRIBE(DisplayRecorder)

class RaceModes : public RaceFixture
{
protected:
    // Lets the player win a race, and returns the recorded events, one line per race state. Events
    // from the notification centre are in brackets.
    std::string EventsOfRace(eGameMode mode)
    {
        s_CallLog.clear();
        m_Settings.mode = mode;
        Prepare();
        // Must exist before the first RunUntil(), or the line for CAMERA_TIME would be missing
        // from the text.
        DisplayRecorder& recorder = SceneObject::Create("Audience").Add<DisplayRecorder>();
        RunUntil(GameState::ON_GAME);
        // Listening to a car needs the car to exist, so this waits until the race is running. What
        // the car reports before ON_GAME is therefore not logged.
        YxEventManager::Init().AddListenerVehicle(Car(0).Object(), recorder,
                                                  &DisplayRecorder::OnVehicleNoti);
        SetLaps(0, 3);
        RunUntil(GameState::RECORD_TIME);
        // Keeps running after the last state change, so that events sent some time after it are
        // caught as well.
        m_World.RunSeconds(7);
        return s_CallLog;
    }
};
}    // namespace

// Comparing the whole text also proves what is absent: one extra or repeated event among the
// recorded names makes the test fail.
TEST_F(RaceModes, SpeedRaceSendsItsEventsInOrder)
{
    EXPECT_EQ(EventsOfRace(eGameMode::LEAGUE_SPEED),
              "\nCAMERA_TIME: hide \nWAITING: \nSTART_COUNT: show \nON_GAME: \n"
              "GOAL_IN: EVENT_GUI_ENABLE_DRIFT_GAUGE- UI_SET_RETIRECOUNT UI_SET_FINAL_TIME \n"
              "ENDING: freeze EVENT_GUI_ENABLE_DRIFT_GAUGE- UI_SET_RETIRECOUNT UI_SHOW_RACEOVER- \n"
              "RECORD_TIME: places silence ");
}

// Up to the start, this mode adds events for touch input, the drift gauge and waiting players to
// those of the speed race. From GOAL_IN on, both modes send the same.
TEST_F(RaceModes, ItemRaceSendsItsEventsInOrder)
{
    EXPECT_EQ(EventsOfRace(eGameMode::ITEM),
              "\nCAMERA_TIME: hide UI_ENABLE_TOUCHHANDLER- \n"
              "WAITING: UI_ENABLE_TOUCHHANDLER- EVENT_GUI_ENABLE_DRIFT_GAUGE+ \n"
              "START_COUNT: show EVENT_GUI_WAITPLAYER- \nON_GAME: \n"
              "GOAL_IN: EVENT_GUI_ENABLE_DRIFT_GAUGE- UI_SET_RETIRECOUNT UI_SET_FINAL_TIME \n"
              "ENDING: freeze EVENT_GUI_ENABLE_DRIFT_GAUGE- UI_SET_RETIRECOUNT UI_SHOW_RACEOVER- \n"
              "RECORD_TIME: places silence ");
}

// None of the named events is sent in this mode. The display is driven by direct calls alone.
TEST_F(RaceModes, ItemTeamRaceSendsItsEventsAndRanksTheWinningTeamFirst)
{
    EXPECT_EQ(EventsOfRace(eGameMode::ITEMTEAM),
              "\nCAMERA_TIME: hide \nWAITING: \nSTART_COUNT: show \nON_GAME: \nGOAL_IN: \n"
              "ENDING: freeze \nRECORD_TIME: places silence ");
    std::vector<DqTeamColor> teams;
    for (const auto& car : m_Master->GetCurrentRankList())
        teams.push_back(car->m_Team);
    using enum DqTeamColor;
    // Slot 0 wins, so its team leads the list. Only the teams are compared, which leaves the order
    // within a team open.
    EXPECT_EQ(teams, (std::vector{BLUE, BLUE, BLUE, RED, RED, RED})) << "the winner's team first";
}

TEST_F(RaceModes, StandAloneRaceSendsItsEventsInOrder)
{
    // Here most events go through the notification centre, hence the brackets. The results and the
    // end of the music still arrive as direct calls, and this is the only mode whose text contains
    // "notice".
    EXPECT_EQ(EventsOfRace(eGameMode::STANDALONE),
              "\nCAMERA_TIME: (UI_HIDE) (UI_ENABLE_TOUCHHANDLER) \n"
              "WAITING: EVENT_GUI_WAITPLAYER+ EVENT_GUI_WAITPLAYER- \n"
              "START_COUNT: (UI_SET_NUM_OF_LAPS) (UI_SHOW) (UI_ENABLE_TOUCHHANDLER) "
              "(UI_SET_CUR_LAP) \nON_GAME: (UI_SHOW_CUR_LAP) \n"
              "GOAL_IN: notice (UI_SET_FINAL_TIME) (UI_SET_CUR_RANK) (UI_SET_CUR_LAP) \n"
              "ENDING: (UI_HIDE) (UI_ENABLE_TOUCHHANDLER) (UI_SHOW_RACEOVER) \n"
              "RECORD_TIME: places (UI_SHOW_RESULT) silence ");
}

TEST_F(RaceModes, StandAloneRaceHasNoRetireCountdown)
{
    m_Settings.mode = eGameMode::STANDALONE;
    Prepare();
    RunUntil(GameState::ON_GAME);
    SetLaps(3, 3);
    // Longer than the 11 seconds after which UnfinishedDriversRetireAfterTheCountdown, in
    // RaceTest.cpp, finds its race ended. A countdown started by the car in slot 3 would have run
    // out by now.
    m_World.RunSeconds(12);
    EXPECT_EQ(m_Master->GetGameState(), GameState::ON_GAME);
}

TEST_F(RaceModes, TimeAttackSendsItsEventsInOrder)
{
    // The results are shown as times instead of places, and nothing is sent in GOAL_IN or ENDING.
    EXPECT_EQ(EventsOfRace(eGameMode::TIMEATTACK),
              "\nCAMERA_TIME: hide \nWAITING: \nSTART_COUNT: show \nON_GAME: \nGOAL_IN: \n"
              "ENDING: \nRECORD_TIME: times silence ");
    EXPECT_EQ(m_Master->CountVehicles(), 1);
}

/*
 * Plays a fixed number of online races or time attacks as one coroutine. Play repeats a cycle:
 * wait for Enter if asked, clear the last race away, then run RaceAgainstOthers or RunTimeAttack
 * to its end. The server's answers arrive through listeners that mostly just set flags, and the
 * coroutines wait for those flags; Frame turns key presses into flags in the same way. Since the
 * requests share m_IsAnswered, they are sent one after another. Begin must follow the sign-in.
 */
#include "game/app/OnlinePlay.h"

#include "engine/input/Input.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/hud/ConsoleHud.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/race/YxGameMaster.h"
#include "game/ui/UIServices.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(OnlinePlay, Play)

namespace
{
using engine::Format;
using engine::Routine;
using engine::Until;

class OnlinePlayCallbacks : public RoomCallbacks
{
public:
    explicit OnlinePlayCallbacks(OnlinePlay& play) : m_Play(play) {}
    void ChangeToIngameScene(const std::string&) override { m_Play->LoadRace(); }

private:
    engine::Handle<OnlinePlay> m_Play;
};

YxNetworkLobby& Lobby()
{
    return *YxGlobals::netLobby;
}

YxNetwork::YxNetworkLoadData& Web()
{
    return *YxGlobals::login->m_LoadData;
}

YxRoomData& Room()
{
    return *YxGlobals::PlayerM->GameRoomData();
}

// Null until a race's scene has loaded, which the code below uses as its test for a loaded race.
// The cast requires that m_ScriptGM holds a YxGameMaster.
const YxGameMaster* RaceMaster()
{
    return static_cast<const YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
}

std::string FormatRun(float seconds, const std::vector<float>& laps)
{
    std::string text = ConsoleHud::TimeText(seconds) + " laps";
    for (const float lap : laps)
        text += " " + ConsoleHud::TimeText(lap);
    return text;
}
}    // namespace

OnlinePlay& OnlinePlay::Create(const OnlineSettings& settings, const RaceSettings& race)
{
    OnlinePlay& play = engine::SceneObject::Create("OnlinePlay").Add<OnlinePlay>();
    engine::World::Get().KeepAcrossScenes(play.Object());
    play.m_Settings = settings;
    play.m_RaceSettings = race;
    return play;
}

std::shared_ptr<RoomCallbacks> OnlinePlay::CreateRoomCallbacks()
{
    return std::make_shared<OnlinePlayCallbacks>(*this);
}

// After a restart of the sign-in, this is called again and restarts the Play routine.
void OnlinePlay::Begin()
{
    // Listeners are added on the first call only; a second set would print "queued" twice for one
    // request.
    if (!std::exchange(m_IsListening, true))
        Listen();
    // The old routine may be waiting in the middle of a race, so it is stopped before a new one
    // starts counting from race 0.
    Stop(&OnlinePlay::Play);
    Start(&OnlinePlay::Play);
}

void OnlinePlay::Listen()
{
    // Takes any arguments, so one lambda fits listeners with different signatures. It doesn't
    // record which request was answered.
    const auto answered = [this](auto...) { m_IsAnswered = true; };
    Lobby().OnResponseCancelMatchmakingListeners.Add(answered);
    Lobby().OnLeaveRoomCompleteListeners.Add(answered);
    Lobby().OnResponseTimeAttackModeStartListeners.Add(answered);
    Lobby().OnResponseLeaveTimeAttackModeListeners.Add(answered);
    Lobby().OnTimeAttackRankingInitListeners.Add(answered);
    Web().OnCompleteReceiveBotRating.Add(answered);
    Web().OnResponseLeagueInfoListeners.Add(answered);
    Lobby().OnResponseStartMatchmakingListeners.Add([] { ConsoleHud::Write("queued"); });
    Lobby().OnReceiveMatchmakingErrorListeners.Add([this] { m_HasMatchFailed = true; });
    // A cancelled queue also counts as a wish to leave. That ends FindRoom and keeps
    // RaceAgainstOthers from trying again.
    Lobby().OnResponseCancelMatchmakingListeners.Add([this] { m_WantsToLeave = true; });
}

void OnlinePlay::Frame(float)
{
    // A press is stored as a flag, so the routine still finds it at its next check.
    if (engine::Input::Get().WasPressed(engine::Key::Return))
        m_IsWaitingForEnter = false;
    // Backspace is ignored after the finish, because the player can then only wait for the result.
    if (!RaceMaster() || RaceMaster()->GetGameState() <= GameState::ON_GAME)
        m_WantsToLeave |= engine::Input::Get().WasPressed(engine::Key::Backspace);
}

// --- race after race ---

Routine OnlinePlay::Play()
{
    const bool isTimeAttack = m_Settings.mode == eGameMode::TIMEATTACK;
    // Later code dereferences ChosenTrack() directly, so an unknown track has to end the routine
    // here.
    if (isTimeAttack && !ChosenTrack())
    {
        engine::LogError("the server has no time attack on the track " + m_RaceSettings.track);
        YxGlobals::login->Callbacks().ShowMessage("Msg_CommonError_ExitGame",
                                                  [] { engine::World::Get().Quit(); });
        co_return;
    }
    // After a restart, the race of the stopped routine may still be loaded.
    LeaveTrack();
    co_await Until([] { return Lobby().IsUdpConnected; });
    for (int race = 0; race < m_Settings.races; ++race)
    {
        if (isTimeAttack)
            co_await ReadRecord();
        if (m_Settings.waitsForEnter)
        {
            ConsoleHud::Write("waiting");
            m_IsWaitingForEnter = true;
            co_await Until([this] { return !m_IsWaitingForEnter; });
        }
        // The last race stays loaded during the wait for Enter and is unloaded only now.
        LeaveTrack();
        // A Backspace typed before this point must not end the race that follows.
        m_WantsToLeave = false;
        if (isTimeAttack)
            co_await RunTimeAttack();
        else
            co_await RaceAgainstOthers();
    }
    engine::World::Get().Quit();
}

Routine OnlinePlay::AwaitAnswer()
{
    // Await this right after sending a request. Clearing the flag here discards answers to earlier
    // requests, so only a later one ends the wait.
    m_IsAnswered = false;
    co_await Until([this] { return m_IsAnswered; });
}

void OnlinePlay::LoadRace()
{
    UIServices::scenes.CurSceneType = SceneType::Ingame;
    // If the race can't start, it can't end either, and the routine would wait for an answer in
    // vain. The flag makes it leave the room or time attack instead.
    if (!StartRaceOfRoom(engine::World::Get(), m_RaceSettings))
        m_WantsToLeave = true;
    else
        Start(&OnlinePlay::AddConsoleHud);
}

// Adds the HUD once the race's scene has loaded, so that both are unloaded together.
Routine OnlinePlay::AddConsoleHud()
{
    co_await Until([] { return RaceMaster() != nullptr; });
    engine::SceneObject::Create("ConsoleHud").Add<ConsoleHud>();
}

void OnlinePlay::LeaveTrack()
{
    engine::World& world = engine::World::Get();
    // This is also called when no race is loaded; the active scene then stays, and only the state
    // below is reset.
    if (RaceMaster())
        world.UnloadScene(world.ActiveScene().Name());
    YxGlobals::is_Ingame = false;
    YxGlobals::PlayerM->RemoveGameRoom();
    UIServices::scenes.CurSceneType = SceneType::Lobby;
}

// --- online races ---

Routine OnlinePlay::RaceAgainstOthers()
{
    Web().RequestMyLeagueInfo();
    co_await AwaitAnswer();
    // Each failed match is tried again with a new room, until one succeeds or the player wants to
    // leave.
    do
        co_await FindRoom();
    while (m_HasMatchFailed && !m_WantsToLeave);

    // When the race has ended, the game tells the server that it leaves the room. The server's
    // answer sets m_IsAnswered.
    m_IsAnswered = false;
    // If both flags are set, the answer wins: the race has ended, so there is nothing left to
    // leave.
    co_await Until([this] { return m_IsAnswered || m_WantsToLeave; });
    if (!m_IsAnswered)
        co_await Leave();
    // A ranking needs a loaded race and a player who stayed. IsLeaver() reports the status that
    // Leave sets.
    if (!YxPlayerManager::ActiveRoom() || Room().IsLeaver() || !RaceMaster())
    {
        // While is_Ingame is set, the room is left for LeaveTrack to remove.
        if (!YxGlobals::is_Ingame)
            YxGlobals::PlayerM->RemoveGameRoom();
        co_return;
    }
    WriteRanking();
    co_await WriteRating();
}

Routine OnlinePlay::FindRoom()
{
    const auto isOver = [this] { return m_HasMatchFailed || m_WantsToLeave; };
    m_HasMatchFailed = false;
    YxGlobals::PlayerM->CreateGameRoom(m_Settings.mode);
    Lobby().RequestStartMatchmaking(m_Settings.mode);
    // First comes a seat, then a full room. Both waits also end on a failure or a wish to leave,
    // and the caller tells these apart by the same flags.
    co_await Until([isOver] { return isOver() || Room().LocalPlayer(); });
    if (isOver())
        co_return;
    ConsoleHud::Write(Format("seat {0}", Room().LocalPlayer()->m_Slot));
    co_await Until(
        [isOver]
        {
            return isOver() || YxGlobals::is_Ingame ||
                   Room().PlayerCount() == YxRoomData::s_MaxPlayerCount;
        });
    // If the race has already started, there is no point in reporting ready.
    if (isOver() || YxGlobals::is_Ingame)
        co_return;
    Lobby().SendReadyStatus(true);
    ConsoleHud::Write("ready");
}

Routine OnlinePlay::Leave()
{
    using enum YxRoomData::Status;
    if (Room().CurrentStatus() == MatchmakingRequested ||
        Room().CurrentStatus() == MatchmakingQueued)
    {
        Lobby().RequestCancelMatchmaking();
        co_await AwaitAnswer();
        ConsoleHud::Write("cancelled");
        co_return;
    }
    Lobby().StopMatchmakingRoutines();
    // Set before the request, so that RaceAgainstOthers finds the player marked as a leaver after
    // the answer and skips the ranking.
    Room().SetLeaverStatus(true);
    Lobby().RequestLeaveGameRoom();
    co_await AwaitAnswer();
    ConsoleHud::Write("left");

    // During a race, ConsoleHud::ShowResult writes this message.
    if (!YxGlobals::is_Ingame)
        ConsoleHud::Write("message Msg_LeaveGameRoomPenalty");
}

void OnlinePlay::WriteRanking() const
{
    if (RaceMaster()->IsTeamMode())
        ConsoleHud::Write("winner " + engine::EnumName(RaceMaster()->m_TeamWin));
    int rank = 0;
    // The rank is the position in this list, counted from 1. The local car counts as a person even
    // if its player type is AI.
    for (const engine::Handle<YxVehicleBase>& car : RaceMaster()->GetCurrentRankList())
        ConsoleHud::Write(
            Format("rank {0} seat {1} {2} {3} {4}", ++rank, car->m_PlayerSlot,
                   car->IsVehicleLocal() || !car->IsPlayerTypeAI() ? "person" : "computer",
                   ConsoleHud::TimeText(car->m_Progress->m_FinalRecord), car->m_NickName));
}

// The game server only rates races of six people. After other races, each player sends the
// finishing order to the web server.
Routine OnlinePlay::WriteRating()
{
    const LeagueInfo& league = YxUserInfo::Get().League().GetUserLeagueInfo(m_Settings.mode);
    // Cleared before the request, unlike in AwaitAnswer, so an answer that arrives during the call
    // counts too.
    m_IsAnswered = false;
    if (Room().BotPlayerCount() > 0)
        Web().RequestBotRatingInfo();
    else
        Web().RequestMyLeagueInfo();
    co_await Until([this] { return m_IsAnswered; });
    Web().RequestMyProfileInfo();
    co_await AwaitAnswer();
    // These numbers may also include an earlier race that the player left, because the server can
    // be late in recording that loss.
    ConsoleHud::Write(
        Format("rating {0} {1} races {2}", league.prevRating, league.rating, league.playCount));
}

// --- time attack ---

const YxTrackData* OnlinePlay::ChosenTrack() const
{
    // The setting is first compared with the scenes of the time attack tracks, then read as an
    // index. With "12", if no scene has that name, the track with index 12 is taken, provided its
    // mode is TIMEATTACK. Returns null if neither way finds a track.
    const YxDataManager& cache = YxDataManager::Get();
    for (const YxTrackData& track : cache.GetTimeAttackTrackList())
        if (track.SceneName() == m_RaceSettings.track)
            return cache.GetTrackData(track.Index());
    const YxTrackData* const trackByIndex =
        cache.GetTrackData(std::atoi(m_RaceSettings.track.c_str()));
    return trackByIndex && trackByIndex->GameMode() == eGameMode::TIMEATTACK ? trackByIndex
                                                                             : nullptr;
}

Routine OnlinePlay::ReadRecord()
{
    Web().RequestTimeAttackRankingList(ChosenTrack()->Index());
    co_await AwaitAnswer();
    const YxNetwork::TrackOneTimes& record = YxDataManager::Get().GetTimeAttackTopRankData();
    std::vector<float> laps;
    // Converted to float before dividing, which keeps the fraction: 31500 becomes 31.5 seconds,
    // not 31.
    for (const int64_t milliseconds : record.track_on_times)
        laps.push_back(float(milliseconds) / 1000);
    ConsoleHud::Write(
        "record " + (laps.empty() ? "none" : FormatRun(float(record.play_lap_time) / 1000, laps)));
}

// Two requests are chained: the answer to the first sends the start request, and the answer to
// that one sets m_IsAnswered. Only then are the room and the race created locally.
Routine OnlinePlay::RunTimeAttack()
{
    Lobby().OnResponseCreateTimeAttackModeListeners.Add(
        [track = ChosenTrack()->Index()] { Lobby().RequestTimeAttackModeStart(track); });
    Lobby().RequestCreateTimeAttackMode();
    co_await AwaitAnswer();
    // The room gets its track before LoadRace, which starts the race of this room.
    YxGlobals::PlayerM->CreateGameRoom(eGameMode::TIMEATTACK).SetTrackData(*ChosenTrack());
    YxGlobals::is_Ingame = true;
    LoadRace();

    // When the run has ended, the game tells the server that it leaves the time attack. The
    // server's answer sets m_IsAnswered.
    m_IsAnswered = false;
    co_await Until([this] { return m_IsAnswered || m_WantsToLeave; });
    // The result is read from the race master, so the race must still be loaded here. Play unloads
    // it before the next run.
    if (m_IsAnswered)
    {
        const RaceProgress& run = RaceMaster()->m_Progress;
        ConsoleHud::Write("run " + FormatRun(run.m_Record, run.m_ListMylapTime) +
                          (YxGlobals::PlayerM->m_IsTimeAttackRankRenewal ? " best" : ""));
        co_return;
    }
    Lobby().RequestLeaveTimeAttackMode();
    co_await AwaitAnswer();
    LeaveTrack();
    ConsoleHud::Write("left");
}
}    // namespace game

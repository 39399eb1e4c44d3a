// The start of a race: the start grid, the opening film and the countdown.
#include "game/assets/manager/YxAssetManager.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/race/YxStartCameraControl.h"
#include "tests/game/race/RaceFixture.h"

using namespace engine;
using namespace game;

namespace
{
class RaceStart : public RaceFixture
{
protected:
    // Starts the race directly, with the film switched on. The game master is looked up after one
    // frame, and the tests need it set before they can ask for the current shot.
    void BeginFilm()
    {
        m_Settings.isShown = m_Settings.showsStartFilm = true;
        StartOfflineRace(m_World, m_Settings);
        m_World.RunFrame(1.0 / 60);
        m_Master = m_World.FindComponent<YxGameMaster>();
    }

    // The object that holds the current camera, such as "Flight" or "Slot0".
    std::string Shot() const
    {
        const SceneObject& camera = m_Master->GetCurrentMainCamera()->Object();
        // A film camera is a child named "Camera" below the object that identifies the shot, so
        // "Camera" below "Slot0" gives "Slot0". A camera with a name of its own, such as that of
        // the race, gives that name.
        return camera.Name() == "Camera" ? camera.Parent()->Name() : camera.Name();
    }

    std::vector<Camera*> Cameras()    // excluding those of the UI
    {
        std::vector<Camera*> cameras = m_World.FindComponents<Camera>();
        // The projection is what tells the UI's cameras apart. A UI camera with perspective would
        // be counted as one of the race's.
        std::erase_if(cameras, [](const Camera* camera) { return camera->IsOrthographic(); });
        return cameras;
    }

    std::vector<Camera*> CamerasOn()
    {
        std::vector<Camera*> cameras = Cameras();
        std::erase_if(cameras, [](const Camera* camera) { return !camera->IsEnabled(); });
        return cameras;
    }

    static SceneObject& RaceCameraObject()
    {
        return YxGameGlobals::Camera().AsComponent()->Object();
    }
};

class CollisionCounter : public Component
{
    COMPONENT(CollisionCounter, Component)

public:
    void CountCollision(const YxVehicleNotify& notice)
    {
        // The comparison adds 1 for a collision and 0 for other notifications.
        m_CollisionCount += notice.m_Type == YxVehicleEvent::Type::COLLIDE;
    }
    int m_CollisionCount = 0;
};

// Pretends to be in an online race for as long as the object lives. A test must create it before
// Prepare() and keep it until its last check.
struct Online : RaceNetwork
{
    Online() { YxGameGlobals::Use(this); }
    // The cast is needed because a bare nullptr doesn't say which service is to be cleared.
    ~Online() override { YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr)); }
    bool IsInOnlineRace() const override { return true; }
};
}    // namespace

namespace
{
DESCRIBE(CollisionCounter)
}

TEST_F(RaceStart, PlacingKartsOnTheGridSendsNoCollision)
{
    Prepare();
    // The listener needs a car to listen to. Running single frames until the first one exists
    // attaches it as early as possible, so that little of the placing is missed.
    while (m_Master->Cars().empty())
        m_World.RunFrame(1.0 / 60);
    auto& listener = SceneObject::Create("Listener").Add<CollisionCounter>();
    YxEventManager::Init().AddListenerVehicle(Car(0).Object(), listener,
                                              &CollisionCounter::CountCollision);
    // Covers the rest of the placing and the whole countdown, in which the karts settle on the
    // road.
    RunUntil(GameState::ON_GAME);
    EXPECT_EQ(listener.m_CollisionCount, 0);
}

TEST_F(RaceStart, FilmHandsOverToTheRaceCameraWithoutAJump)
{
    BeginFilm();
    std::vector<std::string> shots;
    glm::vec3 lastCameraPosition{0};
    float jump = 0;
    int still = 0;    // frames since the camera last moved
    const Camera* showing = nullptr;
    // The limit of 1800 frames, or 30 seconds, ends the test even if the film never does.
    for (int frame = 0; m_Master->IsGameState(GameState::CAMERA_TIME) && frame < 60 * 30; ++frame)
    {
        // A shot is added only when it differs from the last one, so hundreds of frames of one
        // shot make a single entry.
        if (shots.empty() || shots.back() != Shot())
            shots.push_back(Shot());
        ASSERT_EQ(CamerasOn().size(), 1u) << "in frame " << frame;
        const Camera* const camera = CamerasOn().front();
        // Measured at each cut and overwritten by the next, so the value left at the end is that
        // of the last cut, from the film to the race camera. The first frame counts as a cut from
        // the origin, which the later ones replace.
        if (std::exchange(showing, camera) != camera)
            jump = glm::distance(lastCameraPosition, camera->Object().Position());
        // Metres per frame. A slower camera counts as still.
        constexpr float MaxStillMovement = 0.005f;
        // Any frame with a larger movement resets the count, so at the end it holds only the pause
        // directly before the countdown. The limit of 0.005 m per frame is 0.3 m/s at 60 frames
        // per second.
        still = glm::distance(lastCameraPosition, camera->Object().Position()) < MaxStillMovement
                    ? still + 1
                    : 0;
        // Must follow both comparisons above, which need the position from the frame before.
        lastCameraPosition = camera->Object().Position();
        m_World.RunFrame(1.0 / 60);
    }
    // WAITING lies between the two states, but it is entered and left within the frame that ends
    // the film.
    EXPECT_EQ(m_Master->GetGameState(), GameState::START_COUNT);
    EXPECT_EQ(shots, (std::vector<std::string>{"Flight", "Slot0", RaceCameraObject().Name()}));
    // The loop looks at cameras only during CAMERA_TIME, so the race camera must have taken over
    // before the countdown, not with it.
    EXPECT_EQ(showing, RaceCameraObject().Get<Camera>());
    EXPECT_LT(jump, 0.1f);
    // Fewer than 60 still frames means that the camera rests for less than a second.
    EXPECT_LT(still, 60) << "the countdown follows the landing";
    EXPECT_LT(glm::distance(lastCameraPosition, Car(0).BodyPosition()), 8);
    EXPECT_EQ(Cameras().size(), 1u) << "the film's cameras must be gone";
}

TEST_F(RaceStart, TimeAttackFilmShowsOnlyTheKartWithItsOwnClip)
{
    m_Settings.mode = eGameMode::TIMEATTACK;
    BeginFilm();
    // Gives the shot one second to appear. A flight before it would take longer and fail the check
    // below.
    for (int frame = 0; Shot() != "Slot0" && frame < 60; ++frame)
        m_World.RunFrame(1.0 / 60);
    ASSERT_EQ(Shot(), "Slot0") << "there is no flight along the track";
    const Camera& camera = *m_Master->GetCurrentMainCamera();
    // The clip may be played by the camera's own object or by one above it, so both are searched.
    EXPECT_TRUE(camera.Object().GetAtOrAbove<ClipPlayer>()->IsPlaying("Camera_New1"));
}

TEST_F(RaceStart, CareerFilmPlaysItsShotsAndThenFliesToTheRaceCamera)
{
    m_Settings.isShown = true;
    Prepare();
    m_World.RunSeconds(0.1);
    // Cleared so that the checks below can only succeed if the film control sets them again.
    m_Master->m_StartSequence.m_IsStartCameraDone =
        m_Master->m_StartSequence.m_IsStartMainCameraDone = false;
    // Only the inner part of an object: the opening brace and the name are added below, once for
    // "A" and once for "B". The clip doesn't play automatically, so that the control decides when
    // each shot begins.
    const std::string shot = R"("template": "Tracks/StartFilmSlot", "components":
        [{ "type": "ClipPlayer", "m_Default": "Camera_New0", "m_PlaysAutomatically": false }] })";
    SceneObject& root = *Instantiate(Template::FromText(
        R"({ "components": [{ "type": "YxStartCameraControl", "m_ArrayAnimationCareer": ["A", "B"] }],
             "children": [{ "name": "A", )" +
            shot + R"(, { "name": "B", )" + shot + "] }",
        "a test"));
    const float length = root.Child(0).Get<ClipPlayer>()->Length("Camera_New0");
    YxStartCameraControl& film = *root.Get<YxStartCameraControl>();

    film.PlayForCareerMode();
    EXPECT_EQ(Shot(), "A");
    // The extra 0.1 seconds carry the test past the cut. They still count in the next step, which
    // therefore needs no more than the plain length to pass the end of "B".
    m_World.RunSeconds(length + 0.1f);
    EXPECT_EQ(Shot(), "B");
    EXPECT_FALSE(m_Master->m_StartSequence.m_IsStartCameraDone);
    m_World.RunSeconds(length);
    // After the last shot the film begins again with the first, so the camera keeps moving until
    // the flight is asked for. One complete round is enough to report the film as done.
    EXPECT_EQ(Shot(), "A");
    EXPECT_TRUE(m_Master->m_StartSequence.m_IsStartCameraDone);

    // The call starts the flight and returns how long it takes.
    m_World.RunSeconds(film.FlyToVehicleCameraForCareer(RaceCameraObject()) + 0.1f);
    EXPECT_TRUE(m_Master->m_StartSequence.m_IsStartMainCameraDone);
    // The shots are removed after the flight, while the object that holds the control remains.
    EXPECT_EQ(root.ChildCount(), 0u);
}

TEST_F(RaceStart, DriverWithoutAVoiceGetsThatOfHisClass)
{
    YxCSVDataPool& tables = YxCSVDataPool::Init();
    tables.LoadAllData();
    // The tables are shared and handed out as const. The cast lets the test change one entry in
    // place, where the race will read it.
    int32_t& pandasVoice = const_cast<tagCharacter*>(tables.IfCharacter.GetValue(2))->i_Voicetype;
    const int32_t usual = std::exchange(pandasVoice, -1);
    Prepare();
    RunUntil(GameState::START_COUNT);
    // Put back before the first ASSERT, which would leave the function on failure and pass the
    // changed table on to other tests. The drivers have their voices by START_COUNT, so it is not
    // too early.
    pandasVoice = usual;

    ASSERT_EQ(Car(1).m_AvatarTopID, 2);
    EXPECT_EQ(int(Car(1).m_ClassSound), 2) << "TOTO's voice";
    // A missing voice is marked by -1. A check for zero would wrongly replace this driver's voice.
    EXPECT_EQ(int(Car(0).m_ClassSound), 0) << "0 is a voice, too";
    EXPECT_EQ(int(Car(2).m_ClassSound), 1) << "the driver's own voice";
}

TEST_F(RaceStart, StateEnteredDuringTheCountdownIsKept)
{
    Prepare();
    RunUntil(GameState::START_COUNT);
    // SetNextState() only names the state; NextState() enters it.
    m_Master->SetNextState(GameState::ENDING);
    m_Master->NextState();
    EXPECT_FALSE(m_Master->IsRoutineRunning("START_COUNT_STATE"));
    // Longer than the countdown of about three seconds. If its routine were still alive, it would
    // have moved the race on to ON_GAME by now.
    m_World.RunSeconds(4);
    EXPECT_EQ(m_Master->GetGameState(), GameState::ENDING);
}

TEST_F(RaceStart, OnlyARaceWithoutAModeBeginsByItself)
{
    Prepare();
    RunUntil(GameState::START_COUNT);
    // Both rounds return to NONE and run one frame. With a mode set, the race stays there until
    // something else starts it; without one, it goes on to CAMERA_TIME by itself.
    for (const auto& [mode, state] :
         {std::pair{eGameMode::SPEED, GameState::NONE}, {eGameMode::NONE, GameState::CAMERA_TIME}})
    {
        m_Master->SetGameMode(mode);
        m_Master->SetNextState(GameState::NONE);
        m_Master->NextState();
        m_World.RunFrame(1.0 / 60);
        EXPECT_EQ(m_Master->GetGameState(), state) << EnumName(mode);
    }
}

TEST_F(RaceStart, RaceEndedDuringTheCountNeverBegins)
{
    Prepare();
    RunUntil(GameState::START_COUNT);
    m_Master->m_Goal.EndRace();
    m_World.RunSeconds(10);
    EXPECT_EQ(m_Master->GetGameState(), GameState::RECORD_TIME);
    // The start time is still at zero, which shows that the race did not pass through ON_GAME on
    // its way to the end.
    EXPECT_EQ(m_Master->m_TimeStartRace, 0);
}

TEST_F(RaceStart, CountdownCanRestartAndStartsTrackAnimations)
{
    Prepare();
    // The clip doesn't play automatically, so only the start count can set it going. The object
    // has to exist before START_COUNT is entered.
    const ClipPlayer& gate = *Instantiate(Template::FromText(
                                              R"({ "components": [
        { "type": "ClipPlayer", "m_Clips": ["Tracks/RandomPad"], "m_PlaysAutomatically": false },
        { "type": "YxStartCountAnim", "m_CountAnimation": "Idle" }] })",
                                              "a test"))
                                  ->Get<ClipPlayer>();
    EXPECT_FALSE(gate.IsPlaying());
    RunUntil(GameState::START_COUNT);
    EXPECT_TRUE(gate.IsPlaying("Idle"));

    m_World.RunSeconds(2);
    // Two seconds of the first count are over, so it would end about a second from now. Six ticks
    // have five seconds between the first and the last: the new count is still running after 4.9
    // seconds and over after 5.1, which also shows that the old one was stopped.
    m_Master->m_StartSequence.SetStartCountDownTicks(6);
    m_Master->m_StartSequence.StartCountDown();
    m_World.RunSeconds(4.9);
    EXPECT_EQ(m_Master->GetGameState(), GameState::START_COUNT);
    m_World.RunSeconds(0.2);
    EXPECT_EQ(m_Master->GetGameState(), GameState::ON_GAME);
}

TEST_F(RaceStart, StartBoostDependsOnTheReactionTime)
{
    Prepare();
    RunUntil(GameState::ON_GAME);
    // This half second is the reaction time that the three cases below are judged by.
    m_World.RunSeconds(0.5);
    const auto ratio = [&](float latestBoostTime, float latestExcellentTime)
    {
        // Filled in by the call. It begins at 0, so the -1 expected below must have been written
        // there.
        float boost = 0;
        m_Master->m_StartSequence.IsSuccessBoostStartup(latestBoostTime, latestExcellentTime,
                                                        boost);
        return boost;
    };
    // 0.5 s is within the excellent time of 0.6 s and gives the full 1.2. With a limit of 0.2 s it
    // only beats the latest time of 1 s and gives about half. After a latest time of 0.4 s it is
    // too late, which is reported as -1.
    EXPECT_FLOAT_EQ(ratio(1, 0.6f), 1.2f);
    EXPECT_NEAR(ratio(1, 0.2f), 0.6f, 0.02f);
    EXPECT_FLOAT_EQ(ratio(0.4f, 0.2f), -1);
}

TEST_F(RaceStart, TrackAndKartPackagesAreReleasedOnceTheRaceHasLoaded)
{
    YxAssetManager& assets = SceneObject::Create("Assets").Add<YxAssetManager>();
    const auto addPackage = [&](KIND kind)
    {
        const auto package =
            Package::FromBytes(EnumName(kind), *Package::Write({{"about.txt", EnumName(kind)}}));
        assets.SetPackage(kind, package);
        // Only a weak pointer leaves the function, so the test itself doesn't keep the package
        // alive. Once it has expired, the asset manager and the race have let go of it.
        return std::weak_ptr(package);
    };
    const std::weak_ptr track = addPackage(KIND::TRACK), vehicle = addPackage(KIND::VEHICLE),
                        sound = addPackage(KIND::SOUND);
    Prepare();
    EXPECT_FALSE(track.expired() || vehicle.expired());
    // The packages survive Prepare() and are released in the first frame after it.
    m_World.RunFrame(1.0 / 60);
    EXPECT_TRUE(track.expired() && vehicle.expired());
    EXPECT_FALSE(sound.expired());
}

TEST_F(RaceStart, OnlineGridIsFilledFromTheRoom)
{
    // Has to be in place before Prepare(), as the grid is otherwise filled from the offline
    // settings.
    const Online online;
    YxRoomData& room =
        SceneObject::Create("Players").Add<YxPlayerManager>().CreateGameRoom(eGameMode::SPEED);
    using enum DqPlayerType;
    // The slots have gaps and are not in order, so that mistaking a slot for a position in the
    // list of three cars would show.
    for (const auto& [slot, type] : {std::pair{4, LOCAL}, {1, REMOTE}, {5, AI}})
        room.AddRoomPlayer(
            YxRoomPlayer::Create(slot, type, {1, 1, 1, 0, 0}, 2, "", -1, DqTeamColor::NONE));
    Prepare();
    RunUntil(GameState::WAITING);

    EXPECT_EQ(m_Master->CountVehicles(), 3);
    EXPECT_EQ(m_Master->GatRemotePlayerCount(), 1);
    // The player's own car and the computer's are simulated on this device. The car in slot 1
    // follows what its player sends.
    EXPECT_EQ(m_Master->GatherVehiclesLocalSimulate(), (std::vector{&Car(4), &Car(5)}));
    EXPECT_EQ(YxGameGlobals::GetVehicleLOCAL_OBJECT(), m_Master->GetVehicleObjectFromSlot(4));
    EXPECT_TRUE(YxGameGlobals::IsRemotePlayerObject(&Car(1).Object()));
    EXPECT_TRUE(YxGameGlobals::IsAIPlayerObject(&Car(5).Object()));
    // The computer's car is simulated here, but its physics stay off while the race is waiting.
    EXPECT_FALSE(YxGameGlobals::IsPhysicsEnabled(&Car(5).Object()));
    EXPECT_EQ(Car(4).m_AvatarTopID, 2);
    EXPECT_EQ(Car(4).m_CharacterInfo->i_Code, 2);
    // Starts the race, as the server's start message would.
    m_Master->Leave(GameState::WAITING, GameState::ON_GAME);
    EXPECT_EQ(room.CurrentStatus(), YxRoomData::Status::GameStarted);
}

TEST_F(RaceStart, CareerHasItsOwnGridWhereTheTrackHasOne)
{
    Prepare();
    SceneObject& career =
        SceneObject::Create("CareerStartPoint", SceneObject::Find("@StartPointRoot"));
    // Placed 50 m up, so that it can't be mistaken for a point of the ordinary grid.
    SceneObject::Create("@StartPoint0", &career).SetPosition({0, 50, 0});
    m_World.RunFrame(1.0 / 60);
    // An ordinary race switches the career's grid off.
    EXPECT_FALSE(career.IsActive());

    m_Master->m_Grid.FindStartPointsForCareer();
    // Choosing the career's grid takes the ordinary points out of reach, so that new cars can't be
    // placed on them.
    EXPECT_FALSE(SceneObject::Find("@StartPointRoot/StartPoint"));
    m_Master->m_Grid.InstantiatePlayer(
        YxRoomPlayer::Create(0, DqPlayerType::AI, {1, 1, 1, 0, 0}, 1, "", 1, DqTeamColor::NONE));
    // The new car is appended to the list. It stands exactly on the career's point for slot 0,
    // although that slot already has a car on the ordinary grid.
    EXPECT_EQ(m_Master->Vehicles().back()->BodyPosition(), glm::vec3(0, 50, 0));
}

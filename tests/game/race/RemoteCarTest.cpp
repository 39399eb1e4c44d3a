// Tests the states that the player's own car sends in an online race, and how the other cars follow
// the states that they receive.
#include "engine/physics/RigidBody.h"
#include "engine/physics/Wheel.h"
#include "game/context/RaceLayers.h"
#include "tests/game/race/OnlineFixture.h"

using namespace engine;
using namespace game;

namespace
{
class CarEventLog : public Component
{
    COMPONENT(CarEventLog, Component)

public:
    // Writes the values that come with an event, such as "on 2,5 ", so that one comparison checks
    // their order and content.
    void OnVehicleNoti(const YxVehicleNotify& notification)
    {
        if (notification.m_Type == YxVehicleEvent::Type::BOOST_ON)
            m_EventTexts += Format("on {0},{1} ", notification.m_Event.GetIntValue(0),
                                   notification.m_Event.GetIntValue(1));
        if (notification.m_Type == YxVehicleEvent::Type::BOOST_OFF)
            m_EventTexts += "off ";
        if (notification.m_Type == YxVehicleEvent::Type::GOAL)
            m_EventTexts += Format("goal {0} ", notification.m_Event.GetIntValue(0));
    }
    std::string m_EventTexts;
};
DESCRIBE(CarEventLog)

struct AnimationRecorder : VehicleLooks
{
    int BodyAnimationId() const override { return body; }
    int DriverAnimationId() const override { return driver; }
    void PlayCheck_NET(int bodyClip, int driverClip) override
    {
        body = bodyClip;
        driver = driverClip;
    }
    // No clip. In the sent state it appears as 255, which is -1 in an unsigned byte.
    int body = -1;
    int driver = 21;
};
}    // namespace

class RemoteCarTest : public OnlineFixture
{
protected:
    static constexpr int Other = 0;

    // The other player's next state, with the car this many metres ahead of its position on this
    // device.
    SyncPacket State(float metres, StateData state = {})
    {
        const SceneObject& car = Car(Other).Object();
        // Numbers the states from 1 and uses the number as the sending time too, so each state is
        // newer than the one before it. The position is that of the moment of the call, not of the
        // moment of receipt.
        ++m_Count;
        return {Other,
                {float(m_Count), m_Count, car.Position() + car.ForwardDirection() * metres,
                 car.Rotation(), car.ForwardDirection() * 20.0f, glm::vec3(0)},
                state};
    }
    void Receive(const SyncPacket& packet) { Controller(Other).m_VehicleSync.Receive(packet); }
    // Makes the car follow its received state for one step. Returns how many metres it moved
    // forward.
    float Follow()
    {
        // Calls the update directly instead of running a frame, so the physics add no movement of
        // their own. Only movement along the car's direction counts; a result below zero would
        // mean that it was pulled back.
        const SceneObject& car = Car(Other).Object();
        const glm::vec3 before = car.Position();
        Controller(Other).m_VehicleSync.UpdateRemoteTransform();
        return glm::dot(car.Position() - before, car.ForwardDirection());
    }
    std::string& RecordCarEvents()
    {
        // The returned reference leads into the component, so a test that keeps it sees later
        // events without asking again.
        CarEventLog& eventLog = SceneObject::Create("Onlooker").Add<CarEventLog>();
        YxEventManager::Init().AddListenerVehicle(Car(Other).Object(), eventLog,
                                                  &CarEventLog::OnVehicleNoti);
        return eventLog.m_EventTexts;
    }

    int m_Count = 0;
    AnimationRecorder m_Clips;
};

TEST_F(RemoteCarTest, OwnCarSendsStatesFromTheCountdownToTheFinish)
{
    Seat(eGameMode::SPEED);
    Load();
    Car(Me).SetLooks(&m_Clips);
    m_World.RunSeconds(1);
    EXPECT_TRUE(m_States.empty());
    SendEvent("OnStartCountDownNT");
    m_World.RunSeconds(3.3);
    // One entry for each of the other five players, and none for the sender.
    ASSERT_EQ(m_States.size(), 5u);
    EXPECT_FALSE(m_States.contains(Me));
    EXPECT_EQ(m_States[5].size(), 10u);
    const SyncPacket last = m_States[5].back();
    // The count starts at 1 and rises with each state, so the tenth state carries 10.
    EXPECT_EQ(last.m_Motion.m_Count, 10);
    EXPECT_EQ(last.m_State, (StateData{.m_AnimVehicleID = 255, .m_AnimCharacterID = 21}))
        << "on the grid, before the start line, the distance is 0";

    SendStartMessage();
    m_States.clear();
    // 52 m/s are about 187 km/h. The speed is set again in each frame because the car would
    // otherwise slow down. At least 4 states a second are expected here, against 10 in 3.3 seconds
    // during the countdown.
    for (int frame = 0; frame < 60; ++frame)    // one second above 180 km/h
    {
        Car(Me).SetVelocity(Car(Me).Object().ForwardDirection() * 52.0f);
        m_World.RunFrame(1.0 / 60);
    }
    EXPECT_GE(m_States[5].size(), 4u);
    Finish(Me);
    // Drops what was sent up to the finish, so that only later states would be found.
    m_States.clear();
    m_World.RunSeconds(1);
    EXPECT_TRUE(m_States.empty());
    // The recorder belongs to this class and is destroyed before the base class with its world.
    // The car must let go of it first.
    Car(Me).SetLooks(nullptr);
}

TEST_F(RemoteCarTest, IsPulledForwardNeverBackAndJumpsOnceWhenFarOff)
{
    Race(eGameMode::SPEED);
    // Nothing has been received yet, so there is nothing to follow.
    EXPECT_EQ(Follow(), 0);
    Receive(State(-10));
    EXPECT_EQ(Follow(), 0);
    // The position behind the car is ignored, but the speed of 20 m/s from the same state is taken
    // over.
    EXPECT_NEAR(Length(Car(Other).Velocity()), 20, 0.01f);

    Receive(State(14.6f));    // 15 m, including 0.4 m driven since the state was sent
    // The share covered in one step grows with the distance: 15 * 0.001 * 1.7071 + 0.02 is about
    // 0.0456, which makes 0.68 m of the 15.
    EXPECT_NEAR(Follow(), 15 * (15 * 0.001f * 1.7071f + 0.02f), 0.005f);

    Receive(State(31));
    // At this distance the car jumps the whole way at once: 31 m and the 0.4 m driven since the
    // state was sent.
    EXPECT_NEAR(Follow(), 31.4f, 0.01f);
    // Puts the car far behind the same state again. It must not jump a second time but catch up in
    // small steps.
    Car(Other).Object().SetPosition(Car(Other).BodyPosition() -
                                    Car(Other).Object().ForwardDirection() * 40.0f);
    EXPECT_LT(Follow(), 5);
    EXPECT_EQ(Controller(Other).m_VehicleSync.TeleportCount(), 1);

    // A car in the air is left alone, even at a distance that would otherwise make it jump.
    Car(Other).m_Progress.SetJumpState(true);
    Receive(State(31));
    EXPECT_EQ(Follow(), 0);
}

TEST_F(RemoteCarTest, LapsFollowTheReceivedDistanceHoweverFarTheCarJumps)
{
    Race(eGameMode::SPEED);
    YxTrackSystem& track = *YxGameGlobals::m_ScriptTrackM;
    const auto jumpTo = [&](float metres)
    {
        const RoadPoint there = track.PointInLap(metres);
        // The distance is sent in whole metres. Together with the 2 m that the car drives in 0.1
        // seconds, this is why the check below allows 5 m.
        SyncPacket state = State(0, {.m_CurrentDistance = uint16_t(metres)});
        state.m_Motion.m_Position = there.position + there.normal * 0.3f;
        state.m_Motion.m_Rotation = LookRotation(there.forward, there.normal);
        state.m_Motion.m_Velocity = there.forward * 20.0f;
        Receive(state);
        m_World.RunSeconds(0.1);
        return track.GetDistanceFromStart(Car(Other).Object());
    };
    const float lap = track.GetLapDistance();
    // Goes over the line, back behind it and then more than a lap ahead at once. The lap has to
    // come from the received distance, as the car doesn't drive past the points between.
    for (const float laps : {0.8f, 1.2f, 0.9f, 2.4f, 2.98f})
        EXPECT_NEAR(jumpTo(laps * lap), laps * lap, 5);
    m_World.RunSeconds(1);
    EXPECT_TRUE(Car(Other).m_Progress->m_IsGoal) << "the car drives the last metres on this device";
}

TEST_F(RemoteCarTest, OlderStatesAreDroppedAndARepeatedOneIsTaken)
{
    Race(eGameMode::SPEED);
    const SyncPacket older = State(100);
    SyncPacket latest = State(-1);
    Receive(latest);
    // State 1 arrives after state 2 and would move the car 100 m if it were taken.
    Receive(older);
    EXPECT_EQ(Follow(), 0);

    SyncPacket earlier = State(100);
    // Its count of 3 is new, but its time lies before that of the state already received. That
    // alone is enough to drop it.
    earlier.m_Motion.m_Time = 0.5f;
    Receive(earlier);
    EXPECT_EQ(Follow(), 0);

    latest = State(50);
    // Has the count of the state just dropped but a later time, so it is accepted and the car
    // jumps.
    latest.m_Motion.m_Count = earlier.m_Motion.m_Count;
    Receive(latest);
    EXPECT_GT(Follow(), 50);
}

TEST_F(RemoteCarTest, ItemDelayDependsOnThePingNotTheSendersClock)
{
    Race(eGameMode::SPEED);
    // Puts the sender's times thousands of seconds ahead, which would distort a delay worked out
    // from them.
    m_Count = 5000;
    // A very short ping still gives 0.1 seconds and a very long one no more than 0.5.
    for (const auto& [ping, delay] : {std::pair{0.02f, 0.1f}, {0.9f, 0.3f}, {4.0f, 0.5f}})
    {
        m_Ping = ping;
        for (int state = 0; state < 10; ++state)
            Receive(State(0));
        EXPECT_NEAR(YxGameGlobals::GetPingTime(), delay, 0.001f);
    }
}

TEST_F(RemoteCarTest, ShowsWhatItsPlayerDoes)
{
    Race(eGameMode::SPEED);
    Car(Other).SetLooks(&m_Clips);
    const std::string& seen = RecordCarEvents();
    for (const auto& [dashLevel, gauge] : {std::pair{-1, 2}, {0, 1}, {0, 0}})
        for (const bool boosts : {true, true, false, false})
        {
            Receive(State(0, {.m_OnBoostState = boosts,
                              .DriftGaugeLevel = gauge,
                              .m_DriftDashBoostLevel = dashLevel}));
            m_World.RunFrame(1.0 / 60);
        }
    Receive(State(0, {.m_AnimVehicleID = 9,
                      .m_AnimCharacterID = 4,
                      .m_OnDriftState = true,
                      .m_DriftDirection = 1,
                      .m_DriftDirectionFirst = 1}));
    m_World.RunSeconds(0.2);
    EXPECT_TRUE(Car(Other).m_Drift->m_OnDriftState);
    // The steering has the opposite sign of the received drift direction.
    EXPECT_EQ(Car(Other).m_Drive->m_CurrentSteer, -1);
    EXPECT_TRUE(m_Clips.body == 9 && m_Clips.driver == 4);

    // A dash level of -1 passes on the gauge level 2. A dash level of 0 is passed on itself, with
    // 3 or 2 as the second value, depending on the gauge.
    EXPECT_EQ(seen, "on 2,5 off on 0,3 off on 0,2 off ");
    Finish(Other);
    EXPECT_TRUE(seen.ends_with("goal 1 "));
    m_World.RunSeconds(5.5);
    // Some seconds after its finish, the car no longer follows its player.
    EXPECT_FALSE(Car(Other).m_IsRemoteSync);
    Car(Other).SetLooks(nullptr);
}

TEST_F(RemoteCarTest, ComputerFinishesForALeaverAndIgnoresLateStates)
{
    // One lap is short enough for the computer to complete in the 30 seconds below.
    m_Settings.laps = 1;
    Race(eGameMode::SPEED);
    Finish(Me);    // the other cars are still racing
    const std::string& seen = RecordCarEvents();
    // Drifting for several frames lowers the grip, which gives the change of driver something to
    // undo.
    for (int frame = 0; frame < 20; ++frame)
    {
        Receive(State(0, {.m_OnBoostState = true, .m_OnDriftState = true}));
        m_World.RunFrame(1.0 / 60);
    }
    EXPECT_LT(Car(Other).m_Grip->m_CurrentStiffness, Car(Other).m_Grip->m_DefaultStiffness);
    m_Master->m_Online.ChangeAllRemotePlayerToAI();
    // The boost and the drift came from the player who left. They must end here, as no further
    // state will switch them off.
    EXPECT_TRUE(seen.ends_with("off "));
    EXPECT_FALSE(Car(Other).m_Drift->m_OnDriftState);
    // A state that was still on its way. If it were taken, the computer would have to share the
    // car with it.
    Receive(State(0));
    m_World.RunSeconds(0.5);
    EXPECT_EQ(Car(Other).m_Grip->m_CurrentStiffness, Car(Other).m_Grip->m_DefaultStiffness);
    m_World.RunSeconds(30);
    EXPECT_TRUE(Car(Other).IsPlayerTypeAI() && Car(Other).m_Progress->m_IsGoal);
    EXPECT_TRUE(Car(Me).IsPlayerTypeLocal());
}

TEST_F(RemoteCarTest, GhostKeepsItsKindAndItsWheelsPassThroughCars)
{
    Seat(eGameMode::SPEED);
    // Changed before Load(), which creates the cars from the room.
    Room().GetRoomPlayerBySlot(Other)->m_PlayerType = DqPlayerType::GHOST;
    Load();
    m_World.RunSeconds(0.1);
    // The kind alone doesn't make a car the race's ghost. That takes the assignment below.
    EXPECT_FALSE(m_Master->hasGhostPlayer() || m_Master->GetGhostVehicle());
    m_Master->m_GhostPlayer = Car(Other).Object();
    EXPECT_EQ(m_Master->GetGhostVehicle(), &Car(Other));
    EXPECT_EQ(Car(Other).m_PlayerType, DqPlayerType::GHOST);
    EXPECT_EQ(Car(Other).m_Chassis.GetRearWheel()[1]->Object().Layer(), m_LayerVehicleGhost);
    // The ordinary car is the counter-check: its wheels must stay off the ghost's layer.
    EXPECT_NE(Car(2).m_Chassis.GetRearWheel()[1]->Object().Layer(), m_LayerVehicleGhost);
}

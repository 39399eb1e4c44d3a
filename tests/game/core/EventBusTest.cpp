/*
 * Tests the event bus and the notification centre. EventRecorder components listen, and their
 * methods append the object's name and a word to s_Calls, so one string shows who was called and
 * in what order. The bus has listeners by name, listeners to one car and message listeners, which
 * differ in how they treat duplicates, wrong arguments and removal. The fixture and the recorders
 * share one bus that outlives a test, so the fixture has to empty it.
 */
#include "game/core/Event.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/logs/YxLog.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;

// Replaces the game's struct. The bus only passes notifications on and never reads them.
struct game::YxVehicleNotify
{
    int type = 0;
};

namespace
{
// Grows in call order, for example to "a:horn c:horn "; TakeCalls() empties it.
std::string s_Calls;

class EventRecorder : public engine::Component
{
    COMPONENT(EventRecorder, engine::Component)

public:
    void OnHorn() { Note("horn"); }
    void OnRank(int rank) { Note(std::to_string(rank)); }
    // Changes the listeners while the bus is going through them, removing this one and perhaps one
    // still waiting.
    void OnStop()
    {
        Note("stop");
        m_Bus.EventRemove(*this, "OnStop");
        if (m_Other)
            m_Bus.EventRemove(*m_Other, "OnStop");
    }
    // Needs m_Other, which must be set before the event is sent.
    void OnFirst()
    {
        Note("first");
        m_Bus.AddListener(*m_Other, "OnFirst");
    }
    void OnFault() { throw std::runtime_error("broken"); }
    void OnReset()
    {
        Note("reset");
        m_Bus.EventAllRemove();
    }
    void ShowCount(float seconds) { Note(seconds > 0 ? "count" : "go"); }
    void ShowState(const std::string& state) { Note(state); }
    void OnCar(const YxVehicleNotify& notification) { Note(std::to_string(notification.type)); }
    // Needs m_Car set to the car it listens to, since car listeners are removed by car.
    void OnCarOnce(const YxVehicleNotify&)
    {
        Note("once");
        m_Bus.EventRemoveVehicle(*m_Car, *this, &EventRecorder::OnCarOnce);
    }
    // at() throws std::out_of_range for any place but 0 and 1, so this stands for a method that
    // rejects a value of the right type.
    void ShowPlace(int place) { Note(std::array{"first", "second"}.at(size_t(place))); }
    // Type 0 throws std::invalid_argument, which the bus logs, and other types a runtime error,
    // which it passes on.
    void OnCarThrowingForTypeZero(const YxVehicleNotify& notification)
    {
        notification.type == 0 ? throw std::invalid_argument("no type") : OnFault();
    }
    void OnAny(const engine::Value& value) { Note(value.Get<std::string>("none")); }
    void OnOvertaken(int place, const std::string& side, EventRecorder& by)
    {
        Note(std::to_string(place) + " " + side + " " + by.Object().Name());
    }
    // This is no component, so a subscription to its method needs an owning component beside it.
    struct Group
    {
        void OnHorn() { recorder.Note("group"); }
        EventRecorder& recorder;
    };
    Group m_Group{*this};

    engine::Handle<EventRecorder> m_Other;
    engine::Handle<engine::SceneObject> m_Car;

private:
    void Note(const std::string& what) { s_Calls += Object().Name() + ":" + what + " "; }

    YxEventManager& m_Bus = YxEventManager::Init();
};
// Makes these methods known by name; the others are registered by pointer.
DESCRIBE(EventRecorder, OnHorn, OnRank, OnStop, OnFirst, OnFault, OnReset, ShowPlace)

class EventBusTest : public WorldTest
{
protected:
    EventBusTest()
    {
        s_Calls.clear();
        Add("Log").Add<YxLog>();
        YxLog::SetForceWriteLog(true);
    }
    ~EventBusTest() override
    {
        m_Bus.EventAllRemove();
        // EventAllRemove() leaves message listeners in place, so they need a call of their own.
        m_Bus.RemoveAllEventListeners();
    }

    std::string TakeCalls() { return std::exchange(s_Calls, {}); }

    YxEventManager& m_Bus = YxEventManager::Init();
    EventRecorder& m_A = Add("a").Add<EventRecorder>();
    EventRecorder& m_B = Add("b").Add<EventRecorder>();
    EventRecorder& m_C = Add("c").Add<EventRecorder>();
};
}    // namespace

TEST_F(EventBusTest, BroadcastCallsMethodsByNameAndSkipsDestroyedListeners)
{
    for (EventRecorder* recorder : {&m_A, &m_B, &m_C})
        EXPECT_TRUE(m_Bus.AddListener(*recorder, "OnHorn"));
    // A second registration of the same method is refused.
    EXPECT_FALSE(m_Bus.AddListener(m_A, "OnHorn"));
    EXPECT_FALSE(m_Bus.AddListener(m_A, "OnUnknown"));
    m_B.Object().DestroyNow();
    EXPECT_TRUE(m_Bus.Broadcast("OnHorn"));
    EXPECT_FALSE(m_Bus.Broadcast("OnUnknown"));
    EXPECT_EQ(TakeCalls(), "a:horn c:horn ");
}

TEST_F(EventBusTest, ListenersCanBeAddedAndRemovedDuringABroadcast)
{
    m_A.m_Other = m_B;
    for (EventRecorder* recorder : {&m_A, &m_B, &m_C})
        m_Bus.AddListener(*recorder, "OnStop");
    // m_A removes itself and m_B, which is therefore skipped although the event is under way. m_C
    // must still get its turn although two listeners before it are gone.
    m_Bus.Broadcast("OnStop");
    EXPECT_EQ(TakeCalls(), "a:stop c:stop ");
    m_Bus.Broadcast("OnStop");
    EXPECT_EQ(TakeCalls(), "");

    m_Bus.AddListener(m_A, "OnFirst");
    m_B.m_Other = m_C;
    // m_A adds m_B during the event, so m_B hears only the next one. There it adds m_C, which
    // likewise isn't called yet.
    m_Bus.Broadcast("OnFirst");
    EXPECT_EQ(TakeCalls(), "a:first ");
    m_Bus.Broadcast("OnFirst");
    EXPECT_EQ(TakeCalls(), "a:first b:first ");

    m_Bus.AddListener(m_A, "OnReset");
    m_Bus.AddListener(m_B, "OnReset");
    // m_A clears the bus, so neither m_B nor the earlier OnFirst listeners are called afterwards.
    m_Bus.Broadcast("OnReset");
    m_Bus.Broadcast("OnFirst");
    EXPECT_EQ(TakeCalls(), "a:reset ");
}

TEST_F(EventBusTest, WrongArgumentsAreLoggedAndExceptionsReachTheSender)
{
    m_Bus.AddListener(m_A, "OnRank");
    m_Bus.AddListener(m_B, "OnRank");
    const engine::LogCapture log;
    m_Bus.Broadcast("OnRank", Arguments(1, 2));
    EXPECT_TRUE(log.Has("Target Method: OnRank has different number of parameters."));
    m_Bus.Broadcast("OnRank", Arguments("first"));
    EXPECT_TRUE(log.Has("Target Method: OnRank has wrong parameter matches."));
    // Two wrong broadcasts with two listeners each.
    EXPECT_EQ(log.Lines(), 4);
    m_Bus.Broadcast("OnRank", Arguments(1));
    EXPECT_EQ(TakeCalls(), "a:1 b:1 ");

    m_Bus.AddListener(m_A, "OnFault");
    EXPECT_THROW(m_Bus.Broadcast("OnFault"), std::runtime_error);
    m_Bus.EventRemove(m_A, "OnFault");
    EXPECT_NO_THROW(m_Bus.Broadcast("OnFault"));
}

TEST_F(EventBusTest, ArgumentTypesDistinguishEventsOfTheSameName)
{
    m_Bus.AddListener(m_A, "Show", &EventRecorder::ShowCount);
    m_Bus.AddListener(m_A, "Show", &EventRecorder::ShowState);
    m_Bus.Broadcast("Show", 1.5f);
    m_Bus.Broadcast("Show", "PLAYING");
    // A bool isn't converted to float, so neither method is called.
    m_Bus.Broadcast("Show", true);
    // The type selects ShowCount; ShowState isn't meant.
    m_Bus.EventRemove<float>(m_A, "Show");
    m_Bus.Broadcast("Show", 1.5f);
    m_Bus.AddListener(m_A, "", &EventRecorder::ShowCount);
    m_Bus.Broadcast("", 1.5f);    // an empty name isn't an event
    EXPECT_EQ(TakeCalls(), "a:count a:PLAYING ");
}

TEST_F(EventBusTest, ARejectedValueIsLoggedAndOtherListenersAreStillCalled)
{
    const engine::LogCapture log;
    m_Bus.AddListener(m_A, "Place", &EventRecorder::ShowPlace);
    m_Bus.AddListener(m_B, "Place", &EventRecorder::OnRank);
    m_Bus.Broadcast("Place", 7);
    EXPECT_EQ(TakeCalls(), "b:7 ");
    EXPECT_TRUE(log.Has("Target Method: ShowPlace has wrong parameter matches."));

    engine::SceneObject& car = Add("car");
    m_Bus.AddListenerVehicle(car, m_A, &EventRecorder::OnCarThrowingForTypeZero);
    m_Bus.AddListenerVehicle(car, m_B, &EventRecorder::OnCar);
    m_Bus.ObserverVehicle(car, {0});
    // The exception ends the event before m_B is reached, so only its entry for type 0 is found
    // below.
    EXPECT_THROW(m_Bus.ObserverVehicle(car, {1}), std::runtime_error)
        << "other errors are passed on";
    EXPECT_EQ(TakeCalls(), "b:0 ");
    EXPECT_EQ(log.Lines(), 2);
}

TEST_F(EventBusTest, CarEventsReachOnlyTheListenersOfThatCar)
{
    engine::SceneObject& car = Add("car");
    m_A.m_Car = car;
    m_Bus.AddListenerVehicle(car, m_A, &EventRecorder::OnCarOnce);
    m_Bus.AddListenerVehicle(car, m_B, &EventRecorder::OnCar);
    m_Bus.AddListenerVehicle(car, m_C, &EventRecorder::OnCar);
    // Car listeners can be registered twice and are then called twice, unlike listeners by name.
    m_Bus.AddListenerVehicle(car, m_C, &EventRecorder::OnCar);
    m_Bus.ObserverVehicle(Add("other car"), {7});
    // `a` unsubscribes during the event, so `b` moves up in the list and misses the event.
    m_Bus.ObserverVehicle(car, {7});
    EXPECT_EQ(TakeCalls(), "a:once c:7 c:7 ");

    // Removes one of the two registrations, so m_C is still called once.
    m_Bus.EventRemoveVehicle(car, m_C, &EventRecorder::OnCar);
    m_B.Object().DestroyNow();
    m_Bus.ObserverVehicle(car, {8});
    EXPECT_EQ(TakeCalls(), "c:8 ");
}

TEST_F(EventBusTest, MessageListenersSurviveEventAllRemoveAndRejectWrongArguments)
{
    m_Bus.AddEventListener("OnRank", m_A);
    // Message listeners are also kept twice; the single RemoveEventListener() below removes both.
    m_Bus.AddEventListener("OnRank", m_A);
    m_Bus.EventAllRemove();
    m_Bus.SendEventMessage("OnRank", Arguments(3));
    EXPECT_EQ(TakeCalls(), "a:3 a:3 ");
    // Broadcast() would only log this.
    EXPECT_THROW(m_Bus.SendEventMessage("OnRank"), std::invalid_argument);
    m_Bus.RemoveEventListener(m_A);
    m_Bus.SendEventMessage("OnRank", Arguments(3));
    EXPECT_EQ(TakeCalls(), "");
}

TEST_F(EventBusTest, AMessageToOneTargetNeedsNoRegistration)
{
    YxEventManager::SendEventMessage(&m_A, "OnHorn");
    YxEventManager::SendEventMessage(&m_B, "OnRank", 2);
    YxEventManager::SendEventMessage(&m_C, "OnRank", Arguments(3));
    // An unknown method and a null target are ignored, but wrong arguments for a known method
    // throw.
    YxEventManager::SendEventMessage(&m_A, "OnUnknown");
    YxEventManager::SendEventMessage(nullptr, "OnHorn");
    EXPECT_EQ(TakeCalls(), "a:horn b:2 c:3 ");
    EXPECT_THROW(YxEventManager::SendEventMessage(&m_A, "OnHorn", 1), std::invalid_argument);
}

TEST_F(EventBusTest, TypedEventsCallAnyMethodWithMatchingParameters)
{
    constexpr Event<> Horn{"Horn"};
    constexpr Event<int32_t, std::string, EventRecorder&> Overtaken{"Overtaken"};
    constexpr Event<std::string> State{"State"};
    Horn.Subscribe(m_A, &EventRecorder::OnHorn);
    // m_B owns the subscription, while the method runs on its group.
    Horn.Subscribe(m_B, m_B.m_Group, &EventRecorder::Group::OnHorn);
    Overtaken.Subscribe(m_A, &EventRecorder::OnOvertaken);
    State.Subscribe(m_A, &EventRecorder::ShowState);
    Horn.Send();
    Overtaken.Send(2, "outside", m_C);
    State.Send("PLAYING");
    EXPECT_EQ(TakeCalls(), "a:horn b:group a:2 outside c a:PLAYING ");

    m_Bus.Broadcast("Horn");    // by name, as buttons send their events
    const engine::LogCapture log;
    // Sent by name, the event has no compile-time check of its arguments, so the missing ones are
    // noticed only now and logged.
    m_Bus.Broadcast("Overtaken");
    EXPECT_EQ(TakeCalls(), "a:horn b:group ");
    EXPECT_TRUE(log.Has("Target Method: Overtaken has different number of parameters."));

    // Unsubscribing goes by owner, so the subscription that m_B owns remains.
    Horn.Unsubscribe(m_A);
    Overtaken.Unsubscribe(m_A);
    State.Unsubscribe(m_A);
    Horn.Send();
    Overtaken.Send(2, "outside", m_C);
    State.Send("PLAYING");
    EXPECT_EQ(TakeCalls(), "b:group ");

    // Subscriptions to a ScreenEvent outlive EventAllRemove(), as message listeners do.
    constexpr ScreenEvent<int32_t> Rank{"OnRank"};
    Rank.Subscribe(m_A, &EventRecorder::OnRank);
    m_Bus.EventAllRemove();
    Rank.Send(1);
    EXPECT_EQ(TakeCalls(), "a:1 ");
}

TEST_F(EventBusTest, TheNotificationCentreCallsEachObserver)
{
    HbNotificationCenter& centre = HbNotificationCenter::instance();
    centre.AddObserver(m_A, &EventRecorder::OnAny, "SET_GAUGE");
    centre.AddObserver(m_B, &EventRecorder::OnAny, "SET_GAUGE");
    // Destroying an observer is enough; it needn't be removed first.
    m_A.Object().DestroyNow();
    centre.PostNotification("SET_GAUGE", "half");
    const engine::LogCapture log;
    // Registers m_B a second time. The single removal below must undo both, so the last
    // notification reaches nobody.
    centre.AddObserver(m_B, &EventRecorder::OnAny, "SET_GAUGE");
    centre.RemoveObserver(m_B, "SET_GAUGE");
    EXPECT_TRUE(log.Has("HbNotificationCenter - RemoveObserver :"));
    EXPECT_EQ(log.Lines(), 2) << "one for each registration";
    centre.PostNotification("SET_GAUGE");
    EXPECT_EQ(TakeCalls(), "b:half ");
}

/*
 * Checks that methods can be reached by their names, with arguments converted and failures
 * reported, and covers enum text and callback lists as well. Car holds a Drift as a member and
 * RaceCar adds nothing of its own, so calls on m_Car have to search both the base class and the
 * member group. Direct calls return a CallResult, while messages and delayed calls have no caller
 * to answer to and log errors instead. The enum and CallbackList tests need no world.
 */
#include "engine/base/Text.h"
#include "tests/engine/object/WorldFixture.h"

using namespace engine;

namespace
{
class Drift
{
    GROUP(Drift)

public:
    int m_Level = 1;
    std::string m_Story;

    void Charge(int levels) { m_Level += levels; }
    // Sets the level to 0 only if it lives through the wait, so a level that is still 4 proves
    // that the routine was stopped.
    Routine CoroutineDriftEnd(float seconds)
    {
        co_await Seconds(seconds);
        m_Level = 0;
    }
};
DESCRIBE(Drift, m_Level, Charge, CoroutineDriftEnd)

class Car : public Component
{
    COMPONENT(Car, Component)

public:
    Drift m_Drift;
    std::string m_CallLog;

private:
    void OnHit(Car& other, const std::string& by, float speed) { m_CallLog = by + ToText(speed); }
    void OnLanguageChange() { m_CallLog += 'L'; }
    void Fail() { throw std::runtime_error("the tank is empty"); }
};
DESCRIBE(Car, m_Drift, OnHit, OnLanguageChange, Fail)

class RaceCar : public Car
{
    COMPONENT(RaceCar, Car)
};
DESCRIBE(RaceCar)

enum class Mode
{
    // The values have a gap between 1 and 4, so a name cannot be found by using the value as an
    // index.
    NONE = -1,
    STANDALONE = 0,
    ITEM = 1,
    TEAM = 4
};
DESCRIBE_ENUM(Mode, NONE, STANDALONE, ITEM, TEAM)
}    // namespace

class NamesTest : public WorldTest
{
protected:
    RaceCar& m_Car = Add("Car").Add<RaceCar>();
};

TEST_F(NamesTest, ACallByNameReportsWhyItFailed)
{
    const auto call = [this](std::string_view name, std::vector<Value> arguments)
    { return m_Car.Call(name, arguments); };
    // The RaceCar is accepted as a Car& and the whole number 2 as a float, which ToText writes as
    // "2".
    EXPECT_EQ(call("OnHit", {m_Car, "Banana", 2}), CallResult::Done);
    EXPECT_EQ(m_Car.m_CallLog, "Banana2");
    EXPECT_EQ(call("onHit", {m_Car, "Banana", 2}), CallResult::NoSuchMethod);
    EXPECT_EQ(call("OnHit", {m_Car, "Banana"}), CallResult::WrongCount);
    // Text is not converted to a number, an object does not stand in for its component, and a null
    // handle cannot fill a reference parameter.
    EXPECT_EQ(call("OnHit", {m_Car, "Banana", "fast"}), CallResult::WrongArgument);
    EXPECT_EQ(call("OnHit", {m_Car.Object(), "Banana", 2}), CallResult::WrongArgument);
    EXPECT_EQ(call("OnHit", {Handle<Car>(), "Banana", 2}), CallResult::WrongArgument);
    // Call lets an exception through to its caller, unlike SendDownward, which logs it.
    EXPECT_THROW(call("Fail", {}), std::runtime_error);
    m_Car.Object().DestroyNow();
    // The first argument is the destroyed car too, but the dead target is what gets reported.
    EXPECT_EQ(call("OnHit", {m_Car, "Banana", 2}), CallResult::InvalidTarget);
}

TEST_F(NamesTest, GroupMembersAreFoundByName)
{
    EXPECT_EQ(m_Car.Call("Charge", std::array{Value(3)}), CallResult::Done);
    EXPECT_EQ(m_Car.m_Drift.m_Level, 4);
    m_Car.Start("CoroutineDriftEnd", 0.5f);
    m_Car.Start(&Drift::CoroutineDriftEnd, 0.5f);
    // Stopping by name ends both routines, including the one started through a method pointer. A
    // second is longer than their wait of 0.5, so the level stays at 1 + 3 = 4.
    m_Car.Stop("CoroutineDriftEnd");
    m_World.RunSeconds(1);
    EXPECT_EQ(m_Car.m_Drift.m_Level, 4);
    m_Car.Start(&Drift::CoroutineDriftEnd, 0.5f);
    m_World.RunSeconds(1);
    EXPECT_EQ(m_Car.m_Drift.m_Level, 0);
}

TEST_F(NamesTest, MessagesAndDelayedCallsReachWhoeverHasTheMethod)
{
    RaceCar& below = Add("Below", &m_Car.Object()).Add<RaceCar>();
    const LogCapture log;
    m_Car.Object().SendDownward("OnLanguageChange");
    below.Object().SendUpward("OnLanguageChange");
    // A message that nobody receives is not an error and logs nothing.
    below.Object().Send("Nothing");
    EXPECT_EQ(log.Text(), "");
    // Both cars throw and two lines are logged, so the first error does not keep the message from
    // the second car.
    m_Car.Object().SendDownward("Fail");
    EXPECT_EQ(log.Lines(), 2);
    EXPECT_EQ(m_Car.m_CallLog + below.m_CallLog, "LLLL");
    m_Car.CallAfter(0.5f, "OnLanguageChange");
    m_Car.CallAfter(0.5f, "Fail");
    below.CallAfter(0.1f, "OnLanguageChange");
    m_Car.CancelCalls("Fail");
    // The pending call of the destroyed car is dropped. With "Fail" cancelled, only m_Car's own
    // OnLanguageChange remains, which turns its "LL" into "LLL".
    below.Object().DestroyNow();
    m_World.RunSeconds(1);
    EXPECT_EQ(m_Car.m_CallLog, "LLL");
    EXPECT_EQ(log.Lines(), 2);
}

TEST(Enum, EnumsConvertToAndFromText)
{
    EXPECT_EQ(EnumName(Mode::ITEM), "ITEM");
    // A value without a name is written as its number.
    EXPECT_EQ(EnumName(Mode(7)), "7");
    // Spaces around names are ignored and listed values are combined: 1 and 4 give 5.
    EXPECT_EQ(ParseEnum<Mode>(" ITEM , TEAM "), Mode(5));
    EXPECT_EQ(ParseEnum<Mode>("-1"), Mode::NONE);
    EXPECT_EQ(ParseEnum<Mode>("+4"), Mode::TEAM);
    EXPECT_EQ(ParseEnum<Mode>("item"), std::nullopt);
    EXPECT_EQ(ParseEnum<Mode>("item", true), Mode::ITEM);
    EXPECT_EQ(ParseEnum<Mode>(""), std::nullopt);
    // Counts the names, not the range from -1 to 4.
    EXPECT_EQ(EnumCount<Mode>(), 4);
}

TEST(CallbackList, MayChangeWhileItIsCalled)
{
    struct Listener : Thing
    {
        std::function<void()> call;
        void Hear() { call(); }
    };
    std::string calls;
    CallbackList<> list;
    Listener a;
    auto b = std::make_unique<Listener>();
    const Callback<> second([&] { calls += '2'; });
    const Callback<> other([&] { calls += '3'; });
    // Callbacks made from lambdas are told apart by identity, so the one that was added has to be
    // kept for Remove.
    EXPECT_FALSE(second == other);
    a.call = [&]
    {
        calls += 'a';
        // Takes out one entry per call. The second entry for a therefore still runs and adds other
        // once more, which gives "aa" first and "33" in the next round.
        list.Remove({&a, &Listener::Hear});
        list.Remove(second);
        list.Add(other);
    };
    b->call = [&] { calls += 'b'; };
    list.Add({&a, &Listener::Hear});
    list.Add({&a, &Listener::Hear});
    list.Add(second);
    list.Add({b.get(), &Listener::Hear});
    // Changes count at once for removals, so '2' is not heard, but entries added during the round
    // wait for the next one.
    list();
    EXPECT_EQ(calls, "aab");
    // Destroyed without being removed from the list; the next round has to skip it.
    b.reset();
    list();
    EXPECT_EQ(calls, "aab33");
}

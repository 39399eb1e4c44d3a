/*
 * Checks when the engine calls a component's hooks and what happens when a hook changes or
 * destroys the objects involved. HookRecorder appends the hook's name and its object's name to the
 * shared s_Calls, then runs a function the test may have supplied. A test acts on objects, lets
 * frames pass and compares the whole string, so both missing and extra hooks show up. TakeCalls
 * also empties s_Calls, so a comparison covers what happened since the last one. The tests at the
 * end make their own World, to watch it end or to use handles of destroyed objects.
 */
#include "tests/engine/object/WorldFixture.h"

#include <set>

using namespace engine;

namespace
{
// Kept outside the component, so that it can still be read after the component that wrote to it is
// gone.
std::string s_Calls;

class HookRecorder : public Component
{
    COMPONENT(HookRecorder, Component)

public:
    std::function<void()> m_InCreate;
    std::function<void()> m_InFrame;
    std::function<void()> m_InDisable;
    std::function<void()> m_DuringDestroy;
    // Off by default, so that tests of the life cycle can run frames without physics, frame and
    // late entries.
    bool m_RecordsFrames = false;

protected:
    void OnCreate() override { Record("create", m_InCreate); }
    void OnEnable() override { Record("enable"); }
    void OnStart() override { Record("start"); }
    void PhysicsStep(float seconds) override { RecordFrame("physics"); }
    void Frame(float seconds) override
    {
        RecordFrame("frame");
        if (m_InFrame)
            m_InFrame();
    }
    void LateFrame(float seconds) override { RecordFrame("late"); }
    void OnDisable() override { Record("disable", m_InDisable); }
    void OnDestroy() override { Record("destroy", m_DuringDestroy); }
    void OnQuit() override { Record("quit"); }

private:
    // The entry is written before the call, so hooks set off by the call are listed after this
    // one. Record("create") on an object named A adds "createA ".
    void Record(const char* what, const std::function<void()>& call = {})
    {
        s_Calls += std::string(what) + Object().Name() + ' ';
        if (call)
            call();
    }
    void RecordFrame(const char* what)
    {
        if (m_RecordsFrames)
            Record(what);
    }
    // Loops until it is stopped from outside; the entry after a wait shows at which point of the
    // frame that wait ends.
    Routine RecordWaits()
    {
        while (true)
        {
            co_await NextFrame();
            Record("routine");
            // The qualifier is needed because the component's own PhysicsStep method hides the
            // engine's name.
            co_await engine::PhysicsStep();
            Record("afterStep");
            co_await EndOfFrame();
            Record("end");
        }
    }
};
DESCRIBE(HookRecorder, m_RecordsFrames, RecordWaits)

class HooksTest : public WorldTest
{
protected:
    // s_Calls outlives a test, so entries left by an earlier one must go before the first
    // comparison.
    HooksTest() { s_Calls.clear(); }

    static std::string TakeCalls() { return std::exchange(s_Calls, {}); }
};
}    // namespace

TEST_F(HooksTest, HooksRunInOrderForAnObjectsWholeLife)
{
    HookRecorder& recorder = Add("A").Add<HookRecorder>();
    EXPECT_EQ(TakeCalls(), "createA enableA ");
    TakeCalls();
    Frame();
    EXPECT_EQ(TakeCalls(), "startA ");
    recorder.SetEnabled(false);
    // Hooks follow the combined state. This repeated call changes nothing, nor do SetActive(false)
    // on a disabled component and SetEnabled(true) on an inactive object, so one "disableA " is
    // expected.
    recorder.SetEnabled(false);
    recorder.Object().SetActive(false);
    recorder.SetEnabled(true);
    EXPECT_EQ(TakeCalls(), "disableA ");
    recorder.Object().SetActive(true);
    EXPECT_EQ(TakeCalls(), "enableA ");
    recorder.Object().Destroy();
    // Destroy takes effect during the next frame, so the object can still be found below, and
    // asking twice gives one disable and one destroy.
    recorder.Object().Destroy();
    EXPECT_EQ(SceneObject::Find("A"), &recorder.Object());
    const Handle<HookRecorder> handle(recorder);
    Frame();
    EXPECT_EQ(TakeCalls(), "disableA destroyA ");
    EXPECT_FALSE(handle);
    EXPECT_EQ(SceneObject::Find("A"), nullptr);
}

TEST_F(HooksTest, FramePhasesRunInOrder)
{
    HookRecorder& recorder = Add("").Add<HookRecorder>();
    recorder.m_RecordsFrames = true;
    recorder.Start("RecordWaits");
    for (const auto& [phase, name] :
         {std::pair(Phase::Input, "input "), std::pair(Phase::Simulate, "simulate "),
          std::pair(Phase::Contacts, "contacts "), std::pair(Phase::Tweens, "tweens "),
          std::pair(Phase::Clips, "clips "), std::pair(Phase::Draw, "draw ")})
        m_World.AddPhaseCallback(phase, [name] { s_Calls += name; });
    // Uses up the start hook and takes the routine past NextFrame to its wait for a physics step.
    // That is why "afterStep", not "routine", appears in the frame compared next.
    Frame();
    TakeCalls();
    m_World.RunFrame(Clock::StandardStep);
    EXPECT_EQ(TakeCalls(),
              "input physics simulate contacts afterStep frame tweens clips late draw end ");
    // At time scale 0 no physics step comes. The routine resumes from NextFrame after the frame
    // hook and then stays at its next wait, so "afterStep" and "end" are missing.
    m_World.Time().SetTimeScale(0);
    Frame();
    EXPECT_EQ(TakeCalls(), "input frame routine tweens clips late draw ");
}

TEST_F(HooksTest, CreateHooksOfACopyRunBeforeItsEnableHooks)
{
    const auto original =
        Template::FromText(R"({ "name": "A", "components": [{ "type": "HookRecorder" }],
        "children": [ { "name": "B", "components": [{ "type": "HookRecorder", "enabled": false }] },
                      { "name": "C", "active": false, "components": [{ "type": "HookRecorder" }] },
                      { "name": "D", "components": [{ "type": "HookRecorder" }] } ] })",
                           "test");
    SceneObject* const copy = Instantiate(original);
    // B's component is disabled, so it is created but not enabled. C's object is inactive, so even
    // its create hook waits for SetActive(true).
    EXPECT_EQ(TakeCalls(), "createA createB createD enableA enableD ");
    copy->FindPath("C")->SetActive(true);
    EXPECT_EQ(TakeCalls(), "createC enableC ");
    Frame();
    EXPECT_EQ(TakeCalls(), "startA startC startD ");
    copy->FindPath("B")->Get<HookRecorder>()->SetEnabled(true);
    // B is enabled but destroyed before a frame could start it, so it has no "startB". The whole
    // subtree is disabled before the first destroy hook runs.
    copy->DestroyNow();
    EXPECT_EQ(TakeCalls(), "enableB disableA disableB disableC disableD destroyA destroyB destroyC "
                           "destroyD ");
}

TEST_F(HooksTest, ObjectsMadeInACreateHookAreCreatedAndEnabledAtOnce)
{
    SceneObject& object = Add("A");
    // On an inactive object the create hook is held back, which leaves time to set m_InCreate.
    object.SetActive(false);
    HookRecorder& recorder = object.Add<HookRecorder>();
    recorder.m_InCreate = [&]
    {
        // A is switched off before its enable hook is due, so neither enableA nor disableA is
        // expected.
        recorder.SetEnabled(false);
        Add("B").Add<HookRecorder>().Object().Destroy();    // destroyed before its start
        s_Calls += "made ";
    };
    object.SetActive(true);
    Frame();
    EXPECT_EQ(TakeCalls(), "createA createB enableB made disableB destroyB ");
}

TEST_F(HooksTest, ThingsMayBeDestroyedInsideTheirHooks)
{
    HookRecorder& a = Add("A").Add<HookRecorder>();
    HookRecorder& b = Add("B", &a.Object()).Add<HookRecorder>();
    const Handle<SceneObject> object(a.Object());
    // Runs while the DestroyNow from m_InFrame is under way and must not repeat A's hooks. The
    // expected order here has destroyA before disableB.
    a.m_InDisable = [&] { a.Object().DestroyNow(); };
    b.m_DuringDestroy = [&]
    {
        // The parent's handle stays valid while its child is being destroyed. A component added to
        // the dying parent gets no hooks, so no "createlate" is expected.
        EXPECT_TRUE(object);
        Add("late", &a.Object()).Add<HookRecorder>();
        a.Object().DestroyNow();
    };
    a.m_InFrame = [&]
    {
        a.Object().DestroyNow();
        // Handles are cleared by the time DestroyNow returns. The destroyed component holds this
        // lambda, so its memory has to last until the hook is over.
        EXPECT_FALSE(object);
    };
    TakeCalls();
    Frame();
    EXPECT_EQ(TakeCalls(), "startA startB disableA destroyA disableB destroyB ");
    EXPECT_EQ(m_World.ActiveScene().Roots().size(), 0u);
    // s_Calls was just emptied, so a late hook in this extra frame would show up in the next
    // comparison.
    Frame();

    HookRecorder& c = Add("C").Add<HookRecorder>();
    c.m_DuringDestroy = [&] { c.Object().DestroyNow(); };
    c.Destroy();
    Frame();
    EXPECT_EQ(TakeCalls(), "createC enableC disableC destroyC ");
}

TEST_F(HooksTest, AnErrorEndsOnlyItsHook)
{
    const LogCapture log;
    // Using the null handle raises an error that is caught around A's hook alone, so B's hook
    // still runs in the same frame.
    Add("A").Add<HookRecorder>().m_InFrame = [] { Handle<SceneObject>()->SetActive(true); };
    Add("B").Add<HookRecorder>().m_InFrame = [] { s_Calls += "ran"; };
    Frame();
    EXPECT_EQ(TakeCalls(), "createA enableA createB enableB startA startB ran");
    EXPECT_TRUE(log.Has("A: HookRecorder: used an object or component that is null"));
}

TEST(World, RunsAllQuitHooksBeforeDestroyingObjects)
{
    // The constructor of HooksTest does not run for a plain TEST, so the calls are cleared by
    // hand.
    s_Calls.clear();
    {
        World world;
        HookRecorder& a = SceneObject::Create("A").Add<HookRecorder>();
        a.m_DuringDestroy = [] { s_Calls += World::Get().IsEnding() ? "ending " : ""; };
        SceneObject::Create("B").Add<HookRecorder>();
        // Drops the create and enable entries; what follows comes from the World's destructor at
        // the end of the block.
        s_Calls.clear();
    }
    EXPECT_EQ(s_Calls, "quitA quitB disableA destroyA ending disableB destroyB ");
    EXPECT_EQ(World::Find(), nullptr);
}

TEST(Thing, HandlesOutliveTheirTargetInContainers)
{
    World world;
    std::unordered_map<Handle<SceneObject>, int> map;
    std::set<Handle<SceneObject>> set;
    std::vector<Handle<SceneObject>> handles;
    for (int i = 0; i < 100; ++i)
    {
        SceneObject& object = SceneObject::Create("X");
        handles.push_back(object);
        map[object] = i;
        set.insert(object);
    }
    for (const auto& handle : handles)
        handle->DestroyNow();
    world.RunFrame(0);
    // Even if the new object gets the memory of a destroyed one, it must not match an old key.
    SceneObject& later = SceneObject::Create("X");
    EXPECT_FALSE(map.contains(later));
    for (int i = 0; i < 100; ++i)
    {
        const Handle<SceneObject>& handle = handles[size_t(i)];
        // A handle of a destroyed object equals null but keeps its Id, so the 100 dead handles
        // remain distinct keys in both the hashed and the ordered container.
        EXPECT_TRUE(handle == nullptr && handle.Id() != 0 && handle == handles[size_t(i)]);
        EXPECT_EQ(map.at(handle), i);
        EXPECT_TRUE(set.contains(handle));
    }
}

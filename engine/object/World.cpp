/*
 * Drives the game one frame at a time and carries components from creation to release. Create and
 * Enable list a component for its hooks, and RunFrame then starts it and calls those hooks between
 * the phase callbacks, delayed calls and routines. Destruction has two stages: DestroyNow runs the
 * last hooks, marks things as dead and moves them to the dead lists, and FreeDeadThings releases
 * them later. The hook lists hold plain pointers, so dead components must leave them before their
 * memory goes. Since hooks can create, disable or destroy almost anything, the loops here work on
 * handles, copies or swapped-out lists.
 */
#include "engine/object/World.h"

#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/base/Switch.h"
#include "engine/storage/StoredValues.h"

#include <chrono>

namespace engine
{
namespace
{
World* s_World = nullptr;
Switch s_Timings("timings", "time that the hooks of each class take");

// Sorts by hook order, then by age.
bool RunsBefore(const Component* a, const Component* b)
{
    // An order of -5 runs before 0 whatever the ids. With equal orders, id 7 runs before id 9.
    return a->HookOrder() != b->HookOrder() ? a->HookOrder() < b->HookOrder()
                                            : a->InstanceId() < b->InstanceId();
}
}    // namespace

World::World()
{
    assert(!s_World && "there is one world at a time");
    s_World = this;
    // ActiveScene dereferences its pointer without a check, so a scene must exist from the start.
    AddScene("Main");
}

World::~World()
{
    // OnQuit runs while all scenes still exist. The world stays reachable through Get until the
    // last OnDestroy hook has run.
    m_WantsToQuit = true;
    NotifyAll(Search::WithInactive, &Component::OnQuit);
    m_IsEnding = true;
    // Hooks may add scenes or roots meanwhile, so both loops test the current lists instead of a
    // copy.
    for (size_t i = 0; i < m_Scenes.size(); ++i)
        while (!m_Scenes[i]->m_Roots.empty())
            DestroyNow(*m_Scenes[i]->m_Roots.front());
    s_World = nullptr;
    FreeDeadThings();
    StoredValues::FlushAll();
}

World& World::Get()
{
    assert(s_World && "create a World first");
    return *s_World;
}

World* World::Find()
{
    return s_World;
}

// --- the frame ---

void World::RunFrame(double realSeconds)
{
    m_Clock.BeginFrame(realSeconds);
    // The times add up over one frame only.
    m_SecondsOfClass.clear();
    RunCallsForMainThread();
    RunPhase(Phase::Input);
    // Comes before the start hooks, so that components of a newly loaded scene can start in this
    // same frame.
    RunSceneOperations();
    RunStartHooks();
    while (m_Clock.BeginPhysicsStep())
    {
        RunPhysicsStep();
        m_Clock.EndPhysicsStep();
    }
    // Physics steps may have enabled more components. They start here, before the frame hooks,
    // which skip unstarted ones.
    RunStartHooks();
    RunHooks(m_FrameHooks, &Component::Frame, m_Clock.FrameTime());
    // Follows the frame hooks, so a call that one of them schedules with a delay of 0 still runs
    // in this frame.
    RunDelayedCalls();
    m_Routines.ResumeDueRoutines();
    RunPhase(Phase::Tweens);
    RunPhase(Phase::Clips);
    const auto blendSteps = [this]
    {
        for (const Handle<SceneObject>& object : m_InterpolatedObjects)
            if (object)
                object->InterpolateSteps(m_Clock.StepFraction());
    };
    blendSteps();    // lets smoke and ribbons start where their kart is drawn
    RunHooks(m_LateHooks, &Component::LateFrame, m_Clock.FrameTime());
    blendSteps();    // again, because LateFrame hooks may have moved objects
    RunPhase(Phase::Draw);
    m_Routines.ResumeEndOfFrame();
    // Things marked during the frame stay alive through drawing and the end-of-frame routines.
    DestroyMarked();
    StoredValues::FlushDueFiles();
    // Once true, this stays true. Until Quit is called, the quit time is infinite.
    m_WantsToQuit = m_WantsToQuit || m_Clock.RealTime() >= m_QuitTime;
}

void World::RunPhysicsStep()
{
    RunStartHooks();
    RunHooks(m_PhysicsHooks, &Component::PhysicsStep, m_Clock.PhysicsStep());
    RunPhase(Phase::Simulate);
    RunPhase(Phase::Contacts);
    m_Routines.ResumeAfterPhysicsStep();
    // Drops the handles of destroyed objects first, because the loop below dereferences each
    // handle unchecked.
    std::erase_if(m_InterpolatedObjects, [](const auto& object) { return !object; });
    for (const Handle<SceneObject>& object : m_InterpolatedObjects)
        object->RecordStep();
}

void World::RunSeconds(double seconds)
{
    constexpr double Frame = 1.0 / 60;
    // The margin of half a frame absorbs rounding errors in the sum. For 1 second the limit is
    // about 0.9917: the 60th frame starts at 0.9833 and runs, while a 61st would start at 1.0 and
    // doesn't.
    for (double done = 0; done < seconds - Frame / 2; done += Frame)
        RunFrame(Frame);
}

void World::AddPhaseCallback(Phase phase, std::function<void()> callback)
{
    m_PhaseCallbacks[size_t(phase)].push_back(std::move(callback));
}

void World::RunPhase(Phase phase)
{
    for (size_t i = 0; i < m_PhaseCallbacks[size_t(phase)].size(); ++i)
        CallGuarded("part of the frame", m_PhaseCallbacks[size_t(phase)][i]);
}

// --- hooks ---

void World::LogHookError(const Component& component)
{
    // CallHook calls this inside its catch block, so the exception is still the current one. The
    // text reads like "SpeedPad: BoxCollider".
    LogCaught(component.Object().Name() + ": " + std::string(component.Class().Name()));
}

void World::NotifyAll(Search search, const std::function<void(Component&)>& notify)
{
    // Collects handles before the first call, because a hook may change the trees. Components
    // destroyed by an earlier hook are skipped, and those created meanwhile aren't notified.
    std::vector<Handle<Component>> components;
    for (const auto& scene : m_Scenes)
        for (SceneObject* root : scene->Roots())
            for (Component* component : root->GetAllInSubtree<Component>(search))
                if (component->m_IsCreated)
                    components.push_back(component);
    for (const Handle<Component>& component : components)
        if (component)
            notify(*component);
}

void World::Create(Component& component)
{
    if (component.m_IsCreated || component.IsDead())
        return;
    // Set before the hook, so that a nested call from OnCreate returns at once.
    component.m_IsCreated = true;
    Register(component);
    CallHook(component, &Component::OnCreate);
}

void World::Enable(Component& component)
{
    // Set even if the component can't run yet because it is disabled or its object is inactive.
    component.m_IsAwake = true;
    if (component.m_IsRunning || component.IsDead() || !component.m_IsEnabled ||
        !component.m_Object->m_IsActiveInTree)
        return;
    component.m_IsRunning = true;
    // A component that is disabled and enabled again before its start is listed twice.
    // RunStartHooks skips the second entry because m_IsStarted is set by then.
    if (!component.m_IsStarted)
        m_UnstartedComponents.push_back(&component);
    CallHook(component, &Component::OnEnable);
}

void World::Disable(Component& component)
{
    if (!component.m_IsRunning)
        return;
    // The component stays in its hook lists. RunHooks passes over it while this flag is false.
    component.m_IsRunning = false;
    CallHook(component, &Component::OnDisable);
}

void World::Register(Component& component)
{
    // New components go to the added lists, never straight to the members, because RunHooks may be
    // looping over those at this moment.
    const unsigned hooks = component.Class().Hooks();
    if (hooks & PhysicsStepHook)
        m_PhysicsHooks.added.push_back(&component);
    if (hooks & FrameHook)
        m_FrameHooks.added.push_back(&component);
    if (hooks & LateFrameHook)
        m_LateHooks.added.push_back(&component);
}

void World::RunStartHooks()
{
    // An OnStart hook may enable further components. They form the next round, so they start in
    // this call too, but after the current round whatever their hook order.
    while (!m_UnstartedComponents.empty())
    {
        auto unstartedComponents = std::exchange(m_UnstartedComponents, {});
        // The sort dereferences the handles, so empty ones must go first.
        std::erase_if(unstartedComponents, [](const auto& component) { return !component; });
        std::ranges::sort(unstartedComponents, [](const auto& a, const auto& b)
                          { return RunsBefore(a.Get(), b.Get()); });
        for (const Handle<Component>& component : unstartedComponents)
        {
            // Skips components that have been disabled or are about to be destroyed. Disabled ones
            // are listed again when they are enabled.
            if (!component || !component->m_IsRunning || component->m_IsStarted ||
                component->m_IsMarkedForDestruction ||
                component->m_Object->IsMarkedForDestruction())
                continue;
            component->m_IsStarted = true;
            CallHook(*component, &Component::OnStart);
        }
    }
}

void World::RunHooks(HookList& list, void (Component::*hook)(float), float seconds)
{
    if (!list.added.empty())
    {
        // Sorts only the newcomers and merges them into the sorted members: orders 1, 5 and a new
        // 3 are first 1, 5, 3 and then 1, 3, 5. Components created by a hook wait in the added
        // list until the next run.
        std::ranges::sort(list.added, RunsBefore);
        const auto middle = static_cast<std::ptrdiff_t>(list.members.size());
        list.members.insert(list.members.end(), list.added.begin(), list.added.end());
        std::inplace_merge(list.members.begin(), list.members.begin() + middle, list.members.end(),
                           RunsBefore);
        list.added.clear();
    }
    for (Component* component : list.members)
    {
        // Also skips components destroyed earlier in this loop: MarkAsDead clears m_IsRunning, and
        // the memory stays until FreeDeadThings.
        if (!component->m_IsRunning || !component->m_IsStarted)
            continue;
        if (!s_Timings)
        {
            CallHook(*component, hook, seconds);
            continue;
        }
        const auto before = std::chrono::steady_clock::now();
        CallHook(*component, hook, seconds);
        const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - before;
        // Sums over all components of the class, and over its physics, frame and late hooks.
        m_SecondsOfClass[&component->Class()] += taken.count();
    }
}

std::vector<std::pair<std::string, double>> World::SlowestClasses() const
{
    std::vector<std::pair<std::string, double>> secondsByClass;
    for (const auto& [info, seconds] : m_SecondsOfClass)
        secondsByClass.emplace_back(info->Name(), seconds);
    std::ranges::sort(secondsByClass, std::ranges::greater(),
                      &std::pair<std::string, double>::second);
    return secondsByClass;
}

void World::CallAfter(const Handle<Thing>& owner, float seconds, std::string name,
                      std::function<void()> call)
{
    // Stores an absolute game time: 1.5 seconds requested at 12.0 gives 13.5. The list isn't
    // sorted.
    m_DelayedCalls.push_back(
        {m_Clock.GameTime() + seconds, owner, std::move(name), std::move(call)});
}

void World::CancelCalls(const Handle<Thing>& owner, std::string_view name)
{
    std::erase_if(m_DelayedCalls,
                  [&](const auto& each) { return each.owner == owner && each.name == name; });
}

void World::RunDelayedCalls()
{
    // Takes out the due calls before running any, so that they can schedule others. Those wait for
    // the next frame, even with a delay of 0.
    std::vector<DelayedCall> due;
    for (size_t i = 0; i < m_DelayedCalls.size();)
    {
        if (m_DelayedCalls[i].time > m_Clock.GameTime() + Clock::RoundingTolerance)
        {
            ++i;
            continue;
        }
        due.push_back(std::move(m_DelayedCalls[i]));
        m_DelayedCalls.erase(m_DelayedCalls.begin() + static_cast<std::ptrdiff_t>(i));
    }
    // Calls due at 2.9 run before those due at 3.0. Equal times keep the order in which they were
    // scheduled.
    std::ranges::stable_sort(due, {}, &DelayedCall::time);
    // The owner is tested right before its call, because an earlier call may have destroyed it.
    for (const DelayedCall& each : due)
        if (each.owner)
            CallGuarded("delayed call of " + each.name, each.call);
}

// --- destruction ---

void World::DestroyMarked()
{
    // OnDestroy hooks may mark more things, so this repeats until both lists stay empty.
    while (!m_ObjectsToDestroy.empty() || !m_ComponentsToDestroy.empty())
    {
        const auto components = std::exchange(m_ComponentsToDestroy, {});
        for (const Handle<Component>& component : components)
            if (component)
                DestroyNow(*component);
        const auto objects = std::exchange(m_ObjectsToDestroy, {});
        for (const Handle<SceneObject>& object : objects)
            if (object)
                DestroyNow(*object);
    }
    FreeDeadThings();
}

// Calls the hooks while everything is still alive, then kills the whole subtree. Hooks may change
// the tree or destroy it themselves. The memory is freed once no call or routine needs it any more.
void World::DestroyNow(SceneObject& object)
{
    if (object.IsDead())
        return;
    if (object.m_IsActiveInTree)
        object.Deactivate();
    // Handles guard against hooks that destroy parts of the subtree, and the component count is
    // read anew each time.
    const std::vector<SceneObject*> subtree = object.Subtree();
    for (const Handle<SceneObject>& each :
         std::vector<Handle<SceneObject>>(subtree.begin(), subtree.end()))
        for (size_t i = 0; each && i < each->m_Components.size(); ++i)
            NotifyDestroyed(*each->m_Components[i]);
    // A hook may have destroyed this object already, in which case the nested call has detached
    // it.
    if (object.IsDead())
        return;

    // Collects the subtree again, since the hooks may have added or removed objects.
    for (SceneObject* each : object.Subtree())
    {
        for (const auto& component : each->m_Components)
            MarkAsDead(*component);
        each->Die();
    }
    m_DeadObjects.push_back(object.Detach());
}

void World::DestroyNow(Component& component)
{
    if (component.IsDead())
        return;
    NotifyDestroyed(component);
    if (component.IsDead())
        return;
    MarkAsDead(component);
    auto& siblings = component.m_Object->m_Components;
    const auto place = std::ranges::find(siblings, &component, &std::unique_ptr<Component>::get);
    // Keeps the component in memory, so that a hook which destroys its own component can still
    // return.
    m_DeadComponents.push_back(std::move(*place));
    siblings.erase(place);
}

void World::NotifyDestroyed(Component& component)
{
    Disable(component);
    // The flag is set before the call, so OnDestroy runs once even if it destroys its component
    // again. Without OnCreate there is no OnDestroy.
    if (component.m_IsCreated && !std::exchange(component.m_HasRunOnDestroy, true))
        CallHook(component, &Component::OnDestroy);
}

void World::MarkAsDead(Component& component)
{
    component.StopAllRoutines();
    // Needed if a hook enabled the component again after NotifyDestroyed had disabled it.
    component.m_IsRunning = false;
    component.Die();
}

void World::FreeDeadThings()
{
    if (m_DeadObjects.empty() && m_DeadComponents.empty())
        return;
    // Must come before the release, as these are plain pointers.
    for (HookList* list : {&m_PhysicsHooks, &m_FrameHooks, &m_LateHooks})
    {
        std::erase_if(list->members,
                      [](const Component* component) { return component->IsDead(); });
        std::erase_if(list->added, [](const Component* component) { return component->IsDead(); });
    }

    // Destructors may destroy more objects, which go into the emptied lists.
    auto objects = std::exchange(m_DeadObjects, {});
    auto components = std::exchange(m_DeadComponents, {});
    // Puts the unused things first and moves the rest back to the member list: of A, B and C with
    // B in use, B is kept. The others are freed when the local vectors go out of scope.
    const auto keep = [](auto& dead, auto& kept, const auto& isInUse)
    {
        const auto stays =
            std::ranges::partition(dead, [&](const auto& each) { return !isInUse(*each); });
        std::ranges::move(stays, std::back_inserter(kept));
    };
    keep(objects, m_DeadObjects, [](SceneObject& object) { return object.IsSubtreeInUse(); });
    keep(components, m_DeadComponents, [](Component& component) { return component.IsInUse(); });
}

// --- the program ---

void World::NotifyApplicationPause(bool paused, float secondsInBackground)
{
    // Set first, so that the hooks already see the new state. On return, every OnApplicationPause
    // call comes before the first OnApplicationResume.
    m_IsInBackground = paused;
    NotifyAll(Search::ActiveOnly, &Component::OnApplicationPause, paused);
    if (!paused)
        NotifyAll(Search::ActiveOnly, &Component::OnApplicationResume, secondsInBackground);
}

void World::Quit(float afterSeconds)
{
    // A later call replaces the earlier time, even with a later one.
    m_QuitTime = m_Clock.RealTime() + afterSeconds;
}
}    // namespace engine

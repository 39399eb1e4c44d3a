/*
 * Connects a component to the world: enabling, queued destruction, routines and calls by name. The
 * component keeps its own flags and its list of routines, while World and RoutineRunner act on
 * them. Routine lookups start at the component's actual class and go up through its bases, so the
 * most derived match wins.
 */
#include "engine/object/Component.h"

#include "engine/base/Log.h"
#include "engine/object/NamedMethod.h"
#include "engine/object/World.h"

namespace engine
{
const ClassInfo& Component::StaticClass()
{
    static ClassInfo info = ClassBuilder<Component>("Component").Finish();
    return info;
}

void Component::SetEnabled(bool enabled)
{
    if (m_IsEnabled == enabled)
        return;
    m_IsEnabled = enabled;
    // The new flag is kept even if the component isn't awake or its object is inactive; the world
    // just isn't told now.
    if (!m_IsAwake || !m_Object->IsActiveInTree())
        return;
    enabled ? World::Get().Enable(*this) : World::Get().Disable(*this);
}

bool Component::ReceivesContacts() const
{
    return m_IsAwake && !IsDead() && m_Object->IsActiveInTree();
}

void Component::SetHookOrder(int order)
{
    assert(!m_IsCreated && "set the order before the object is active: in a constructor");
    m_HookOrder = order;
}

void Component::Destroy()
{
    if (m_IsMarkedForDestruction)
        return;
    // The flag keeps a second call from queuing the component twice. Nothing is deleted here.
    m_IsMarkedForDestruction = true;
    World::Get().m_ComponentsToDestroy.push_back(this);
}

// --- routines ---

RoutineHandle Component::Run(Routine routine, std::string_view name)
{
    if (IsDead() || !m_Object->IsActiveInTree())
    {
        Warn(m_Object->Name() + ": " + std::string(Class().Name()) + " can't start " +
             std::string(name) + ", the object is inactive");
        return {};
    }
    return World::Get().Routines().Start(m_Routines, std::move(routine), name);
}

RoutineHandle Component::StartByName(std::string_view name, std::span<const Value> arguments)
{
    for (const ClassInfo* info = &Class(); info; info = info->Base())
    {
        // Each class lists its own routines, and SelfPointerTo supplies the pointer that matches
        // the class where the routine was found.
        const RoutineMethod* const method = info->FindRoutine(name);
        if (!method)
            continue;
        Routine routine;
        if (method->begin(info->SelfPointerTo(*this), arguments, routine) == CallResult::Done)
            return Run(std::move(routine), name);
        Warn(std::string(Class().Name()) + ": wrong arguments for routine " + std::string(name) +
             ", it isn't started");
        // Wrong arguments end the search: a base class's routine of the same name isn't tried.
        return {};
    }
    Warn(std::string(Class().Name()) + " has no routine " + std::string(name) +
         ", nothing is started");
    return {};
}

void Component::Stop(std::string_view name)
{
    RoutineRunner::Stop(m_Routines, name);
}

void Component::StopAllRoutines()
{
    RoutineRunner::StopAll(m_Routines);
}

bool Component::IsRoutineRunning(std::string_view name) const
{
    return std::ranges::any_of(m_Routines, [&](const auto& run) { return run->name == name; });
}

std::string_view Component::NameOf(const MemberKey& routine) const
{
    for (const ClassInfo* info = &Class(); info; info = info->Base())
        if (const RoutineMethod* method = info->FindRoutine(routine))
            return method->name;
    // An unknown routine gives an empty name here, whereas OwnerOf throws.
    return {};
}

void* Component::OwnerOf(const MemberKey& routine)
{
    for (const ClassInfo* info = &Class(); info; info = info->Base())
        if (const RoutineMethod* method = info->FindRoutine(routine))
            return method->locate(info->SelfPointerTo(*this));
    throw std::logic_error(std::string(Class().Name()) + " lists no such routine");
}

// --- calls by name ---

CallResult Component::Call(std::string_view name, std::span<const Value> arguments)
{
    if (IsDead())
        return CallResult::InvalidTarget;
    return NamedMethod(Class(), name).Call(*this, arguments);
}

void Component::CallAfter(float seconds, std::string name)
{
    // The lambda keeps its own copy of the name, and the method is looked up when the call runs.
    // Its CallResult is dropped, so the caller doesn't learn of a failure. CancelCalls passes the
    // same component and name to the world.
    World::Get().CallAfter(this, seconds, name, [this, name] { Call(name); });
}

void Component::CancelCalls(std::string_view name)
{
    World::Get().CancelCalls(this, name);
}
}    // namespace engine

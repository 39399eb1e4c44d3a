// Behaviour of a scene object. Derive from Component, place COMPONENT(Type, Base) in the class and
// DESCRIBE(Type, names...) in its source file; then scenes and templates can name it.
#pragma once

#include "engine/base/Thing.h"
#include "engine/reflect/Describe.h"
#include "engine/routine/RoutineRunner.h"

#include <span>
#include <string>
#include <string_view>

namespace engine
{
class Collider;
class SceneObject;
struct Contact;
std::unique_ptr<SceneObject>
CopyTree(const SceneObject& source);    // the tree alone, in no scene yet

// The hooks that are called only where a class has them.
enum HookBit : unsigned
{
    PhysicsStepHook = 1 << 0,
    FrameHook = 1 << 1,
    LateFrameHook = 1 << 2,
    ContactBeginHook = 1 << 3,
    ContactStayHook = 1 << 4,
    ContactEndHook = 1 << 5,
    TriggerEnterHook = 1 << 6,
    TriggerStayHook = 1 << 7,
    TriggerExitHook = 1 << 8,
};

class Component : public Thing
{
public:
    static const ClassInfo& StaticClass();
    virtual const ClassInfo& Class() const { return StaticClass(); }

    SceneObject& Object() const { return *m_Object; }

    // The component's own flag. Off, it gets no frame and physics hooks; contacts reach it, and its
    // routines go on.
    bool IsEnabled() const { return m_IsEnabled; }
    void SetEnabled(bool enabled);

    // Enabled, and its object active in the tree.
    bool IsRunning() const { return m_IsRunning; }
    // Enabled or not, its object is active in the tree: contacts reach it.
    bool HearsContacts() const;

    // Components with a lower number get each hook before all others; all start with 0.
    int HookOrder() const { return m_HookOrder; }
    void SetHookOrder(int order);

    // The first component of a kind on the same object, or none.
    template <class T> T* Get() const;

    void Destroy();    // at the end of the frame

    // --- routines ---
    // The stretch up to the first wait runs inside the call. Older runs go on: to restart, stop by
    // name first. On an inactive object the start is refused.
    template <class Owner, class... Parameters, class... Arguments>
    RoutineHandle Start(Routine (Owner::*routine)(Parameters...), Arguments&&... arguments);
    template <class... Arguments>
    RoutineHandle Start(std::string_view name, Arguments&&... arguments)
    {
        const std::array<Value, sizeof...(Arguments)> values{
            Value(std::forward<Arguments>(arguments))...};
        return StartByName(name, values);
    }
    RoutineHandle StartByName(std::string_view name, std::span<const Value> arguments);

    // Takes on a routine that need not be its own: dialogs survive their caller in this way. The
    // caller reads as none then, but its memory stays for the routine.
    RoutineHandle Run(Routine routine, std::string_view name = {});

    void Stop(std::string_view name);    // all runs of this name on this component
    template <class Owner, class... Parameters> void Stop(Routine (Owner::*routine)(Parameters...))
    {
        Stop(NameOf(MemberKey(routine)));
    }
    void StopAllRoutines();
    bool IsRoutineRunning(std::string_view name) const;

    // --- calls by name ---
    // Calls a listed method, or starts a listed routine.
    CallResult Call(std::string_view name, std::span<const Value> arguments = {});

    // After some game time; dropped with the component.
    void CallAfter(float seconds, std::string name);
    void CancelCalls(std::string_view name);

    // For engine code that calls hooks: World::CallHook(component, Component::Hooks::TriggerEnter,
    // collider).
    struct Hooks;

    static unsigned OverriddenHooks() { return 0; }

    // On a template's original, once its file is read: complains of what can't work.
    virtual void CheckContent(FieldReader& file) const {}

protected:
    Component() = default;

    // Once, when the object is first active in the tree, also for disabled components.
    virtual void OnCreate() {}
    // Each time it becomes active and enabled.
    virtual void OnEnable() {}
    // Once, before its first frame or physics hook, and never inside the call that creates it.
    virtual void OnStart() {}

    virtual void PhysicsStep(float seconds) {}    // before the world is simulated
    virtual void Frame(float seconds) {}
    virtual void LateFrame(float seconds) {}    // after all frame hooks, routines and clips

    // Solid contacts of this object's body, or of its own collider if it has no body.
    virtual void OnContactBegin(const Contact& contact) {}
    virtual void OnContactStay(const Contact& contact) {}
    virtual void OnContactEnd(const Contact& contact) {}

    // A solid collider and a trigger volume. `other` is the one that isn't this object's.
    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerStay(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}

    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    virtual void OnApplicationPause(bool paused) {}
    virtual void OnApplicationResume(float secondsAway) {}
    virtual void OnQuit() {}

    // On a copy, after the listed fields were copied and before any other hook: for what no list
    // holds.
    virtual void OnCopied(const Component& source) {}

private:
    friend class SceneObject;
    friend class World;
    friend std::unique_ptr<SceneObject> CopyTree(const SceneObject& source);

    std::string_view NameOf(const MemberKey& routine) const;
    void* OwnerOf(const MemberKey& routine);

    SceneObject* m_Object = nullptr;
    RoutineList m_Routines;
    int m_HookOrder = 0;
    bool m_IsEnabled = true;
    bool m_IsRunning = false;
    bool m_IsCreated = false;
    bool m_IsAwake = false;    // its creation and that of all that came with it is over
    bool m_IsStarted = false;
    bool m_IsMarked = false;    // for destruction
    bool m_IsToldDestroyed = false;
};

struct Component::Hooks
{
    static constexpr auto PhysicsStep = &Component::PhysicsStep;
    static constexpr auto Frame = &Component::Frame;
    static constexpr auto LateFrame = &Component::LateFrame;
    static constexpr auto ContactBegin = &Component::OnContactBegin;
    static constexpr auto ContactStay = &Component::OnContactStay;
    static constexpr auto ContactEnd = &Component::OnContactEnd;
    static constexpr auto TriggerEnter = &Component::OnTriggerEnter;
    static constexpr auto TriggerStay = &Component::OnTriggerStay;
    static constexpr auto TriggerExit = &Component::OnTriggerExit;
};

template <class Owner, class... Parameters, class... Arguments>
RoutineHandle Component::Start(Routine (Owner::*routine)(Parameters...), Arguments&&... arguments)
{
    const MemberKey key(routine);
    Owner* owner = nullptr;
    if constexpr (std::is_base_of_v<Component, Owner>)
        owner = static_cast<Owner*>(this);
    else
        owner = static_cast<Owner*>(OwnerOf(key));    // a group of this component
    return Run((owner->*routine)(std::forward<Arguments>(arguments)...), NameOf(key));
}

// One bit for each hook that isn't Component's own.
template <class... Hooks> constexpr unsigned BitsOfHooks(Hooks... hooks)
{
    const auto isOverridden = []<class Owner, class Parameter>(void (Owner::*)(Parameter))
    { return !std::is_same_v<Owner, Component>; };
    unsigned bits = 0;
    unsigned bit = 1;
    ((bits |= isOverridden(hooks) ? bit : 0, bit <<= 1), ...);
    return bits;
}
}    // namespace engine

#define COMPONENT(Type, Base)                                                                      \
public:                                                                                            \
    using Super = Base;                                                                            \
    const engine::ClassInfo& Class() const override                                                \
    {                                                                                              \
        return StaticClass();                                                                      \
    }                                                                                              \
    static unsigned OverriddenHooks()                                                              \
    {                                                                                              \
        return engine::BitsOfHooks(&Type::PhysicsStep, &Type::Frame, &Type::LateFrame,             \
                                   &Type::OnContactBegin, &Type::OnContactStay,                    \
                                   &Type::OnContactEnd, &Type::OnTriggerEnter,                     \
                                   &Type::OnTriggerStay, &Type::OnTriggerExit);                    \
    }                                                                                              \
    ENGINE_DESCRIBED(Type)

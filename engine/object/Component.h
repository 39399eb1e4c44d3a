// Behaviour attached to a scene object. Put COMPONENT(Type, Base) into the derived class and
// DESCRIBE(Type, names...) into its source file, so that scenes and templates can use it by name.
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
std::unique_ptr<SceneObject> CopyTree(const SceneObject& source);    // detached: in no scene yet

// Hooks that are called only on classes that override them.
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

    // The component's own flag. While disabled it gets no frame or physics hooks, but it still
    // receives contacts, and its routines keep running.
    bool IsEnabled() const { return m_IsEnabled; }
    void SetEnabled(bool enabled);

    // True while the component is enabled and its object is active in the tree.
    bool IsRunning() const { return m_IsRunning; }
    // True while its object is active in the tree, even if the component is disabled.
    bool ReceivesContacts() const;

    // Lower numbers run first among all start, frame and physics hooks. Default 0.
    int HookOrder() const { return m_HookOrder; }
    void SetHookOrder(int order);

    // The first component of this type on the same object, or null.
    template <class T> T* Get() const;

    void Destroy();    // takes effect at the end of the frame

    // --- routines ---
    // Starts a routine, which runs up to its first wait before this returns. Earlier runs of the
    // routine continue; to restart it, call Stop first. While the object is inactive, nothing
    // starts, and a warning is logged.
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

    // Runs a routine on this component. The routine may be a member function of another component,
    // so that a dialog's routine can finish after the dialog is destroyed. Handles to the dialog
    // are then null, but its memory stays valid for the routine.
    RoutineHandle Run(Routine routine, std::string_view name = {});

    void Stop(std::string_view name);    // stops all routines of this name on this component
    template <class Owner, class... Parameters> void Stop(Routine (Owner::*routine)(Parameters...))
    {
        Stop(NameOf(MemberKey(routine)));
    }
    void StopAllRoutines();
    bool IsRoutineRunning(std::string_view name) const;

    // --- calls by name ---
    // Calls a method or starts a routine that is named in DESCRIBE.
    CallResult Call(std::string_view name, std::span<const Value> arguments = {});

    // Calls a method after some game time, unless the component is destroyed first.
    void CallAfter(float seconds, std::string name);
    void CancelCalls(std::string_view name);

    // Lets engine code name the protected hooks: World::CallHook(component,
    // Component::Hooks::TriggerEnter, collider).
    struct Hooks;

    static unsigned OverriddenHooks() { return 0; }

    // Called after a template file is read, to report settings that can't work.
    virtual void CheckContent(FieldReader& file) const {}

protected:
    Component() = default;

    // Called once, when the object first becomes active in the tree, even if the component is
    // disabled.
    virtual void OnCreate() {}
    // Called each time the component becomes active and enabled.
    virtual void OnEnable() {}
    // Called once, before the first frame or physics hook, and never inside the call that adds the
    // component.
    virtual void OnStart() {}

    virtual void PhysicsStep(float seconds) {}    // before the physics simulation
    virtual void Frame(float seconds) {}
    virtual void LateFrame(float seconds) {}    // after all frame hooks, routines and clips

    // Called for solid contacts of this object's body, or of its own collider if it has no body.
    virtual void OnContactBegin(const Contact& contact) {}
    virtual void OnContactStay(const Contact& contact) {}
    virtual void OnContactEnd(const Contact& contact) {}

    // Called when a solid collider enters, stays in or leaves a trigger on this object or below it:
    // see Collider::trigger. `other` is the solid collider.
    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerStay(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}

    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    virtual void OnApplicationPause(bool paused) {}
    virtual void OnApplicationResume(float secondsInBackground) {}
    virtual void OnQuit() {}

    // Called on a copy after the fields named in DESCRIBE have been copied, before any other hook.
    // Override it to copy the rest.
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
    // True once OnCreate has run on all components that were activated together with this one.
    bool m_IsAwake = false;
    bool m_IsStarted = false;
    bool m_IsMarkedForDestruction = false;
    bool m_HasRunOnDestroy = false;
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
        owner = static_cast<Owner*>(OwnerOf(key));    // a field group of this component
    return Run((owner->*routine)(std::forward<Arguments>(arguments)...), NameOf(key));
}

// One bit for each overridden hook.
template <class... Hooks> constexpr unsigned OverriddenHookMask(Hooks... hooks)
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
        return engine::OverriddenHookMask(&Type::PhysicsStep, &Type::Frame, &Type::LateFrame,      \
                                          &Type::OnContactBegin, &Type::OnContactStay,             \
                                          &Type::OnContactEnd, &Type::OnTriggerEnter,              \
                                          &Type::OnTriggerStay, &Type::OnTriggerExit);             \
    }                                                                                              \
    ENGINE_DESCRIBED(Type)

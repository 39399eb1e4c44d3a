// Lets scenes, templates, events and tables use classes and their members by name. The macros that
// list the members are in engine/reflect/Describe.h.
#pragma once

#include "engine/base/Callback.h"
#include "engine/reflect/FieldType.h"
#include "engine/reflect/Value.h"
#include "engine/routine/Routine.h"

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine
{
// Fields are stored as offsets, not as generated accessors, so that DESCRIBE compiles quickly.
// `self` always points to an object of the class whose ClassInfo lists the member.
struct Field
{
    std::string name;
    std::ptrdiff_t offset;
    const FieldType* type;
    bool isRequired = false;

    void* locate(void* self) const { return static_cast<char*>(self) + offset; }
};

enum class CallResult
{
    Done,
    NoSuchMethod,
    InvalidTarget,
    WrongArgument,    // an argument has the wrong type
    WrongCount
};

struct Method
{
    using Caller = CallResult (*)(void* object, const MemberKey& function,
                                  std::span<const Value> arguments);

    std::string name;
    // Bytes from the start of the object to the base class or field group that has this method.
    std::ptrdiff_t offset;
    MemberKey function;
    Caller caller;

    CallResult call(void* self, std::span<const Value> arguments) const
    {
        return caller(static_cast<char*>(self) + offset, function, arguments);
    }
};

struct RoutineMethod
{
    using Caller = CallResult (*)(void* object, const MemberKey& function,
                                  std::span<const Value> arguments, Routine& started);

    std::string name;
    std::ptrdiff_t offset;
    MemberKey key;
    Caller caller;

    void* locate(void* self) const { return static_cast<char*>(self) + offset; }
    CallResult begin(void* self, std::span<const Value> arguments, Routine& started) const
    {
        return caller(locate(self), key, arguments, started);
    }
};

class ClassInfo
{
public:
    std::string_view Name() const { return m_Name; }
    const ClassInfo* Base() const { return m_Base; }
    bool IsKindOf(const ClassInfo& other) const;

    // Only the class's own members, not those of its bases.
    const std::vector<Field>& Fields() const { return m_Fields; }
    const std::vector<Method>& Methods() const { return m_Methods; }
    const std::vector<RoutineMethod>& Routines() const { return m_Routines; }
    const Field* FindField(std::string_view name) const;
    const Method* FindMethod(std::string_view name) const;
    const RoutineMethod* FindRoutine(std::string_view name) const;
    const RoutineMethod* FindRoutine(const MemberKey& key) const;

    // Returns the object pointer to pass as `self` to this class's fields and methods.
    void* SelfPointerTo(Thing& thing) const { return m_SelfPointerTo(thing); }

    // Null if the class is abstract or has no default constructor.
    std::unique_ptr<Thing> Create() const { return m_Create ? m_Create() : nullptr; }

    // A bit for each hook that the class or one of its bases overrides.
    unsigned Hooks() const { return m_HookMask; }

    static const ClassInfo* Find(std::string_view name);

    void MarkRequired(std::string_view fields);    // comma-separated
    // Makes the class and its members available by name. Call it after adding all members.
    bool Register();

private:
    template <class T> friend class ClassBuilder;

    std::string m_Name;
    const ClassInfo* m_Base = nullptr;
    std::vector<Field> m_Fields;
    std::vector<Method> m_Methods;
    std::vector<RoutineMethod> m_Routines;
    std::unordered_map<std::string_view, const Field*> m_FieldsByName;
    std::unordered_map<std::string_view, const Method*> m_MethodsByName;
    std::unordered_map<std::string_view, const RoutineMethod*> m_RoutinesByName;
    void* (*m_SelfPointerTo)(Thing&) = nullptr;
    std::unique_ptr<Thing> (*m_Create)() = nullptr;
    unsigned m_HookMask = 0;
};
}    // namespace engine

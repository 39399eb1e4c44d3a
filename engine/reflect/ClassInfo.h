// Classes and their members by name: what scenes, templates, events and tables reach.
// engine/reflect/Describe.h has the macros that list them.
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
// Members are found by their distance from the class, and called through one function for each
// signature: so a description costs little to compile. `self` is always a pointer to the class
// whose ClassInfo lists the member.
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
    WrongArgument,    // its kind doesn't fit
    WrongCount
};

struct Method
{
    using Caller = CallResult (*)(void* object, const MemberKey& function,
                                  std::span<const Value> arguments);

    std::string name;
    std::ptrdiff_t offset;    // of the object that the function belongs to: a group, or self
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

    // Own members; those of the base class stand there.
    const std::vector<Field>& Fields() const { return m_Fields; }
    const std::vector<Method>& Methods() const { return m_Methods; }
    const std::vector<RoutineMethod>& Routines() const { return m_Routines; }
    const Field* FindField(std::string_view name) const;
    const Method* FindMethod(std::string_view name) const;
    const RoutineMethod* FindRoutine(std::string_view name) const;
    const RoutineMethod* FindRoutine(const MemberKey& key) const;

    // What `self` is for a thing of this class.
    void* SelfOf(Thing& thing) const { return m_SelfOf(thing); }

    // A new thing; none for an abstract class.
    std::unique_ptr<Thing> Create() const { return m_Create ? m_Create() : nullptr; }

    unsigned Hooks() const { return m_Hooks; }    // which hooks the class or a base of it has

    static const ClassInfo* Find(std::string_view name);

    void MarkRequired(std::string_view fields);    // with commas between
    bool Register();                               // when it is complete: then names are found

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
    void* (*m_SelfOf)(Thing&) = nullptr;
    std::unique_ptr<Thing> (*m_Create)() = nullptr;
    unsigned m_Hooks = 0;
};
}    // namespace engine

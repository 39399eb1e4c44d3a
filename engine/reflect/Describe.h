// Lists a class's named members once, in its source file:
//
//     DESCRIBE(UILocalizedLabel, m_LocalizedKey, OnLanguageChange)
//
// Fields, methods and routines are distinguished by type. Inherited names may be listed; overloaded
// methods can't. The class itself contains COMPONENT(Type, Base) (engine/object/Component.h) or one
// of these:
//
//     GROUP(Drift)         part of a larger class: a class that lists a field of this type also
//                          gets all its names
//     RECORD(MapRecord)    plain data, an object in JSON: see ReadRecord and WriteRecord
#pragma once

#include "engine/reflect/CallWith.h"
#include "engine/reflect/ForEach.h"

#include <unordered_set>

#include <cstring>

namespace engine
{
// The common types are compiled once, in ClassInfo.cpp.
extern template const FieldType& FieldTypeOf<bool>();
extern template const FieldType& FieldTypeOf<int32_t>();
extern template const FieldType& FieldTypeOf<float>();
extern template const FieldType& FieldTypeOf<std::string>();
extern template const FieldType& FieldTypeOf<glm::vec3>();
extern template const FieldType& FieldTypeOf<Colour>();

template <class T>
concept Group = requires
{
    typename T::IsGroup;
};
template <class T>
concept Record = requires
{
    typename T::IsRecord;
};

[[noreturn]] void AbortWithError(const std::string& why);

template <class T> class ClassBuilder
{
public:
    explicit ClassBuilder(std::string_view name)
    {
        m_Info.m_Name = name.substr(name.rfind(':') + 1);    // without namespace and outer class
        if constexpr (std::is_base_of_v<Thing, T>)
        {
            m_Info.m_SelfPointerTo = [](Thing& thing) -> void* { return static_cast<T*>(&thing); };
            if constexpr (std::is_default_constructible_v<T>)
                m_Info.m_Create = []() -> std::unique_ptr<Thing> { return std::make_unique<T>(); };
        }
        if constexpr (requires { typename T::Super; })
            m_Info.m_Base = &T::Super::StaticClass();
        if constexpr (requires { T::OverriddenHooks(); })
            m_Info.m_HookMask = T::OverriddenHooks();
    }

    template <class Owner, class Member> void Add(const char* name, Member Owner::*member)
    {
        if constexpr (std::is_function_v<Member>)
            AddFunction(name, member);
        else if constexpr (Group<Member>)
            AddGroup(OffsetOf(member), Member::StaticClass());
        else
        {
            RejectDuplicate(name);
            m_Info.m_Fields.push_back({name, OffsetOf(member), &FieldTypeOf<Member>()});
        }
    }

    ClassInfo Finish() { return std::move(m_Info); }

private:
    // A pointer to a data member holds its offset in the class. Unlike the C++ casts, the C-style
    // cast also works for fields in a private base.
    template <class Owner, class Member> static std::ptrdiff_t OffsetOf(Member Owner::*ownersMember)
    {
        const auto member = (Member T::*)ownersMember;
        std::ptrdiff_t offset = 0;
        static_assert(sizeof member == sizeof offset);
        std::memcpy(&offset, &member, sizeof offset);
        return offset;
    }
    template <class Owner> static std::ptrdiff_t OffsetOfBase()
    {
        alignas(T) static char place[sizeof(T)];
        T* const object = reinterpret_cast<T*>(place);
        return reinterpret_cast<char*>(static_cast<Owner*>(object)) - place;
    }

    template <class Result, class Owner, class... Parameters>
    void AddFunction(const char* name, Result (Owner::*function)(Parameters...))
    {
        AddCall<decltype(function), Owner, Result, Parameters...>(name, MemberKey(function));
    }
    template <class Result, class Owner, class... Parameters>
    void AddFunction(const char* name, Result (Owner::*function)(Parameters...) const)
    {
        AddCall<decltype(function), Owner, Result, Parameters...>(name, MemberKey(function));
    }

    template <class Function, class Owner, class Result, class... Parameters>
    void AddCall(const char* name, const MemberKey& key)
    {
        RejectDuplicate(name);
        if constexpr (std::is_same_v<Result, Routine>)
            m_Info.m_Routines.push_back(
                {name, OffsetOfBase<Owner>(), key,
                 [](void* object, const MemberKey& key, std::span<const Value> values,
                    Routine& started)
                 {
                     return CallWith<Parameters...>(
                         values,
                         [&](auto&... arguments) {
                             started = (static_cast<Owner*>(object)->*FunctionOf<Function>(key))(
                                 arguments...);
                         });
                 }});
        else
            m_Info.m_Methods.push_back(
                {name, OffsetOfBase<Owner>(), key,
                 [](void* object, const MemberKey& key, std::span<const Value> values)
                 {
                     return CallWith<Parameters...>(
                         values,
                         [&](auto&... arguments) {
                             (static_cast<Owner*>(object)->*FunctionOf<Function>(key))(
                                 arguments...);
                         });
                 }});
    }
    template <class Function> static Function FunctionOf(const MemberKey& key)
    {
        Function function;
        std::memcpy(&function, key.bytes.data(), sizeof function);
        return function;
    }

    void AddGroup(std::ptrdiff_t offset, const ClassInfo& group)
    {
        const auto add = [&](auto& members, auto member)
        {
            RejectDuplicate(member.name);
            member.offset += offset;
            members.push_back(std::move(member));
        };
        for (const Field& field : group.Fields())
            add(m_Info.m_Fields, field);
        for (const Method& method : group.Methods())
            add(m_Info.m_Methods, method);
        for (const RoutineMethod& routine : group.Routines())
            add(m_Info.m_Routines, routine);
    }

    // Rejects duplicate names, as one member would hide the other.
    void RejectDuplicate(const std::string& name)
    {
        if (!m_Names.insert(name).second)
            AbortWithError(m_Info.m_Name + " lists " + name + " twice");
    }

    ClassInfo m_Info;
    std::unordered_set<std::string> m_Names;
};

void ReadMembers(const Json& json, const ClassInfo& info, void* record, FieldReader& reader);
void WriteMembers(JsonWriter& json, const ClassInfo& info, const void* record);

template <Record T> struct FieldTraits<T>
{
    static bool Read(const Json& json, T& field, FieldReader& reader)
    {
        ReadMembers(json, T::StaticClass(), &field, reader);
        return json.IsObject();
    }
    static void Write(JsonWriter& json, const T& field)
    {
        WriteMembers(json, T::StaticClass(), &field);
    }
    static void Copy(T& to, const T& from, const CopyMap& copies)
    {
        to = from;
        for (const Field& each : T::StaticClass().Fields())
            each.type->Copy(each.locate(&to), each.locate(const_cast<T*>(&from)), copies);
    }
};

// Reads a record from a JSON text by its members' exact names. Unknown members are ignored, missing
// ones keep their defaults. Logs `logLocation` and returns null if the text isn't a JSON object.
template <Record T>
std::optional<T> ReadRecord(std::string_view text, std::string_view logLocation);
template <Record T> std::string WriteRecord(const T& record, int indent = -1);

// Logs each problem together with where it was found, such as the name of a file.
class PlainReader : public FieldReader
{
public:
    explicit PlainReader(std::string_view logLocation) : m_LogLocation(logLocation) {}
    void ReportProblem(const std::string& problem) override;

private:
    std::string m_LogLocation;
};

template <Record T> std::optional<T> ReadRecord(std::string_view text, std::string_view logLocation)
{
    const std::optional<Json> json = Json::Parse(text, logLocation);
    if (!json)
        return std::nullopt;
    PlainReader reader(logLocation);
    std::optional<T> record(std::in_place);
    if (!FieldTraits<T>::Read(*json, *record, reader))
    {
        reader.ReportProblem("expected an object, nothing is read");
        return std::nullopt;
    }
    return record;
}

template <Record T> std::string WriteRecord(const T& record, int indent)
{
    JsonWriter json;
    FieldTraits<T>::Write(json, record);
    return json.Text(indent);
}
}    // namespace engine

#define ENGINE_DESCRIBED(Type)                                                                     \
public:                                                                                            \
    static const engine::ClassInfo& StaticClass()                                                  \
    {                                                                                              \
        return ClassFromItsDESCRIBE();                                                             \
    }                                                                                              \
    static engine::ClassInfo& ClassFromItsDESCRIBE();                                              \
                                                                                                   \
private:                                                                                           \
    static void ListMembers(engine::ClassBuilder<Type>& members);

#define GROUP(Type)                                                                                \
public:                                                                                            \
    using IsGroup = void;                                                                          \
    ENGINE_DESCRIBED(Type)

#define RECORD(Type)                                                                               \
public:                                                                                            \
    using IsRecord = void;                                                                         \
    ENGINE_DESCRIBED(Type)                                                                         \
public:

#define ENGINE_LIST_MEMBER(member) members.Add(#member, &Listed::member);
#define ENGINE_JOIN(a, b) ENGINE_JOIN_NOW(a, b)
#define ENGINE_JOIN_NOW(a, b) a##b

#define DESCRIBE(Type, ...)                                                                        \
    engine::ClassInfo& Type::ClassFromItsDESCRIBE()                                                \
    {                                                                                              \
        static engine::ClassInfo info = []                                                         \
        {                                                                                          \
            engine::ClassBuilder<Type> members(#Type);                                             \
            ListMembers(members);                                                                  \
            return members.Finish();                                                               \
        }();                                                                                       \
        [[maybe_unused]] static const bool registered = info.Register();                           \
        return info;                                                                               \
    }                                                                                              \
    void Type::ListMembers([[maybe_unused]] engine::ClassBuilder<Type>& members)                   \
    {                                                                                              \
        using Listed [[maybe_unused]] = Type;                                                      \
        ENGINE_FOR_EACH(ENGINE_LIST_MEMBER, __VA_ARGS__)                                           \
    }                                                                                              \
    [[maybe_unused]] static const auto& ENGINE_JOIN(s_Described, __COUNTER__) = Type::StaticClass();

// Marks fields as required. A template that leaves one of them out is reported when it is loaded.
// Use this after DESCRIBE.
#define REQUIRED(Type, ...)                                                                        \
    [[maybe_unused]] static const bool ENGINE_JOIN(s_Required, __COUNTER__) =                      \
        (Type::ClassFromItsDESCRIBE().MarkRequired(#__VA_ARGS__), true);

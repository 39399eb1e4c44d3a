#include "engine/reflect/Describe.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <cstdlib>

namespace engine
{
template const FieldType& FieldTypeOf<bool>();
template const FieldType& FieldTypeOf<int32_t>();
template const FieldType& FieldTypeOf<float>();
template const FieldType& FieldTypeOf<std::string>();
template const FieldType& FieldTypeOf<glm::vec3>();
template const FieldType& FieldTypeOf<Colour>();

namespace
{
std::unordered_map<std::string_view, const ClassInfo*>& Classes()
{
    static std::unordered_map<std::string_view, const ClassInfo*> classes;
    return classes;
}

template <class Member> using ByName = std::unordered_map<std::string_view, const Member*>;

template <class Member> ByName<Member> IndexByName(const std::vector<Member>& members)
{
    ByName<Member> byName;
    for (const Member& member : members)
        byName.emplace(member.name, &member);
    return byName;
}

template <class Member>
const Member* FindByName(const ByName<Member>& members, std::string_view name)
{
    const auto found = members.find(name);
    return found == members.end() ? nullptr : found->second;
}
}    // namespace

bool ClassInfo::IsKindOf(const ClassInfo& other) const
{
    for (const ClassInfo* each = this; each; each = each->m_Base)
        if (each == &other)
            return true;
    return false;
}

const Field* ClassInfo::FindField(std::string_view name) const
{
    return FindByName(m_FieldsByName, name);
}
const Method* ClassInfo::FindMethod(std::string_view name) const
{
    return FindByName(m_MethodsByName, name);
}
const RoutineMethod* ClassInfo::FindRoutine(std::string_view name) const
{
    return FindByName(m_RoutinesByName, name);
}

const RoutineMethod* ClassInfo::FindRoutine(const MemberKey& key) const
{
    const auto found = std::ranges::find(m_Routines, key, &RoutineMethod::key);
    return found == m_Routines.end() ? nullptr : &*found;
}

const ClassInfo* ClassInfo::Find(std::string_view name)
{
    const auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : found->second;
}

bool ClassInfo::Register()
{
    for (Field& field : m_Fields)
        if (field.name.ends_with('_'))    // for names that are C++ keywords: class_ is "class"
            field.name.pop_back();
    m_FieldsByName = IndexByName(m_Fields);
    m_MethodsByName = IndexByName(m_Methods);
    m_RoutinesByName = IndexByName(m_Routines);
    if (m_SelfPointerTo && !Classes().emplace(m_Name, this).second)
        AbortWithError("two classes are named " + m_Name);
    return true;
}

void ClassInfo::MarkRequired(std::string_view fields)
{
    for (const std::string_view name : Split(fields, ','))
    {
        const auto field = std::ranges::find(m_Fields, Trim(name), &Field::name);
        if (field == m_Fields.end())
            AbortWithError(m_Name + " requires " + std::string(name) + " but doesn't list it");
        field->isRequired = true;
    }
}

void AbortWithError(const std::string& why)
{
    LogError(why);
    std::abort();
}

void PlainReader::ReportProblem(const std::string& problem)
{
    Warn(m_LogLocation + ": " + problem);
}

void ReadMembers(const Json& json, const ClassInfo& info, void* record, FieldReader& reader)
{
    for (const auto& [name, value] : json.Members())
    {
        const Field* const field = info.FindField(name);
        if (!field)
        {
            if (!reader.IsLenient())
                reader.ReportProblem("there is no field " + name + ", it isn't read");
        }
        else if (!field->type->Read(value, field->locate(record), reader))
            reader.ReportProblem(name + ": invalid value " + value.Write() +
                                 ", the other fields are read");
    }
}

void WriteMembers(JsonWriter& json, const ClassInfo& info, const void* record)
{
    json.BeginObject();
    for (const Field& field : info.Fields())
    {
        json.Member(field.name);
        field.type->Write(json, field.locate(const_cast<void*>(record)));
    }
    json.EndObject();
}
}    // namespace engine

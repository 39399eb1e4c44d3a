// The common structure of the web server's replies. Members have the same names as in the JSON
// text, including misspellings, because the servers use these names. A member is optional where
// absent and empty must be distinguished.
#pragma once

#include "engine/reflect/Describe.h"
#include "game/protocol/web/WebNumbers.h"

// RECORD for templates, which also takes the list of members. Each instantiation that is read or
// written must be described in a source file: see ReplyClass.h.
#define RECORD_TEMPLATE(Type, ...)                                                                 \
    using IsRecord = void;                                                                         \
    static const engine::ClassInfo& StaticClass()                                                  \
    {                                                                                              \
        return game::YxNetwork::ClassOfReply<Type>();                                              \
    }                                                                                              \
    static constexpr const char* ClassName = #Type;                                                \
    static void ListMembers(auto& members)                                                         \
    {                                                                                              \
        using Listed = Type;                                                                       \
        ENGINE_FOR_EACH(ENGINE_LIST_MEMBER, __VA_ARGS__)                                           \
    }

// A member that accepts any JSON value and keeps it unchanged.
template <> struct engine::FieldTraits<engine::Json> : engine::PlainFieldTraits<engine::Json>
{
    static bool Read(const Json& json, Json& field, FieldReader&);
    static void Write(JsonWriter& json, const Json& field);
};

namespace game::YxNetwork::inline Common
{
template <class T> const engine::ClassInfo& ClassOfReply();

struct DataCode
{
    RECORD(DataCode)

    int32_t rdb = 0;
    int32_t logic = 0;    // ERROR_CODE
};

template <class Data> struct Reply
{
    RECORD_TEMPLATE(Reply, code, url, data)

    DataCode code;
    std::string url;
    std::optional<Data> data;
};

// A member's name as a template argument.
template <size_t Size> struct MemberName
{
    constexpr MemberName(const char (&name)[Size]) { std::copy_n(name, Size, text); }
    char text[Size];
};

// The rows of a table. The name under which they are sent depends on the table.
template <class Row, MemberName Name> struct ConstData
{
    using IsRecord = void;
    static const engine::ClassInfo& StaticClass() { return ClassOfReply<ConstData>(); }
    static constexpr const char* ClassName = "ConstData";
    static void ListMembers(auto& members) { members.Add(Name.text, &ConstData::rows); }

    std::optional<std::vector<Row>> rows;
};

template <class Table> struct DataShare
{
    RECORD_TEMPLATE(DataShare, is_success, key, const_data)

    bool is_success = false;
    std::string key;
    std::optional<Table> const_data;
};

template <class Row, MemberName Name> using TableReply = Reply<DataShare<ConstData<Row, Name>>>;
// For the tables that the game never requests. Their replies all call the rows "achievement".
template <class Row> using OtherTableReply = TableReply<Row, "achievement">;
}    // namespace game::YxNetwork::inline Common

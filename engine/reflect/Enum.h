// Enumerations whose members' names are used as data: state names, sound clips, object names.
//
//     DESCRIBED_ENUM(StateAI, READY, NORMAL, GOAL)    // numbered from 0
//
//     enum class eGameMode { NONE = -1, STANDALONE = 0, ITEM = 1 };
//     DESCRIBE_ENUM(eGameMode, NONE, STANDALONE, ITEM)
//
// Inside a class use DESCRIBED_NESTED_ENUM and DESCRIBE_NESTED_ENUM. Members may have one or two
// texts, listed directly after the enumeration or its class:
//
//     ENUM_DESCRIPTIONS(LeagueClass, {Bronze, "Text_Bronze", "Icon_League_Bronze"}, ...)
#pragma once

#include "engine/reflect/ForEach.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
struct EnumMember
{
    const char* name;
    int64_t value;
};

class EnumNames
{
public:
    EnumNames(const char* type, std::initializer_list<EnumMember> members)
        : m_Type(type), m_Members(members)
    {
    }

    const char* Type() const { return m_Type; }
    const std::vector<EnumMember>& Members() const { return m_Members; }

    std::string NameOf(int64_t value) const;    // a value that isn't listed is returned as a number
    std::optional<int64_t> Find(std::string_view name, bool ignoreCase) const;
    // Reads a name or number, ignoring white space around it. Comma-separated values are combined
    // with bitwise or.
    std::optional<int64_t> Parse(std::string_view text, bool ignoreCase) const;

private:
    const char* m_Type;
    std::vector<EnumMember> m_Members;
};

// One or two texts that describe a member of an enum.
struct EnumMemberTexts
{
    template <class T>
    constexpr EnumMemberTexts(T member, const char* firstText, const char* secondText = nullptr)
        : value(static_cast<int64_t>(member)), first(firstText), second(secondText)
    {
    }

    int64_t value;
    const char* first;
    const char* second;    // null if there is only one text
};

template <class T>
concept DescribedEnum = std::is_enum_v<T> && requires(T value)
{
    NamesOfEnum(value);
};

template <DescribedEnum T> std::string EnumName(T value)
{
    return NamesOfEnum(value).NameOf(static_cast<int64_t>(value));
}

template <DescribedEnum T>
std::optional<T> ParseEnum(std::string_view text, bool ignoreCase = false)
{
    const std::optional<int64_t> value = NamesOfEnum(T()).Parse(text, ignoreCase);
    return value ? std::optional(static_cast<T>(*value)) : std::nullopt;
}

template <DescribedEnum T> int EnumCount()
{
    return static_cast<int>(NamesOfEnum(T()).Members().size());
}
}    // namespace engine

#define ENGINE_ENUM_MEMBER(member) {#member, static_cast<int64_t>(Listed::member)},
#define DESCRIBE_ENUM(Type, ...)                                                                   \
    inline const engine::EnumNames& NamesOfEnum(Type)                                              \
    {                                                                                              \
        using Listed = Type;                                                                       \
        static const engine::EnumNames names(#Type,                                                \
                                             {ENGINE_FOR_EACH(ENGINE_ENUM_MEMBER, __VA_ARGS__)});  \
        return names;                                                                              \
    }
#define DESCRIBE_NESTED_ENUM(Type, ...) friend DESCRIBE_ENUM(Type, __VA_ARGS__)

#define ENUM_DESCRIPTIONS(Type, ...)                                                               \
    inline std::span<const engine::EnumMemberTexts> DescriptionsOfEnum(Type)                       \
    {                                                                                              \
        using enum Type;                                                                           \
        static constexpr engine::EnumMemberTexts descriptions[] = {__VA_ARGS__};                   \
        return descriptions;                                                                       \
    }

#define DESCRIBED_ENUM(Type, ...)                                                                  \
    enum class Type : int32_t                                                                      \
    {                                                                                              \
        __VA_ARGS__                                                                                \
    };                                                                                             \
    DESCRIBE_ENUM(Type, __VA_ARGS__)
#define DESCRIBED_NESTED_ENUM(Type, ...)                                                           \
    enum class Type : int32_t                                                                      \
    {                                                                                              \
        __VA_ARGS__                                                                                \
    };                                                                                             \
    DESCRIBE_NESTED_ENUM(Type, __VA_ARGS__)

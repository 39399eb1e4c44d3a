// Strings that ENUM_DESCRIPTIONS attaches to enumerators, such as text keys, icons and scene names.
// Also tests flags.
#pragma once

#include "engine/reflect/Enum.h"

namespace game::UtilEnum
{
// An enumerator of any type, for code that only knows the type at run time.
struct Member
{
    template <engine::DescribedEnum T>
    Member(T member) : names(&NamesOfEnum(member)), value(static_cast<int64_t>(member))
    {
        if constexpr (requires { DescriptionsOfEnum(member); })
            descriptions = DescriptionsOfEnum(member);
    }

    const engine::EnumNames* names;
    std::span<const engine::EnumMemberTexts> descriptions;
    int64_t value;
};

// Returns the enumerator's string from ENUM_DESCRIPTIONS, or the first one if it has two. Without a
// string, returns the enumerator's name.
std::string GetString(const Member& member);
// Returns the first of the enumerator's two strings if `getPrimaryDesc` is true, otherwise the
// second. If it doesn't have two, returns its name.
std::string GetString(const Member& member, bool getPrimaryDesc);

// Contains tests whether all wanted flags are set, Any whether at least one is.
template <class T> constexpr bool Contains(T flags, T wanted)
{
    return (static_cast<uint32_t>(wanted) & ~static_cast<uint32_t>(flags)) == 0;
}
template <class T> constexpr bool Any(T flags, T wanted)
{
    return (static_cast<uint32_t>(flags) & static_cast<uint32_t>(wanted)) != 0;
}
}    // namespace game::UtilEnum

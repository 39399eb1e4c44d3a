// The texts that stand beside the members of an enumeration (ENUM_DESCRIPTIONS): keys of localised
// texts, pictures, scenes. And members that serve as flags.
#pragma once

#include "engine/reflect/Enum.h"

namespace game::UtilEnum
{
// A member of any enumeration, also for those who learn only at run time of which.
struct Member
{
    template <engine::DescribedEnum T>
    Member(T member) : names(&NamesOfEnum(member)), value(static_cast<int64_t>(member))
    {
        if constexpr (requires { DescriptionsOfEnum(member); })
            descriptions = DescriptionsOfEnum(member);
    }

    const engine::EnumNames* names;
    std::span<const engine::EnumDescription> descriptions;
    int64_t value;
};

// Its text, or the first of its pair; its name if it has neither.
std::string GetString(const Member& member);
// One text of its pair; its name if it has no pair, even if it has a single text.
std::string GetString(const Member& member, bool getPrimaryDesc);

// Whether all of the wanted flags are set, or any of them.
template <class T> constexpr bool Contains(T flags, T wanted)
{
    return (static_cast<uint32_t>(wanted) & ~static_cast<uint32_t>(flags)) == 0;
}
template <class T> constexpr bool Any(T flags, T wanted)
{
    return (static_cast<uint32_t>(flags) & static_cast<uint32_t>(wanted)) != 0;
}
}    // namespace game::UtilEnum

// The texts that stand beside the members of an enumeration: keys of localised texts, pictures,
// scenes.
#pragma once

#include "engine/reflect/Enum.h"

namespace game::UtilEnum
{
// The first text, or the second; the member's name if it has none.
template <engine::DescribedEnum T> std::string GetString(T value, bool first = true)
{
    return NamesOfEnum(value).Description(static_cast<int64_t>(value), first ? 0 : 1);
}
}    // namespace game::UtilEnum

/*
 * Looks up an enumerator's strings by its numeric value, which works for any enum wrapped in a
 * Member, and falls back to its name.
 */
#include "game/core/text/UtilEnum.h"

namespace game::UtilEnum
{
namespace
{
const engine::EnumMemberTexts* DescriptionOf(const Member& member)
{
    const auto found =
        std::ranges::find(member.descriptions, member.value, &engine::EnumMemberTexts::value);
    // Points into the array behind the span, so the result outlives `member`.
    return found == member.descriptions.end() ? nullptr : &*found;
}
}    // namespace

std::string GetString(const Member& member)
{
    const engine::EnumMemberTexts* const description = DescriptionOf(member);
    return description ? description->first : member.names->NameOf(member.value);
}

std::string GetString(const Member& member, bool getPrimaryDesc)
{
    const engine::EnumMemberTexts* const pair = DescriptionOf(member);
    // A single string isn't enough here, even if the first is wanted.
    if (!pair || !pair->second)
        return member.names->NameOf(member.value);
    return getPrimaryDesc ? pair->first : pair->second;
}
}    // namespace game::UtilEnum

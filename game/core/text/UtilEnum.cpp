#include "game/core/text/UtilEnum.h"

namespace game::UtilEnum
{
namespace
{
const engine::EnumDescription* DescriptionOf(const Member& member)
{
    const auto found =
        std::ranges::find(member.descriptions, member.value, &engine::EnumDescription::value);
    return found == member.descriptions.end() ? nullptr : &*found;
}
}    // namespace

std::string GetString(const Member& member)
{
    const engine::EnumDescription* const description = DescriptionOf(member);
    return description ? description->first : member.names->NameOf(member.value);
}

std::string GetString(const Member& member, bool getPrimaryDesc)
{
    const engine::EnumDescription* const pair = DescriptionOf(member);
    if (!pair || !pair->second)
        return member.names->NameOf(member.value);
    return getPrimaryDesc ? pair->first : pair->second;
}
}    // namespace game::UtilEnum

#pragma once

namespace server
{
// Each league has its own ratings and its own shelf of chests. The values are those of
// R_PROFILE::room_attribute.
enum class League
{
    Speed = 0,
    Items = 1
};
inline constexpr League BothLeagues[] = {League::Speed, League::Items};
}    // namespace server

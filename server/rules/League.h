#pragma once

namespace server
{
// Each has its own rating and its own shelf of chests. The numbers are a profile's room_attribute.
enum class League
{
    Speed = 0,
    Items = 1
};
inline constexpr League BothLeagues[] = {League::Speed, League::Items};
}    // namespace server

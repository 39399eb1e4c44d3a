// Creates ids: random ones, and player ids derived from the device.
#pragma once

#include <string>

namespace game
{
std::string GenerateUniqueID();    // a random GUID as 32 lower-case hexadecimal digits

// These ids are derived from the device's id, so they never change. The first digit is 8, or 7 for
// guests. Without a device id, the rest is zeros.
std::string GeneratePlayerID();    // 32 upper-case hexadecimal digits
std::string GenerateGuestPlayerID();
std::string GenerateTuvelID();    // 18 decimal digits
std::string GenerateGuestTuvelID();
}    // namespace game

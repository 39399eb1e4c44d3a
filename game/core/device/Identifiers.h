// Names that no other player or device has.
#pragma once

#include <string>

namespace game
{
std::string GenerateUniqueID();    // a random GUID as 32 lower-case hexadecimal digits

// Made from the device's id, so always the same. The first digit is 8, or 7 for a guest; on a
// device without an id zeros follow.
std::string GeneratePlayerID();    // 32 upper-case hexadecimal digits
std::string GenerateGuestPlayerID();
std::string GenerateTuvelID();    // 18 decimal digits
std::string GenerateGuestTuvelID();
}    // namespace game

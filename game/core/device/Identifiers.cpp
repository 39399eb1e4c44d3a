#include "game/core/device/Identifiers.h"

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "game/protocol/ciphers/Bytes.h"

namespace game
{
namespace
{
constexpr char MemberIdPrefix = '8';
constexpr char GuestIdPrefix = '7';

// If the device's id has more than 31 hex digits, the surplus overwrites the start of `digits`.
std::string PlayerId(char firstDigit)
{
    std::string digits(31, '0');
    size_t count = 0;
    for (const char c : engine::ToUpper(engine::ThisDevice().id))
        if ((c >= '0' && c <= '9') || (c >= 'A' && c <= 'F'))
            digits[count++ % digits.size()] = c;
    return firstDigit + digits;
}

std::string TuvelId(char firstDigit)
{
    std::string digits(17, '0');
    size_t count = 0;
    for (const char c : engine::ThisDevice().id)
        if ((c >= '0' && c <= '9') || (c >= 'a' && c <= 'f'))
        {
            const int digit = c >= 'a' ? c - 'a' : c - '0';
            char& targetDigit = digits[count++ % digits.size()];
            targetDigit = static_cast<char>('0' + ((targetDigit - '0') ^ digit) % 10);
        }
    return firstDigit + digits;
}
}    // namespace

std::string GenerateUniqueID()
{
    Bytes guid = RandomBytes(16);
    guid[6] = (guid[6] & 0x0F) | 0x40;    // version 4: random
    guid[8] = (guid[8] & 0x3F) | 0x80;    // variant: RFC 4122
    return ToHex(guid);
}

std::string GeneratePlayerID()
{
    return PlayerId(MemberIdPrefix);
}

std::string GenerateGuestPlayerID()
{
    return PlayerId(GuestIdPrefix);
}

std::string GenerateTuvelID()
{
    return TuvelId(MemberIdPrefix);
}

std::string GenerateGuestTuvelID()
{
    return TuvelId(GuestIdPrefix);
}
}    // namespace game

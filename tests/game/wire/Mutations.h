// Bytes as a bad connection or a faulty peer would send them.
#pragma once

#include "game/protocol/ciphers/Bytes.h"

#include <random>

namespace game
{
// Changes a few bytes, and sometimes cuts off the end. Occasionally returns only noise.
inline Bytes Mutated(Bytes bytes, std::mt19937& random)
{
    if (bytes.empty() || random() % 16 == 0)
    {
        bytes.resize(random() % 80);
        std::ranges::generate(bytes, [&] { return uint8_t(random()); });
        return bytes;
    }
    for (int changes = 1 + random() % 3; changes > 0; --changes)
    {
        const uint8_t choices[] = {0, 0xFF, uint8_t(random() % 32), uint8_t(random())};
        bytes[random() % bytes.size()] = choices[random() % 4];
    }
    if (random() % 4 == 0)
        bytes.resize(random() % bytes.size());
    return bytes;
}
}    // namespace game

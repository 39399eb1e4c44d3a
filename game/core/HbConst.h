#pragma once

#include "game/core/ciphers/SecretKeys.h"

namespace game
{
struct HbConst
{
    // The screen size that layouts are designed for.
    static constexpr float SCREEN_WIDTH = 1280;
    static constexpr float SCREEN_HEIGHT = 720;

    // Key and initialisation vector of the encrypted image cache, in Base64.
    static std::string HASH_KEY() { return SecretKeys::Base64Key("HASH_KEY"); }
    static std::string HASH_IV() { return SecretKeys::Base64Key("HASH_IV"); }
};
}    // namespace game

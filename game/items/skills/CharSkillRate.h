// The draw by which skills, attacks and item boxes decide.
#pragma once

#include "engine/math/Random.h"

namespace game
{
struct CharSkillRate
{
    static int Range()
    {
        return engine::Random::Shared().Range(0, 100);
    }    // both ends can come up
};
}    // namespace game

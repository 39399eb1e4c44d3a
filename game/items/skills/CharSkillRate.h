// The draw by which skills, attacks and item boxes decide.
#pragma once

#include "engine/math/Random.h"

namespace game
{
class ItemPattern;

struct CharSkillRate
{
    static int Range()
    {
        return engine::Random::Shared().Range(0, 100);
    }    // both ends can come up

    // A rate that a pattern keeps. It is drawn when somebody first asks; he is told 100 himself, as
    // for no pattern.
    static int GetRate(const ItemPattern* pattern);
    static void Remove(const ItemPattern& pattern);    // it will draw anew
    static void Clear();
    static int GetRangeID();    // from 1 to 65534, and not that of a pattern with a rate
};
}    // namespace game

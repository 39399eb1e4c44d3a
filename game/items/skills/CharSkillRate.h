// Random rolls for skills and attacks, in percent.
#pragma once

#include "engine/math/Random.h"

namespace game
{
class ItemPattern;

struct CharSkillRate
{
    static int Range() { return engine::Random::Shared().Range(0, 100); }    // both ends included

    // The first call for a pattern draws its random rate, but returns 100. Later calls return the
    // drawn rate. Returns 100 for null.
    static int GetRate(const ItemPattern* pattern);
    static void Remove(const ItemPattern& pattern);    // the next GetRate draws a new rate
    static void Clear();
    // Returns a random id from 1 to 65534 that isn't the id of a pattern with a stored rate.
    static int GetRangeID();
};
}    // namespace game

#include "game/items/skills/CharSkillRate.h"

#include "game/vehicle/items/ItemPattern.h"

#include <map>

namespace game
{
static std::map<int32_t, int> s_RatesOfPatterns;    // by their instance ids

int CharSkillRate::GetRate(const ItemPattern* pattern)
{
    constexpr int Unknown = 100;
    if (!pattern)
        return Unknown;
    const auto known = s_RatesOfPatterns.find(pattern->InstanceId());
    if (known != s_RatesOfPatterns.end())
        return known->second;
    s_RatesOfPatterns[pattern->InstanceId()] = Range();
    return Unknown;
}

void CharSkillRate::Remove(const ItemPattern& pattern)
{
    s_RatesOfPatterns.erase(pattern.InstanceId());
}

void CharSkillRate::Clear()
{
    s_RatesOfPatterns.clear();
}

int CharSkillRate::GetRangeID()
{
    for (;;)
        if (const int id = engine::Random::Shared().Range(1, 65534);
            !s_RatesOfPatterns.contains(id))
            return id;
}
}    // namespace game

/*
 * Keeps one random percentage per pattern id in a map shared by all callers, so a pattern keeps
 * its drawn rate until Remove or Clear drops it.
 */
#include "game/items/skills/CharSkillRate.h"

#include "game/vehicle/items/ItemPattern.h"

#include <map>

namespace game
{
static std::map<int32_t, int> s_RateByPatternId;

int CharSkillRate::GetRate(const ItemPattern* pattern)
{
    constexpr int Unknown = 100;
    if (!pattern)
        return Unknown;
    const auto known = s_RateByPatternId.find(pattern->InstanceId());
    if (known != s_RateByPatternId.end())
        return known->second;
    s_RateByPatternId[pattern->InstanceId()] = Range();
    return Unknown;
}

void CharSkillRate::Remove(const ItemPattern& pattern)
{
    s_RateByPatternId.erase(pattern.InstanceId());
}

void CharSkillRate::Clear()
{
    s_RateByPatternId.clear();
}

int CharSkillRate::GetRangeID()
{
    // Redraws until the id isn't in the map, which needs at least one of the 65534 ids to be free.
    for (;;)
        if (const int id = engine::Random::Shared().Range(1, 65534);
            !s_RateByPatternId.contains(id))
            return id;
}
}    // namespace game

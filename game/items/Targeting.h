// Chooses the targets of a skill, and records its use.
#pragma once

#include "game/items/PatternInfo.h"

namespace game
{
// Chooses from `ranked`, the cars in race order. Cars that have finished are only chosen by the
// rule Myself. Returns an empty list if the rule leaves the choice to the crosshairs or to a
// pattern.
CarList ChooseTargets(TagSkill::eTargeting rule, YxVehicleBase& user, const CarList& ranked);

// Returns a packet that describes the use of an item or skill. Each target gets a random number,
// and is marked if it reflects the attack.
Packet_SkillUse DescribeUse(TagSkill::eEffects effect, const YxVehicleBase& user,
                            const CarList& targets);
}    // namespace game

// What can be wrong with a row of "cs_Skill". The race and the check of the tables ask alike.
#pragma once

#include "game/data/tables/TagSkill.h"

namespace game
{
bool NamesItem(const TagSkill& row);    // it has a template in the item pool

// Why a race can't use the row; empty if it can.
std::string FaultOf(const TagSkill& row);
}    // namespace game

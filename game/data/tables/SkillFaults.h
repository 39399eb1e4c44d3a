// Finds errors in rows of "cs_Skill", for races and for the table check.
#pragma once

#include "game/data/tables/TagSkill.h"

namespace game
{
bool HasItemTemplate(const TagSkill& row);

// Why a race can't use the row; empty if there is no error.
std::string FaultOf(const TagSkill& row);
}    // namespace game

// The skill items of a race. Finished ones are reused.
#pragma once

#include "engine/object/Component.h"

#include <vector>

namespace game
{
class YxSkillItem;

class MolDicSkillPool : public engine::Component
{
    COMPONENT(MolDicSkillPool, engine::Component)

public:
    YxSkillItem& GetSkill();
    YxSkillItem& GetCharSkill();    // always creates a new item; GetSkill reuses finished ones

private:
    std::vector<engine::Handle<YxSkillItem>> m_DicSkill;
};
}    // namespace game

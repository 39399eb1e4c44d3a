// The skill items of a race. One that has finished is handed out again.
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
    YxSkillItem& GetCharSkill();    // never handed out again

private:
    std::vector<engine::Handle<YxSkillItem>> m_DicSkill;
};
}    // namespace game

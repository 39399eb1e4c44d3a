/*
 * Lends out skill items, creating one only when no finished item is left in the list.
 */
#include "game/items/MolDicSkillPool.h"

#include "engine/object/SceneObject.h"
#include "game/items/YxSkillItem.h"

namespace game
{
DESCRIBE(MolDicSkillPool)

YxSkillItem& MolDicSkillPool::GetSkill()
{
    for (const engine::Handle<YxSkillItem>& item : m_DicSkill)
        if (item && item->m_Finish)
            return *item;
    return *m_DicSkill.emplace_back(GetCharSkill());
}

YxSkillItem& MolDicSkillPool::GetCharSkill()
{
    // Not added to m_DicSkill here; only GetSkill does that.
    return engine::SceneObject::Create("@YxSkillItem", &Object()).Add<YxSkillItem>();
}
}    // namespace game

/*
 * Turns a skill code or a skill table row into a held item and, where the row calls for one, gives
 * it a copy of an item template. OnCreate registers the pool and fills the name-to-template map,
 * so it must run before items are created. Creation goes from code to upgraded code to row to
 * template. A fault in a row still yields an item, but one without an item object; a code with no
 * row yields null.
 */
#include "game/items/YxItemPool.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/tables/SkillFaults.h"
#include "game/items/SkillCodes.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxItemPool, m_ArrayPrefabItem)

YxItemPool* YxItemPool::Current()
{
    return dynamic_cast<YxItemPool*>(YxGameGlobals::m_ScriptItemPool.Get());
}

void YxItemPool::OnCreate()
{
    YxGameGlobals::m_ScriptItemPool = this;
    // The local car normally does this, but a race may have no local car.
    SetEachValuesForItemSkill();
    // Hide the road from triggers, or every trap would touch it all the time.
    Physics::Get().HideFromTriggers(RoadMask);
    m_Skills = SceneObject::Create("@MolDicSkillPool", &Object()).Add<MolDicSkillPool>();
    for (const YxItemBase::Prefab& model : m_ArrayPrefabItem)
        AddTemplate(model);
}

void YxItemPool::AddTemplate(YxItemBase::Prefab model)
{
    if (!model)    // the template's file was missing when the pool was loaded
        return;
    const std::string name = model->Root().Name();
    // SpawnReaction and YxSkillItem::Create use the root's YxItemBase without testing it for null,
    // so a template without one must not enter the map.
    if (model->Root().Get<YxItemBase>())
        m_DicPrefabItem[name] = std::move(model);
    else
        Warn("@ItemPool: " + name + " has no item component on its root and is ignored");
}

// --- skill items ---

int YxItemPool::ChangeItem(int code, const YxVehicleBase* owner)
{
    const YxCharSkills* const skills = YxCharSkills::Of(owner);
    if (!skills)
        return code;
    // The first matching passive decides, and its result is not passed through the list again, so
    // an item is upgraded at most once.
    for (const TagSkill::EffectInfo* passive : skills->m_DicPassiveChar)
    {
        if (passive->EffectType == TagSkill::eEffects::GoldTeeth_UFOGold_Passive &&
            code == SkillCode::UFO && owner->m_Effects.m_OnItemEffectUFOUpgrade)
            return SkillCode::GoldenUFO;
        if (passive->EffectType == TagSkill::eEffects::SpikeMissile && code == SkillCode::Missile)
            return SkillCode::SpikeMissile;
    }
    return code;
}

YxSkillItem* YxItemPool::Create(int code, YxVehicleBase* owner)
{
    // The upgrade comes before the lookup, so the row and any warning belong to the upgraded code.
    // The overload that takes a row skips this step.
    code = ChangeItem(code, owner);
    if (const TagSkill* const row = YxCSVDataPool::Init().IfSkill.GetSkillTag(code))
        return Create(*row, owner);
    WarnOnce(code, "there is no such row, no item is created");
    return nullptr;
}

YxSkillItem* YxItemPool::Create(const TagSkill& row, YxVehicleBase* owner)
{
    YxSkillItem& item = m_Skills->GetSkill();
    item.Create(row, owner, TemplateFor(row), Object());
    return &item;
}

YxSkillItem* YxItemPool::CreateCharSkill(const TagSkill& row, YxVehicleBase* owner)
{
    YxSkillItem& item = m_Skills->GetCharSkill();
    item.CreateCharSkill(row, owner, TemplateFor(row), Object());
    return &item;
}

const Template* YxItemPool::TemplateFor(const TagSkill& row)
{
    if (const std::string fault = FaultOf(row); !fault.empty())
    {
        WarnOnce(row.Code, fault + ", the item does nothing");
        return nullptr;
    }
    const TagSkill::EffectInfo& effect = row.EffectInfos[0];
    // A row that needs no template gives null without a warning, unlike the missing model below.
    if (!HasItemTemplate(row))
        return nullptr;
    if (const auto found = m_DicPrefabItem.find(effect.Effect_Model);
        found != m_DicPrefabItem.end())
        return found->second.get();
    WarnOnce(row.Code, "@ItemPool has no " + effect.Effect_Model + ", the item does nothing");
    return nullptr;
}

void YxItemPool::WarnOnce(int code, const std::string& what)
{
    // The insertion succeeds only for a code not yet in the set, so a second, different problem
    // with the same code is not logged.
    if (m_ReportedCodes.insert(code).second)
        Warn(Format("cs_Skill, {0}: {1}", code, what));
}

void YxItemPool::SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                               float seconds)
{
    // The map is ordered by name, so the templates are asked in that order until one accepts the
    // reaction. If none does, nothing happens.
    for (const auto& [name, model] : m_DicPrefabItem)
        if (model->Root().Get<YxItemBase>()->SpawnReaction(reaction, car, cause, seconds))
            return;
}
}    // namespace game

// Holds the item templates of a race by name, and makes skill items. It is the root of the template
// "@ItemPool"; all items of the race lie below it and end with it.
#pragma once

#include "game/items/MolDicSkillPool.h"
#include "game/items/YxItemBase.h"
#include "game/items/YxSkillItem.h"

#include <map>
#include <set>

namespace game
{
class YxItemPool : public ItemSource
{
    COMPONENT(YxItemPool, ItemSource)

public:
    static YxItemPool* Current();    // of the race, or none

    YxSkillItem* Create(int code, YxVehicleBase* owner) override;
    YxSkillItem* Create(const TagSkill& row, YxVehicleBase* owner);    // the row must outlive it
    YxSkillItem* CreateCharSkill(const TagSkill& row, YxVehicleBase* owner) override;
    void SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                       float seconds) override;

    // What the owner's passive skills make of an item.
    static int ChangeItem(int code, const YxVehicleBase* owner);

    // The item of this class as its template stores it, or none: for templates and values that are
    // needed without an item at hand.
    template <class Item> const Item* Default() const
    {
        for (const auto& [name, model] : m_DicPrefabItem)
            if (const Item* item = model->Root().template Get<Item>())
                return item;
        return nullptr;
    }

    void AddTemplate(YxItemBase::Prefab model);    // under its root's name, in place of another

    int m_OnlyItem = 0;    // if not 0, the code that every box gives: for developers

protected:
    void OnCreate() override;

private:
    const engine::Template* ModelFor(const TagSkill& row);
    void ComplainOnce(int code, const std::string& what);

    std::vector<YxItemBase::Prefab> m_ArrayPrefabItem;
    std::map<std::string, YxItemBase::Prefab, std::less<>> m_DicPrefabItem;
    engine::Handle<MolDicSkillPool> m_Skills;
    std::set<int> m_BadCodes;    // that have had their line
};
}    // namespace game

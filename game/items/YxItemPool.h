// Holds a race's item templates by name, and creates its skill items. It is the root of the
// template "@ItemPool". All items of the race are below it and are destroyed with it.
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
    static YxItemPool* Current();    // the race's pool, or null

    YxSkillItem* Create(int code, YxVehicleBase* owner) override;
    // The row must outlive the item.
    YxSkillItem* Create(const TagSkill& row, YxVehicleBase* owner);
    YxSkillItem* CreateCharSkill(const TagSkill& row, YxVehicleBase* owner) override;
    void SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                       float seconds) override;

    // Applies the owner's passive skills, which can turn an item into another one. Returns the code
    // of the resulting item.
    static int ChangeItem(int code, const YxVehicleBase* owner);

    // Returns the item of this class as stored in its template, or null. Unused.
    template <class Item> const Item* Default() const
    {
        for (const auto& [name, model] : m_DicPrefabItem)
            if (const Item* item = model->Root().template Get<Item>())
                return item;
        return nullptr;
    }

    void AddTemplate(YxItemBase::Prefab model);    // replaces any template of the same name

    // For developers: if not 0, every box gives the item with this code.
    int m_ForcedItemCode = 0;

protected:
    void OnCreate() override;

private:
    const engine::Template* TemplateFor(const TagSkill& row);
    void WarnOnce(int code, const std::string& what);

    std::vector<YxItemBase::Prefab> m_ArrayPrefabItem;
    std::map<std::string, YxItemBase::Prefab, std::less<>> m_DicPrefabItem;
    engine::Handle<MolDicSkillPool> m_Skills;
    std::set<int> m_ReportedCodes;    // codes for which a warning was logged
};
}    // namespace game
